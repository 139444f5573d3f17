namespace Vandrel.Game.Tests;

/// <summary>Tests that allow no line in the log. They run alone, since all games write into the same one.</summary>
[CollectionDefinition(nameof(Listeners), DisableParallelization = true)]
public sealed class Listeners;
