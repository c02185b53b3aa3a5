namespace Kestrune.Client.Features.DiceBoard;

/// <summary>What a roll has brought.</summary>
public sealed class MonopolyRollDiceModel
{
    public int dice1 { get; set; }

    /// <summary>Rolls that are left, with those that were just won.</summary>
    public int diceBalance { get; set; }

    public int bossAccumulatedDamage { get; set; }

    /// <summary>Where the die leads.</summary>
    public int newPlayerTile { get; set; }

    /// <summary>Where the player ends, when that tile sends him on.</summary>
    public int nextNewPlayerTile { get; set; }

    /// <summary>0 when he is free.</summary>
    public long prisonEndDate { get; set; }

    public int outOfPrisonPrice { get; set; }

    public long doublePrizeEndDate { get; set; }

    /// <summary>What the tile or the wheel has won.</summary>
    public QuillmarGoodsList? goods { get; set; }

    public long coinsBalance { get; set; }

    public int goBalance { get; set; }

    /// <summary>Where the wheel stops.</summary>
    public int spinIndex { get; set; }
}

/// <summary>The prize of a tier or of the plan was paid.</summary>
public sealed class MonopolyCollectionModel
{
    public enum eCollectionType
    {
        tier = 0,
        plan = 1,
    }

    public eCollectionType collectionType { get; set; }

    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>The full go bar was turned into a chest.</summary>
public sealed class MonopolyGoCollectModel
{
    public int chestRarity { get; set; }

    public QuillmarGoodsList? awarededGoods { get; set; }

    /// <summary>Points that are left.</summary>
    public int goBalance { get; set; }
}

/// <summary>The player has paid to leave the prison.</summary>
public sealed record MonopolyPrisonPayGemModel(int gemsBalance);

/// <summary>The player has to be shown how it goes.</summary>
/// <param name="dicesAwarded">Rolls that he is given for it; he owns them already.</param>
public sealed record MonopolyFtueModel(int dicesAwarded);

/// <summary>Rolls have come from elsewhere.</summary>
public sealed record MonopolyAwardedRollModel(int awardedRolls);
