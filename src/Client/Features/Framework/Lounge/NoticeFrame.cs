namespace Kestrune.Client.Features.Framework;

/// <summary>Whatever lies over a whole lounge. One that has a button to close it can be closed by the key that leads back, too.</summary>
public sealed class NoticeFrame : Component
{
    /// <returns>False when it has to be answered.</returns>
    public bool TryClose()
    {
        var close = Node.FindAll<Button>()
            .Find(button => button.Node.Name is "closeButton" or "closeBtn" or "ftueFinishButton");
        if (close is not { IsUsable: true })
            return false;
        close.Click();
        return true;
    }
}
