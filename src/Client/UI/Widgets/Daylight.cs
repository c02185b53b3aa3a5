namespace Kestrune.Client.UI;

/// <summary>How bright a thing is, mostly as a sign of whether it is open to the player, or how soon it will be.</summary>
public enum Daylight
{
    /// <summary>The full brightness, for a thing that is open.</summary>
    Full,

    /// <summary>Somewhat darker, for a thing that is among the next to open.</summary>
    Next,

    /// <summary>The darkest, for a thing that opens after others, or for a record that is still 0.</summary>
    Later,
}
