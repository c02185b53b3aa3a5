using Kestrune.Client.Game.Art;

namespace Kestrune.Client.UI;

/// <summary>Tells the player to get ready, while a game or the lobby of a tournament is loaded.</summary>
public sealed class PreloaderPopup : ShortMessagePopup
{
    /// <summary>The sides of a die, in the order in which they are seen when it rolls.</summary>
    private static readonly Sprite[] Sides =
    [
        .. new[] { 6, 2, 5, 1, 4, 3 }.Select(side => new PaintedSprite(new DiePainter(Die.White, side), new(78, 78))),
    ];

    [FromView]
    private readonly ButtonBehaviour _debugImage = null!;

    [FromView]
    private readonly DynamicAnimation _die = null!;

    public PreloaderPopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        // The popup leaves quickly, as everything is loaded.
        scaleOutFadeAnimTime = 0.2f;
    }

    protected internal override bool staysForGame => true;

    public static PreloaderPopup Create(Node? parent = null) =>
        Bg.assets.templates.preloader.Instantiate<PreloaderPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(BgPopupManager.MODAL_BG_ALPHA);
        Bg.C.cometEffects.HidePacks();
        _text.SetTextMapping("preloader");
        _die.SetImages(Sides);
        listeners.Add(_debugImage.onClick, new SecretTaps(3, () => BgErrorController.ShowSendLogView(Node)).Tap);
        Bg.Report("PreloaderPopup added to stage");
        Bg.ReportEvent(BgTrackedEvent.ShowGetReadyToRoll);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.Report("PreloaderPopup removed from stage");
        Bg.ReportEvent(BgTrackedEvent.HideGetReadyToRoll);
    }
}
