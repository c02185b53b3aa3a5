namespace Kestrune.Gallery;

/// <summary>The shipped views and the gallery's own.</summary>
public static class Views
{
    private static readonly Lazy<Package> Own = new(() =>
    {
        ComponentTypes.Register(typeof(Views).Assembly);
        return new Package(ContentSource.Open(Path.Combine(AppContext.BaseDirectory, "gallery")), Shipped);
    });

    public static Package Shipped => BgAssetsCollection.shipped;

    public static Package Package => Own.Value;

    /// <summary>Shows a view by its name: a popup on its stage, anything else in the middle of the room.</summary>
    public static Node Show(string name, Node screen)
    {
        var view = Create(name, screen);
        if (view.Get<BgPopupBase>() is { } popup)
            Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        return view;
    }

    /// <summary>Just as its file has it, with what helps while it is drawn.</summary>
    public static void ShowPlain(string name, Node screen)
    {
        foreach (var help in Show(name, screen).FindAll<EditorOnly>(includeInactive: true))
            help.Node.Active = true;
    }

    /// <summary>The view alone.</summary>
    public static Node Create(string name, Node parent) =>
        (Package.Template(name) ?? throw new FileNotFoundException($"there is no view '{name}'")).Create(parent);
}
