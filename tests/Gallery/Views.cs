namespace Kestrune.Gallery;

/// <summary>Creates views: those that the game ships and the gallery's own.</summary>
public static class Views
{
    private static readonly Lazy<Package> Own = new(() =>
    {
        ComponentTypes.Register(typeof(Views).Assembly);
        return new Package(ContentSource.Open(Path.Combine(AppContext.BaseDirectory, "gallery")), Shipped);
    });

    public static Package Shipped => BgAssetsCollection.shipped;

    public static Package Package => Own.Value;

    /// <summary>Shows a view by its name: a popup as the game would, anything else on the given screen.</summary>
    public static Node Show(string name, Node screen)
    {
        var view = Create(name, screen);
        if (view.Get<BgPopupBase>() is { } popup)
            Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        return view;
    }

    /// <summary>Shows a view just as its file has it, together with the parts that only help to draw it.</summary>
    public static void ShowPlain(string name, Node screen)
    {
        foreach (var help in Show(name, screen).FindAll<EditorOnly>(includeInactive: true))
            help.Node.Active = true;
    }

    /// <summary>Creates a view without opening it as a popup.</summary>
    public static Node Create(string name, Node parent) =>
        (Package.Template(name) ?? throw new FileNotFoundException($"there is no view '{name}'")).Create(parent);
}
