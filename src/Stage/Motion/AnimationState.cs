namespace Kestrune.Stage;

/// <summary>
/// A named look, or the short way to it: what a view's <c>&lt;state&gt;</c> says. It changes only what it names; all
/// else stays as it was. An <see cref="Animator"/> plays it.
/// </summary>
public sealed record AnimationState(string Name, double Length)
{
    /// <summary>States of different layers play at the same time.</summary>
    public int Layer { get; init; }

    public bool Loops { get; init; }

    /// <summary>Plays by itself when the animator is shown.</summary>
    public bool IsStart { get; init; }

    /// <summary>The parameter that holds the share at which it begins, if it doesn't begin at its start.</summary>
    public string? Offset { get; init; }

    internal IReadOnlyList<Track> Tracks { get; init; } = [];

    internal IReadOnlyList<Cue> Cues { get; init; } = [];

    internal IReadOnlyList<Passage> Passages { get; init; } = [];

    /// <summary>Begins whenever a parameter changes so that this holds.</summary>
    internal Condition? When { get; init; }
}

/// <summary>Where a state leads: as soon as a condition holds or, without one, at its end.</summary>
internal sealed record Passage(string To, Condition? When);
