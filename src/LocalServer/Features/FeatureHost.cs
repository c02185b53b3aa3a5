namespace Kestrune.LocalServer.Features;

/// <summary>What the desks of all features work with.</summary>
public sealed record FeatureHost(Store Store, Sessions Sessions, TimeProvider Time)
{
    /// <summary>Decides what players win by luck; only tests do.</summary>
    public int? Luck { get; init; }

    /// <summary>Each feature draws from its own, so that none changes another one's luck.</summary>
    public Random Chance => Luck is { } seed ? new Random(seed) : Random.Shared;

    /// <summary>How long a day takes for what needs many of them. Those of developers may be short.</summary>
    public TimeSpan Day { get; init; } = TimeSpan.FromDays(1);

    /// <summary>Hears what went wrong while nobody had asked.</summary>
    public Action<string> Log { get; init; } = _ => { };

    public Spending Spending { get; } = new();

    public Boosters Boosters { get; } = new(Store, Sessions, Time);

    /// <summary>Other features put something into it.</summary>
    public AlbumDesk Album => field ??= new(this);

    public TokenTurns Tokens => field ??= new(Store, Boosters);
}
