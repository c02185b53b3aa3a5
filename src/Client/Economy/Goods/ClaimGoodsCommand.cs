namespace Kestrune.Client.Economy;

/// <summary>The answer to a claim for the prize of a quest's stage, a mission or one of a mission's challenges.</summary>
public class ClaimGoodsCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int FEATURE_IDX = 1;
    public const int RESPONSE_IDX = 2;
    public const int GOODS_IDX = 3;
    public const int NEW_BALANCE_IDX = 4;

    public const int FEATURE_ID_QUEST_STAGE = 1;
    public const int FEATURE_ID_MISSION = 8;
    public const int FEATURE_ID_MISSION_CHALLENGE = 9;

    private const int STATUS_OK = 0;

    public override string Code => "B4";

    public override void Execute(MMessage message)
    {
        var (status, feature) = (message.GetInt(STATUS_IDX), message.TryGetInt(FEATURE_IDX));
        var (first, second, goods) = (-1, -1, default(QuillmarGoodsList));
        if (status == STATUS_OK)
        {
            var ids = message.GetComp(RESPONSE_IDX);
            (first, second) = (ids.TryGetInt(0, 0), ids.TryGetInt(1, 0));
            goods = QuillmarGoodsParamsParser.ParseGoodsList(message.GetComp(GOODS_IDX));
            // The new balance already includes the prize's coins, but the player is to see them only when they have flown
            // there.
            if (
                feature is FEATURE_ID_QUEST_STAGE or FEATURE_ID_MISSION or FEATURE_ID_MISSION_CHALLENGE
                && message.ContainsIndex(NEW_BALANCE_IDX)
            )
                Bg.M.player.SetTotalBalance(message.GetLong(NEW_BALANCE_IDX) - goods.GetGoodsCoinsValue());
        }
        else
            Bg.ReportError($"ClaimGoodsCommand (B4) --> error -->  \n    status id: {status} \n    feature: {feature}");
        switch (feature)
        {
            case FEATURE_ID_QUEST_STAGE:
                Bg.C.quest.OnClaimStageRewardResponse(first, second, goods);
                break;
            case FEATURE_ID_MISSION:
                Bg.C.missions.OnMissionGoodsClaimed(first, goods);
                break;
            case FEATURE_ID_MISSION_CHALLENGE:
                Bg.C.missions.OnMissionChallengeGoodsClaimed(first, second, goods);
                break;
        }
    }
}
