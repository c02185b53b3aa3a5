namespace Kestrune.LocalServer;

/// <summary>One of the server's own opponents: a name, a picture and a temperament.</summary>
public sealed record Persona
{
    private const double Careful = 0.1;

    public static readonly IReadOnlyList<Persona> All = EmbeddedFile.Read<Persona[]>("persons.json");

    /// <summary>
    /// The opponent in the tutorial's lessons for newcomers. The teacher plays quickly. The first move is without a mistake,
    /// since the fourth lesson needs its hit; in a long game more and more mistakes help the pupil.
    /// </summary>
    public static readonly Persona Teacher = new()
    {
        Id = 10,
        Name = "Brennic",
        Country = "GR",
        Avatar = "a7.png",
        Tempo = 0.6,
        Carelessness = 0.1,
        Fatigue = 0.06,
        FlawlessTurns = 2,
        Resigns = false,
    };

    /// <summary>The opponent's id; those of players are higher.</summary>
    public required int Id { get; init; }
    public required string Name { get; init; }
    public required string Country { get; init; }
    public required string Avatar { get; init; }
    public int Dice { get; init; }

    /// <summary>How slowly the opponent plays: 1 is average, and a slow thinker has more.</summary>
    public double Tempo { get; init; } = 1;

    /// <summary>How likely the opponent is to overlook something: 0 for never.</summary>
    public double Carelessness { get; init; }

    /// <summary>Whether the opponent considers the other side's answers.</summary>
    public bool LooksAhead => Carelessness < Careful;

    /// <summary>How much the opponent's carelessness grows with every turn of a game.</summary>
    public double Fatigue { get; init; }

    /// <summary>The number of a game's first turns, both sides' counted, in which the opponent overlooks nothing.</summary>
    public int FlawlessTurns { get; init; }

    /// <summary>By how much the opponent overrates a doubled game, in stakes; below 0 for a timid player.</summary>
    public double Courage { get; init; }

    /// <summary>
    /// Whether the opponent offers doubles. Those of the other side are answered in any case, perhaps with a redouble.
    /// </summary>
    public bool OffersDoubles { get; init; } = true;

    /// <summary>Whether the opponent may give up a game that can't be won any more.</summary>
    public bool Resigns { get; init; } = true;

    /// <summary>The probability that the opponent accepts a rematch.</summary>
    public double Rematch { get; init; } = 0.8;

    /// <summary>The probability that the opponent asks for a rematch.</summary>
    public double AsksForRematch { get; init; } = 0.3;

    /// <summary>The lowest <see cref="Table.StakeLevel"/> of the tables for which this opponent is meant.</summary>
    public int FromLevel { get; init; } = 1;

    /// <summary>The highest <see cref="Table.StakeLevel"/> of the tables for which this opponent is meant.</summary>
    public int ToLevel { get; init; } = int.MaxValue;

    /// <summary>The opponent with this name. If the name is gone since a game was stored, somebody else takes over.</summary>
    public static Persona Find(string name) =>
        name == Teacher.Name ? Teacher : All.FirstOrDefault(persona => persona.Name == name) ?? All[0];

    /// <summary>Whether this opponent is meant for a table. In tournaments others can play there, too.</summary>
    public bool IsAt(Table table) => table.StakeLevel >= FromLevel && table.StakeLevel <= ToLevel;
}
