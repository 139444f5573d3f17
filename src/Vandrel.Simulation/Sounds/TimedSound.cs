namespace Vandrel.Simulation;

/// <summary>A sound at a moment of an attack.</summary>
/// <param name="time">Fraction of the attack's duration.</param>
public sealed record TimedSound(float time, Sound sound);
