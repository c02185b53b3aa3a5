namespace Kestrune.Client.Lobby.Art;

/// <summary>The ground between the houses of a city and the viewer.</summary>
public enum Ground
{
    Water,
    Rails,
    Square,
    Sand,
}

/// <summary>
/// A landmark in a view of a city. X runs from left (0) to right (1). Terrace says behind which row of houses it
/// stands, from the farthest (0) on; 3 is in front of them all.
/// </summary>
public sealed record Sight(Landmark Landmark, float X, int Terrace = 1, float Size = 1, float Sink = 6);

/// <summary>
/// A picture that stands in front of a city's houses. X and Y are shares of the view; Shown is the share of the picture
/// that is drawn, from its top.
/// </summary>
public sealed record Prop(string Picture, float X, float Y, float Size, float Shown = 1)
{
    /// <summary>Whether the picture floats, so that water is painted over its foot.</summary>
    public bool Floats { get; init; }

    public bool Mirrored { get; init; }
}

/// <summary>One view of a city: the time of day, the hill, the ground, and what stands there.</summary>
public sealed record Outlook(Hour Hour, Ground Ground)
{
    /// <summary>The place where the hill is highest, from left (0) to right (1), and its height: 1 is the hill of Lisbon.</summary>
    public (float X, float Height) Hill { get; init; } = (.62f, 1);

    public Sight[] Sights { get; init; } = [];
    public Prop[] Props { get; init; } = [];
    public int Seed { get; init; } = 1;
}

/// <summary>A city of the lobby: its houses, and the views that its tables show.</summary>
public sealed record City(string Name, HouseStyle Houses, params Outlook[] Outlooks);
