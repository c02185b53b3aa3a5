namespace Kestrune.Client.Features.BattlePass;

/// <summary>Shows at the end of a game how many keys it has brought for the main pass.</summary>
public sealed class BattlepassEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel =>
        Bg.C.battlepass.model.GetInGameAwardByType(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN) is { } keys
            ? new() { gameId = keys.gameId, awardedFeatureCurrency = keys.numOfItemsAwardedDuringGame }
            : null;
}
