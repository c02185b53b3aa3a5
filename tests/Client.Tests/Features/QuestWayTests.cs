/*
 * Opens the quest popup on a sample lobby and checks its labels, tables and buttons after some
 * simulated seconds. Open prepares the quest, applies a test's change to the client's model and
 * then shows the popup, so the change is in place when the views are built. Shown reads the labels
 * back by node name. Some tests let the desk send the quest again or change the player, to see
 * that an open popup follows.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>What a quest shows of the way to its next prize.</summary>
public sealed class QuestWayTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The stage runs from 700 to 1,300 points. From 904 there are 396 left: at 60 a win that is
    /// 6.6, rounded up to 7, and at 60 times 1.5 it is 4.4, so 5. Without points per win, the label
    /// falls back to 220 of 600.
    /// </summary>
    [Theory]
    [InlineData("D", 60, 904, 1, "7 wins to go")]
    [InlineData("D", 60, 904, 1.5f, "5 wins to go")]
    [InlineData("D", 60, 1299, 1, "1 win to go")]
    [InlineData("N", 60, 904, 1, "7 wins to go")]
    // Older servers don't say what a win brings.
    [InlineData("D", 0, 920, 1, "220/600")]
    public void The_next_prize_says_how_far_it_is(string kind, int win, int points, float momentum, string text)
    {
        Open(
            kind,
            points,
            quest =>
            {
                // The momentum is given the quest's own end, so the factor doesn't run out while
                // the test looks at it.
                quest.winPoints = win;
                (quest.currentMomentumStage!.factor, quest.currentMomentumStage.endDate) = (momentum, quest.endDate);
            }
        );
        _client.Run(2);
        Assert.Equal([text], Shown("wayLeft"));
    }

    [Theory]
    [InlineData("C")]
    [InlineData("S")]
    public void Nothing_is_left_of_a_completed_quest(string kind)
    {
        Open(kind, points: 4000, _ => { });
        _client.Run(2);
        // One label is still visible but blank, unlike the tests below that expect no label at
        // all.
        Assert.Equal([""], Shown("wayLeft"));
    }

    [Theory]
    [InlineData("D", 1_000, "1,000")]
    [InlineData("D", 50_000_000, "50M")]
    [InlineData("N", 50_000_000, "50M")]
    public void The_card_of_the_next_prize_has_room_for_any_sum(string kind, int coins, string text)
    {
        // The goods are replaced before the popup opens, so the card is built with the sum under
        // test.
        Open(kind, points: 904, quest => quest.currentStage!.goods = new([new GoodCoins(coins)]));
        _client.Run(2);
        Assert.Contains(text, Shown("amount"));
    }

    /// <summary>The quest may come anew from the server before its popup opens, or while the popup shows the way.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_prize_can_be_collected_when_the_player_has_been_led_to_it(bool isNewBefore, bool isNewMeanwhile)
    {
        // The player has seen 60 points and has 904, so the popup first leads along the way
        // between them. With isNewBefore the quest is sent again after shownPoints was set, and
        // the way must still start there.
        var desk = Open("N", points: 904, quest => quest.shownPoints = 60, isNewBefore);
        _client.Run(1);
        if (isNewMeanwhile)
            desk.Ask("D1");
        // After one second the way is still being shown: no label and no button. After three
        // seconds one prize can be collected, after six there are two, and the label has come.
        Assert.Empty(Shown("wayLeft"));
        Assert.Equal(0, CountCollectable());
        _client.Run(2);
        Assert.Equal(1, CountCollectable());
        _client.Run(3);
        Assert.Equal(2, CountCollectable());
        Assert.Single(Shown("wayLeft"));

        // Buttons are recognised by their node's name, so renaming that node would make this count
        // zero.
        static int CountCollectable() => Popup.FindAll<Button>().Count(b => b.Node.Name == "nc_button_action_step");
    }

    [Theory]
    [InlineData("D")]
    [InlineData("N")]
    public void Nothing_leads_further_on_a_road_whose_time_is_up(string kind)
    {
        // An end equal to the present second already counts as over.
        Open(kind, points: 904, quest => quest.endDate = Now.Seconds);
        _client.Run(2);
        Assert.Empty(Shown("wayLeft"));
        Assert.Empty(Popup.FindAll<SpecialTableView>());
        Assert.DoesNotContain(Popup.FindAll<QuestDieView>(), die => die.Node.Child("light")!.Active);
    }

    [Fact]
    public void A_table_is_offered_as_soon_as_it_is_known_to_count()
    {
        Bg.M.player.level = 50;
        var desk = Open("N", points: 904, quest => quest.tableList = []);
        // Tables can come from the quest's list or from the boost configs. Both are emptied, so
        // nothing is offered until the desk is asked for D6.
        Bg.M.quests.boostConfigs = [];
        _client.Run(1);
        Assert.Empty(Popup.FindAll<SpecialTableView>());
        desk.Ask("D6");
        Assert.Single(Popup.FindAll<SpecialTableView>());
    }

    /// <summary>At login the quest had one table, for 500 coins. Then the player played for more, and won or lost coins.</summary>
    [Theory]
    [InlineData(15_000, "500")]
    [InlineData(48_000, "2,000")]
    [InlineData(400, "100")]
    public void The_quest_leads_only_to_a_table_that_brings_it_on(int coins, string stake)
    {
        var desk = Open("D", points: 904, _ => { });
        _client.Run(1);
        Assert.Equal(["500"], Shown("txtBetAmount"));
        // The sum is set in the client's model and in the desk's player alike. The highest bet is
        // 2,000 in all rows, so the coins alone make the difference: 48,000 lead to a stake of
        // 2,000, 15,000 to 500 and 400 to 100.
        Bg.M.player.SetBalanceImmediately(coins);
        desk.Change(player => (player.Games.HighestBet, player.Coins) = (2_000, coins));
        Assert.Equal([stake], Shown("txtBetAmount"));
    }

    private static Node Popup => Bg.C.popups.activePopup!.Node;

    /// <param name="isNew">Whether the quest comes anew from the server after the change.</param>
    private static DeskStand<QuestDesk> Open(string kind, long points, Action<QuestModel> change, bool isNew = false)
    {
        // The order matters: the lobby is filled before the quest is opened, and the change comes
        // before D1 is asked for, so isNew shows what a fresh quest from the server leaves of it.
        SampleLobby.Fill();
        var desk = Quests.Open(points, kind: kind);
        change(Bg.C.quest.ResolveCurrentQuest()!);
        if (isNew)
            desk.Ask("D1");
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        return desk;
    }

    /// <returns>The visible texts of all labels with the given name.</returns>
    private static string[] Shown(string name) =>
        [.. Popup.FindAll<Label>().Where(label => label.Node.Name == name).Select(label => label.Text)];
}
