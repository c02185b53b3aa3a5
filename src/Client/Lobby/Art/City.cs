namespace Kestrune.Client.Lobby.Art;

/// <summary>What lies between the houses of a city and the viewer.</summary>
public enum Ground
{
    Water,
    Rails,
    Square,
    Sand,
}

/// <summary>A landmark at a place from left (0) to right (1), behind the houses of a terrace: 0 is the farthest, 3 the front.</summary>
public sealed record Sight(Landmark Landmark, float X, int Terrace = 1, float Size = 1, float Sink = 6);

/// <summary>A picture of the artwork that stands in front of the houses; only so much of it is shown, from its top.</summary>
public sealed record Prop(string Picture, float X, float Y, float Size, float Shown = 1)
{
    /// <summary>Whether the thing swims, so that the water hides its foot.</summary>
    public bool Floats { get; init; }

    public bool Mirrored { get; init; }
}

/// <summary>One look at a city: the hill, the ground and what stands there.</summary>
public sealed record Outlook(Hour Hour, Ground Ground)
{
    /// <summary>The place where the hill is highest, from left (0) to right (1), and its height: 1 is the hill of Lisbon.</summary>
    public (float X, float Height) Hill { get; init; } = (.62f, 1);

    public Sight[] Sights { get; init; } = [];
    public Prop[] Props { get; init; } = [];
    public int Seed { get; init; } = 1;
}

/// <summary>A city of the lobby with its houses and an outlook for each of its tables.</summary>
public sealed record City(string Name, HouseStyle Houses, params Outlook[] Outlooks);
