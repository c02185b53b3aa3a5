namespace Kestrune.Client.UI;

/// <summary>When a popup is shown, and what happens to the present one.</summary>
public enum PopupDisplayMode
{
    /// <summary>Shows the popup at once. The present one closes.</summary>
    ShowAndRemove = 1,

    /// <summary>Shows the popup at once. The present one waits, and comes back afterwards.</summary>
    ShowAndKeep = 2,

    /// <summary>Shows the popup after the present one, and before all that are waiting.</summary>
    AddNext = 3,

    /// <summary>Shows the popup after all that are waiting.</summary>
    AddLast = 4,
}
