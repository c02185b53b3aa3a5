/*
 * Compares, for several features, the amount that the message about tables promises with what a
 * game at such a table really brings. Badges maps each feature's name to a check built by Of,
 * which opens that feature's desk, reads the promise for a bet, plays a short game and reads the
 * award. Code and Place say in which message, and where in it, each number is found.
 */
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the badges on the lobby's tables, which say what a game there brings a feature.</summary>
public sealed class TableBadgeTests
{
    /// <summary>For each feature, the check that a game brings as much as the feature's message about tables promises.</summary>
    private static readonly Dictionary<string, Action> Badges = new()
    {
        ["picker"] = Of<PickerDesk>(host => new(host), ("P3", 2), ("P2", 3)),
        ["battle pass"] = Of<BattlepassDesk>(host => new(host), ("F3", 2), ("F2", 3)),
        ["festival"] = Of<TopicalDesk>(host => new(host), ("PC", 2), ("PB", 3)),
        ["stickers"] = Of<StickersDesk>(host => new(host), ("DB", 1), ("DM", 3)),
        ["milestones"] = Of<MilestoneDesk>(host => new(host), ("CB", 1), ("CG", 7)),
    };

    /// <summary>
    /// Only the names are handed to xUnit, so each feature shows up as a readable case of its own.
    /// </summary>
    public static TheoryData<string> Features => [.. Badges.Keys];

    [Theory]
    [MemberData(nameof(Features))]
    public void A_table_gives_what_it_says(string feature) => Badges[feature]();

    /// <summary>
    /// Returns the check without running it, so a failing feature affects only its own case.
    /// </summary>
    private static Action Of<T>(
        Func<FeatureHost, T> open,
        (string Code, int Place) badge,
        (string Code, int Place) award
    )
        where T : FeatureDesk =>
        () =>
        {
            const int everyTable = -1;
            var heard = new List<MMessage>();
            var stand = new DeskStand<T>(open, new FakeTimeProvider(), heard.Add, Levels.Start(30));
            // The highest bet equals the dearest table tried below, and the coins are plenty for
            // all three.
            stand.Change(account => (account.Games.HighestBet, account.Coins) = (75_000, 10_000_000));
            stand.LogIn();
            foreach (var bet in new[] { 25_000, 50_000, 75_000 })
            {
                var table = Tables.Load().Rooms.SelectMany(room => room.Tables).First(table => table.Bet == bet);
                stand.Ask(badge.Code);
                // Each range holds its lowest and highest bet, both included, the tables it is for
                // and the amount at place 3. First throws if none covers the bet for all tables.
                var told = heard[^1]
                    .GetComp(badge.Place)
                    .Cast<CompositeParam>()
                    .First(range =>
                        range.GetLong(0) <= bet && bet <= range.GetLong(1) && range.GetComp(2).GetInt(0) == everyTable
                    );
                // The player throws a double, and hits a checker.
                stand.Play(new GameJoined(stand.Player, bet, table));
                // The bet also serves as the game's number, so the three tables are played as
                // separate games.
                stand.Play(new DiceThrown(stand.Player, bet, table, new(3, 3)));
                // Read before the turn is played, because Brought looks only at the latest award
                // message and the hit may bring a newer one.
                var thrown = Brought();
                stand.Play(new TurnPlayed(stand.Player, bet, table, [new(8, 5, Hit: true, Left: 1)]));
                // Features may reward the double or the hit, so the larger of the two awards is
                // the one compared with the promise.
                Assert.Equal(told.GetInt(3), Math.Max(thrown, Brought()));
            }

            int Brought() => heard.FindLast(message => message.Code == award.Code)!.GetInt(award.Place);
        };
}
