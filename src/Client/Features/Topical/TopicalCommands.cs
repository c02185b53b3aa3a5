namespace Kestrune.Client.Features.Topical;

/// <summary>Reads the player's progress in the topical event.</summary>
public sealed class TopicalGetUserPlanProgressCommand : QuillmarFeatureCommand<TopicalProgressDataModel>
{
    public override string GetStatusString(int status) =>
        status switch
        {
            0 => "0 OK",
            1 => "1 PLAN DOES NOT EXIST",
            2 => "2 INTERNAL SERVER ERROR",
            _ => $"{status} UNKNOWN",
        };
}

/// <summary>Reads the answer when the player has opened a chest of the topical event.</summary>
public sealed class TopicalCollectUserStagePrizesCommand : QuillmarFeatureCommand<TopicalStageRewardModel>
{
    public override string GetStatusString(int status) =>
        status switch
        {
            0 => "OK",
            1 => "PLAN_DOES_NOT_EXIST",
            2 => "INTERNAL_SERVER_ERROR",
            3 => "INSUFFICIENT_ITEMS_BALANCE",
            _ => "UKNOWN_ERROR",
        };
}

/// <summary>Reads the answer when the player has collected a prize for hearts in the topical event.</summary>
public sealed class TopicalCollectProgressCheckPointCommand : QuillmarFeatureCommand<TopicalCollectCheckPointModel>
{
    public override string GetStatusString(int status) =>
        status switch
        {
            0 => $"{status}:OK",
            1 => $"{status}:PLAN_DOES_NOT_EXIST",
            2 => $"{status}:INSUFFICIENT_ITEMS_BALANCE",
            3 => $"{status}:REACHED_SPIN_LIMIT",
            4 => $"{status}:INTERNAL_SERVER_ERROR",
            _ => $"{status}:UKNOWN_ERROR",
        };
}
