namespace Kestrune.Client.UI;

/// <summary>How much light falls on a thing that a level opens.</summary>
public enum Daylight
{
    /// <summary>The thing is open.</summary>
    Full,

    /// <summary>The thing is among the next that open.</summary>
    Next,

    /// <summary>The thing opens much later.</summary>
    Later,
}
