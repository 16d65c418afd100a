namespace Zerin.Engine;

/// <summary>What is to be read below a film for some seconds, and when each of its words is spoken, if that is known.</summary>
public sealed record Caption(double From, double To, string Text, IReadOnlyList<double> Words);
