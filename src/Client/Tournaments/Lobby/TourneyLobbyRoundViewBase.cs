/*
 * Fills a round's column when it is added: ResetViews hides the optional parts, ShowBuyIn sets up
 * the button, and then the final shows its ring and the steps towards it while other rounds show
 * their ticket. The round must have been set through SetModel by then, as everything is read from
 * it and from the current tournament. A click on the button disables it and passes the round to
 * the tournament controller; ActivateBuyIn enables it again.
 */
using SkiaSharp;

namespace Kestrune.Client.Tournaments;

/// <summary>The column of a round in a tournament's lobby: what can be won there, and the button to enter.</summary>
public abstract class TourneyLobbyRoundViewBase : TourneyRoundModelViewBase
{
    public const string TEXT_KEY_BUY_IN_BTN_COIN = "tourney lobby round cash buy button new";
    public const string TEXT_KEY_BUY_IN_BTN_TICKET = "tourney lobby round ticket buy button";
    public const string SPRITE_NAME_COIN_ICON = "prize_coin_icon";

    private static readonly SKColor FinalName = new(244, 227, 189);
    private static readonly SKSize TicketAlone = new(150, 104);

    /// <summary>
    /// Looked up at the first use and then kept.
    /// </summary>
    protected TourneyRoundViewModel _view => field ??= Node.Get<TourneyRoundViewModel>()!;

    /// <summary>Enables the button to the round again, so that the player may try once more.</summary>
    public void ActivateBuyIn() => _view.buyInBtn.Interactable = true;

    protected override void OnAdded()
    {
        base.OnAdded();
        // Later steps mostly switch parts on, so all optional parts must be off before them.
        ResetViews();
        ShowBuyIn();
        if (round.finalRound)
        {
            // The only round of a tournament is named like an ordinary one, with number 1.
            var key = numRounds > 1 ? "tourney lobby final round name" : "tourney lobby round name";
            _view.nameTxt.SetTextMapping(key, round.roundIndex + 1);
            CreateFinalRoundPrize();
        }
        else
        {
            _view.nameTxt.SetTextMapping("tourney lobby round name", round.roundIndex + 1);
            SetTicketImage(_view.ticket);
            // Without coins SetPrizeView shows nothing, so the ticket stands alone and gets its
            // own size.
            if (round.winnerCoins <= 0)
                _view.ticket.Node.Size = TicketAlone;
            SetPrizeView();
        }
        _view.nameTxt.fontColor = round.finalRound ? FinalName : SKColors.White;
        listeners.Add(_view.buyInBtn.OnClick, OnBuyInClick);
    }

    protected virtual void ResetViews()
    {
        foreach (
            var part in new[]
            {
                _view.ticket.Node,
                _view.prizeContainer,
                _view.ringContainer,
                _view.indicatorContainer,
                _view.stepsContainer,
                _view.trophyStepsLimitText.Node,
                _view.tourneyOnlyContainer,
                _view.hint.Node,
            }
        )
            part.Active = false;
    }

    /// <summary>Explains in a tooltip what the price of a round is for. Players see the tooltip at most once.</summary>
    protected virtual void ExplainBuyIn() => Bg.C.tooltip.ShowTooltip(TooltipId.BUYIN_TOOLTIP);

    /// <summary>
    /// Sets the button by the way the round is paid for. With a type other than coins or ticket,
    /// the button and the hint stay as they are.
    /// </summary>
    private void ShowBuyIn()
    {
        var button = _view.buyInBtn;
        if (round.buyInType == TournamentController.COINS)
        {
            button.SetTextMapping(
                TEXT_KEY_BUY_IN_BTN_COIN,
                RichTextExtensions.GetSpriteAssetString(SPRITE_NAME_COIN_ICON),
                Currency.Short(round.buyInAmount)
            );
            button.Interactable = !round.buyInNotAvailable;
            ShowHint(round.buyInNotAvailable, "tourney lobby use ticket");
            ExplainBuyIn();
        }
        else if (round.buyInType == TournamentController.TICKET)
        {
            button.SetText(Bg.M.text.GetText(TEXT_KEY_BUY_IN_BTN_TICKET).TrimStart() + " ");
            // The ticket asked for here has the level of this round, while SetTicketImage shows
            // the one for the next level, which the winner gets.
            button.GetRichText()?.InsertSpriteAsset($"ticket_{levelsArr[roundPrizeLevelIndex]}");
            button.Interactable = round.numUserTickets > 0;
            ShowHint(round.numUserTickets == 0, "tourney lobby needs ticket");
        }
    }

    /// <summary>
    /// The index counts from 0, so it equals the number of the round before this one: the third
    /// round has index 2, and its hint gets 2.
    /// </summary>
    private void ShowHint(bool isDue, string key)
    {
        _view.hint.Node.Active = isDue;
        if (isDue)
            _view.hint.SetTextMapping(key, round.roundIndex);
    }

    private void CreateFinalRoundPrize()
    {
        SetRingImage(_view.ringImg);
        _view.ringContainer.Active = true;
        _view.indicatorContainer.Active = tournament.trophyNum > 0;
        _view.indicatorTxt.text = $"{tournament.trophyNum}";
        // Here -1 means that the ring limit is reached, so a text replaces the steps.
        if (tournament.trophySteps == -1)
        {
            _view.trophyStepsLimitText.SetTextMapping("tourney lobby ring limit");
            _view.trophyStepsLimitText.Node.Active = true;
        }
        else
            ShowSteps(tournament.trophyCurrSteps, tournament.trophySteps);
        SetPrizeView();
    }

    private void ShowSteps(int made, int needed)
    {
        _view.stepsContainer.Active = true;
        RingStepsView.SayWins(_view.winsToRingTxt, needed - made, tournament.trophyNum);
        _view.trophyStepsText.text = $"{made}/{needed}";
        // With 3 of 5 wins, 2 are still needed and the bar stands at 0.6. If none are needed, the
        // bar stays empty, which avoids a division by zero.
        _view.progressBar.SetValue(needed == 0 ? 0 : (float)made / needed);
    }

    private void SetPrizeView()
    {
        if (round.winnerCoins <= 0)
            return;
        SetPrizeImageAndAmount(_view.prize, _view.prizeAmount);
        _view.prizeContainer.Active = true;
    }

    private void OnBuyInClick()
    {
        // Disabled before the request, so that a second click can't buy in twice.
        _view.buyInBtn.Interactable = false;
        Bg.C.tournament.BuyIn(round, false);
    }
}
