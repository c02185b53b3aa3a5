namespace Kestrune.Client.Features.Crafting;

/// <summary>A plan of the village: some villages to build, one after the other, and a prize for all of them.</summary>
public sealed class CraftingPlanModel : FeaturePlan<CraftingProgressModel>
{
    /// <summary>How many spins the player may stake on one turn of the machine.</summary>
    public List<int>? slotsMultipliers { get; set; }

    /// <summary>What each new level of a building wins, but for the last one.</summary>
    public List<QuillmarGoodsList>? upgradeJackpots { get; set; }

    /// <summary>None once it was collected.</summary>
    public QuillmarGoodsList? planJackpot { get; set; }

    /// <summary>Villages in the plan.</summary>
    public int targetNumTiers { get; set; }

    public long spinBalance { get; set; }

    /// <summary>Somebody has damaged the village, and it isn't repaired yet.</summary>
    public bool isTierDamaged { get; set; }
}

/// <summary>Where the content of a plan lies.</summary>
public sealed class CraftingAssetsPaths : AssetsPaths
{
    /// <summary>The button in the lobby while the village is damaged.</summary>
    public string? secondButtonImagePath { get; set; }
}

/// <summary>How the player stands.</summary>
public sealed class CraftingProgressModel
{
    /// <summary>It goes on.</summary>
    public const string STATE_PLAYING = "I";

    /// <summary>It is done, and its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>Said of a plan whose prize was collected: another one begins.</summary>
    public const string STATE_NEXT = "A";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>The village that is being built, counted from 1.</summary>
    public int currentTier { get; set; }

    public int gemsBalance { get; set; }

    /// <summary>What buildings cost.</summary>
    public long craftingTokensBalance { get; set; }

    /// <summary>Each one holds off an attack.</summary>
    public int shieldsBalance { get; set; }

    public int maxShields { get; set; }

    public long spinBalance { get; set; }

    /// <summary>Spins that everybody begins with.</summary>
    public int FTUEInitialSpins { get; set; }

    /// <summary>Tokens that everybody begins with.</summary>
    public int FTUEinitialCraftingTokens { get; set; }

    public QuillmarGoodsList? tierJackpot { get; set; }

    public List<CraftingBuildingModel>? buildings { get; set; }

    /// <summary>The skin of the village.</summary>
    public string? tierBundlePath { get; set; }

    /// <summary>What others have done to the village, the newest first.</summary>
    public List<NewsFeedModel>? newsFeedModels { get; set; }
}

public sealed class CraftingBuildingModel
{
    public const string BUILDING_STATE_INPROGRESS = "I";
    public const string BUILDING_STATE_COMPLETE = "C";
    public const string BUILDING_STATE_DAMAGED = "D";

    public string state { get; set; } = "";

    public int currentLevel { get; set; }

    /// <summary>The level it had before it was damaged.</summary>
    public int reachedLevel { get; set; }

    public int maxLevel { get; set; }

    /// <summary>Tokens for the next level, or for the repair.</summary>
    public int cost { get; set; }

    /// <summary>What its last level wins.</summary>
    public QuillmarGoodsList? completeGoods { get; set; }

    /// <summary>Who has damaged it; a blank one when nobody has.</summary>
    public UserModel? damagingUser { get; set; }
}

/// <summary>Another player.</summary>
public sealed class UserModel
{
    /// <summary>Of the network that has his picture; 0 when there is none.</summary>
    public long externalUserId { get; set; }

    public string avatarId { get; set; } = "";

    public string userName { get; set; } = "";

    public int internalUserId { get; set; }

    public bool isAttackable { get; set; }

    public bool IsSame(UserModel? other) =>
        other != null
        && (externalUserId, internalUserId, userName) == (other.externalUserId, other.internalUserId, other.userName);
}

/// <summary>What somebody has done to the player's village.</summary>
public sealed class NewsFeedModel
{
    public const string EVENT_ATTACK = "A";
    public const string EVENT_RAID = "R";

    public string eventType { get; set; } = "";

    public UserModel user { get; set; } = new();

    /// <summary>Unix milliseconds.</summary>
    public long timeStamp { get; set; }

    /// <summary>A shield has held off the attack.</summary>
    public bool wasShielded { get; set; }

    /// <summary>Stolen.</summary>
    public long raidTokens { get; set; }

    /// <summary>Of the building that was hit.</summary>
    public int BuildingIndex { get; set; }

    public int BuildingCurrentLevel { get; set; }

    public int BuildingCost { get; set; }

    public bool isAttack => eventType == EVENT_ATTACK;
}
