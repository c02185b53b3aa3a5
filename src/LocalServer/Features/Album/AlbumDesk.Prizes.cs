/*
 * Answers a player's requests to collect prizes. The Take methods check that a set or album is
 * complete, mark it as paid and return the prize without handing it over, so that the settling of
 * a season can share them; Pay then adds it to the player's goods. The gift box depends on stars
 * and a resting time instead.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Pays the prizes of full sets, of the full album and of the gift box.</summary>
public sealed partial class AlbumDesk
{
    private object[] CollectSet(Belongings goods, AlbumProgress progress, MMessage request)
    {
        // Clients count sets from 1, the plan from 0: id 3 means place 2.
        var id = request.GetInt(0);
        return Pay(goods, TakeSetPrize(progress, id - 1)) is { } prize
            ? [Ok, id, goods.Count(Good.Coins), goods.List(prize)]
            : [NoPlan];
    }

    /// <summary>
    /// Passes null through, so that callers can tell a refusal from a paid prize.
    /// </summary>
    private static Good[]? Pay(Belongings goods, Good[]? prize)
    {
        goods.Give(prize ?? []);
        return prize;
    }

    /// <summary>Marks a full set as paid and returns its prize; null when there is nothing to pay.</summary>
    private Good[]? TakeSetPrize(AlbumProgress progress, int set)
    {
        // A paid set is in the state Awarded, not Complete, so a repeated request gets null.
        if (set < 0 || set >= plan.Sets.Length || StateOf(progress, set) != States.Complete)
            return null;
        progress.PaidSets.Add(set);
        // In a following album, 5 at a factor of 0.5 becomes 2, but never less than 1.
        return Scale(plan.Sets[set].Prize, progress.Other);
    }

    private object[] CollectAlbum(Belongings goods, AlbumProgress progress) =>
        Pay(goods, TakeAlbumPrize(progress)) is { } prize ? [Ok, goods.Count(Good.Coins), goods.List(prize)] : [NoPlan];

    private Good[]? TakeAlbumPrize(AlbumProgress progress)
    {
        // Sets that are still unpaid don't hinder this.
        if (StateOf(progress) != States.Complete)
            return null;
        progress.IsPaid = true;
        return Scale(plan.Prize, progress.Other);
    }

    private object[] OpenGift(Belongings goods, AlbumProgress progress)
    {
        if (progress.Stars < plan.Gift.Threshold || Now < progress.GiftRestsUntil)
            return [NoPlan];
        var prizes = _rules.OpenGift(progress);
        progress.GiftRestsUntil = Now.AddHours(plan.Gift.RestHours);
        // Only the first prize is given; the others are just listed in the reply.
        goods.Give(prizes[0]);
        // Read after the opening, so that the reply shows the state which that leaves.
        var level = _rules.GiftLevel(progress);
        return
        [
            Ok,
            AlbumId(progress),
            goods.List(prizes[0]),
            prizes.Skip(1).Select(prize => goods.List(prize)),
            progress.Stars,
            plan.Gift.Threshold,
            progress.GiftRestsUntil.ToUnixTimeSeconds(),
            level,
            _rules.GiftsInLevel(progress),
            plan.Gift.LevelUp,
            0,
            goods.Count(Good.Coins),
            goods.List(plan.Gift.Prizes[level - 1][0]),
        ];
    }
}
