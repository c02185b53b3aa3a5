namespace Kestrune.Client.Features.Crafting;

/// <summary>A plan of the village: several villages that are built one after the other, and a prize for all of them.</summary>
public sealed class CraftingPlanModel : FeaturePlan<CraftingProgressModel>
{
    /// <summary>The numbers of spins that can be staked on one turn of the slot machine.</summary>
    public List<int>? slotsMultipliers { get; set; }

    /// <summary>The prizes for the levels of a building, from the first to the last but one.</summary>
    public List<QuillmarGoodsList>? upgradeJackpots { get; set; }

    /// <summary>The prize for building all villages; null when there is none to win.</summary>
    public QuillmarGoodsList? planJackpot { get; set; }

    /// <summary>How many villages the plan has.</summary>
    public int targetNumTiers { get; set; }

    public long spinBalance { get; set; }

    /// <summary>Whether a building of the player's village is damaged.</summary>
    public bool isTierDamaged { get; set; }
}

/// <summary>The paths of a plan's skin and pictures.</summary>
public sealed class CraftingAssetsPaths : AssetsPaths
{
    /// <summary>The path of the picture that the lobby's button shows while the village is damaged.</summary>
    public string? secondButtonImagePath { get; set; }
}

/// <summary>The player's progress: the village that is being built, and the tokens, shields and spins.</summary>
public sealed class CraftingProgressModel
{
    /// <summary>The state of a village or a plan that has no prize to collect.</summary>
    public const string STATE_PLAYING = "I";

    /// <summary>The state of a finished village or plan whose prize can be collected.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The state of a plan whose prize was just collected.</summary>
    public const string STATE_NEXT = "A";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>The number of the player's present village, from 1.</summary>
    public int currentTier { get; set; }

    public int gemsBalance { get; set; }

    /// <summary>The player's tokens, with which buildings are paid.</summary>
    public long craftingTokensBalance { get; set; }

    /// <summary>The player's shields, each of which holds off an attack.</summary>
    public int shieldsBalance { get; set; }

    public int maxShields { get; set; }

    public long spinBalance { get; set; }

    /// <summary>The spins that every player gets at the beginning.</summary>
    public int FTUEInitialSpins { get; set; }

    /// <summary>The tokens that every player gets at the beginning.</summary>
    public int FTUEinitialCraftingTokens { get; set; }

    public QuillmarGoodsList? tierJackpot { get; set; }

    public List<CraftingBuildingModel>? buildings { get; set; }

    /// <summary>The path of the village's skin.</summary>
    public string? tierBundlePath { get; set; }

    /// <summary>What other players have done to the village, the newest first.</summary>
    public List<NewsFeedModel>? newsFeedModels { get; set; }
}

/// <summary>A building of a village: its level, the price of the next one, and who has damaged it.</summary>
public sealed class CraftingBuildingModel
{
    public const string BUILDING_STATE_INPROGRESS = "I";
    public const string BUILDING_STATE_COMPLETE = "C";
    public const string BUILDING_STATE_DAMAGED = "D";

    public string state { get; set; } = "";

    public int currentLevel { get; set; }

    /// <summary>The highest level that the building has had. It is above the present one while the building is damaged.</summary>
    public int reachedLevel { get; set; }

    public int maxLevel { get; set; }

    /// <summary>The tokens that the next level or the repair costs.</summary>
    public int cost { get; set; }

    /// <summary>The prize for the building's last level.</summary>
    public QuillmarGoodsList? completeGoods { get; set; }

    /// <summary>The player who has damaged the building; null or without a name when nobody has.</summary>
    public UserModel? damagingUser { get; set; }
}

/// <summary>Another player who builds a village.</summary>
public sealed class UserModel
{
    /// <summary>The player's id in a social network; 0 without one.</summary>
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

    /// <summary>The time of the attack or raid, in Unix milliseconds.</summary>
    public long timeStamp { get; set; }

    /// <summary>Whether a shield has held off the attack.</summary>
    public bool wasShielded { get; set; }

    /// <summary>The tokens that a raid has taken.</summary>
    public long raidTokens { get; set; }

    /// <summary>The number of the building that was attacked, from 0.</summary>
    public int BuildingIndex { get; set; }

    public int BuildingCurrentLevel { get; set; }

    public int BuildingCost { get; set; }

    public bool isAttack => eventType == EVENT_ATTACK;
}
