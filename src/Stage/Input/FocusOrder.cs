using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The order in which Tab moves the keyboard focus: through the tree from top to bottom, but only to controls that the pointer
/// could reach too, so that nothing behind a popup gets the focus.
/// A button that fills the window is left out: it lets a click beside a menu close the menu, as Escape does.
/// </summary>
internal static class FocusOrder
{
    public static IFocusable? Next(Scene scene, IFocusable? from, bool backwards)
    {
        var all = scene.Root.FindAll<IFocusable>();
        if (backwards)
            all.Reverse();
        var start = from == null ? 0 : all.IndexOf(from) + 1;
        for (var i = 0; i < all.Count; i++)
        {
            var next = all[(start + i) % all.Count];
            if (next is Component { IsLive: true } component && next.CanFocus && Reach(component.Node))
                return next;
        }
        return null;
    }

    private static bool Reach(Node node) =>
        !node.WorldBounds.Contains(SKRect.Create(node.Scene.Size)) && node.Scene.System<Pointer>().Reaches(node);
}
