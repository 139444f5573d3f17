namespace Vandrel.Engine.Audio;

/// <summary>A pitched note of a song; the pitch is a note number where C4 is 60. A tune is written note by note, the rest follows the chords.</summary>
public sealed record ScoredNote(string track, double beat, double beats, int pitch, bool isTune);
