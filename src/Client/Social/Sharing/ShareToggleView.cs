namespace Kestrune.Client.Social;

/// <summary>Stands beside the button that shares a win. While it is on, the picture is kept each time, also unasked.</summary>
public sealed class ShareToggleView : Component
{
    [FromView]
    private readonly Toggle _shareChk = null!;

    [FromView]
    private readonly WinSharer _shareBtn = null!;

    /// <summary>The popup goes.</summary>
    public void Share()
    {
        if (_shareChk.IsOn)
            _shareBtn.KeepPicture();
    }

    /// <summary>Begins with what the player chose last time.</summary>
    protected override void OnCreate()
    {
        _shareChk.SetSilently(Bg.M.player.shareAvailable);
        _shareChk.OnChange.Add(isOn => Bg.M.player.shareAvailable = isOn);
    }
}
