/*
 * Checks both slot machines in two ways: directly on the loaded machine objects, and through a
 * SlotsDesk on a DeskStand that answers posted JSON requests. The payout tests calculate the
 * expected return from the reel strips by formulas of their own and compare it with the machine's
 * figure. The desk tests first set coins, bets or free games, then post an init or spin request
 * and read the short-named fields of the answer, where eNr holds the refusal number. Further tests
 * compare pay tables and lines with the XML views, which Load and Pays read from the content
 * folder.
 */
using System.Text.Json.Nodes;
using System.Xml.Linq;
using Kestrune.Content;
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer.Tests.Features;

/// <summary>Tests the slot machines of the lobby: what they pay back, their lines, stakes and free games.</summary>
public sealed class SlotMachineTests
{
    private readonly ThreeReelMachine _machine = SlotMachines.Load().Three;

    private readonly FiveReelMachine _five = SlotMachines.Load().Five;

    [Fact]
    public void Players_get_back_nearly_all_that_they_stake_and_win_often()
    {
        Assert.InRange(_machine.Payout, 0.9, 0.97);
        Assert.InRange(_machine.WinningShare, 0.2, 0.35);

        // The share that is paid back, calculated from the reels alone: all lines are alike, so only the number of each
        // symbol on a reel matters.
        int Count(string name) => _machine.Reels[0].Count(symbol => symbol == name);
        // Each symbol can be replaced by a joker, so its three places have (count + jokers) cubed
        // ways. The ways made of jokers alone are taken off, since they pay as the joker's own row
        // and would be counted twice. With 2 of a symbol and 1 joker on a reel, that is 27 - 1 =
        // 26 ways.
        var jokers = Count(_machine.Joker);
        var ways = _machine.Pays.Sum(pay =>
            pay.Value
            * (
                pay.Key == _machine.Joker
                    ? Math.Pow(jokers, 3)
                    : Math.Pow(Count(pay.Key) + jokers, 3) - Math.Pow(jokers, 3)
            )
        );
        // This comes to 14 / 8 = 1.75, the factor that turns the average pay of one line into that
        // of a whole spin.
        var linesCrossed = (2 * 1 + 3 * 2 + 3 * 2) / 8.0;
        Assert.Equal(linesCrossed * ways / Math.Pow(_machine.Reels[0].Length, 3), _machine.Payout, 9);
    }

    [Theory]
    [InlineData(0, "cube cube cube", 100)]
    [InlineData(0, "cube bell bell", 4)]
    [InlineData(0, "bell cube crown", 0)]
    [InlineData(0, "checkers checkers checkers", 2)]
    public void A_line_pays_for_three_of_a_kind_and_the_cube_is_of_any(int line, string symbols, int pays)
    {
        var names = symbols.Split(' ');
        // Finds the first place of each wanted symbol on its own reel, so the row survives a
        // reordering of the strips.
        var places = names.Select((name, reel) => Array.IndexOf(_machine.Reels[reel], name)).ToArray();
        Assert.Equal(pays, _machine.PayOf(new([true, true, true], places), line));
        // With the same places, the other four lines must pay nothing, so a change to the strips
        // that forms a winning row there fails here.
        Assert.All(
            Enumerable.Range(1, 4),
            other => Assert.Equal(0, _machine.PayOf(new([true, true, true], places), other))
        );
    }

    [Fact]
    public void Five_reels_pay_back_nearly_all_with_their_free_games()
    {
        Assert.InRange(_five.Payout, 0.9, 0.97);

        // The payout is calculated here in another way: since all reels have the same symbols, the chance of a row follows from
        // the shares of its symbols.
        double Share(string name) => _five.Reels[0].Count(symbol => symbol == name) / (double)_five.Reels[0].Length;
        // The reels may differ in order but must hold the same symbols equally often, or the
        // shares taken from the first reel would not hold for the others.
        Assert.All(_five.Reels, reel => Assert.Equal(_five.Reels[0].Order(), reel.Order()));
        var joker = Share(_five.Joker);
        var line = 0.0;
        // Sorts paying rows by how many jokers lead them. After the jokers comes the symbol
        // itself, then places that hold either of the two, so no row is counted under two symbols.
        // A row has at least three places and one more than its leading jokers: after 3 jokers it
        // starts at length 4.
        foreach (var (symbol, pays) in _five.Pays.Where(pay => pay.Key != _five.Joker))
            for (var jokers = 0; jokers < 5; jokers++)
            for (var row = Math.Max(3, jokers + 1); row <= 5; row++)
            {
                var either = Share(symbol) + joker;
                var chance = Math.Pow(joker, jokers) * Share(symbol) * Math.Pow(either, row - jokers - 1);
                // A row shorter than five must be ended by something that is neither the symbol
                // nor a joker; a full row has nothing after it.
                var end = row == 5 ? 1 : 1 - either;
                // Leading jokers also form a row of their own, and only the better pay counts. For
                // "cube cube cube cube ivory" that compares five ivory with four cubes.
                line += chance * end * Math.Max(pays[row - 3], jokers < 3 ? 0 : _five.Pays[_five.Joker][jokers - 3]);
            }
        line += Math.Pow(joker, 5) * _five.Pays[_five.Joker][2];
        // A joker does not stand for the star, so three or four jokers followed by a star pay only
        // as jokers. The loop above leaves these rows out, because it needs a paying symbol after
        // the jokers.
        for (var jokers = 3; jokers < 5; jokers++)
            line += Math.Pow(joker, jokers) * Share(_five.Star) * _five.Pays[_five.Joker][jokers - 3];
        // A reel shows three of its places, so a star is seen three times as often as on one line.
        // This holds while no two stars can show on a reel at once.
        var star = 3 * Share(_five.Star);
        // The average number of free games a spin wins: 10 ways to have stars on three of five
        // reels, 5 ways for four and 1 for five.
        var games =
            (10 * Math.Pow(star, 3) * Math.Pow(1 - star, 2) * _five.FreeGames[0])
            + (5 * Math.Pow(star, 4) * (1 - star) * _five.FreeGames[1])
            + (Math.Pow(star, 5) * _five.FreeGames[2]);
        // Free games can win more free games, so the pay is line * (1 + games + games² + ...),
        // which is line / (1 - games). With 0.1 free games a spin, that would be line / 0.9.
        Assert.Equal(line / (1 - games), _five.Payout, 9);
    }

