namespace Vandrel.Simulation;

/// <summary>Something that only the program can do. It looks at them once per frame.</summary>
public abstract record ShellRequest;

public sealed record ShowRewardedVideo(Video video) : ShellRequest;

/// <param name="index">In the catalogue of the store.</param>
public sealed record BuyProduct(int index) : ShellRequest;

public sealed record OpenScreen(UiState state) : ShellRequest;

/// <summary>For the leaderboard.</summary>
public sealed record ReportMaxStage(int stage) : ShellRequest;
