namespace Kestrune.LocalServer.Features;

/// <summary>The bar, the boxes and the prizes of the picker.</summary>
/// <param name="Welcome">The hammers that everybody gets at the beginning of a plan.</param>
/// <param name="Bar">How many items fill the bar.</param>
/// <param name="Hammers">The hammers that a full bar brings.</param>
/// <param name="Multiplier">The most hammers that a player can use for one box.</param>
/// <param name="Snake">The consolation for finding a snake.</param>
/// <param name="Again">The prize of the last tier once the plan's prize is paid.</param>
public sealed record PickerPlan(
    int Days,
    int Welcome,
    int Bar,
    int Hammers,
    int Multiplier,
    TableRewards Rewards,
    MiniJackpot[] MiniJackpots,
    Good[] Snake,
    Good[] Prize,
    PickerTier[] Tiers,
    Good[] Again
)
{
    public static PickerPlan Load() => EmbeddedFile.Read<PickerPlan>("picker/plan.json");

    public Good[] PrizeOf(PickerProgress progress) => progress.IsPlanPaid ? Again : Tiers[progress.Tier].Prize;
}

/// <summary>A prize for collecting a number of gems of one kind. It can be won again and again.</summary>
/// <param name="Items">The gems that win the prize.</param>
public sealed record MiniJackpot(int Gem, int Items, Good[] Prize);

/// <summary>
/// A tier of the picker: the boxes that are laid out together. One hides the jackpot, others the listed gems, snakes and goods,
/// and the rest are empty.
/// </summary>
public sealed record PickerTier(int Boxes, int[] Gems, int Snakes, Good[] Goods, Good[] Prize);