    [Theory]
    [InlineData("dice dice dice crown gem", 40)]
    [InlineData("cube crown cube crown crown", 300)]
    [InlineData("cube cube cube ivory bell", 50)]
    [InlineData("cube cube cube cube ivory", 300)]
    [InlineData("cube cube star cube cube", 0)]
    [InlineData("gem dice dice dice dice", 0)]
    public void A_row_from_the_left_pays_by_its_length(string symbols, int pays) =>
        Assert.Equal(pays, _five.PayOf(symbols.Split(' ')));

    [Fact]
    public void The_highest_stakes_can_win_the_highest_row()
    {
        // Reels that hold a single joker make each spin the best possible one, whatever places are
        // drawn.
        var cubes = _five with { Reels = [.. _five.Reels.Select(_ => new[] { _five.Joker })] };
        // Each win is 100 times the whole stake. One fits an int, but seven together would exceed
        // its limit of about 2.1 billion.
        Assert.All(cubes.Play(new(1), 3_200_000).Wins, win => Assert.Equal(320_000_000, win));
    }

    [Fact]
    public void Free_games_cost_nothing_wait_for_the_player_and_keep_the_stake_that_won_them()
    {
        var stand = new DeskStand<SlotsDesk>(host => new(host), TimeProvider.System, _ => { });
        // With no coins at all, a free game that was charged could not be paid for, and the
        // balance afterwards is exactly the sum of the wins.
        stand.Desk.Own(stand.Player, goods => goods.Set(Good.Coins, 0));
        stand.Desk.SetFreeGames(stand.Player, 2);
        Assert.Equal(2, (int)stand.Post("initFiveReelsSlot")["fSAe"]!);

        var coins = 0L;
        for (var left = 2; left > 0; )
        {
            var spin = stand.Post("spinFiveReelsSlot", new JsonObject { ["tBt"] = 3200 });
            coins += (int)spin["tPt"]!;
            Assert.Equal(coins, (long)spin["cBe"]!);
            Assert.Equal(20, spin["lPts"]!.AsArray().Count);
            Assert.Equal(15, spin["sRt"]!.AsArray().Count);
            // Free games may win further ones, so the loop follows the count in the answer rather
            // than counting down itself.
            left = (int)spin["fSLt"]!;
        }
        // The wins could pay for another spin, so they are taken away before checking that an
        // ordinary one is refused with 1001.
        stand.Desk.Own(stand.Player, goods => goods.Set(Good.Coins, 0));
        Assert.Equal(1001, (int?)stand.Post("spinFiveReelsSlot", new JsonObject { ["tBt"] = 100 })["eNr"]);
    }

    [Fact]
    public void The_pay_tables_and_lines_say_what_is_paid()
    {
        Assert.Equal(_machine.Pays.ToDictionary(pay => pay.Key, pay => $"{pay.Value}"), Pays("Slots3", "slots-pay"));
        Assert.Equal(
            _five.Pays.ToDictionary(pay => pay.Key, pay => string.Join(' ', pay.Value)),
            Pays("Slots5", "slots-pays")
        );
        // Lines are compared in order, so the view must list them as the machine does. Nodes
        // without a rows attribute give null and are dropped by OfType.
        Assert.Equal(
            _five.Lines.Select(line => string.Join(' ', line)),
            Load("Slots5").Descendants("node").Select(line => (string?)line.Attribute("rows")).OfType<string>()
        );
    }

