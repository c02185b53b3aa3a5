using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The order in which Tab moves the keyboard focus: through the tree from top to bottom, but only to controls that the pointer
/// could reach too, so that nothing behind a popup gets the focus. A control that is out of sight in a list is scrolled into view.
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

    private static bool Reach(Node node)
    {
        if (node.WorldBounds.Contains(SKRect.Create(node.Scene.Size)))
            return false;
        var pointer = node.Scene.System<Pointer>();
        if (node.Parent?.FindAbove<ScrollView>() is { PlayerScrolls: true } list && node.IsBelow(list.Content))
            if (pointer.Reaches(list.Node))
                Show(node, list);
        return pointer.Reaches(node);
    }

    /// <summary>Scrolls until a node is in view, if possible with the whole row in which it stands.</summary>
    private static void Show(Node node, ScrollView list)
    {
        var row = node;
        // Rows may stand in a node that is smaller than all of them together.
        while (row.Parent != list.Content && row.Parent!.WorldBounds.Contains(node.WorldBounds))
            row = row.Parent;
        list.Show(row, seconds: 0);
        list.Show(node, seconds: 0);
    }
}
