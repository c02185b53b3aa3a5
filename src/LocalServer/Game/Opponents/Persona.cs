namespace Kestrune.LocalServer;

/// <summary>One of the server's own opponents: a name, a face and a temperament.</summary>
public sealed record Persona
{
    private const double Careful = 0.1;

    public static readonly IReadOnlyList<Persona> All = EmbeddedFile.Read<Persona[]>("persons.json");

    /// <summary>
    /// Holds the lessons. He plays quickly, and well as long as there is something to show; the longer a game lasts, the easier
    /// he makes it for his pupil.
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
        Resigns = false,
    };

    /// <summary>Below the numbers of the players' accounts.</summary>
    public required int Id { get; init; }
    public required string Name { get; init; }
    public required string Country { get; init; }
    public required string Avatar { get; init; }
    public int Dice { get; init; }

    /// <summary>1 is average; a slow thinker has more.</summary>
    public double Tempo { get; init; } = 1;

    /// <summary>How often something is overlooked.</summary>
    public double Carelessness { get; init; }

    /// <summary>Whether the other side's answers are thought through.</summary>
    public bool LooksAhead => Carelessness < Careful;

    /// <summary>How much that grows with every turn.</summary>
    public double Fatigue { get; init; }

    /// <summary>How much is risked with the cube for nothing, in stakes; a timid player has less than 0.</summary>
    public double Courage { get; init; }

    /// <summary>Raises the stakes when it pays. He answers doubles in any case.</summary>
    public bool OffersDoubles { get; init; } = true;

    /// <summary>Gives up what can't be won any more.</summary>
    public bool Resigns { get; init; } = true;

    /// <summary>How likely another game is.</summary>
    public double Rematch { get; init; } = 0.8;

    /// <summary>How likely it is to ask for one itself.</summary>
    public double AsksForRematch { get; init; } = 0.3;

    /// <summary>The level of the tables from which on this opponent is met, and up to which.</summary>
    public int FromLevel { get; init; } = 1;
    public int ToLevel { get; init; } = int.MaxValue;

    /// <summary>A game may outlive the person who played it; then somebody else takes over.</summary>
    public static Persona Find(string name) =>
        name == Teacher.Name ? Teacher : All.FirstOrDefault(persona => persona.Name == name) ?? All[0];

    /// <summary>Whether one would meet this person there.</summary>
    public bool IsAt(Table table) => table.Level >= FromLevel && table.Level <= ToLevel;
}
