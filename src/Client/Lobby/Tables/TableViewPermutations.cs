namespace Kestrune.Client.Lobby;

/// <summary>The layouts of a special table, each with and without the packs of stickers that games there bring.</summary>
public enum TableViewPermutations
{
    Fastlane = 0,
    FastlanePacks = 1,
    Hyper = 2,
    HyperPacks = 3,

    /// <summary>Coins for points: the winner is paid for every point by which the loser is behind.</summary>
    C4P = 4,
    C4PPacks = 5,
}
