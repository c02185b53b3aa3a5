namespace Kestrune.Client.UI;

/// <summary>The group of a popup. Popups are cleared by group, and the back key doesn't close fatal errors.</summary>
public enum BgPopupGroup
{
    Application = 0,
    Game = 1,
    FatalError = 100,
}
