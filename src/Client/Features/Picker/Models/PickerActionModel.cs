namespace Kestrune.Client.Features.Picker;

/// <summary>What the player has done in the picker's lounge.</summary>
public enum PickerActionType
{
    OpenBox = 0,
    CollectTier = 1,
    CollectPlan = 2,
}

/// <summary>The answer when the player has opened a box or collected a prize in the picker.</summary>
public sealed class PickerActionModel(PickerActionType actionType)
{
    public PickerActionType actionType { get; } = actionType;

    /// <summary>The player's pickers after a box was opened; 0 for a collected prize.</summary>
    public int totalPickers { get; set; }

    /// <summary>The content of the box, or the collected prize.</summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();

    /// <summary>The small jackpots that have changed with the opened box.</summary>
    public List<PickerMiniJackpot> miniJackpots { get; set; } = [];

    public QuillmarGoodsList miniJackpotAwardedGoods { get; set; } = new();

    /// <summary>The states of all boxes after one was opened, as in <see cref="PickerProgressModel.boxesState"/>.</summary>
    public List<int> boxesState { get; set; } = [];
}
