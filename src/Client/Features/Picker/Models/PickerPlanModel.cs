namespace Kestrune.Client.Features.Picker;

/// <summary>A plan of the picker, and how far the player is in it.</summary>
public sealed class PickerPlanModel
{
    /// <summary>Seconds by which a plan ends earlier for the player than for the server.</summary>
    private const int Margin = 2;

    public int id { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    public FeatureDates dates { get; set; }

    /// <summary>Known once the lounge has asked for it.</summary>
    public PickerProgressModel? progress { get; set; }

    public int pickersAmount { get; set; }

    /// <summary>What the next full bar brings.</summary>
    public int pickerAmountToBeAwarded { get; set; }

    public bool isActive =>
        DateUtils.UnixTimestamp() is var now && now >= dates.startDate && now < dates.endDate - Margin;
}
