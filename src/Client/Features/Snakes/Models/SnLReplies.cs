namespace Kestrune.Client.Features.Snakes;

/// <summary>The answer to a roll: one die, or several in a dice mania.</summary>
public class SnlRollDiceModel
{
    public List<RollResultModel> rollResults { get; set; } = [];

    public long coinsBalance { get; set; }

    /// <summary>How many rolls the player has after this one, including those that it has won.</summary>
    public int diceBalance { get; set; }

    /// <summary>
    /// The seconds for which prizes count twice from now on; 0 if the roll hasn't reached a tile that doubles them.
    /// </summary>
    public long doublePrizeDuration { get; set; }

    public int diceManiaBalance { get; set; }

    public override string ToString() =>
        nameof(SnlRollDiceModel)
        + string.Concat(rollResults.Select((result, index) => $"{index} roll result index {index} {result}\n"));
}

/// <summary>The answer to a roll in the exclusive stage.</summary>
public sealed class SnLExclusiveRollDiceModel : SnlRollDiceModel
{
    public int gemBalance { get; set; }

    public int nextExclusiveSpinGemCost { get; set; }
}

/// <summary>One die of a roll in snakes and ladders, and where it has led.</summary>
public sealed class RollResultModel
{
    public int diceValue { get; set; }

    /// <summary>
    /// The tiles on which the token stops: the one to which the die leads, and those to which the token is sent from there. Empty
    /// for a die that does nothing.
    /// </summary>
    public List<int> throwDiceLocations { get; set; } = [];

    /// <summary>
    /// The goods that the player has won with this die, or the marker of the exclusive stage if the die has opened it; null
    /// otherwise.
    /// </summary>
    public QuillmarGoodsList? awardedGoods { get; set; }

    /// <summary>The index of the wedge at which the wheel stops, if the die leads to a wheel.</summary>
    public int spinIndex { get; set; }

    public override string ToString() =>
        $"{nameof(RollResultModel)} dice value:{diceValue} throw dice location is valid "
        + $"{throwDiceLocations.Count > 0},throw dice locations:"
        + string.Concat(throwDiceLocations.Select(tile => $"{tile},"))
        + "\n";
}

/// <summary>The answer when the player has collected a prize, with its goods.</summary>
public sealed class SnLCollectionModel
{
    /// <summary>Whose prize was collected: a tier's, the whole plan's or the exclusive stage's.</summary>
    public enum eCollectionType
    {
        tier = 0,
        plan = 1,
        exclusiveTier = 2,
    }

    public eCollectionType collectionType { get; set; }

    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}
