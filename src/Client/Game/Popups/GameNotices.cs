using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>A short notice during a game, mostly a little above the middle of the board.</summary>
public abstract class GameNotice : ShortMessagePopup
{
    private const float AboveMiddle = -160;

    protected GameNotice(bool isModal = false, float seconds = 0)
    {
        popupGroup = BgPopupGroup.Game;
        // The player may go on while reading a notice that isn't modal.
        showModalBackground = catchesPointer = isModal;
        duration = seconds;
        scaleFromCenterAnimTime = scaleOutFadeAnimTime = 0.25f;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        scaleFromCenterOffset = new SKPoint(0, AboveMiddle);
    }

    /// <summary>The key of the notice's text, which may name the opponent.</summary>
    protected abstract string textKey { get; }

    /// <summary>Shows the notice at once. A popup that the player has opened comes back after it.</summary>
    public void Show() =>
        Bg.C.popups.ShowPopup(
            this,
            removeCurrent: Bg.C.popups.activePopup is GameNotice or { isLeaving: true },
            fifo: false
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        _text.SetTextMapping(textKey, RichText.Escape(Bg.M.opponent.nickname ?? ""));
    }
}

/// <summary>Tells that the side to move has no move.</summary>
public class NoMovesPossiblePopup() : GameNotice(seconds: 0.45f)
{
    private bool _isForRest;

    protected override string textKey => _isForRest ? "no more moves popup" : "no moves popup";

    /// <param name="isForRest">Whether some of the dice have been played, and only the others can't be.</param>
    public static NoMovesPossiblePopup Create(bool isForRest = false, Node? parent = null)
    {
        var popup = Bg.assets.templates.noMovesPossible.Instantiate<NoMovesPossiblePopup>(parent);
        popup._isForRest = isForRest;
        return popup;
    }

    /// <summary>Does nothing, since the notice comes with a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        Bg.C.sound.PlaySfx("NO_MOVES");
    }
}

/// <summary>Tells that the opponent has given up.</summary>
public class OpponentResignPopup() : GameNotice(isModal: true, seconds: 0.7f)
{
    protected override string textKey => "opponent resigned";

    public static OpponentResignPopup Create(Node? parent = null) =>
        Bg.assets.templates.opponentResign.Instantiate<OpponentResignPopup>(parent);
}

/// <summary>Tells that the opponent's time is over.</summary>
public class OutOfTimePopup() : GameNotice(isModal: true, seconds: 0.7f)
{
    protected override string textKey => "out of time";

    public static OutOfTimePopup Create(Node? parent = null) =>
        Bg.assets.templates.outOfTime.Instantiate<OutOfTimePopup>(parent);
}

/// <summary>Tells the player that the game is played for fun, or for its stake alone.</summary>
public class PlayForFunPopup() : GameNotice(seconds: 3)
{
    private bool _hasStake;

    protected override string textKey =>
        _hasStake ? "play with friends stake alone txt" : "play with friends for fun txt";

    /// <param name="hasStake">Whether the game is played for its stake alone; otherwise it is for fun.</param>
    public static PlayForFunPopup Create(bool hasStake = false, Node? parent = null)
    {
        var popup = Bg.assets.templates.playForFun.Instantiate<PlayForFunPopup>(parent);
        popup._hasStake = hasStake;
        return popup;
    }
}

/// <summary>Tells that the opponent's connection is back, and the game goes on.</summary>
public class KeepPlayingPopup() : GameNotice(seconds: 1)
{
    protected override string textKey => "opponent is back";

    public static KeepPlayingPopup Create(Node? parent = null) =>
        Bg.assets.templates.keepPlaying.Instantiate<KeepPlayingPopup>(parent);
}
