namespace Kestrune.LocalServer.Features;

/// <summary>What the desks of all features share.</summary>
public sealed record FeatureHost(Store Store, Sessions Sessions, TimeProvider Time)
{
    /// <summary>A seed for <see cref="Chance"/>, which only tests set.</summary>
    public int? Luck { get; init; }

    /// <summary>
    /// The random numbers for one feature. With a seed each feature has its own, so that none changes another one's luck.
    /// </summary>
    public Random Chance => Luck is { } seed ? new Random(seed) : Random.Shared;

    /// <summary>The length of a day in the leagues and the gift calendar. Developers may set a shorter one.</summary>
    public TimeSpan Day { get; init; } = TimeSpan.FromDays(1);

    /// <summary>Logs what went wrong.</summary>
    public Action<string> Log { get; init; } = _ => { };

    public Spending Spending { get; } = new();

    public Boosters Boosters { get; } = new(Store, Sessions, Time);

    /// <summary>The desk of the album, which the desk of the special stickers uses, too.</summary>
    public AlbumDesk Album => field ??= new(this);

    public TokenTurns Tokens => field ??= new(Store, Boosters);
}
