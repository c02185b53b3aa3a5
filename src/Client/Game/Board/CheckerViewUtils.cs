namespace Kestrune.Client.Game;

/// <summary>Finds out the colour of a stack of checkers.</summary>
public static class CheckerViewUtils
{
    /// <summary>The common colour of the checkers, or NoOwner if they differ or there are none.</summary>
    public static BgColor GetCheckerColor(IReadOnlyList<CheckerView> checkers)
    {
        foreach (var checker in checkers)
            if (checker.color != checkers[0].color)
                return BgColor.NoOwner;
        return checkers.Count == 0 ? BgColor.NoOwner : checkers[0].color;
    }
}
