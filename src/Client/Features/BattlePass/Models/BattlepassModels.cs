namespace Kestrune.Client.Features.BattlePass;

/// <summary>The types of the battle passes: the main one, and those of single features.</summary>
public static class BattlepassPlanTypes
{
    public const int PLAN_TYPE_PICKER = ServiceTypeHelper.PLAN_TYPE_PICKER_ID;
    public const int PLAN_TYPE_MONOPOLY = ServiceTypeHelper.PLAN_TYPE_MONOPOLY_ID;
    public const int PLAN_TYPE_BINGO = ServiceTypeHelper.PLAN_TYPE_BINGO_ID;
    public const int PLAN_TYPE_SNL = ServiceTypeHelper.PLAN_TYPE_SNL_ID;
    public const int PLAN_TYPE_CRAFTING = ServiceTypeHelper.PLAN_TYPE_CRAFTING_ID;
    public const int PLAN_TYPE_BATTLE_PASS_MAIN = ServiceTypeHelper.PLAN_TYPE_BATTLE_PASS_MAIN_ID;

    /// <summary>The key of the lobby's name for the feature to which a pass belongs; null for the main pass.</summary>
    public static string? FindFeatureKey(int planType) =>
        planType switch
        {
            PLAN_TYPE_PICKER => "picker lobby name",
            PLAN_TYPE_MONOPOLY => "diceboard lobby name",
            PLAN_TYPE_BINGO => "bingo lobby name",
            PLAN_TYPE_SNL => "snakes lobby name",
            PLAN_TYPE_CRAFTING => "crafting lobby name",
            _ => null,
        };
}

/// <summary>The plan of a pass that runs, or has ended with rewards that the player can still collect.</summary>
public sealed class BattlepassPlanModel
{
    public int planId { get; set; }

    public int planType { get; set; }

    /// <summary>
    /// The seconds from the message to the plan's end; 0 when it has ended, and the player hasn't collected all rewards.
    /// </summary>
    public int planDuration { get; set; }

    /// <summary>The seconds for which an ended plan is still shown, so that its rewards can be collected.</summary>
    public int graceDuration { get; set; }

    /// <summary>How many rewards wait to be claimed, free and premium ones.</summary>
    public int stagesCompletedAmount { get; set; }

    /// <summary>The keys that the player has for the present stage.</summary>
    public int itemsBalance { get; set; }

    /// <summary>The keys that the present stage takes.</summary>
    public int itemsThreshold { get; set; }

    public float premiumPassPrice { get; set; }

    /// <summary>The higher price of the premium side, which is shown crossed out; 0 for none.</summary>
    public float premiumCrossPassPrice { get; set; }

    public string externalPackageId { get; set; } = "";

    public string packageId { get; set; } = "";

    public string packageMetaData { get; set; } = "";

    public AssetsPaths? assetPaths { get; set; }

    public FeatureTimer planTimer { get; } = new();

    public FeatureTimer graceTimer { get; } = new();

    public int planRemainingSeconds => planTimer.remainingSeconds;

    public int graceRemainingSeconds => graceTimer.remainingSeconds;

    public int activeRemainingSeconds => planTimer.isRunning ? planRemainingSeconds : graceRemainingSeconds;

    /// <summary>Stops both timers, and removes their listeners.</summary>
    public void StopTimers()
    {
        foreach (var timer in new[] { planTimer, graceTimer })
        {
            timer.onPlanTimerUpdate.RemoveAll();
            timer.onPlanTimerEnd.RemoveAll();
            timer.RemoveTimer();
        }
    }
}

/// <summary>How far the player is in a pass.</summary>
public sealed class BattlepassProgressModel
{
    public int planType { get; set; }

    public string planState { get; set; } = "";

    public List<BattlepassStageData> freemiumPassData { get; set; } = [];

    /// <summary>The premium rewards, one for each stage.</summary>
    public List<BattlepassStageData> premiumPassData { get; set; } = [];

    /// <summary>The number of the present stage, from 0; the number of stages when all of them are done.</summary>
    public int currentStage { get; set; }

    public int itemBalance { get; set; }

    public int itemThreshold { get; set; }

    public bool isPremiumActive { get; set; }

    public QuillmarGood? battlePassGoodIdentifier { get; set; }

    public bool isVaultActive { get; set; }

    public long vaultBalance { get; set; }

    public long vaultThreshold { get; set; }

    /// <summary>The coins that each full bar adds to the vault.</summary>
    public QuillmarGoodsList fillBarReactivationAwardAmount { get; set; } = new();

    // For the lounge's animation, which leads from the state that the player has seen last to the present one.

    public int prevStage { get; set; }

    public int prevItemsBalance { get; set; }

    public bool didVaultJustUnlock { get; set; }

    /// <summary>How often a full bar has added coins to the vault.</summary>
    public int vaultStage { get; set; }

    public int vaultPrevStage { get; set; }

    public int previousStageThreshold { get; set; }

    public int collectableStages =>
        freemiumPassData
            .Concat(premiumPassData)
            .Count(stage => stage.state == BattlepassStageData.STAGE_STATE_COMPLETED);
}

/// <summary>The reward of a stage on one side of the track.</summary>
public sealed class BattlepassStageData
{
    /// <summary>Keys are being collected for the stage.</summary>
    public const string STAGE_STATE_IN_PROGRESS = "I";

    /// <summary>The reward can be claimed.</summary>
    public const string STAGE_STATE_COMPLETED = "C";

    /// <summary>The reward was claimed.</summary>
    public const string STAGE_STATE_AWARDED = "A";

    /// <summary>The stage isn't reached, or the premium side wasn't bought.</summary>
    public const string STAGE_STATE_LOCKED = "L";

    public string state { get; set; } = STAGE_STATE_LOCKED;

    public QuillmarGoodsList goods { get; set; } = new();
}

/// <summary>The keys that an event in a game has brought the player.</summary>
public sealed class BattlepassInGameAwardModel
{
    public int planType { get; set; }

    public long itemAssetId { get; set; }

    public int gameEventId { get; set; }

    public int awardedItems { get; set; }

    public int itemsThreshold { get; set; }

    public int itemsBalance { get; set; }

    public long stageAssetId { get; set; }

    public long gameId { get; set; }

    public int numOfItemsAwardedDuringGame { get; set; }
}

/// <summary>The answer to the claim of a stage's reward.</summary>
public sealed record BattlepasStageAwardModel(
    int planId,
    int planType,
    int stageId,
    bool isPremium,
    long coinsBalance,
    QuillmarGoodsList awardedPrizes
);

/// <summary>
/// The rewards of ended passes that the player hadn't claimed, and the coins of the vault, as the server has paid them.
/// </summary>
public sealed record BattlepassEndPlanAwardModel(
    long coinsBalance,
    QuillmarGoodsList freePassAwardedPrizes,
    QuillmarGoodsList vaultAwardedPrizes,
    QuillmarGoodsList premiumPassAwardedPrizes
);

/// <summary>The state of a pass after a game.</summary>
public sealed record BattlepassEndGameModel(
    int planType,
    int stagesCompletedAmount,
    int stageBalance,
    int stageThreshold,
    int itemsAwardedDuringGame,
    int currentStage
);

/// <summary>The offer of the premium side: its price, and the rewards that it brings at once.</summary>
public sealed record BattlepassOpenOfferModel(
    int planType,
    QuillmarGoodsList offerGoods,
    float premiumPassPrice,
    float premiumCrossPassPrice,
    string externalPackageId,
    string packageId,
    string packageMetaData
);
