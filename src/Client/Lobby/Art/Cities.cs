/*
 * Holds the scenery of each city as data: a house style and three outlooks, in the order day,
 * sunset, night. CityPainter picks an outlook by its index, so that order decides which view an
 * index gives. Hill and sights are tuned together, because a sight on terraces 0 to 2 stands on
 * the slope that the hill shapes, while props are placed by shares of the view alone. Static
 * fields are set from top to bottom, so a shared prop must stand before the cities that use it.
 */
namespace Kestrune.Client.Lobby.Art;

/// <summary>The cities of the lobby, in the order in which a player comes to them.</summary>
public static class Cities
{
    /// <summary>
    /// Only the top .8 of the picture is drawn: at size 74 it reaches from 37 units above its
    /// middle to 22.2 below, where the painter lays foam and water over the edge. Copies made using
    /// "with" keep Y, Shown and Floats unless they set them.
    /// </summary>
    private static readonly Prop Boat = new("boat", .3f, .66f, 74, .8f) { Floats = true };
    private static readonly Prop Tram = new("tram", .34f, .74f, 92, .915f);

    /// <summary>
    /// Day and sunset set no hill and get the default one, highest at .62. At night the castle
    /// stands right on the peak: the farthest ground is about 54 units from the top there, and the
    /// default sink of 6 puts the foot at about 60.
    /// </summary>
    public static readonly City Lisbon = new(
        "lisbon",
        new HouseStyle(Roof.Tiled, "#fff3e0 #ffd9b8 #f9c9b0 #e6eef0 #fbe3a6", "#e07a52 #cf6444 #d98a55"),
        new Outlook(Hour.Day, Ground.Water) { Seed = 370, Props = [Boat] },
        new Outlook(Hour.Sunset, Ground.Rails) { Seed = 343, Props = [Tram] },
        new Outlook(Hour.Night, Ground.Square)
        {
            Seed = 320,
            Hill = (.5f, 1),
            Sights = [new(Landmarks.Castle, .5f, 0)],
        }
    );

    /// <summary>
    /// The Parthenon names only its sink, so its terrace and size stay 1. By day it shares its X
    /// with the peak, which puts its foot at about 73 units from the top.
    /// </summary>
    public static readonly City Athens = new(
        "athens",
        new HouseStyle(Roof.Flat, "#fffaf2 #f6eee2 #fdf3e0 #eef2f4", "#4f86c2 #5f94cc") { Height = (.7f, .5f) },
        new Outlook(Hour.Day, Ground.Water)
        {
            Seed = 11,
            Hill = (.6f, .9f),
            Sights = [new(Landmarks.Parthenon, .6f, Sink: 10)],
            Props = [new("boat", .2f, .68f, 66, .8f) { Floats = true }],
        },
        new Outlook(Hour.Sunset, Ground.Square)
        {
            Seed = 12,
            Hill = (.66f, .6f),
            Sights = [new(Landmarks.Tholos, .64f, Size: 1.1f)],
            Props = [new("scooter", .3f, .8f, 46)],
        },
        new Outlook(Hour.Night, Ground.Square)
        {
            Seed = 13,
            Hill = (.42f, .9f),
            Sights = [new(Landmarks.Parthenon, .42f, Sink: 10)],
        }
    );

    /// <summary>
    /// At night the tower keeps the default terrace 1 and the mosque has terrace 2, so the mosque's
    /// ground and houses are painted after the tower.
    /// </summary>
    public static readonly City Istanbul = new(
        "istanbul",
        new HouseStyle(Roof.Tiled, "#f7e6cf #eccfae #d9a384 #e3dccf #c98d74", "#b9573f #a84b38 #c46a4a"),
        new Outlook(Hour.Day, Ground.Water)
        {
            Seed = 21,
            Hill = (.62f, .3f),
            Sights = [new(Landmarks.Mosque, .64f, 2, .94f)],
            Props = [new("ferry", .25f, .7f, 64, .86f) { Floats = true }],
        },
        new Outlook(Hour.Sunset, Ground.Rails)
        {
            Seed = 22,
            Hill = (.72f, .7f),
            Sights = [new(Landmarks.RoundTower, .72f, Size: .95f)],
            Props = [Tram with { X = .36f }],
        },
        new Outlook(Hour.Night, Ground.Water)
        {
            Seed = 23,
            Hill = (.4f, .3f),
            Sights = [new(Landmarks.Mosque, .38f, 2, .94f), new(Landmarks.RoundTower, .88f, Size: .8f)],
        }
    );

