namespace Kestrune.LocalServer.Features;

/// <summary>What the picker's plans are made of.</summary>
/// <param name="Welcome">Hammers that everybody begins a plan with.</param>
/// <param name="Bar">Items that fill the bar during games.</param>
/// <param name="Hammers">What a full bar brings.</param>
/// <param name="Multiplier">Most hammers for one box.</param>
/// <param name="Snake">A consolation.</param>
/// <param name="Again">What the last tier brings when the great prize is paid.</param>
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
    public static PickerPlan Load(Edition edition = Edition.Present) => edition.Read<PickerPlan>("picker");

    public Good[] PrizeOf(PickerProgress progress) => progress.IsPlanPaid ? Again : Tiers[progress.Tier].Prize;
}

/// <summary>So many gems of a kind are worth a prize, again and again.</summary>
public sealed record MiniJackpot(int Gem, int Items, Good[] Prize);

/// <summary>Boxes that are laid out together: one hides the jackpot, and what isn't listed is empty.</summary>
public sealed record PickerTier(int Boxes, int[] Gems, int Snakes, Good[] Goods, Good[] Prize);
