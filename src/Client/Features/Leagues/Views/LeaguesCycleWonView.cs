using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// Shows the prize of an ended cycle with the player's place and, if the player has risen, the new league. Appears when the lounge
/// opens, or when the cycle ends while it is open.
/// </summary>
public sealed class LeaguesCycleWonView : LoungeNotice<BaseLeaguesController>
{
    [FromView]
    private readonly Picture _badge = null!,
        _nearerIcon = null!;

    [FromView]
    private readonly Label _title = null!;

    private LeaguesCycleModel _cycle = null!;

    /// <summary>The name of the league into which the player has risen; empty if the player stays or falls.</summary>
    protected override string nearer => hasRisen ? controller.GetLeagueName(controller.currentLeagueRank) : "";

    /// <summary>Whether the cycle has brought the player into the present league, which an earlier one may not have done.</summary>
    private bool hasRisen =>
        _cycle.cyclePromotionState == ePromotionState.promote && controller.currentLeagueRank == _cycle.leagueRank + 1;

    /// <summary>Lets the prize fly to the player's balances.</summary>
    public IEnumerator CollectionRoutine(QuillmarGoodsList goods)
    {
        // The lobby would otherwise tell the same once more.
        controller.ClearEndCyclePopup();
        yield return Pay(goods);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onCanvasInParentFound, ShowPrize);
        Listen(controller.onPlanProgressChanged, ShowPrize);
    }

    protected override void OnShow()
    {
        services.LocaliseText(_title, "leagues cycle won", _cycle.finalPosition);
        _badge.Sprite = controller.GetLeagueRankSprite(_cycle.leagueRank);
        _nearerIcon.Sprite = controller.GetLeagueRankSprite(controller.currentLeagueRank);
    }

    protected override void OnClick()
    {
        services.PlaySound("Leagues_button_click");
        controller.TrySendCollectCycleRewardMessage(_cycle.cycleIndex);
    }

    private void ShowPrize()
    {
        if (isOn || controller.collectsWhenOpen || controller.GetUncollectedCycleChest() is not { } cycle)
            return;
        _cycle = cycle;
        Show("champion", cycle.jackpot);
    }
}
