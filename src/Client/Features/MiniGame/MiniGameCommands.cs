/*
 * Names the positions of the fields in three mini-game messages, and turns the status of an
 * action's answer into text. MiniGameParser reads the messages by these constants, and
 * MiniGamesController registers each command together with its parse method and handler. A changed
 * number makes the parser read another field without a compile error.
 */
using static Kestrune.Client.Features.MiniGame.MiniGameModel;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>Received when the server tells at which places there are mini-games.</summary>
public sealed class MiniGameGetActivePlansCommand : QuillmarFeatureCommand<(List<PlanType> Plans, AssetsPaths Paths)>
{
    public const int PLANS = 1;
    public const int ASSETS_IDX = 2;
}

/// <summary>Received when the server tells the player's progress in a mini-game.</summary>
public sealed class MiniGameGetUserPlanProgressCommand : QuillmarFeatureCommand<MiniGameModel>
{
    public const int PLAN_TYPE = 2;
    public const int STATE = 3;
    public const int NUM_STAGES = 4;
    public const int MAX_STAGE_REACHED = 5;
    public const int CURRENT_STAGE = 6;
    public const int SAFE_STAGES = 7;
    public const int COOLDOWN_EXPIRATION = 8;
    public const int MAIN_CURRENCY = 9;
    public const int SECONDARY_ITEM_CURRENCY = 10;
    public const int REVIVE_COST_LIST = 11;
    public const int STAGE_PRIZES = 12;
    public const int ACCUMULATED_PRIZE_LIST = 13;
    public const int TIER_JACKPOT_PRIZES = 14;
    public const int ASSISTANT = 15;
    public const int PLAN_ID = 16;
    /// <summary>
    /// Read only if the message is long enough to have this position; a shorter one gives an empty
    /// list.
    /// </summary>
    public const int KEPT_GOODS = 17;
}

/// <summary>The answer to an action of the player in a mini-game.</summary>
public sealed class MiniGameUserPlayCommand : QuillmarFeatureCommand<MiniGameActionModel>
{
    public const int PLAN_TYPE = 2;
    public const int ACTION_TYPE = 3;
    public const int STATE = 4;
    public const int REVIVES_LEFT = 5;
    public const int MAIN_BALANCE = 6;
    public const int SECONDARY_ITEM_BALANCE = 7;
    public const int TIER_GOODS = 8;
    /// <summary>
    /// A group with the chosen chest's goods at 0 and the list of the others at 1; OPENED has the
    /// same layout.
    /// </summary>
    public const int STAGES_SORTED_PRIZES = 9;
    public const int ASSISTANT = 10;
    public const int KEPT_GOODS = 12;
    public const int OPENED = 13;

    public override string GetStatusString(int status) => GetErrorMessage(status);

    /// <summary>
    /// Names the statuses 0 to 5; any other number, such as 6 or -1, becomes UNKNOWN_ERROR.
    /// </summary>
    public static string GetErrorMessage(int status) =>
        status switch
        {
            0 => "OK",
            1 => "PLAN_DOES_NOT_EXIST",
            2 => "UNKNOWN_ACTION",
            3 => "INSUFFICIENT_ENTRY_FEE",
            4 => "INVALID_GAME_FLOW",
            5 => "INTERNAL_SERVER_ERROR",
            _ => "UNKNOWN_ERROR",
        };
}
