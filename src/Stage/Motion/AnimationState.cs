namespace Kestrune.Stage;

/// <summary>
/// A named look of a view and the short animation that leads to it, as a <c>&lt;state&gt;</c> describes them. A state changes
/// only what it names. An <see cref="Animator"/> plays it.
/// </summary>
public sealed record AnimationState(string Name, double Length)
{
    /// <summary>The number of the layer on which the state plays. States of different layers play at the same time.</summary>
    public int Layer { get; init; }

    public bool Loops { get; init; }

    /// <summary>Whether the state begins when the animator is shown, unless its layer already has a state.</summary>
    public bool IsStart { get; init; }

    /// <summary>
    /// The name of the parameter that holds the share of the state to skip at its beginning; null skips nothing.
    /// </summary>
    public string? Offset { get; init; }

    internal IReadOnlyList<Track> Tracks { get; init; } = [];

    internal IReadOnlyList<Cue> Cues { get; init; } = [];

    internal IReadOnlyList<Passage> Passages { get; init; } = [];

    /// <summary>The condition that begins the state, tested when its parameter has changed or the animator is shown.</summary>
    internal Condition? When { get; init; }
}

/// <summary>A transition to another state: as soon as a condition holds or, without one, when the state ends.</summary>
internal sealed record Passage(string To, Condition? When);
