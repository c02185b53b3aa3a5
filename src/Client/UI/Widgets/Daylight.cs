namespace Kestrune.Client.UI;

/// <summary>How bright a node is, which mostly tells whether its feature is open to the player yet.</summary>
public enum Daylight
{
    /// <summary>The full brightness, for a feature that is open.</summary>
    Full,

    /// <summary>Somewhat darker, for a feature that is among the next to open.</summary>
    Next,

    /// <summary>The darkest, for a feature that opens after others, or for a record that is still 0.</summary>
    Later,
}
