namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The answer to a roll, with all that the roll has changed.</summary>
public sealed class MonopolyRollDiceModel
{
    public int dice1 { get; set; }

    /// <summary>How many rolls the player has, with those that were just won.</summary>
    public int diceBalance { get; set; }

    public int bossAccumulatedDamage { get; set; }

    /// <summary>The tile to which the die leads.</summary>
    public int newPlayerTile { get; set; }

    /// <summary>
    /// The tile on which the token ends. It differs from <see cref="newPlayerTile"/> if that is a banana or a teleport.
    /// </summary>
    public int nextNewPlayerTile { get; set; }

    /// <summary>The time until which the player is in prison, in Unix seconds; 0 for a player who is free.</summary>
    public long prisonEndDate { get; set; }

    public int outOfPrisonPrice { get; set; }

    public long doublePrizeEndDate { get; set; }

    /// <summary>The prize of the tile or the wheel; null or empty without one.</summary>
    public QuillmarGoodsList? goods { get; set; }

    public long coinsBalance { get; set; }

    public int goBalance { get; set; }

    /// <summary>The number of the wedge on which the wheel stops, from 0. It has no meaning on tiles without a wheel.</summary>
    public int spinIndex { get; set; }
}

/// <summary>The answer to the request for a tier's or the plan's prize.</summary>
public sealed class MonopolyCollectionModel
{
    /// <summary>Whether the prize of a tier or the prize of the whole plan was collected.</summary>
    public enum eCollectionType
    {
        tier = 0,
        plan = 1,
    }

    public eCollectionType collectionType { get; set; }

    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>The answer to the request for the chest of a full go bar.</summary>
public sealed class MonopolyGoCollectModel
{
    public int chestRarity { get; set; }

    public QuillmarGoodsList? awarededGoods { get; set; }

    /// <summary>The points that are left in the go bar.</summary>
    public int goBalance { get; set; }
}

/// <summary>The answer when the player has paid gems to leave the prison.</summary>
public sealed record MonopolyPrisonPayGemModel(int gemsBalance);

/// <summary>Received when the player hasn't finished the introduction to the board yet.</summary>
/// <param name="dicesAwarded">The rolls that the introduction gives. The player's balance already contains them.</param>
public sealed record MonopolyFtueModel(int dicesAwarded);

/// <summary>Received when the player has won rolls in a game.</summary>
public sealed record MonopolyAwardedRollModel(int awardedRolls);
