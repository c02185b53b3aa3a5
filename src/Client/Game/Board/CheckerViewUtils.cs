namespace Kestrune.Client.Game;

/// <summary>Tells what several checkers have in common.</summary>
public static class CheckerViewUtils
{
    /// <summary>The colour that all of these checkers have; nobody's when they differ or there are none.</summary>
    public static BgColor GetCheckerColor(IReadOnlyList<CheckerView> checkers)
    {
        foreach (var checker in checkers)
            if (checker.color != checkers[0].color)
                return BgColor.NoOwner;
        return checkers.Count == 0 ? BgColor.NoOwner : checkers[0].color;
    }
}
