/*
 * Fills three texts through their text mappings when the view is added, and passes a click on the
 * close button on as the onClose signal, so whoever holds the view decides what closing means.
 */
namespace Kestrune.Client.Social;

/// <summary>Explains how a game with a friend comes about.</summary>
public sealed class PlayWithFriendsInfoView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _infoTxt1 = null!,
        _infoTxt2 = null!,
        _infoTxt3 = null!;

    [FromView]
    private readonly Button _infoCloseBtn = null!;

    public Signal onClose { get; } = new();

    protected override void OnAdded()
    {
        base.OnAdded();
        _infoTxt1.SetTextMapping("play with friends info txt 1");
        _infoTxt2.SetTextMapping("play with friends info txt 2");
        _infoTxt3.SetTextMapping("play with friends info txt 3");
        listeners.Add(_infoCloseBtn.OnClick, onClose.Raise);
    }
}
