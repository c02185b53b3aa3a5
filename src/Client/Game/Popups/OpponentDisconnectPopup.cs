using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Tells, below the opponent's card, that the opponent has lost the connection and may come back. The player can go on meanwhile.
/// </summary>
public class OpponentDisconnectPopup : BgPopupBase
{
    private const float Height = 60;
    private const float HeightWithClock = 84;

    private static readonly SKPoint BelowOpponent = new(542, -148);

    [FromView]
    private readonly TextField _textDesc = null!;

    [FromView]
    private readonly TextField _textDesc1 = null!;

    /// <summary>Says that the opponent's clock goes on.</summary>
    [FromView]
    private readonly Node _clock = null!;

    public OpponentDisconnectPopup()
    {
        popupGroup = BgPopupGroup.Game;
        showModalBackground = catchesPointer = false;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        scaleFromCenterOffset = BelowOpponent;
        duration = 3;
    }

    public static OpponentDisconnectPopup Create(Node? parent = null) =>
        Bg.assets.templates.oppDisconnect.Instantiate<OpponentDisconnectPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        _textDesc.SetTextMapping("opponent has lost");
        _textDesc1.SetTextMapping("connection");
        _clock.Active = Bg.M.game.isOpponentsTurn;
        Node.Height = _clock.Active ? HeightWithClock : Height;
    }
}
