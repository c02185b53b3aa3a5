using System.Text.Json.Nodes;
using System.Xml.Linq;
using Kestrune.Content;
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer.Tests.Features;

public sealed class SlotMachineTests
{
    private readonly SlotMachine _machine = SlotMachine.Load();

    [Fact]
    public void Players_get_back_nearly_all_that_they_stake_and_win_often()
    {
        Assert.InRange(_machine.Payout, 0.9, 0.97);
        Assert.InRange(_machine.WinningShare, 0.2, 0.35);

        // The same from the reels alone: all lines are alike, and each symbol stands on its reel so often.
        int Count(string name) => _machine.Reels[0].Count(symbol => symbol == name);
        var jokers = Count(_machine.Joker);
        var ways = _machine.Pays.Sum(pay =>
            pay.Value
            * (
                pay.Key == _machine.Joker
                    ? Math.Pow(jokers, 3)
                    : Math.Pow(Count(pay.Key) + jokers, 3) - Math.Pow(jokers, 3)
            )
        );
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
        var places = names.Select((name, reel) => Array.IndexOf(_machine.Reels[reel], name)).ToArray();
        Assert.Equal(pays, _machine.PayOf(new([true, true, true], places), line));
        Assert.All(
            Enumerable.Range(1, 4),
            other => Assert.Equal(0, _machine.PayOf(new([true, true, true], places), other))
        );
    }

    [Fact]
    public void The_pay_table_says_what_is_paid()
    {
        var view = XElement.Load(Path.Combine(ContentFolder.Path, "features/slots/machine/views/Slots3.xml"));
        Assert.Equal(
            _machine.Pays,
            view.Descendants("slots-pay")
                .ToDictionary(row => (string)row.Attribute("symbol")!, row => (int)row.Attribute("times")!)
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
        Assert.Equal(1001, (int?)stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = 200 })["eNr"]);
        Assert.Equal(120, (long?)stand.Post("initThreeReelsSlot", new JsonObject { ["sMId"] = 1 })["cBe"]);

        var spin = stand.Post("spinThreeReelsSlot", new JsonObject { ["tBt"] = 50 });
        Assert.Equal(70 + (int)spin["tPt"]!, (long)spin["cBe"]!);
        Assert.Equal(9, spin["sRt"]!.AsArray().Count);
    }

    [Fact]
    public void A_new_player_has_to_wait_for_it()
    {
        var stand = new DeskStand<SlotsDesk>(host => new(host), TimeProvider.System, _ => { }, experience: 0);
        Assert.Equal(5001, (int?)stand.Post("initThreeReelsSlot")["eNr"]);
    }
}
