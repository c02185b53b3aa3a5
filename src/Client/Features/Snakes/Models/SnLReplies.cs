namespace Kestrune.Client.Features.Snakes;

/// <summary>What a roll has brought: one die, or several in a dice mania.</summary>
public class SnlRollDiceModel
{
    public List<RollResultModel> rollResults { get; set; } = [];

    public long coinsBalance { get; set; }

    /// <summary>Rolls that are left, with those that were just won.</summary>
    public int diceBalance { get; set; }

    /// <summary>Seconds for which prizes count twice from now on; 0 when nothing has begun.</summary>
    public long doublePrizeDuration { get; set; }

    public int diceManiaBalance { get; set; }

    public override string ToString() =>
        nameof(SnlRollDiceModel)
        + string.Concat(rollResults.Select((result, index) => $"{index} roll result index {index} {result}\n"));
}

/// <summary>The same on the board whose rolls cost gems.</summary>
public sealed class SnLExclusiveRollDiceModel : SnlRollDiceModel
{
    public int gemBalance { get; set; }

    public int nextExclusiveSpinGemCost { get; set; }
}

/// <summary>One die of a roll.</summary>
public sealed class RollResultModel
{
    public int diceValue { get; set; }

    /// <summary>Each tile at which the player stops: where the die leads, and wherever that one sends him.</summary>
    public List<int> throwDiceLocations { get; set; } = [];

    /// <summary>Won on the last of them.</summary>
    public QuillmarGoodsList? awardedGoods { get; set; }

    /// <summary>Where the wheel stops, if there is one.</summary>
    public int spinIndex { get; set; }

    public override string ToString() =>
        $"{nameof(RollResultModel)} dice value:{diceValue} throw dice location is valid "
        + $"{throwDiceLocations.Count > 0},throw dice locations:"
        + string.Concat(throwDiceLocations.Select(tile => $"{tile},"))
        + "\n";
}

/// <summary>A prize was paid.</summary>
public sealed class SnLCollectionModel
{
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
