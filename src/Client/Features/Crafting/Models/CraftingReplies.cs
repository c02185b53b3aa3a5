namespace Kestrune.Client.Features.Crafting;

/// <summary>A building was built or repaired.</summary>
public sealed class CraftingModifyBuildingModel
{
    public string tierState { get; set; } = "";

    public long craftingTokensBalance { get; set; }

    public int buildingIndex { get; set; }

    public CraftingBuildingModel building { get; set; } = new();
}

/// <summary>What the machine has brought.</summary>
public sealed class SlotsRoleModel
{
    public int status { get; set; }

    public QuillmarGoodsList awardedPrizes { get; set; } = new();

    /// <summary>Where the reels stop, from left to right.</summary>
    public QuillmarGoodsList displayPrizes { get; set; } = new();

    public long spinBalance { get; set; }

    public long craftingTokenBalance { get; set; }

    public int shieldsBalance { get; set; }
}

/// <summary>Somebody whose village may be attacked, and others who could be chosen instead.</summary>
public sealed class CraftingAttackedUserModel
{
    public UserModel AttackedUserModel { get; set; } = new();

    public string? userTierBundlePath { get; set; }

    public List<CraftingBuildingModel> userBuildings { get; set; } = [];

    /// <summary>They have attacked the player.</summary>
    public List<UserModel> revengeUserList { get; set; } = [];

    public List<UserModel> fbFriendsUserList { get; set; } = [];
}

/// <summary>How an attack has ended.</summary>
public sealed class CraftingAttackModel
{
    public long craftingTokenBalance { get; set; }

    public QuillmarGoodsList awardedGoods { get; set; } = new();

    /// <summary>The same, as many times as spins were staked.</summary>
    public QuillmarGoodsList multipliedAwardedGoods { get; set; } = new();

    public bool wasShielded { get; set; }
}

/// <summary>What a raid brings.</summary>
public sealed class CraftingRaidModel
{
    /// <summary>The most that there was to find.</summary>
    public QuillmarGoodsList grandGoods { get; set; } = new();

    /// <summary>The id of the first one says whether it is the small (0), the medium (1) or the large prize (2).</summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();

    /// <summary>The raided one.</summary>
    public UserModel UserModel { get; set; } = new();

    public long craftingTokenBalance { get; set; }

    /// <summary>The prize as many times as spins were staked.</summary>
    public QuillmarGoodsList multipliedAwardedGoods { get; set; } = new();
}

/// <summary>The prize of a village was paid.</summary>
public sealed record CraftingCollectTierJackpotModel(string planState, QuillmarGoodsList? tiersJackpot);

/// <summary>The prize of the plan was paid.</summary>
public sealed record CraftingCollectPlanJackpotModel(string planState, QuillmarGoodsList? planJackpot);

/// <summary>A game has brought spins.</summary>
public sealed record CraftingSpinsAwardedNotificationModel(long gameId, int awardedSpins, long spinBalance);

/// <summary>Somebody attacks or raids the village right now.</summary>
public sealed record VillageAttackedModel(NewsFeedModel model);

public sealed record CraftingFtueCompletedModel(int status);
