namespace Kestrune.Stage;

/// <summary>The life of a node: how it and its components are started, paused and destroyed.</summary>
public sealed partial class Node
{
    /// <summary>
    /// Destroys this node and everything below it at the end of the frame; until then it stays in the tree. A node outside a
    /// scene is destroyed at once.
    /// </summary>
    public void Destroy()
    {
        if (SceneOrNull is { } scene)
            scene.DestroyLater(this);
        else
            End();
    }

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
            child.Destroy();
    }

    internal bool WantsLive(Component component) => component.Enabled && !component.IsDestroyed && IsActiveInTree;

    internal void Refresh(Component component)
    {
        var live = WantsLive(component);
        if (live == component.IsLive)
            return;
        if (live)
            component.GoLive();
        else
            component.Disable();
    }

    internal void Remove(Component component)
    {
        component.End();
        _components.Remove(component);
        Report(News.None);
        RequestLayout();
    }

    internal void End()
    {
        if (IsDestroyed)
            return;
        Sleep();
        Finish();
        Leave();
        Enter(null);
    }

    private void Finish()
    {
        foreach (var child in _children.ToArray())
            child.Finish();
        foreach (var component in _components.ToArray())
            component.End();
        IsDestroyed = true;
    }

    private void RefreshAll()
    {
        if (IsActiveInTree)
            Wake();
        else
            Sleep();
    }

    private void Wake()
    {
        foreach (var component in _components.ToArray())
            Refresh(component);
        foreach (var child in _children.ToArray())
            if (child._active && child.Parent == this)
                child.Wake();
    }

    private void Sleep()
    {
        foreach (var component in _components.ToArray())
            if (component.IsLive)
                component.Disable();
        foreach (var child in _children.ToArray())
            if (child._active)
                child.Sleep();
    }
}
