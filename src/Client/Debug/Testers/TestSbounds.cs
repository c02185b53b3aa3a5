namespace Kestrune.Client.Debug;

/// <summary>Cheats that log where a node is, and when it comes and goes.</summary>
[CheatClass("Bounds")]
public static class TestSbounds
{
    private const int MostSimilar = 10;

    /// <param name="node">The name of the node. Of several, the first active one counts.</param>
    [CheatMethod]
    public static void LogBounds(string node)
    {
        if (Find(node) is not { } found)
            return;
        var (world, sprite) = (found.WorldBounds, found.Get<Picture>()?.Sprite);
        Bg.Report(
            FormattableString.Invariant(
                $"{found.Path} center:{found.WorldCenter} min:{world.Location} size:{world.Size} own:{found.Size} sprite:{sprite?.Size} scale:{found.WorldScale} in sight:{found.GetOrAdd<VisibleOnScreen>().visibilityOnScreen:0 %}"
            )
        );
    }

    /// <summary>Logs from now on when a node is hidden, shown and destroyed.</summary>
    [CheatMethod]
    public static void Follow(string node)
    {
        if (Find(node) is not { } found)
            return;
        var life = found.GetOrAdd<EventTriggerer>();
        life.onEnableEvents.Add(() => Bg.Report($"{node} is shown."));
        life.onDisableEvents.Add(() => Bg.Report($"{node} is hidden."));
        found.GetOrAdd<DestroyNotifier>().onDestroy += _ => Bg.Report($"{node} is gone.");
    }

    private static Node? Find(string name)
    {
        var root = Scene.Current.Root;
        var found = root.FindDeepChildren(name).FirstOrDefault(node => node.IsActiveInTree);
        if (found != null)
            return found;
        var similar = root.FindDeepChildsContains(name)
            .Where(node => node.IsActiveInTree)
            .Select(node => node.Name)
            .Distinct()
            .Take(MostSimilar);
        Bg.ReportError($"{name} isn't on screen. Similar names: {string.Join(", ", similar)}");
        return null;
    }
}
