namespace Kestrune.Client.UI;

/// <summary>The connection is lost and being made again; it closes by itself.</summary>
public sealed class DisconnectPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _text = null!;

    public DisconnectPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = NO_TRANSITION;
        transitionOut = SCALE_OUT_FADE;
    }

    public static DisconnectPopup Create(Node? parent = null) =>
        Bg.assets.templates.disconnect.Instantiate<DisconnectPopup>(parent);

    /// <summary>It may have waited for its turn until the connection was back.</summary>
    protected override void OnAdded()
    {
        base.OnAdded();
        _text.SetTextMapping(Bg.V.HasGame() && !Bg.C.game.gameEnded ? "trying to connect" : "trying to connect lobby");
        if (Bg.C.comms.isConnected)
            Close();
    }
}
