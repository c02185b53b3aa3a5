using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>Shows a cycle of the season: its league, the player's place, and the prize for this place.</summary>
public sealed class LeaguesCycleView : Component
{
    /// <summary>The seconds for which the hint on the season's prize is shown.</summary>
    private const float _masterJackpotTooltipShowDuration = 3;

    private const float Absent = 0.3f;

    [FromView]
    private readonly Label _cycleNumberText = null!,
        _rankPositionText = null!,
        _stateText = null!;

    [FromView]
    private readonly Picture _leagueBadge = null!;

    [FromView]
    private readonly RuntimeImage _jackpotDice = null!;

    [FromView]
    private readonly Button _claimButton = null!,
        _jackpotInfoButton = null!;

    [FromView]
    private readonly Node _now = null!,
        _place = null!,
        _goodsContainer = null!,
        _goodsWithDice = null!,
        _tick = null!,
        _tooltip = null!;

    private BaseLeaguesController _iLeagues = null!;
    private ScrollView _season = null!;
    private int _cycleIndex;
    private Routine? _explanation;

    private LeaguesCycleModel? CycleData => _iLeagues.GetCycleData(_cycleIndex);

    public void Setup(int cycleIndex, BaseLeaguesController controller, ScrollView season)
    {
        (_cycleIndex, _iLeagues, _season) = (cycleIndex, controller, season);
        _claimButton.OnClick.Add(OnClaimClicked);
        _jackpotInfoButton.OnClick.Add(OnMasterJackpotInfoClicked);
        controller.baseFeature.LocaliseText(_cycleNumberText, "Leagues cycle view title", cycleIndex + 1);
        controller.loungeListeners.Add(controller.onPlanProgressChanged, UpdateView);
        controller.loungeListeners.Add(controller.onInteractableChange, _ => UpdateClaimButton());
        UpdateView();
    }

    /// <summary>Lets the prize of the cycle fly to the player's balances.</summary>
    public IEnumerator DeliverGoodsRoutine(QuillmarGoodsList goods)
    {
        if (_goodsContainer.Get<MiniGameGoodsContainer>() == null)
            _iLeagues.baseFeature.PopulateGoods(_goodsContainer, goods, LeaguesBaseFeature.CYCLE);
        _tick.Active = true;
        _claimButton.Node.Active = false;
        yield return _iLeagues.baseFeature.PayGoods(_goodsContainer, goods);
    }

    private void UpdateView()
    {
        if (IsDestroyed)
            return;
        var (cycle, state) = (CycleData, CycleData?.cycleState ?? LeaguesCycleModel.STATE_LOCKED);
        var isFinished = cycle is { isFinished: true };
        _now.Active = state == LeaguesCycleModel.STATE_IN_PROGRESS;
        var place = _iLeagues.GetCyclePosition(cycle);
        _place.Active = place > 0;
        _rankPositionText.Text = $"{place}";
        ShowLeague(cycle, isFinished);
        _tick.Active = state == LeaguesCycleModel.STATE_AWARDED;
        var text = state switch
        {
            LeaguesCycleModel.STATE_LOCKED => "Leagues cycle view upcoming",
            LeaguesCycleModel.STATE_COOLDOWN => "Leagues cycle view cooldown",
            LeaguesCycleModel.STATE_MISSED => "Leagues cycle view not joined",
            LeaguesCycleModel.STATE_PARTICIPATED => "Leagues cycle view no reward",
            _ => "",
        };
        _stateText.Node.Active = text != "";
        if (text != "")
            _iLeagues.baseFeature.LocaliseText(_stateText, text);
        _claimButton.Node.Active = state == LeaguesCycleModel.STATE_COMPLETE;
        UpdateClaimButton();
        // The running cycle shows the prize for the player's present place.
        var goods = _now.Active ? _iLeagues.playerCompetitor?.goods : cycle?.jackpot;
        _goodsContainer.Active = goods is { Goods.Count: > 0 } && state != LeaguesCycleModel.STATE_AWARDED;
        if (_goodsContainer.Active)
            _iLeagues.baseFeature.PopulateGoods(_goodsContainer, goods!, LeaguesBaseFeature.CYCLE);
    }

    /// <summary>
    /// Shows the league of the cycle. The last cycle shows the season's dice instead. Once it has ended, only a player who has
    /// won the dice, and not collected them yet, still sees them.
    /// </summary>
    private void ShowLeague(LeaguesCycleModel? cycle, bool isFinished)
    {
        var dice = _iLeagues.leagueJackpot?.GetGood<GoodDice>();
        var isForDice =
            dice != null
            && _iLeagues.IsLastCycle(_cycleIndex)
            && (!isFinished || _iLeagues.IsEligibleForJackpotDice(_cycleIndex));
        _jackpotDice.Node.Active = isForDice;
        _jackpotInfoButton.Node.Active = isForDice && !isFinished;
        // A cycle in which the player has no league shows the badge of the lowest one faintly.
        var rank = cycle?.leagueRank ?? 0;
        _leagueBadge.Node.Active = !isForDice;
        _leagueBadge.Node.Alpha = rank > 0 ? 1 : Absent;
        if (isForDice)
            _jackpotDice.LoadDiceImage(dice!.ID, (int)DiceTrophyView.ViewType.Trophy, true).DoneQuietly();
        else if (_iLeagues.GetLeagueRankSprite(Math.Max(rank, 1)) is { } badge)
            _leagueBadge.Sprite = badge;
    }

    private void UpdateClaimButton()
    {
        if (!IsDestroyed)
            _claimButton.Interactable =
                _iLeagues.isInteractable && CycleData?.cycleState == LeaguesCycleModel.STATE_COMPLETE;
    }

    private void OnClaimClicked()
    {
        _iLeagues.baseFeature.PlaySound("Leagues_button_click");
        _iLeagues.TrySendCollectCycleRewardMessage(_cycleIndex);
    }

    private void OnMasterJackpotInfoClicked()
    {
        if (_explanation != null)
            _iLeagues.baseFeature.StopRoutine(_explanation);
        _explanation = _iLeagues.baseFeature.StartRoutine(Explain());
    }

    private IEnumerator Explain()
    {
        // At the season's edge the hint would be cut off.
        _season.Show(Node, place: .5f);
        _tooltip.Active = true;
        _iLeagues.baseFeature.PopulateGoods(_goodsWithDice, _iLeagues.goodsBesideDice, LeaguesBaseFeature.CYCLE);
        yield return Wait.Seconds(_masterJackpotTooltipShowDuration);
        _tooltip.Active = false;
    }
}
