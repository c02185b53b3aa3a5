using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>Adds views to other views, and removes them again.</summary>
public static class SceneObjectMigrateHelpers
{
    /// <summary>Adds a child to a view, and shows it. The child stays at its place on the screen.</summary>
    public static T AddChild<T>(this Component parent, T child)
        where T : Component
    {
        child.Node.MoveTo(parent.Node, keepWorldPlace: true);
        child.Node.Active = true;
        return child;
    }

    public static T RemoveChild<T>(this Component parent, T child)
        where T : Component
    {
        child.Node.Active = false;
        child.Node.Detach();
        return child;
    }

    /// <summary>Whether a view exists, and neither it nor any of its parents is hidden.</summary>
    public static bool IsDisplayed([NotNullWhen(true)] this Component? view) =>
        view is { IsDestroyed: false, Node: { IsDestroyed: false, IsActiveInTree: true } };
}
