namespace Kestrune.Client.UI;

/// <summary>How much light falls on a thing that a level opens.</summary>
public enum Daylight
{
    /// <summary>It is open.</summary>
    Full,

    /// <summary>It is among the next to come.</summary>
    Next,

    /// <summary>It comes much later.</summary>
    Later,
}
