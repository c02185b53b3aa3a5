/*
 * Feeds encoded messages to the client through Answers.Receive and checks the village's balances
 * and the events that it raises. The constructor hooks those events up to _heard, which the tests
 * clear when only later events matter. Most tests start from Load, which delivers a plan and then
 * a progress, so they begin with 7 spins, 100 tokens and 1 shield. The last test replaces the
 * written messages by a CraftingDesk that answers requests, and compares both sides' counts at the
 * end.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the village's messages.</summary>
public sealed class CraftingControllerTests : IDisposable
{
    /// <summary>
    /// The # must be replaced before the text is received. The 3 becomes the number of tiers, the 7
    /// the spins and {1,2,5} the stakes.
    /// </summary>
    private const string Plan =
        "J1{0,1,4000000000,{{crafting},{a,b,c}},3,{{C,900,0}},{{{C,25,0}},{{C,50,0}}},7,{1,2,5},#}";
    /// <summary>
    /// The first building stands at level 2 of 5. The second has state D: it had reached level 3
    /// and stands at 1. Tests replace parts of this text, so its wording has to stay in step with
    /// their Replace calls.
    /// </summary>
    private const string Progress =
        "J3{0,100,1,3,7,I,I,1,{crafting?village=1},{{I,2,2,5,60,{{C,250,0}},{}},{D,1,3,5,20,{{C,250,0}},{0,Amara,4,1,101}}},{{C,9,0}},150,12,"
        + "{{A,0,Amara,4,1767600000000,{0,1,1,20}},{R,0,Bruno,5,1767500000000,{{}}}}}";

    private readonly ClientStage _client = new();
    private readonly List<string> _heard = [];

    public CraftingControllerTests()
    {
        // Each handler reads the balance when the event is raised, so _heard keeps the value of
        // that moment and not the final one.
        Village.onSpinBalanceCountChanged.Add(() => _heard.Add($"spins {Village.spinBalance}"));
        Village.onShieldBalanceChange.Add(() => _heard.Add($"shields {Village.shieldsAmount}"));
        Village.onCraftingItemCountChanged.Add(() => _heard.Add($"tokens {Village.craftingTokensCount}"));
        Village.onTierLoaded.Add(() => _heard.Add("village"));
        Village.onVillageAttacked.Add(() => _heard.Add("attacked"));
        Village.onErrorMessage.Add(error => _heard.Add($"{error.Code} {error.Error}"));
    }

    private static BgCraftingController Village => Bg.C.crafting;

    public void Dispose()
    {
        // The client is disposed before the check, so it is released even when the assertion
        // fails.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// Only "1" means damaged. Another number such as "2" counts as undamaged.
    /// </summary>
    [Theory]
    [InlineData("0", false)]
    [InlineData("1", true)]
    [InlineData("2", false)]
    public void A_plan_says_what_there_is(string damaged, bool isDamaged)
    {
        Answers.Receive(Plan.Replace("#", damaged, StringComparison.Ordinal));
        Assert.Equal(
            (3, 7L, isDamaged, true),
            (Village.tiersCount, Village.spinBalance, Village.isTierDamaged, Village.isPlanActive)
        );
        Assert.Equal([1, 2, 5], Village.slotsMultipliers);
        // A plan alone leaves the state empty and the tokens at 0, because those come with the
        // progress.
        Assert.Equal(("", 0, 0L), (Village.planState, Village.currentTier, Village.craftingTokensCount));
        Assert.Null(Village.GetTierGoods());
    }

    [Fact]
    public void A_progress_says_how_the_village_stands()
    {
        Load();
        // The 3 matches the levels that stand, 2 + 1, and the 2 matches the levels that the
        // damaged building has lost, 3 - 1.
        Assert.Equal((3, 2), Village.GetProgressPoints());
        Assert.True(Village.isTierDamaged);
        // The lowest cost is 60 although the damaged building's entry says 20, so that one doesn't
        // take part in the comparison.
        Assert.Equal(
            (2, 10, 60),
            (Village.buildingsCount, Village.totalBuildingsMaxLevel, Village.GetLowestBuildCost())
        );
        Assert.Equal("Amara", Village.GetBuildingModel(1)!.damagingUser!.userName);
        // The 50 comes from the second entry of the plan's prizes. The buildings in the progress
        // carry 250.
        Assert.Equal(50, Village.GetUpgradeGoods(0)!.Goods[0].Quantity);
        // The second visitor's raid has found nothing.
        Assert.Equal([true, false], Village.GetNewsFeedModels()!.Select(news => news.isAttack));
        Assert.Equal(0, Village.GetNewsFeedModels()![1].raidTokens);
    }

    /// <summary>The lounge is closed, but what the spin wins still counts.</summary>
    [Fact]
    public void What_a_spin_brings_is_counted()
    {
        Load();
        // Without this mock the request would fail at once and the stake would come back.
        Bg.C.comms.mocks.Add(new SilentServer());
        Village.CollectSlotRole(2);
        // The stake is taken when the spin is asked for, before any answer: 7 - 2 = 5.
        Assert.Equal((5L, 2), (Village.spinBalance, Village.lastMultiplierUsed));
        _heard.Clear();
        Answers.Receive("J5{0,300,2,5,{{CK,100,1},{CK,100,1},{CK,100,1}},{CK,200,1}}");
        // The tokens rise from 100 to the 300 in the message, and the 200 won isn't added on top.
        // Distinct allows an event to be raised more than once with the same value.
        Assert.Equal(["spins 5", "shields 2", "tokens 300"], _heard.Distinct());
    }

    /// <summary>The server refuses the spin, its answer can't be read, or the request isn't sent.</summary>
    [Theory]
    [InlineData("J5{3}", "J5 unknown error")]
    [InlineData("J5{0,1}", "J5 *")]
    [InlineData("", "J5 *")]
    public void Spins_come_back_that_were_staked_for_nothing(string answer, string error)
    {
        Load();
        // The empty answer stands for a request that can't be sent, so no mock takes it and
        // sending fails by itself.
        if (answer != "")
            Bg.C.comms.mocks.Add(new SilentServer());
        Village.CollectSlotRole(5);
        if (answer != "")
            Answers.Receive(answer);
        // An error that ends in * is compared only up to the star, so its wording is left open.
        Assert.Contains(_heard, told => told.StartsWith(error.TrimEnd('*'), StringComparison.Ordinal));
        // The stake of 5 had left 2 spins, and the error brings them back to 7.
        Assert.Equal(7, Village.spinBalance);
        Assert.True(Village.isInteractable);
    }

    [Theory]
    // What another player does while the lounge is closed, and whether the village counts as damaged then.
    [InlineData("{A,0,Amara,4,1767600000000,{0,0,1,20}}", true)]
    [InlineData("{A,0,Amara,4,1767600000000,{1,0,2,60}}", false)]
    [InlineData("{R,0,Amara,4,1767600000000,{{{CK,30,0}}}}", false)]
    public void Whoever_comes_is_told_to_the_lobby_and_the_rest_waits_for_the_lounge(string news, bool isDamaged)
    {
        Load();
        // The village counts as damaged after Load because of the building in state D. The flag is
        // cleared so that the result depends on the news alone.
        Village.activePlan!.isTierDamaged = false;
        _heard.Clear();
        Answers.Receive($"JM{{0,{news}}}");
        Assert.Equal("attacked", Assert.Single(_heard));
        Assert.Equal(isDamaged, Village.isTierDamaged);
        // Tokens, shields and news stay as Load left them, even when the visitor has raided or met
        // a shield.
        Assert.Equal(
            (100L, 1, 2),
            (Village.craftingTokensCount, Village.shieldsAmount, Village.GetNewsFeedModels()!.Count)
        );
    }

    [Fact]
    public void Goods_from_elsewhere_are_counted_once()
    {
        Load();
        Bg.C.goods.UpdateGoods(new(new GoodCraftingSpins(3), new GoodCraftingTokens(20, 2)));
        // 7 + 3 spins and 100 + 20 tokens. The second argument of the tokens doesn't multiply them
        // here.
        Assert.Equal((10L, 120L), (Village.spinBalance, Village.craftingTokensCount));
        Answers.Receive("JN{0,77,4,14}");
        _client.Run(1.1);
        Assert.Equal((14L, 14), (Village.spinBalance, Bg.M.goods["CP"]));
        // This is more than an int can hold. The spins added next must not cut the token balance
        // down to one.
        Village.UpdateTokenBalance(3_000_000_000);
        Bg.C.goods.UpdateGoods(new(new GoodCraftingSpins(1)));
        Assert.Equal(3_000_000_000, Village.craftingTokensCount);
    }

    /// <summary>The server tells the tokens left after paying for a building, without those that its new level wins.</summary>
    [Fact]
    public void Tokens_that_a_new_level_wins_are_kept()
    {
        // The second prize becomes 50 of CK, and the building below starts at level 1, so that
        // reaching level 2 wins exactly this prize.
        Answers.Receive(
            Plan.Replace("#", "0", StringComparison.Ordinal).Replace("{C,50,0}", "{CK,50,0}", StringComparison.Ordinal)
        );
        Answers.Receive(Progress.Replace("{I,2,2,", "{I,1,1,", StringComparison.Ordinal));
        Bg.C.goods.LoadCommonBundle();
        Village.OpenPopup(show: true, fifo: true).Done();
        Assert.True(_client.Stage.RunUntil(() => Village.popup is { isDisplayed: true }, most: 10));
        Answers.Receive("J4{0,I,0,{I,2,2,5,60,{{C,250,0}},{}},40}");
        // 40 tokens told by the server and 50 won by the level make 90.
        Assert.Equal(90, Village.craftingTokensCount);
    }

    [Fact]
    public void Another_player_finds_nothing_of_the_last_one()
    {
        Load();
        Bg.M.player.SetUserId(7);
        Assert.Equal(
            (0L, "", 0, false),
            (Village.spinBalance, Village.planState, Village.buildingsCount, Village.isPlanActive)
        );
    }

    /// <summary>After twelve spins, the client has counted the same tokens and shields as the server.</summary>
    [Fact]
    public void The_server_is_understood()
    {
        var desk = Answers.From(host => new CraftingDesk(host));
        desk.LogIn();
        desk.Ask("J2");
        desk.Ask("J3");
        Assert.Equal(
            (3, 5, 12L, 200L),
            (Village.tiersCount, Village.buildingsCount, Village.spinBalance, Village.craftingTokensCount)
        );
        Assert.Equal(
            (3, 5),
            Assert.IsType<CraftingTablePlanConfigModel>(Village.tableConfigs).craftingConfigs[0] is var table
                ? (table.minSpins, table.maxSpins)
                : default
        );
        for (var spin = 0; spin < 12; spin++)
        {
            desk.Ask("J5", 1);
            // A spin may leave a raid or an attack owed. It is carried out in the same round, so
            // that its winnings enter the comparison too.
            var owed = desk.Desk.Do(desk.Player, (_, progress) => progress.Owed);
            if (owed is { IsRaid: true })
                desk.Ask("J9");
            else if (owed != null)
            {
                desk.Ask("J6");
                Assert.NotEmpty(Village.attackedUserModel!.fbFriendsUserList);
                // Only a building that stands can be hit.
                var target = desk.Desk.Do(
                    desk.Player,
                    (_, progress) => progress.Neighbours.Find(neighbour => neighbour.Person.Id == progress.Target)!
                );
                desk.Ask("J8", Array.FindIndex(target.Levels, level => level > 0), 1);
            }
        }
        // The client has no connection here, so its own requests fail.
        Assert.Equal([], _heard.Where(told => told[0] == 'J' && !told.Contains("Send Failed")));
        // The client's own counts are taken before J3 overwrites them with the server's. Read
        // afterwards, they would agree in any case.
        var (tokens, shields) = (Village.craftingTokensCount, Village.shieldsAmount);
        desk.Ask("J3");
        Assert.Equal((tokens, shields), (Village.craftingTokensCount, Village.shieldsAmount));
    }

    /// <summary>
    /// The plan goes first and the progress second, in the order in which the desk is asked as
    /// well.
    /// </summary>
    private static void Load()
    {
        Answers.Receive(Plan.Replace("#", "0", StringComparison.Ordinal));
        Answers.Receive(Progress);
    }

    /// <summary>
    /// Accepts the spin request and gives null, so the request counts as sent while its answer
    /// stays open. The test then delivers one with Answers.Receive.
    /// </summary>
    private sealed class SilentServer : MockComms
    {
        private readonly object?[]? _answer = null;

        [Answer("J5")]
        private object?[]? Wait() => _answer;
    }
}
