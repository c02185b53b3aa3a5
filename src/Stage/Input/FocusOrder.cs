namespace Kestrune.Stage;

/// <summary>
/// The order in which Tab moves the keyboard focus: through the tree from top to bottom, but only to controls that the pointer
/// could reach too, so that nothing behind a popup gets the focus.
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
            if (next is Component { IsLive: true } component && next.CanFocus && IsReachable(component.Node))
                return next;
        }
        return null;
    }

    private static bool IsReachable(Node node) =>
        node.Scene.System<Pointer>().HitAt(node.WorldCenter) is { } hit && (hit == node || hit.IsBelow(node));
}
