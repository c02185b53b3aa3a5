namespace Kestrune.Client.UI;

/// <summary>What a popup belongs to: it is cleared with its group, and the back key leaves fatal errors alone.</summary>
public enum BgPopupGroup
{
    Application = 0,
    Game = 1,
    FatalError = 100,
}
