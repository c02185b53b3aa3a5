namespace Kestrune.Stage;

/// <summary>A part of a tune, with the chords of each bar.</summary>
internal sealed record TunePart(string Name, Chord[][] Bars);
