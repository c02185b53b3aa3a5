namespace Kestrune.Client.Lobby;

/// <summary>How a special table is laid out.</summary>
public enum TableViewPermutations
{
    Fastlane = 0,
    FastlanePacks = 1,
    Hyper = 2,
    HyperPacks = 3,

    /// <summary>Every point of the difference is paid.</summary>
    C4P = 4,
    C4PPacks = 5,
}
