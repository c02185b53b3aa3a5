namespace Kestrune.Client.Lobby;

/// <summary>The ways to lay out a special table.</summary>
public enum TableViewPermutations
{
    Fastlane = 0,
    FastlanePacks = 1,
    Hyper = 2,
    HyperPacks = 3,

    /// <summary>Coins for points: every point of the difference is paid.</summary>
    C4P = 4,
    C4PPacks = 5,
}
