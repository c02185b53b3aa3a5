namespace Kestrune.Client.Game;

/// <summary>Tells that the opponent has lost the connection and may come back.</summary>
public class OpponentDisconnectPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _textDesc = null!;

    [FromView]
    private readonly TextField _textDesc1 = null!;

    public OpponentDisconnectPopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        duration = 3;
    }

    public static OpponentDisconnectPopup Create(Node? parent = null) =>
        Bg.assets.templates.oppDisconnect.Instantiate<OpponentDisconnectPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        _textDesc.SetTextMapping("opponent has lost");
        _textDesc1.SetTextMapping("connection");
    }
}
