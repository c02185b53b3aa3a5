namespace Kestrune.Client.Social;

/// <summary>
/// The switch beside the button that shares a win. While it is on, a picture of each win is saved when the player leaves the
/// popup.
/// </summary>
public sealed class ShareToggleView : Component
{
    [FromView]
    private readonly Toggle _shareChk = null!;

    [FromView]
    private readonly WinSharer _shareBtn = null!;

    /// <summary>Called when the player leaves the popup: saves the picture if the switch is on.</summary>
    public void Share()
    {
        if (_shareChk.IsOn)
            _shareBtn.KeepPicture();
    }

    /// <summary>Sets the switch as the player left it last time.</summary>
    protected override void OnCreate()
    {
        _shareChk.SetSilently(Bg.M.player.shareAvailable);
        _shareChk.OnChange.Add(isOn => Bg.M.player.shareAvailable = isOn);
    }
}