    /// <summary>
    /// Houses are 1 to 1.25 times as high as wide, which makes even rows. The church's negative
    /// sink sets its foot 2 units above the ground of its terrace instead of below it.
    /// </summary>
    public static readonly City Paris = new(
        "paris",
        new HouseStyle(Roof.Mansard, "#f6ead6 #efdfc6 #fbf2e2 #e8d8c0", "#7a8aa0 #6c7d94 #8796aa")
        {
            Height = (1, .25f),
        },
        new Outlook(Hour.Day, Ground.Water)
        {
            Seed = 31,
            Hill = (.3f, .15f),
            Sights = [new(Landmarks.IronTower, .66f, 2, .96f, 1)],
            Props = [new("motorboat", .26f, .7f, 56, .84f) { Floats = true }],
        },
        new Outlook(Hour.Sunset, Ground.Square)
        {
            Seed = 32,
            Hill = (.62f, .95f),
            Sights = [new(Landmarks.WhiteChurch, .62f, Size: 1.12f, Sink: -2)],
            Props = [new("bicycle", .26f, .81f, 46)],
        },
        new Outlook(Hour.Night, Ground.Water)
        {
            Seed = 33,
            Hill = (.2f, .15f),
            Sights = [new(Landmarks.IronTower, .4f, 2, .96f, 1)],
        }
    );

