namespace Kestrune.Client.Features.Picker;

public enum PickerActionType
{
    OpenBox = 0,
    CollectTier = 1,
    CollectPlan = 2,
}

/// <summary>What opening a box or collecting a prize has brought.</summary>
public sealed class PickerActionModel(PickerActionType actionType)
{
    public PickerActionType actionType { get; } = actionType;

    /// <summary>Pickers owned afterwards.</summary>
    public int totalPickers { get; set; }

    /// <summary>What the box held.</summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();

    /// <summary>Those that have changed.</summary>
    public List<PickerMiniJackpot> miniJackpots { get; set; } = [];

    public QuillmarGoodsList miniJackpotAwardedGoods { get; set; } = new();

    /// <summary>All boxes, as in <see cref="PickerProgressModel.boxesState"/>.</summary>
    public List<int> boxesState { get; set; } = [];
}
