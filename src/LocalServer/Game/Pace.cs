namespace Kestrune.LocalServer;

/// <summary>How long things around a game take, in seconds.</summary>
public sealed record Pace
{
    /// <summary>How long a person is searched for before one of the server's own opponents sits down.</summary>
    public Span Search { get; init; }

    /// <summary>The additional seconds of the first turn in most games, while clients show the players.</summary>
    public double Introduction { get; init; }

    /// <summary>
    /// The additional seconds of the first turn in a rematch, a lesson or a tournament, while clients show the players.
    /// </summary>
    public double RematchIntroduction { get; init; }

    /// <summary>The additional seconds of the first turn for each opening throw that clients show.</summary>
    public double OpeningThrow { get; init; }

    /// <summary>
    /// The additional seconds for each turn, and for answering a double, since the client still shows what came before.
    /// </summary>
    public double Grace { get; init; }

    /// <summary>
    /// The additional seconds for which the server's own opponents wait when they can't move, while clients show a notice.
    /// </summary>
    public double NoMove { get; init; }

    /// <summary>The least average seconds of a turn between two people; a faster game counts as played by programs.</summary>
    public double ShortestTurn { get; init; }

    /// <summary>The seconds for answering a double, without <see cref="Grace"/>.</summary>
    public double Answer { get; init; } = 30;

    /// <summary>The seconds for which an offered rematch waits for its answer.</summary>
    public double Rematch { get; init; } = 20;

    /// <summary>How long a tournament waits for each further player before one of the server's own opponents joins.</summary>
    public Span Join { get; init; }

    /// <summary>The whole seconds between the moment when a tournament is full and its draw.</summary>
    public int Countdown { get; init; }

    /// <summary>The whole seconds before each set of a tournament's games, and before each game of a match.</summary>
    public int BetweenSets { get; init; }

    /// <summary>The thinking times of the server's own opponents.</summary>
    public Thinking Thinking { get; init; } = new();

    /// <summary>The additional time of the first turn, while clients show the players and the opening throws.</summary>
    public TimeSpan Opening(bool isRematch, int throws) =>
        TimeSpan.FromSeconds((isRematch ? RematchIntroduction : Introduction) + throws * OpeningThrow);

    /// <summary>A pace for tests, at which only the answers of players take time.</summary>
    public static Pace Instant { get; } = new();

    public static Pace Load() => EmbeddedFile.Read<Pace>("pace.json");
}

/// <summary>The thinking times of an opponent of average tempo.</summary>
public sealed record Thinking
{
    public Span Roll { get; init; }

    /// <summary>The time for a move that needs no thought.</summary>
    public Span EasyMove { get; init; }

    /// <summary>The time for the hardest choice between moves.</summary>
    public Span HardMove { get; init; }

    /// <summary>The time between moving one checker and the next.</summary>
    public Span Step { get; init; }

    /// <summary>The time before ending the turn, when nothing is left to play.</summary>
    public Span Done { get; init; }

    public Span OfferDouble { get; init; }
    public Span AnswerDouble { get; init; }
    public Span Resign { get; init; }
    public Span Rematch { get; init; }
    public Span AskForRematch { get; init; }
}

/// <summary>A range of seconds, from which each use picks a random time.</summary>
public readonly record struct Span(double From, double To)
{
    public TimeSpan Pick(Random random) => TimeSpan.FromSeconds(From + random.NextDouble() * (To - From));
}
