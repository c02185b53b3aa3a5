using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the picker: what a box gives, and when the player gets the prizes of a tier and of the plan.</summary>
public sealed class PickerBoxes(PickerPlan plan, Random chance)
{
    /// <summary>Opens a closed box. With several hammers, goods and gems in the box count that many times.</summary>
    public FoundInBox Open(PickerProgress progress, int box, int hammers)
    {
        var hidden = progress.Boxes[box]!;
        progress.Boxes[box] = null;
        if (hidden.Code != Good.Marker)
            return new([hidden with { Quantity = hidden.Quantity * hammers }]);
        progress.IsTierWon |= hidden.Id == PickerProgress.Jackpot;
        if (hidden.Id == PickerProgress.Snake)
            return new([hidden, .. plan.Snake.Select(good => good with { Quantity = good.Quantity * hammers })]);
        return Array.Find(plan.MiniJackpots, jackpot => jackpot.Gem == hidden.Id) is { } jackpot
            ? Add(progress, jackpot, hidden with { Quantity = hammers })
            : new([hidden]);
    }

    /// <summary>
    /// Collects the prize of a won tier and begins the next tier, or the last one again; null when the tier isn't won.
    /// </summary>
    public Good[]? CollectTier(PickerProgress progress)
    {
        if (!progress.IsTierWon)
            return null;
        var prize = plan.PrizeOf(progress);
        progress.IsTierWon = false;
        if (progress.Tier < plan.Tiers.Length - 1)
            progress.Tier++;
        else if (!progress.IsPlanPaid)
            progress.IsPlanWon = true;
        progress.Lay(plan.Tiers[progress.Tier], chance);
        return prize;
    }

    /// <summary>Collects the plan's great prize, which is paid once; null when there is nothing to collect.</summary>
    public Good[]? CollectPlan(PickerProgress progress)
    {
        if (!progress.IsPlanWon)
            return null;
        (progress.IsPlanWon, progress.IsPlanPaid) = (false, true);
        return plan.Prize;
    }

    public static CompositeParam Describe(Belongings goods, MiniJackpot jackpot, PickerProgress progress) =>
        QuillmarMessages.Group(
            jackpot.Gem,
            progress.Gems.GetValueOrDefault(jackpot.Gem),
            jackpot.Items,
            goods.List(jackpot.Prize)
        );

    private static FoundInBox Add(PickerProgress progress, MiniJackpot jackpot, Good gems)
    {
        var all = progress.Gems.GetValueOrDefault(jackpot.Gem) + (int)gems.Quantity;
        progress.Gems[jackpot.Gem] = all % jackpot.Items;
        var times = all / jackpot.Items;
        return new([gems])
        {
            JackpotPrize =
                times == 0 ? [] : [.. jackpot.Prize.Select(good => good with { Quantity = good.Quantity * times })],
            Jackpots = [jackpot],
        };
    }
}

/// <summary>What the player gets for opening a box.</summary>
/// <param name="Goods">What the box held, and the consolation for a snake.</param>
public sealed record FoundInBox(Good[] Goods)
{
    /// <summary>The mini jackpots for which a gem was in the box.</summary>
    public MiniJackpot[] Jackpots { get; init; } = [];

    /// <summary>The prizes of the mini jackpots that the gems in the box have completed.</summary>
    public Good[] JackpotPrize { get; init; } = [];
}