    [Fact]
    public void Only_stakes_of_the_machine_are_taken_and_only_from_who_has_them()
    {
        var stand = new DeskStand<SlotsDesk>(host => new(host), TimeProvider.System, _ => { });
        stand.Desk.Own(stand.Player, goods => goods.Set(Good.Coins, 120));

        Assert.Equal(900, (int?)stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = 60 })["eNr"]);
        Assert.Equal(900, (int?)stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = -50 })["eNr"]);
        Assert.Equal(900, (int?)stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = "all" })["eNr"]);
        // 200 is a stake of the machine, so the refusal is 1001 for too few coins and not 900 for
        // a wrong stake. The next request shows that none of the refusals took anything from the
        // 120.
        Assert.Equal(1001, (int?)stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = 200 })["eNr"]);
        Assert.Equal(120, (long?)stand.Post("initThreeReelsSlot", new JsonObject { ["sMId"] = 1 })["cBe"]);

        var spin = stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = 50 });
        // 120 coins less the stake of 50 leave 70, to which the win is added.
        Assert.Equal(70 + (int)spin["tPt"]!, (long)spin["cBe"]!);
        Assert.Equal(9, spin["sRt"]!.AsArray().Count);
    }

    /// <summary>Lower stakes are still accepted, since a machine that was opened earlier may offer them.</summary>
    [Theory]
    [InlineData(100, 3_200)]
    [InlineData(50_000, 32_000)]
    [InlineData(100_000_000, 3_200_000)]
    public void The_highest_stake_grows_with_what_the_player_plays_for(int table, int highest)
    {
        var stand = new DeskStand<SlotsDesk>(host => new(host), TimeProvider.System, _ => { });
        stand.Change(account =>
            (account.Experience, account.Coins, account.Games.HighestBet) = (Levels.Start(99), 7_500_000, table / 2)
        );
        // The stakes are listed in rising order, so the last one is the highest. It is set against
        // a highest bet of half the table value, at the same coins for all cases.
        Assert.Equal(highest, (int)stand.Post("initThreeReelsSlot")["bLt"]!.AsArray()[^1]!);
        foreach (var bet in new[] { highest, 50 })
            Assert.Null(stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = bet })["eNr"]);
    }

    /// <summary>After the free games, the player chooses another stake from the same ones.</summary>
    [Theory]
    [InlineData(0, 500)]
    [InlineData(20_000, 500)]
    [InlineData(50_000, 1000)]
    public void Whoever_has_free_games_left_gets_the_stakes_that_suit_their_coins(int coins, int lowest)
    {
        var stand = new DeskStand<SlotsDesk>(host => new(host), TimeProvider.System, _ => { });
        stand.Change(account =>
            (account.Experience, account.Coins, account.Games.HighestBet) = (Levels.Start(99), coins, 40_000)
        );
        // Written straight to the store because the stake of 2000 has to be stored with the free
        // games.
        stand.Host.Store.Do(work => work.Write(SlotsDesk.FreeGames, stand.Player, new SlotFreeGames(3, 3, 2000)));
        var setup = stand.Post("initFiveReelsSlot");
        // The list begins at a stake that suits the coins, while iTIx must still point to the 2000
        // that the free games are played for.
        Assert.Equal((lowest, 2000), ((int)setup["bLt"]![0]!, (int)setup["bLt"]![(int)setup["iTIx"]!]!));
    }

    [Fact]
    public void Whoever_sees_the_banner_of_a_machine_can_play_there()
    {
        const int sideGame = 43;
        var banners = MessagePlan.Load().Messages.Where(message => message.Opens == sideGame).ToArray();
        Assert.Equal(2, banners.Length);
        // The player gets just the experience at which the lower of the two banner levels starts,
        // the earliest moment a banner can be seen.
        var stand = new DeskStand<SlotsDesk>(
            host => new(host),
            TimeProvider.System,
            _ => { },
            experience: Levels.Start(banners.Min(banner => banner.Level))
        );
        Assert.Null(stand.Post("initThreeReelsSlot")["eNr"]);
    }

    [Fact]
    public void A_new_player_has_to_wait_for_the_machines()
    {
        var stand = new DeskStand<SlotsDesk>(host => new(host), TimeProvider.System, _ => { }, experience: 0);
        Assert.Equal(5001, (int?)stand.Post("initThreeReelsSlot")["eNr"]);
    }

    /// <summary>
    /// A symbol listed twice in a view makes ToDictionary throw, so duplicates fail the test too.
    /// </summary>
    private static Dictionary<string, string> Pays(string machine, string row) =>
        Load(machine)
            .Descendants(row)
            .ToDictionary(pay => (string)pay.Attribute("symbol")!, pay => (string)pay.Attribute("times")!);

    private static XElement Load(string machine) =>
        XElement.Load(Path.Combine(ContentFolder.Path, $"features/slots/machines/{machine}/views/{machine}.xml"));
}
