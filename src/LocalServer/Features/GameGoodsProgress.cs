namespace Kestrune.LocalServer.Features;

/// <summary>The base of a player's progress in features that count what a game brings, and pay it when the game is over.</summary>
public abstract record GameGoodsProgress : Bar
{
    /// <summary>The id of the game that is counted; 0 once it is paid.</summary>
    [OutlastsPlan]
    public long Game { get; set; }

    /// <summary>How many events, such as throws or hits, have counted in the present game.</summary>
    [OutlastsPlan]
    public int Events { get; set; }

    /// <summary>How much of the feature's good the present game has brought so far.</summary>
    [OutlastsPlan]
    public long Owed { get; set; }
}
