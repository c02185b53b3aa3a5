namespace Kestrune.Stage;

/// <summary>A stretch of a tune with its harmony, a list of chords for each bar.</summary>
internal sealed record TunePart(string Name, Chord[][] Bars);
