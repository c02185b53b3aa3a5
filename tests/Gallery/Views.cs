using System.Xml.Linq;
using Kestrune.Client.Game.Art;
using Kestrune.Content;

namespace Kestrune.Gallery;

/// <summary>The shipped views and the gallery's own, for exhibits that need no client around them.</summary>
public static class Views
{
    private static readonly Lazy<Package> ShippedPackage = new(() =>
    {
        ComponentTypes.Register(typeof(Client.Util.CometTrail).Assembly);
        ComponentTypes.Register(typeof(Views).Assembly);
        Painters.Register("ivory-checker", new CheckerPainter(Stone.Ivory));
        Painters.Register("walnut-checker", new CheckerPainter(Stone.Walnut));
        Painters.Register("cube", new CubePainter(2));
        return new Package(ContentSource.Open(ContentFolder.Path));
    });

    private static readonly Lazy<Package> Own = new(() =>
        new Package(ContentSource.Open(Path.Combine(AppContext.BaseDirectory, "gallery")), Shipped)
    );

    private static readonly Lazy<Dictionary<string, string>> Texts = new(() =>
        XDocument
            .Load(Path.Combine(ContentFolder.Path, "texts", "textmap_en.xml"))
            .Root!.Elements("key")
            .DistinctBy(k => (string)k.Attribute("label")!)
            .ToDictionary(k => (string)k.Attribute("label")!, k => (string?)k.Attribute("text") ?? "")
    );

    public static Package Shipped => ShippedPackage.Value;

    public static Package Package => Own.Value;

    /// <summary>Shows a view by its name in the middle of a screen, with the room behind it.</summary>
    public static Node Show(string name, Node screen)
    {
        new Node("room", screen).Stretch().Add(new Panel { Painter = new RoomPainter(), Hittable = false });
        return Create(name, screen);
    }

    /// <summary>The view alone.</summary>
    public static Node Create(string name, Node parent) =>
        (Package.Template(name) ?? throw new FileNotFoundException($"there is no view '{name}'")).Create(parent);

    internal static void SpeakEnglish(Scene scene) =>
        scene.System<Texts>().Speak(key => Texts.Value.GetValueOrDefault(key));
}
