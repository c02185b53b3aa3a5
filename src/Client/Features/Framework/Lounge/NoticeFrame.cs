namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The frame of a notice that lies over a whole lounge. The Escape key presses the notice's close button, if there is one.
/// </summary>
public sealed class NoticeFrame : Component
{
    /// <returns>False when the notice has no close button, or the button can't be pressed now.</returns>
    public bool TryClose()
    {
        var close = Node.FindAll<Button>()
            .Find(button => button.Node.Name is "closeButton" or "closeBtn" or "ftueFinishButton");
        if (close is not { IsUsable: true })
            return false;
        close.Click();
        return true;
    }

    protected override void OnDisable()
    {
        // The second click of a double click on the notice would otherwise hit what lay behind it in the lounge.
        if (Node.FindAbove<BgPopupBase>() is { } lounge)
            lounge.appearedAt = Scene.Clock.RealTime;
    }
}
