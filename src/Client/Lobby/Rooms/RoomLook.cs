using Kestrune.Client.Lobby.Art;

namespace Kestrune.Client.Lobby;

/// <summary>The look of a room of the lobby: the city, the country whose flag is shown, and the colour of the walls.</summary>
public sealed record RoomLook(City City, string Country, Hue Hue)
{
    private static readonly RoomLook[] All =
    [
        new(Cities.Lisbon, "pt", Hue.Sea),
        new(Cities.Athens, "gr", Hue.Night),
        new(Cities.Istanbul, "tr", Hue.Wine),
        new(Cities.Paris, "fr", Hue.Plum),
        new(Cities.London, "gb", Hue.Slate),
        new(Cities.Cairo, "eg", Hue.Moss),
        new(Cities.Tokyo, "jp", Hue.Wine),
        new(Cities.NewYork, "us", Hue.Night),
        new(Cities.CapeTown, "za", Hue.Sea),
    ];

    /// <summary>
    /// The look for the room's name. If the name is unknown, the number, from 1 on, chooses one of the looks.
    /// </summary>
    public static RoomLook Of(RoomModel? room, int number) =>
        Find(room?.name) ?? All[Math.Max(0, number - 1) % All.Length];

    /// <summary>The look for the room's name, or for the room's place in the lobby if the name is unknown.</summary>
    public static RoomLook Of(RoomModel? room) => Of(room, room == null ? 0 : Bg.M.lobby.rooms.IndexOf(room) + 1);

    /// <summary>The look of a city; null if there is none.</summary>
    /// <param name="city">The city's name, or the first word of it, as tournaments have it.</param>
    public static RoomLook? Find(string? city)
    {
        var name = city?.ToLowerInvariant().Replace(' ', '-');
        return Array.Find(
            All,
            look => look.City.Name == name || look.City.Name.StartsWith($"{name}-", StringComparison.Ordinal)
        );
    }
}
