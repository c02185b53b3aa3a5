namespace Kestrune.Client.Features.BattlePass;

/// <summary>The types of passes: the main one, and those of single features.</summary>
public static class BattlepassPlanTypes
{
    public const int PLAN_TYPE_PICKER = ServiceTypeHelper.PLAN_TYPE_PICKER_ID;
    public const int PLAN_TYPE_MONOPOLY = ServiceTypeHelper.PLAN_TYPE_MONOPOLY_ID;
    public const int PLAN_TYPE_BINGO = ServiceTypeHelper.PLAN_TYPE_BINGO_ID;
    public const int PLAN_TYPE_SNL = ServiceTypeHelper.PLAN_TYPE_SNL_ID;
    public const int PLAN_TYPE_CRAFTING = ServiceTypeHelper.PLAN_TYPE_CRAFTING_ID;
    public const int PLAN_TYPE_BATTLE_PASS_MAIN = ServiceTypeHelper.PLAN_TYPE_BATTLE_PASS_MAIN_ID;
}

/// <summary>A pass that runs, or has just ended and still pays.</summary>
public sealed class BattlepassPlanModel
{
    public int planId { get; set; }

    public int planType { get; set; }

    /// <summary>Seconds.</summary>
    public int planDuration { get; set; }

    /// <summary>Seconds after the plan in which its rewards can still be had.</summary>
    public int graceDuration { get; set; }

    /// <summary>Rewards that wait to be claimed, on both sides.</summary>
    public int stagesCompletedAmount { get; set; }

    /// <summary>Keys towards the stage in progress.</summary>
    public int itemsBalance { get; set; }

    /// <summary>Keys that the stage in progress takes.</summary>
    public int itemsThreshold { get; set; }

    public float premiumPassPrice { get; set; }

    /// <summary>The price that is struck through beside it.</summary>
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

    /// <summary>Nobody hears of them any more.</summary>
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

    /// <summary>As many as on the free side, in the same order.</summary>
    public List<BattlepassStageData> premiumPassData { get; set; } = [];

    /// <summary>The one in progress, counted from 0.</summary>
    public int currentStage { get; set; }

    public int itemBalance { get; set; }

    public int itemThreshold { get; set; }

    public bool isPremiumActive { get; set; }

    public QuillmarGood? battlePassGoodIdentifier { get; set; }

    public bool isVaultActive { get; set; }

    public long vaultBalance { get; set; }

    public long vaultThreshold { get; set; }

    /// <summary>What a full bar puts into the vault.</summary>
    public QuillmarGoodsList fillBarReactivationAwardAmount { get; set; } = new();

    // Before the last change: where the lounge's motion begins.

    public int prevStage { get; set; }

    public int prevItemsBalance { get; set; }

    public bool didVaultJustUnlock { get; set; }

    /// <summary>How often the bar has filled for the vault.</summary>
    public int vaultStage { get; set; }

    public int vaultPrevStage { get; set; }

    public int previousStageThreshold { get; set; }

    public int collectableStages =>
        freemiumPassData
            .Concat(premiumPassData)
            .Count(stage => stage.state == BattlepassStageData.STAGE_STATE_COMPLETED);
}

/// <summary>A stage on one side of the track.</summary>
public sealed class BattlepassStageData
{
    /// <summary>Keys are being collected for it.</summary>
    public const string STAGE_STATE_IN_PROGRESS = "I";

    /// <summary>Its reward can be claimed.</summary>
    public const string STAGE_STATE_COMPLETED = "C";

    /// <summary>Its reward was claimed.</summary>
    public const string STAGE_STATE_AWARDED = "A";

    /// <summary>Still ahead, or on the premium side without the pass.</summary>
    public const string STAGE_STATE_LOCKED = "L";

    public string state { get; set; } = STAGE_STATE_LOCKED;

    public QuillmarGoodsList goods { get; set; } = new();
}

/// <summary>Keys that something in a game has brought.</summary>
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

/// <summary>The reward of a stage was claimed.</summary>
public sealed record BattlepasStageAwardModel(
    int planId,
    int planType,
    int stageId,
    bool isPremium,
    long coinsBalance,
    QuillmarGoodsList awardedPrizes
);

/// <summary>What the end of the main pass, or its full vault, has paid.</summary>
public sealed record BattlepassEndPlanAwardModel(
    long coinsBalance,
    QuillmarGoodsList freePassAwardedPrizes,
    QuillmarGoodsList vaultAwardedPrizes,
    QuillmarGoodsList premiumPassAwardedPrizes
);

/// <summary>How a pass stands after a game.</summary>
public sealed record BattlepassEndGameModel(
    int planType,
    int stagesCompletedAmount,
    int stageBalance,
    int stageThreshold,
    int itemsAwardedDuringGame,
    int currentStage
);

/// <summary>The premium side for money, and what comes with it at once.</summary>
public sealed record BattlepassOpenOfferModel(
    int planType,
    QuillmarGoodsList offerGoods,
    float premiumPassPrice,
    float premiumCrossPassPrice,
    string externalPackageId,
    string packageId,
    string packageMetaData
);
