namespace Kestrune.LocalServer;

/// <summary>How long things around a game take, in seconds.</summary>
public sealed record Pace
{
    /// <summary>How long a person is looked for before one of the server's own opponents sits down.</summary>
    public Span Search { get; init; }

    /// <summary>What the clients show before the first turn of a new pair, and of a rematch.</summary>
    public double Introduction { get; init; }
    public double RematchIntroduction { get; init; }

    /// <summary>How long one opening throw is shown.</summary>
    public double OpeningThrow { get; init; }

    /// <summary>Added to every turn for what the client still shows of the last one.</summary>
    public double Grace { get; init; }

    /// <summary>What turns between people take at least, on the whole: whatever is quicker isn't played by them.</summary>
    public double ShortestTurn { get; init; }

    /// <summary>How long a double waits for its answer.</summary>
    public double Answer { get; init; } = 30;

    /// <summary>How long an offered rematch waits.</summary>
    public double Rematch { get; init; } = 20;

    /// <summary>How long a tournament waits for each further player.</summary>
    public Span Join { get; init; }

    /// <summary>Whole seconds from a full tournament to its draw, and from there, or from the last game, to the next.</summary>
    public int Countdown { get; init; }
    public int BetweenSets { get; init; }

    /// <summary>What the server's own opponents take their time for.</summary>
    public Thinking Thinking { get; init; } = new();

    /// <summary>How long the clients show who plays and who starts.</summary>
    public TimeSpan Opening(bool isRematch, int throws) =>
        TimeSpan.FromSeconds((isRematch ? RematchIntroduction : Introduction) + throws * OpeningThrow);

    /// <summary>No waiting at all, for tests.</summary>
    public static Pace Instant { get; } = new();

    public static Pace Load() => EmbeddedFile.Read<Pace>("pace.json");
}

/// <summary>The thinking times of an opponent of average tempo.</summary>
public sealed record Thinking
{
    public Span Roll { get; init; }

    /// <summary>Where there is nothing to choose, and where much speaks for two different moves.</summary>
    public Span EasyMove { get; init; }
    public Span HardMove { get; init; }

    /// <summary>From one checker to the next.</summary>
    public Span Step { get; init; }
    public Span Done { get; init; }
    public Span OfferDouble { get; init; }
    public Span AnswerDouble { get; init; }
    public Span Resign { get; init; }
    public Span Rematch { get; init; }
    public Span AskForRematch { get; init; }
}

/// <summary>A time that is a little different each time, in seconds.</summary>
public readonly record struct Span(double From, double To)
{
    public TimeSpan Pick(Random random) => TimeSpan.FromSeconds(From + random.NextDouble() * (To - From));
}
