namespace Kestrune.Client.UI;

/// <summary>When a popup is shown, and what happens to the present one.</summary>
public enum PopupDisplayMode
{
    /// <summary>At once. The present popup leaves for good.</summary>
    ShowAndRemove = 1,

    /// <summary>At once. The present popup waits, and comes back afterwards.</summary>
    ShowAndKeep = 2,

    /// <summary>After the present popup, before all that wait.</summary>
    AddNext = 3,

    /// <summary>After all popups that wait.</summary>
    AddLast = 4,
}
