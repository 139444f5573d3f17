namespace Vandrel.Engine.Audio;

/// <summary>A mistake in a sound file, with the file and line where it stands.</summary>
public sealed class SoundTextException(string place, string message) : Exception($"{place}: {message}");
