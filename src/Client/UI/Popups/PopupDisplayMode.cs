namespace Kestrune.Client.UI;

/// <summary>When a popup is shown, and what becomes of the one that is there.</summary>
public enum PopupDisplayMode
{
    /// <summary>Now; the present one leaves for good.</summary>
    ShowAndRemove = 1,

    /// <summary>Now; the present one waits and comes back afterwards.</summary>
    ShowAndKeep = 2,

    /// <summary>As the next one.</summary>
    AddNext = 3,

    /// <summary>After all that wait.</summary>
    AddLast = 4,
}
