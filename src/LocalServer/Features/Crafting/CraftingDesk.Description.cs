/*
 * Builds the answers to J1, J2 and J3, and the groups for buildings, visits and neighbours that
 * other answers and the JM message share. Values carry no names, so their order and the
 * placeholders between them must stay as they are. DescribePlan and DescribeProgress also change
 * the player's state, since they call Arrive before they read anything; the other methods only
 * read.
 */
using Kestrune.Wire;
using Neighbour = Kestrune.LocalServer.Features.CraftingProgress.Neighbour;

namespace Kestrune.LocalServer.Features;

/// <summary>Describes the player's village and its neighbours for the client.</summary>
public sealed partial class CraftingDesk
{
    /// <summary>
    /// The level prizes leave out the last one, which Describe sends with each building instead: of
    /// five levels, four are listed here.
    /// </summary>
    private object[] DescribePlan(Belongings goods, CraftingProgress progress)
    {
        // Arrive may pay out an open attack or raid and let neighbours in, so the spins and the
        // damage flag are read only afterwards.
        Arrive(goods, progress);
        return
        [
            Ok,
            progress.Plan.Start.ToUnixTimeSeconds(),
            progress.Plan.End.ToUnixTimeSeconds(),
            QuillmarMessages.Group(
                new[] { Look },
                new[] { $"{Look}-icon", $"{Look}-button", $"{Look}-button-damaged" }
            ),
            plan.Villages.Length,
            goods.List(_rules.PrizeOf(progress)),
            plan.Levels.SkipLast(1).Select(won => Good.List(won)),
            goods.Count(Spin),
            plan.Bets,
            progress.Buildings.Exists(building => building.IsDamaged) ? 1 : 0,
        ];
    }

    /// <summary>
    /// Tables and feed steps are matched by index. Both bounds are multiplied by the boost, as
    /// OnGame does with the spins it gives: 2 to 5 spins become 4 to 10 at a boost of 2.
    /// </summary>
    private IEnumerable<Param> DescribeTables(Feed feed, int boost) =>
        plan.Games.Tables.Select(
            (table, index) =>
                QuillmarMessages.Group(
                    feed.Steps[index],
                    feed.EndOf(index),
                    new[] { TableRewards.EveryTable },
                    0, // not read
                    0,
                    0, // not only special tables
                    new CompositeParam(), // all variants of the game
                    new CompositeParam(), // all subvariants
                    table.Least * boost,
                    table.Most * boost
                )
        );

    /// <summary>
    /// Two states follow each other: the first is Complete once the whole plan is won, the second
    /// once the current village is complete. The village number is sent counted from 1, the form in
    /// which CollectTier expects it back.
    /// </summary>
    private object[] DescribeProgress(Belongings goods, CraftingProgress progress)
    {
        Arrive(goods, progress);
        // Looked up after Arrive, which may begin the first village.
        var village = plan.Villages[progress.Village];
        return
        [
            Ok,
            goods.Count(Token),
            (int)goods.Count(Shield),
            plan.MaxShields,
            goods.Count(Spin),
            progress.IsWon ? States.Complete : States.InProgress,
            _rules.IsComplete(progress) ? States.Complete : States.InProgress,
            progress.Village + 1,
            QuillmarMessages.Group(village.Skin),
            progress.Buildings.Select((_, index) => Describe(progress, index)),
            goods.List(village.Prize),
            (int)plan.Welcome.Where(good => good.Code == Token).Sum(good => good.Quantity),
            (int)plan.Welcome.Where(good => good.Code == Spin).Sum(good => good.Quantity),
            progress.News.Select(news => Describe(progress, news)),
        ];
    }

    private CompositeParam Describe(CraftingProgress progress, int index)
    {
        var building = progress.Buildings[index];
        // Damage outranks the level, so a damaged building is never sent as complete. The attacker
        // is looked up only while there is damage; otherwise, or if no neighbour has that id, an
        // empty group takes its place.
        return QuillmarMessages.Group(
            building.IsDamaged ? "D"
                : building.Level == plan.Top ? States.Complete
                : States.InProgress,
            building.Level,
            building.Reached,
            plan.Top,
            _rules.PriceOf(progress, index),
            Good.List(plan.Levels[^1]),
            progress.Neighbours.Find(neighbour => building.IsDamaged && neighbour.Person.Id == building.DamagedBy)
                is { } attacker
                ? Describe(attacker)
                : new CompositeParam()
        );
    }

    private static CompositeParam Describe(CraftingProgress progress, CraftingProgress.Visit news)
    {
        // First throws if the id is unknown, so a neighbour must stay in the list as long as a
        // visit in News refers to it.
        var person = progress.Neighbours.First(neighbour => neighbour.Person.Id == news.Neighbour).Person;
        // A null Stolen marks an attack; any number, even 0, marks a raid. The last group differs
        // accordingly: the stolen tokens for a raid, the shield flag and the building's details
        // for an attack.
        return QuillmarMessages.Group(
            news.Stolen == null ? "A" : "R",
            0, // id in another network
            person.Name,
            person.Avatar,
            news.Time,
            news.Stolen is { } stolen
                ? QuillmarMessages.Group(Good.List([new(Token, stolen)]))
                : QuillmarMessages.Group(news.WasShielded ? 1 : 0, news.Building, news.Level, news.Price)
        );
    }

    /// <summary>
    /// The flag is 1 if at least one building has a level, the same condition under which Aim
    /// accepts the neighbour as a target.
    /// </summary>
    private static CompositeParam Describe(Neighbour neighbour) =>
        QuillmarMessages.Group(
            0, // id in another network
            neighbour.Person.Name,
            neighbour.Person.Avatar,
            neighbour.Levels.Any(level => level > 0) ? 1 : 0,
            neighbour.Person.Id
        );
}
