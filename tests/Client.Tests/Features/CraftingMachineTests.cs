using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The village's machine: how much is staked, and where its reels stop.</summary>
public sealed class CraftingMachineTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];

    public CraftingMachineTests()
    {
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
        Villages.Village(_stage.Root);
        Assert.True(_stage.RunUntil(() => Bg.C.crafting.isLoungeOpen));
        _stage.Run(0.6);
    }

    private static Node Lounge => Bg.C.crafting.popup!.Node;

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    [Fact]
    public void Stakes_leave_spins_for_more_turns()
    {
        var button = Lounge.Find<SlotsMultiplierButton>()!;
        button.SetMultipliers([1, 2, 3, 5, 10, 20], Bg.C.crafting.baseFeature);
        // Spins; what is staked at first, and after each of four clicks.
        Assert.Equal("10: 1 2 3 5", Stakes(120));
        Assert.Equal("3: 1 2 3 1", Stakes(45));
        Assert.Equal("2: 3 1 2 3", Stakes(2));
        Assert.Equal("1: 2 3 1 2", Stakes(0));

        string Stakes(long spins)
        {
            button.SetMaxMultiplier(spins);
            button.SetMultiplierToCurrentMax(spins);
            var text = $"{button.CurrentMultiplier}:";
            for (var i = 0; i < 4; i++)
            {
                button.IncreaseCurrentMultiplier();
                text += $" {button.CurrentMultiplier}";
            }
            return text;
        }
    }

    [Fact]
    public void Reels_stop_where_the_server_has_decided()
    {
        var machine = Bg.C.crafting.GetSlotsView()!;
        QuillmarGood[] shown = [new GoodCraftingTokens(50), new GoodCraftingShields(1), new GoodFake(1, 112)];
        for (var turn = 0; turn < 2; turn++)
        {
            machine.OnRoleRecieved(new(shown), new(new GoodCraftingTokens(50)));
            // A second answer changes nothing.
            machine.OnRoleRecieved(new(shown[1], shown[1], shown[1]), new(shown[1]));
            Assert.True(_stage.RunUntil(() => !machine.IsSlotsSpinning));
            Assert.Equal(
                shown.Select(good => good.GoodName).Order(),
                Lounge.FindAll<SlotReel>().Select(reel => reel.OnLine!.Name).Order()
            );
            Assert.True(machine.slotsInteractable);
        }
    }

    [Fact]
    public void The_first_raid_is_explained_until_a_door_opens()
    {
        var guide = Lounge.Find<CraftingFtueViewHandler>()!;
        var raid = new CraftingRaidModel
        {
            UserModel = new() { userName = "Ann" },
            awardedGoods = new(new GoodCraftingTokens(50)),
            multipliedAwardedGoods = new(new GoodCraftingTokens(50)),
        };

        Bg.C.crafting.OnRaidCommandReceived(raid);
        Assert.True(_stage.RunUntil(() => guide.isActive));
        Bg.C.crafting.GetRaidViewHandler()!.GetGridContainer().Find<Button>()!.Click();
        Assert.True(_stage.RunUntil(() => !guide.isActive));
        Assert.True(Bg.C.crafting.IsLocalFtueComplete(CraftingFtueViewHandler.LOCAL_FTUE_KEY_RAID));
    }
}
