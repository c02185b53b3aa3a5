namespace Kestrune.Client.Features.Crafting;

/// <summary>The answer to the request to build or repair a building.</summary>
public sealed class CraftingModifyBuildingModel
{
    public string tierState { get; set; } = "";

    public long craftingTokensBalance { get; set; }

    public int buildingIndex { get; set; }

    public CraftingBuildingModel building { get; set; } = new();
}

/// <summary>The result of a turn of the slot machine.</summary>
public sealed class SlotsRoleModel
{
    public int status { get; set; }

    public QuillmarGoodsList awardedPrizes { get; set; } = new();

    /// <summary>The symbols on which the reels stop, in any order.</summary>
    public QuillmarGoodsList displayPrizes { get; set; } = new();

    public long spinBalance { get; set; }

    public long craftingTokenBalance { get; set; }

    public int shieldsBalance { get; set; }
}

/// <summary>The player whose village can be attacked, and others who could be chosen instead.</summary>
public sealed class CraftingAttackedUserModel
{
    public UserModel AttackedUserModel { get; set; } = new();

    public string? userTierBundlePath { get; set; }

    public List<CraftingBuildingModel> userBuildings { get; set; } = [];

    /// <summary>
    /// Other players who have attacked or raided the player, and on whom the player hasn't taken revenge yet.
    /// </summary>
    public List<UserModel> revengeUserList { get; set; } = [];

    public List<UserModel> fbFriendsUserList { get; set; } = [];
}

/// <summary>The result of an attack.</summary>
public sealed class CraftingAttackModel
{
    public long craftingTokenBalance { get; set; }

    public QuillmarGoodsList awardedGoods { get; set; } = new();

    /// <summary>The prize, multiplied by the staked spins.</summary>
    public QuillmarGoodsList multipliedAwardedGoods { get; set; } = new();

    public bool wasShielded { get; set; }
}

/// <summary>The result of a raid.</summary>
public sealed class CraftingRaidModel
{
    /// <summary>The greatest prize that the raid could bring.</summary>
    public QuillmarGoodsList grandGoods { get; set; } = new();

    /// <summary>
    /// The prize for one staked spin. The id of its first good is 0 for a small prize, 1 for a medium and 2 for a large one.
    /// </summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();

    /// <summary>The player who is raided.</summary>
    public UserModel UserModel { get; set; } = new();

    public long craftingTokenBalance { get; set; }

    /// <summary>The prize, multiplied by the staked spins.</summary>
    public QuillmarGoodsList multipliedAwardedGoods { get; set; } = new();
}

/// <summary>The answer to the request for a village's prize.</summary>
public sealed record CraftingCollectTierJackpotModel(string planState, QuillmarGoodsList? tiersJackpot);

/// <summary>The answer to the request for the plan's prize.</summary>
public sealed record CraftingCollectPlanJackpotModel(string planState, QuillmarGoodsList? planJackpot);

/// <summary>Received when a game has brought spins for the village.</summary>
public sealed record CraftingSpinsAwardedNotificationModel(long gameId, int awardedSpins, long spinBalance);

/// <summary>Received when another player attacks or raids the village right now.</summary>
public sealed record VillageAttackedModel(NewsFeedModel model);

/// <summary>The answer to the message that the player has seen the introduction to the village.</summary>
public sealed record CraftingFtueCompletedModel(int status);
