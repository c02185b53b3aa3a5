using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Debug;

/// <summary>Plays one game after another in place of the player, with the moves that the server suggests.</summary>
public sealed class AutoPlayer : Component
{
    /// <summary>The seconds between two steps, such as a click on a button or the move of a checker.</summary>
    private const float Pause = 0.7f;

    private List<List<int>>? _hints;
    private int _played;
    private bool _isSingleTap;

    private static GameModel Game => Bg.M.game;

    /// <summary>Starts or stops the automatic play.</summary>
    public static void Toggle()
    {
        if (Bg.V.rootCanvas.Get<AutoPlayer>() is { } player)
            player.Enabled = !player.Enabled;
        else
            Bg.V.rootCanvas.Add<AutoPlayer>();
    }

    protected override void OnEnable()
    {
        _isSingleTap = Bg.M.tapMethod.isSingleTap;
        // With single taps, checkers would choose their way themselves.
        Bg.M.tapMethod.isSingleTap = false;
        Run(Play());
    }

    protected override void OnDisable() => Bg.M.tapMethod.isSingleTap = _isSingleTap;

    private IEnumerator Play()
    {
        while (true)
        {
            yield return Wait.Seconds(Pause);
            var table = Bg.V.OnBgViewDisplayed(BgViewState.Game);
            yield return Wait.While(() => table.State == PromiseState.Pending);
            Act();
        }
    }

    private void Act()
    {
        if (Bg.V.game is not { isDisplayed: true } view)
            return;
        if (Bg.C.popups.activePopup is { isLeaving: false } popup)
            Answer(popup);
        else if (
            !Press(Bg.V.rootCanvas, "skipButton")
            && Game.isPlayersTurn
            && !Press(view.buttons.Node, "rollButton")
            && !Press(view.buttons.Node, "doneButton")
        )
            Move(view);
    }

    private static void Answer(BgPopupBase popup)
    {
        if (popup is SummaryPopupBase summary)
            summary.OnNewGameClick();
        else if (popup is DoubleRequestPopupBase)
            Press(popup.Node, "acceptButton");
        else if (popup is LevelUpLobbyPopup)
            popup.OnCloseClick();
    }

    private void Move(GameView view)
    {
        var board = view.board;
        if (!board.controller.isInteractable || Game.moveHints is not { } hints)
            return;
        if (hints != _hints)
            (_hints, _played) = (hints, 0);
        if (hints.ElementAtOrDefault(_played++) is not { } hint || MoveHintData.FromServerData(hint) is not { } step)
        {
            // The suggestions didn't end the turn, perhaps since the player moved a checker. They are tried anew.
            _hints = null;
            Press(view.buttons.Node, "undoButton");
            return;
        }
        var from = board.hints.AreaOf(step.fromIndex);
        Tap(from.GetElementPosition(from.elementCount - 1));
        Tap(board.hints.AreaOf(step.toIndex).container.WorldCenter);
    }

    private void Tap(SKPoint place)
    {
        var pointer = Scene.System<Pointer>();
        pointer.Move(place);
        pointer.Press(place);
        pointer.Release(place);
    }

    private static bool Press(Node view, string name)
    {
        if (view.Descendant(name)?.Get<Button>() is not { IsUsable: true } button)
            return false;
        button.Click();
        return true;
    }
}
