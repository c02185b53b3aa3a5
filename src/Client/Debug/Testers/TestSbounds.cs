namespace Kestrune.Client.Debug;

/// <summary>Where something stands and how large it is, and the picture on it.</summary>
[CheatClass("Bounds")]
public static class TestSbounds
{
    /// <param name="node">Its name; the first one that is on screen counts.</param>
    [CheatMethod]
    public static void LogBounds(string node)
    {
        if (Find(Scene.Current.Root, node) is not { } found)
        {
            Bg.ReportError($"{node} isn't on screen.");
            return;
        }
        var (world, sprite) = (found.WorldBounds, found.Get<Picture>()?.Sprite);
        Bg.Report(
            FormattableString.Invariant(
                $"{found.Path} center:{found.WorldCenter} min:{world.Location} size:{world.Size} own:{found.Size} sprite:{sprite?.Size} scale:{found.WorldScale}"
            )
        );
    }

    private static Node? Find(Node above, string name) =>
        !above.Active ? null
        : above.Name == name ? above
        : above.Children.Select(child => Find(child, name)).FirstOrDefault(found => found != null);
}
