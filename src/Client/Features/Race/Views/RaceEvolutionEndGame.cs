/*
 * Plays the player's gain in the race as one routine after a game. Both OnAdded and each later
 * change of the award data lead through UpdateView, which hides the view and starts Fill from the
 * beginning. Fill shows the balance from before the game, lets the bar run to the new one, and
 * swaps the bar for the button once the stage's threshold is reached. A click on the button sets a
 * flag on the race's controller and closes the summary.
 */
using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// Shows at the end of a game how far the player has come in the race. After the finish, a button opens the race.
/// </summary>
public sealed class RaceEvolutionEndGame : GainShowView
{
    /// <summary>The seconds before the view appears.</summary>
    private const float _delayBeforeShowingView = 1;
    private const float _delayBeforeBarUpdate = 1;
    private const float _delayAfterBarFillBeforeButtonShow = 0.5f;
    private const float _progressFillDuration = 1;

    [FromView]
    private readonly Node _container = null!,
        _raceIcon = null!,
        _coinIcon = null!,
        _vehicle = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _openLoungeBtn = null!;

    private static BgRaceEvolutionController Race => Bg.C.raceEvolution;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_openLoungeBtn.OnClick, OnOpenClick);
        Race.DressForGame(Node);
        // The server often tells only after the game's end what the game has brought in the race.
        listeners.Add(Race.onAwardDataChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        _container.Active = false;
        BeginShow(Fill());
    }

    private IEnumerator Fill()
    {
        // Ends with the view still hidden unless the award belongs to this game. An award that
        // brought items is shown even when the race is no longer active.
        if (
            Race.awardData is not { } award
            || award.gameId != $"{Bg.M.game.gameId}"
            || !(Race.isRaceActive || award.awardedGameItemsAmount > 0)
        )
            yield break;
        var (balance, cap) = (award.gameItemsBalance, award.stageThreshold);
        // With a balance of 12 and 4 items from this game the bar starts at 8; with a threshold of
        // 10 it runs to 12 and the button follows.
        var before = Math.Max(0, balance - award.awardedGameItemsAmount);
        yield return Wait.Seconds(_delayBeforeShowingView);
        _coinIcon.Active = award.gameEvent == RaceProgressModel.RACE_EVENT_ID_EARN_COINS;
        _raceIcon.Active = !_coinIcon.Active;
        ShowBalance(before, cap);
        _container.Active = true;
        ShowButton(before >= cap);
        yield return InSight;
        Node.Get<Animator>()!.Play("enter");
        yield return Wait.Seconds(_delayBeforeBarUpdate);
        // If the threshold was already reached before this game, the button is showing by now; if
        // the balance is unchanged, there is nothing to fill.
        if (before >= cap || balance == before)
            yield break;
        yield return _progressBar
            .Tween()
            .Number(before, balance, _progressFillDuration, items => ShowBalance((int)items, cap));
        if (balance < cap)
            yield break;
        yield return Wait.Seconds(_delayAfterBarFillBeforeButtonShow);
        ShowButton(true);
    }

    private void ShowBalance(int balance, int cap)
    {
        _progressBar.SetText($"{Currency.Short(balance)}/{Currency.Short(cap)}");
        // The text may go beyond the threshold, but the bar stops at 1. A threshold of 0 gives an
        // empty bar instead of a division by zero.
        _progressBar.SetValue(cap == 0 ? 0 : Math.Min(1, (float)balance / cap));
    }

    private void ShowButton(bool isShown)
    {
        _openLoungeBtn.Node.Active = isShown;
        _progressBar.Node.Active = !isShown;
        if (isShown)
            _vehicle.Get<Animator>()!.Play("cap_Idle");
    }

    private void OnOpenClick()
    {
        Race.endGameButtonClicked = true;
        _openLoungeBtn.Interactable = false;
        Bg.C.game.GetSummary()?.CloseSummary();
    }
}
