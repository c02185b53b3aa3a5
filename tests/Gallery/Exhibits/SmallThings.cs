namespace Kestrune.Gallery;

/// <summary>The small things that popups are made of.</summary>
public static class SmallThings
{
    [Exhibit]
    public static void Widgets(Node screen)
    {
        var view = Views.Show("widgets", screen);
        view.Descendant("off")!.Get<Button>()!.Interactable = false;
        view.Descendant("toggleOn")!.Get<Toggle>()!.IsOn = true;
        view.Descendant("slider")!.Get<Slider>()!.Value = 0.6f;
    }
}
