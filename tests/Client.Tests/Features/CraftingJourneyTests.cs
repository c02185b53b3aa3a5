using System.Text.Json.Nodes;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to the village.</summary>
public sealed class CraftingJourneyTests() : FeatureJourney(experience: Levels.Start(FirstLevel), luck: 7)
{
    private const int FirstLevel = 16;

    private static BgCraftingController Village => Bg.C.crafting;

    /// <summary>Buys the last building and collects the prizes with the lounge's own buttons.</summary>
    [Fact]
    public void A_game_brings_spins_and_the_last_building_leads_to_the_great_prize()
    {
        Await(() => Village.isPlanActive);
        var spins = Village.spinBalance;
        PlayGame();
        Await(() => Village.spinBalance > spins);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        var lounge = CompleteTheVillages();
        var won = Scene.Current.Clock.RealTime;
        Await(() => Village.currentTier == 1 || Collect<IPlanCollector>(lounge));
        Assert.InRange(Scene.Current.Clock.RealTime - won, 0, 25);
        Assert.Equal((0, 0), Village.GetProgressPoints());
        Village.ExitFeature();
        Await(() => !Village.isLoungeOpen);
        AssertPaid();
    }

    /// <summary>After the first village, the map shows the way to the next one, which doesn't come any more.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_prize_can_be_collected_after_the_plans_end(int village)
    {
        Await(() => Village.isPlanActive);
        Await(IsLobbyClear);
        var lounge = BuildTheLastStone(village);
        Await(() => FindCollectButton<ITierCollector>(lounge) != null);
        Village.onPlanTimerEnd.Raise();
        Live(1);
        Await(() =>
            lounge.Find<IErrorDialog>() != null || Collect<ITierCollector>(lounge) || Collect<IPlanCollector>(lounge)
        );
        Press(((Component)lounge.Find<IErrorDialog>()!).Node, "closeBtn");
        Await(() => !Village.isLoungeOpen);
        AssertPaid();
    }

    /// <summary>A lost connection leaves the village usable, and the end of the plan is announced.</summary>
    [Fact]
    public void A_spin_without_an_answer_and_a_plan_that_ends_leave_nothing_dead()
    {
        Await(() => Village.isPlanActive);
        OpenLounge("crafting");
        var spins = Village.spinBalance;
        Village.CollectSlotRole(1);
        Room.RestartServer();
        Await(() => !Village.isLoungeOpen && Village.isInteractable);
        var lounge = OpenLounge("crafting");
        Assert.InRange(Village.spinBalance, spins - 1, spins + 3);

        Answers.Receive($"J1{{0,1,{DateUtils.UnixTimestamp() + 3},{{{{crafting}},{{}}}},3,{{}},{{}},5,{{1,2,3}},0}}");
        Await(() => lounge.Find<IErrorDialog>() != null);
        Press(((Component)lounge.Find<IErrorDialog>()!).Node, "closeBtn");
        Await(() => !Village.isLoungeOpen);
    }

    [Fact]
    public void The_villages_pass_ends_with_its_plan()
    {
        var passes = Bg.C.battlepass.model;
        Await(() => Village.isPlanActive && passes.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_CRAFTING) != null);
        var pass = passes.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_CRAFTING)!;
        Assert.InRange(pass.planRemainingSeconds - Village.remainingSeconds, -2, 2);
    }

    /// <summary>A click on the land hides the signs of all buildings. They come back when the hand points at one of them.</summary>
    [Fact]
    public void Whoever_clicks_again_and_again_finds_the_sign_at_which_the_hand_points()
    {
        Await(() => Village.isPlanActive);
        var lounge = OpenLounge("crafting");
        Await(() => lounge.Find<CraftingFtueViewHandler>()!.TryGoOn());
        Live(0.1);
        lounge.Find<CraftingVillageBackgroundView>()!.Node.Get<Button>()!.Click();
        Await(() => lounge.Find<FeatureGuideView>()!.isActive);
        Press(Village.GetLowestCostDialog().Dialog!, "buildButton");
        Await(() => Village.GetProgressPoints().Completed > 0);
    }

    [Fact]
    public void The_first_steps_wait_while_the_player_reads_that_bricks_are_missing()
    {
        Await(() => Village.isPlanActive);
        var lounge = OpenLounge("crafting");
        Await(() => lounge.Find<CraftingFtueViewHandler>()!.TryGoOn());
        Live(0.1);
        var hand = lounge.Find<FeatureGuideView>()!;
        Await(() => hand.isActive);
        var sign = Village.GetLowestCostDialog().Dialog!;
        Await(() =>
        {
            Seat.Press(sign, "buildButton");
            return lounge.Find<OutOfPopup>() != null;
        });
        Live(3);
        Assert.False(hand.isActive);
        Assert.True(Village.popup!.TryCloseTop());
        Await(() => hand.isActive);
    }

    /// <summary>Takes a prize that waits. Always false, so that waiting goes on.</summary>
    private static bool Collect<T>(Node lounge)
        where T : class
    {
        FindCollectButton<T>(lounge)?.Click();
        return false;
    }

    private static Button? FindCollectButton<T>(Node lounge)
        where T : class =>
        ((Component)(object)lounge.Find<T>()!).Node.FindAll<Button>().Find(button => button.IsUsable);

    /// <summary>Opens the village, builds what is left, and collects the village's prize.</summary>
    private Node CompleteTheVillages()
    {
        var lounge = BuildTheLastStone(village: 2);
        Await(() => Village.planState == CraftingProgressModel.STATE_COMPLETE || Collect<ITierCollector>(lounge));
        return lounge;
    }

    /// <summary>Opens the lounge with a village that lacks only one level of one building, and builds this level.</summary>
    /// <param name="village">The number of the village, from 0.</param>
    private Node BuildTheLastStone(int village)
    {
        StandBeforeTheLastStone(village);
        var lounge = OpenLounge("crafting");
        Await(() => Village.currentTier == village + 1 && Village.isInteractable);
        Press(lounge, "store");
        Press(lounge.Find<CraftingBuildingStoreCard>()!.Node, "buyButton");
        return lounge;
    }

    /// <summary>Leaves only one level of one building to be built. The connection is lost meanwhile, and comes back.</summary>
    private void StandBeforeTheLastStone(int village)
    {
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("crafting", player)!;
            kept["progress"]!["village"] = village;
            var buildings = kept["progress"]!["buildings"]!.AsArray();
            for (var i = 0; i < buildings.Count; i++)
            {
                buildings[i]!["level"] = i == 0 ? 4 : 5;
                buildings[i]!["reached"] = i == 0 ? 4 : 5;
            }
            work.Write("crafting", player, kept);
            new Belongings(work, player).Set("CK", 4000);
            return true;
        });
        Await(() => Village.isPlanActive && Bg.C.comms.isConnected);
    }
}