    /// <summary>
    /// The bridge and the bus are on terrace 3, so they are painted after the ground and their feet
    /// are measured from the front line, 8 units below it for the bus. No houses make room for
    /// them.
    /// </summary>
    public static readonly City London = new(
        "london",
        new HouseStyle(Roof.Gabled, "#c98a6c #b97558 #e6d6c2 #d6a07e #f1e6d6", "#6f6a74 #7d6a66 #5f6670"),
        new Outlook(Hour.Day, Ground.Water)
        {
            Seed = 41,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.TowerBridge, .52f, 3, 1.24f)],
        },
        new Outlook(Hour.Sunset, Ground.Square)
        {
            Seed = 42,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.ClockTower, .64f, 2, 1, 2), new(Landmarks.DoubleDecker, .26f, 3, 1.1f, 8)],
        },
        new Outlook(Hour.Night, Ground.Water)
        {
            Seed = 43,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.Wheel, .2f, 2, 1, 0), new(Landmarks.ClockTower, .62f, 2, .8f, 0)],
        }
    );

    /// <summary>
    /// The painter leaves out houses on sand, so this house style shows only in the sunset view.
    /// </summary>
    public static readonly City Cairo = new(
        "cairo",
        new HouseStyle(Roof.Flat, "#efd3a2 #e4bf8a #f4dfb8 #d9ac78", "#d6b27e #c99d68") { Height = (.75f, .6f) },
        new Outlook(Hour.Day, Ground.Sand)
        {
            Seed = 51,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.Pyramids, .56f, 3, 1.2f, 4)],
            Props = [new("camel", .22f, .77f, 46)],
        },
        new Outlook(Hour.Sunset, Ground.Water)
        {
            Seed = 52,
            Hill = (.66f, .7f),
            Sights = [new(Landmarks.CitadelMosque, .64f, Size: .84f)],
            Props = [Boat with { X = .28f, Size = 68 }],
        },
        new Outlook(Hour.Night, Ground.Sand)
        {
            Seed = 53,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.Pyramids, .44f, 3, 1.24f, 4)],
            Props = [new("palm", .9f, .66f, 62)],
        }
    );

    /// <summary>
    /// By day the mountain's foot ends about 109 units from the top. The ground of the next terrace
    /// begins at about 102 there and is painted later, so it hides the foot; a sink below about 15
    /// would lift the foot above that ground.
    /// </summary>
    public static readonly City Tokyo = new(
        "tokyo",
        new HouseStyle(Roof.Tower, "#eceff2 #d8dee6 #f6e9dc #c9d3de #e9c7b8", "#8d99a8 #a9857c #7b8b9c")
        {
            Height = (1, 1.1f),
        },
        new Outlook(Hour.Day, Ground.Square)
        {
            Seed = 61,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.SnowMountain, .4f, 0, 1.3f, 22), new(Landmarks.Pagoda, .74f, 2)],
            Props = [new("torii", .24f, .76f, 54)],
        },
        new Outlook(Hour.Sunset, Ground.Rails)
        {
            Seed = 62,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.RedTower, .72f, 2, 1.02f, 1)],
            Props = [new("train", .3f, .75f, 74)],
        },
        new Outlook(Hour.Night, Ground.Water)
        {
            Seed = 63,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.RedTower, .36f, 2, .9f, 1), new(Landmarks.Pagoda, .72f, 2, .8f)],
        }
    );

    /// <summary>
    /// By day the islet and the liberty picture share the X of .18 and must be moved together; the
    /// picture comes on top, as props are painted after the sights. It does not float and the
    /// ground is water, so it gets neither shadow nor foam.
    /// </summary>
    public static readonly City NewYork = new(
        "new-york",
        new HouseStyle(Roof.Tower, "#c98e72 #d9b79c #b9c4ce #a8765e #e4d8c8", "#6b6f78 #8a6a5c")
        {
            Height = (1.1f, 1.2f),
        },
        new Outlook(Hour.Day, Ground.Water)
        {
            Seed = 71,
            Hill = (.5f, .05f),
            Sights = [new(Landmarks.Skyscrapers, .64f, 2, .84f, 0), new(Landmarks.Islet, .18f, 3, 1, 16)],
            Props = [new("liberty", .18f, .42f, 54)],
        },
        new Outlook(Hour.Sunset, Ground.Square)
        {
            Seed = 72,
            Hill = (.5f, .05f),
            Sights = [new(Landmarks.Skyscrapers, .62f, 2, 1, 0)],
            Props = [new("taxi", .28f, .8f, 56)],
        },
        new Outlook(Hour.Night, Ground.Water)
        {
            Seed = 73,
            Hill = (.5f, .05f),
            Sights = [new(Landmarks.Skyscrapers, .5f, 2, .84f, 0), new(Landmarks.CableBridge, .5f, 3, 1.1f)],
        }
    );

    /// <summary>A city that has a tournament, but no room in the lobby.</summary>
    public static readonly City CapeTown = new(
        "cape-town",
        new HouseStyle(Roof.Flat, "#f2a7a0 #f7d774 #8fd0c4 #b9a4dc #f6efe2", "#d8837c #d9b85a #6fb3a8")
        {
            Height = (.7f, .5f),
        },
        new Outlook(Hour.Day, Ground.Water)
        {
            Seed = 81,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.TableMountain, .52f, 0, 1.2f, 14)],
            Props = [Boat with { X = .24f, Size = 66 }],
        },
        new Outlook(Hour.Sunset, Ground.Sand)
        {
            Seed = 82,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.TableMountain, .6f, 0, 1.3f, 16)],
            Props = [new("penguin", .24f, .77f, 44)],
        },
        new Outlook(Hour.Night, Ground.Water)
        {
            Seed = 83,
            Hill = (.5f, .1f),
            Sights = [new(Landmarks.TableMountain, .44f, 0, 1.2f, 14)],
        }
    );

    /// <summary>
    /// Must stay below the cities, since a city declared after this list would enter it as null. It
    /// includes the city without a room, so its count is not the number of rooms.
    /// </summary>
    public static IReadOnlyList<City> All { get; } =
    [Lisbon, Athens, Istanbul, Paris, London, Cairo, Tokyo, NewYork, CapeTown];
}
