namespace Kestrune.Client.UI;

/// <summary>How bright a thing is, as a sign of whether it is open to the player, or how soon it will be.</summary>
public enum Daylight
{
    /// <summary>The thing is open.</summary>
    Full,

    /// <summary>The thing is among the next that open.</summary>
    Next,

    /// <summary>Other things open before this one.</summary>
    Later,
}
