namespace Kestrune.Client.UI;

/// <summary>
/// Tells the player that the connection is lost and being restored. The popup closes when the connection is back.
/// </summary>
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

    /// <summary>True, since a popup of the lobby would end this one, which is shown only once for a loss.</summary>
    protected internal override bool isUrgent => true;

    public static DisconnectPopup Create(Node? parent = null) =>
        Bg.assets.templates.disconnect.Instantiate<DisconnectPopup>(parent);

    /// <summary>Closes at once if the connection was restored while the popup waited for its turn.</summary>
    protected override void OnAdded()
    {
        base.OnAdded();
        _text.SetTextMapping(Bg.V.HasGame() && !Bg.C.game.gameEnded ? "trying to connect" : "trying to connect lobby");
        if (Bg.C.comms.isConnected)
            Close();
    }
}
