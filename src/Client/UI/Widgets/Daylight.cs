namespace Kestrune.Client.UI;

/// <summary>How bright a thing is that a level opens, as a sign of how soon that is.</summary>
public enum Daylight
{
    /// <summary>The thing is open.</summary>
    Full,

    /// <summary>The thing is among the next that open.</summary>
    Next,

    /// <summary>The thing opens much later.</summary>
    Later,
}
