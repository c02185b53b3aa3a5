/*
 * Plays the opening throws one after another and then hands control on. StartRoll shows the throw
 * at _firstRollThrowIndex, and GoOn either advances that index and starts another round after a
 * notice, or lights a die, shows the closing notice and invokes the stored callback. The view
 * compares no dice itself: the length of the game's list of throws tells it whether another one
 * follows.
 */
namespace Kestrune.Client.Game;

/// <summary>Shows the throw that decides who starts: both sides throw one die, until one of them is higher.</summary>
public class FirstTurnLotteryView : BgViewBehaviour
{
    private const float Pause = 0.2f;
    private const float PopupTime = 0.7f;
    private const double ShakeWidth = 6;
    private const double ShakeTime = 0.2;

    private int _firstRollThrowIndex;
    private Action? _startTurnCompleteCallback;

    private static GameModel game => Bg.M.game;

    private BoardView Board => Node.FindAbove<BoardView>()!;

    private DiceView Dice => Board.dice;

    /// <summary>Sets what is called once it is settled who starts.</summary>
    public void SetStartTurnCompleteCallback(Action? callback) => _startTurnCompleteCallback = callback;

    public void StartRoll()
    {
        Bg.Report("FirstTurnLotteryView start roll");
        Board.ShowOpening();
        // The pause is used twice, so GoOn runs 0.2 after the dice lie still and not at the moment
        // they stop.
        Timer.Delay(Pause, () => Roll().Then(() => Timer.Delay(Pause)).Done(GoOn), () => IsDestroyed);
    }

    /// <summary>Shows the current throw for the first turn; resolved when the dice lie still.</summary>
    public IPromise Roll() => Promises.ToPromise(resolve => Dice.RollVsRoll(_firstRollThrowIndex, resolve));

    public IPromise ShowRerollPopup(float duration)
    {
        // The result of ShowWords picks the notice, and only REROLL is later placed at the middle
        // of the words by ShowPopup.
        var type = Board.opening.ShowWords(false)
            ? StartGameTurnPopup.MsgType.REROLL
            : StartGameTurnPopup.MsgType.REROLL_WITHOUT_CARD;
        return ShowPopup((int)type, duration);
    }

    public IPromise ShowStartTurnPopup(float duration)
    {
        // A resolved promise lets GoOn's continuation run at once, so the game still starts when
        // no notice may be shown.
        if (!Bg.C.game.CanShowStartTurnPopup())
            return Promise.Resolved();
        Bg.Report("showStartTurnPopup");
        return ShowPopup(
            (int)(
                game.isPlayersTurn ? StartGameTurnPopup.MsgType.YOU_START : StartGameTurnPopup.MsgType.OPPONENT_START
            ),
            duration
        );
    }

    /// <summary>Shows a notice about the throws that decide who starts; resolved when the notice has gone.</summary>
    public IPromise ShowPopup(int type, float duration)
    {
        var promise = new Promise();
        var popup = StartGameTurnPopup.Create((StartGameTurnPopup.MsgType)type);
        popup.SetDuration(duration);
        if (type == (int)StartGameTurnPopup.MsgType.REROLL)
            popup.PlaceAt(Board.opening.wordsMiddle);
        popup.OnClosed(promise.Resolve);
        popup.Show();
        return promise;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _firstRollThrowIndex = 0;
    }

    private void GoOn()
    {
        if (IsDestroyed)
            return;
        // Each throw before the last was a tie. With three throws, indexes 0 and 1 lead to a
        // reroll and index 2 settles the start; a single throw goes straight to the end.
        if (_firstRollThrowIndex < game.fullDiceArr.Count - 1)
        {
            _firstRollThrowIndex++;
            foreach (var die in new[] { Dice.die1, Dice.die2 })
                die.Node.Tween().Shake(ShakeWidth, ShakeTime);
            ShowRerollPopup(PopupTime)
                .Done(() =>
                {
                    // The view can be destroyed while the notice is up, and StartRoll would then
                    // look for a board above a node that is gone.
                    if (IsDestroyed)
                        return;
                    Board.opening.ShowWords(true);
                    StartRoll();
                });
            return;
        }
        Board.opening.Light(game.isPlayersTurn ? Dice.die1 : Dice.die2);
        ShowStartTurnPopup(PopupTime)
            .Done(() =>
            {
                Bg.Report("firstTurnLottery finish");
                if (!IsDestroyed)
                    _startTurnCompleteCallback?.Invoke();
            });
    }
}
