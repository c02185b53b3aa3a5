/*
 * Checks the picker's lounge on a stage whose clock moves only when a test runs it, so a test can
 * stop in the middle of an animation. Pickers prepares the progress and opens the lounge, and
 * returns the desk that plays the server. Clicks go through the lounge's nodes, but the answer
 * comes only when the test asks the desk, which Smash does for a box. Many tests note a balance
 * before or during the show of a prize, and compare it after the lounge has closed.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The picker's lounge, answered by the server's own desk without a connection.</summary>
public sealed class PickerLoungeTests : IDisposable
{
    private readonly ClientStage _client = new();

    private static BgPickerController Picker => Bg.C.picker;

    private static Node Lounge => Picker.popup!.Node;

    public void Dispose()
    {
        // The client is closed before its problems are read, so those that arise while closing
        // also fail the test.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData(1, "bigBoxes", 9)]
    [InlineData(3, "mediumBoxes", 12)]
    [InlineData(5, "smallBoxes", 16)]
    public void Boxes_are_as_large_as_there_is_room(int tier, string group, int count)
    {
        Open(tier);
        // Single also fails when groups of two sizes are shown together.
        var shown = Assert.Single(Lounge.FindAll<PickerBoxGroupView>());
        Assert.Equal((group, count), (shown.Node.Name, shown.Node.FindAll<PickerBoxView>().Count));
    }

    /// <summary>The last step always stands on top, and below it those around the player's own.</summary>
    [Theory]
    [InlineData(1, "5321", "5321")]
    [InlineData(2, "5321", "5432")]
    [InlineData(3, "5432", "543")]
    [InlineData(4, "543", "543")]
    [InlineData(5, "543", "543")]
    public void The_way_moves_with_the_player(int tier, string before, string after)
    {
        Open(tier);
        Assert.Equal(before, Steps());
        if (tier < 5)
        {
            // The step is raised on the client alone, and the signal makes the lounge draw the way
            // anew. From tier 2 the way reads 5321, and after the step to tier 3 it reads 5432.
            Picker.progress!.currentTier++;
            Picker.onLoungeReady.Raise();
            _client.Run(3);
        }
        Assert.Equal(after, Steps());

        // Y grows downwards, so the text reads from top to bottom: 5321 means step five on top,
        // then three, two and one.
        static string Steps() =>
            string.Concat(
                Lounge
                    .FindAll<PickerRoutePoint>()
                    .OrderBy(point => point.Node.WorldCenter.Y)
                    .Where(point => point.Node.Name != "nextPoint")
                    .Select(point => point.Node.Find<Label>()!.Text)
            );
    }

    [Theory]
    [InlineData(10, "2,3,4,5,1")]
    [InlineData(2, "2,1,2")]
    [InlineData(1, "1,1")]
    public void The_button_leafs_through_as_many_hammers_as_there_are(int hammers, string factors)
    {
        Open(2, hammers);
        foreach (var factor in factors.Split(','))
        {
            // The factor starts at 1 and goes up with each click, to 5 or to the number of hammers
            // if that is smaller, and then back to 1. Two hammers therefore give 2, 1, 2, and a
            // single one stays at 1.
            Click("factorBtn");
            Assert.Equal(factor, $"{Picker.currentFactor}");
        }
    }

    /// <summary>There is no offer, so the player learns how games bring hammers.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_click_without_hammers_is_answered(int items)
    {
        // The bar shows what the player has gathered so far against what fills it, so the second
        // case must begin with 2/.
        Open(1, hammers: 0, progress => progress.Items = items);
        _client.Click(Lounge.FindAll<PickerBoxView>()[2].Node);
        Assert.Equal(
            $"{items}/{LocalServer.Features.PickerPlan.Load().Bar}",
            Lounge.Find<OutOfPopup>()!.Node.Descendant("bar")!.Find<Label>()!.Text
        );
    }

    /// <summary>The lobby opens the lounge again after a game that the player began there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_who_goes_to_the_jars_without_hammers_is_told_of_it_at_once(bool comesFromGame)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Pickers.Prepare(hammers: 0);
        // This call marks the way back from a game. The lounge then opens without the popup about
        // hammers, which appears only at the click on a jar; without the call it is there after
        // the opening.
        if (comesFromGame)
            Picker.OpenPopupInTurn();
        Picker.OpenPopup(show: true, fifo: true).Done();
        _client.Run(5);
        Assert.Equal(comesFromGame, Lounge.Find<OutOfPopup>() == null);
        _client.Click(Lounge.Find<PickerBoxView>()!.Node);
        Assert.NotNull(Lounge.Find<OutOfPopup>());
    }

    /// <summary>The next jars come in the same way as the first ones after a game, which say nothing about hammers.</summary>
    [Fact]
    public void Whoever_comes_from_a_game_and_wins_new_jars_with_the_last_hammer_is_told_of_it()
    {
        const int Box = 4;
        SampleLobby.Fill();
        SampleLobby.Show();
        // Box 4 holds the cup and there is one hammer, so the new jars come when none is left.
        var desk = Pickers.Prepare(
            tier: 2,
            hammers: 1,
            change: progress => progress.Boxes[Box] = new(Good.Marker, 1, PickerProgress.Jackpot)
        );
        Picker.OpenPopupInTurn();
        Picker.OpenPopup(show: true, fifo: true).Done();
        _client.Run(3);
        Smash(desk, Box);
        var notice = Lounge.Find<PickerTierCollectionView>()!;
        Assert.True(_client.Stage.RunUntil(() => notice.isOn));
        _client.Run(3);
        _client.Click(notice.Node.Descendant("button")!);
        _client.Run(0.1);
        // The click on the button reaches no server, so the desk is asked by hand: first for the
        // prize, and after it has been shown, for the next jars.
        desk.Ask("P7", 0);
        _client.Run(4);
        desk.Ask("P4");
        Assert.True(_client.Stage.RunUntil(() => Lounge.Find<OutOfPopup>() != null));
    }

    /// <summary>The full jackpot comes forward, pays, and returns to its row.</summary>
    [Fact]
    public void A_full_jackpot_pays_and_comes_back()
    {
        Pickers.PickerMiniJackpot(_client.Stage.Root);
        _client.Run(1.5);
        var jackpot = Lounge.Find<PickerMiniJackpotView>()!.Node.Child("container")!;
        var place = jackpot.WorldCenter;
        var gems = Bg.M.player.gemBalance;
        // First the jackpot must have moved more than 100 down, or the comparison with its old
        // place would be true before it had left.
        Assert.True(_client.Stage.RunUntil(() => jackpot.WorldCenter.Y > place.Y + 100));
        Assert.True(_client.Stage.RunUntil(() => jackpot.WorldCenter == place));
        Assert.Equal(gems + 1, Bg.M.player.gemBalance);
        // After the payment the row must be empty again, with none of the pictures of found gems
        // left.
        Assert.DoesNotContain(
            Lounge.Find<PickerMiniJackpotView>()!.Node.FindAll<Picture>(),
            one => one.Node.Name == "image"
        );
    }

    [Theory]
    [InlineData(0.2)] // the hammer comes down
    [InlineData(1.6)] // the gem flies
    [InlineData(3.2)] // the jackpot comes forward
    [InlineData(4.2)] // and pays
    public void Whoever_leaves_meanwhile_has_it_all_the_same(double seconds)
    {
        Pickers.PickerMiniJackpot(_client.Stage.Root);
        var gems = Bg.M.player.gemBalance;
        // The jar is hit about 1.4 seconds after the start, and the seconds of each case count
        // from there. The case 0.2 leaves at 1.6, long before the payment, and still has to end
        // with one gem more.
        _client.Run(1.4 + seconds);
        Picker.ExitFeature();
        _client.Run(6);
        Assert.Equal(gems + 1, Bg.M.player.gemBalance);
    }

    [Fact]
    public void A_total_that_the_server_tells_meanwhile_does_not_count_it_twice()
    {
        // The desk has answered by now, but the 50 coins are still on show and not yet in the
        // balance.
        Break(new(Good.Coins, 50));
        var coins = Bg.M.player.balance;
        _client.Run(0.2);
        // The server's total already includes the prize. Adding it again when the lounge closes
        // would end at 100 more instead of 50.
        Bg.M.player.SetTotalBalance(coins + 50);
        Picker.ExitFeature();
        _client.Run(6);
        Assert.Equal(coins + 50, Bg.M.player.balance);
    }

    /// <summary>The new login tells a balance that includes the prize, while the prize is still being shown.</summary>
    [Theory]
    [InlineData(0.2, 30)] // the hammer comes down
    [InlineData(3.2, 30)] // the jackpot comes forward
    [InlineData(0.7, PickerProgress.Snake)]
    public void What_a_new_login_has_counted_is_not_counted_again(double seconds, int hidden)
    {
        var desk = Break(new(Good.Marker, 1, hidden));
        _client.Run(seconds);
        Bg.C.onReconnected?.Invoke();
        // This plays the lost connection: goods on show are forgotten, and the balance goes up by
        // 50 as if the new login had counted the prize. The balance noted here is the raised one,
        // so anything that the interrupted show still adds breaks the test.
        Bg.M.player.goodsOnShow.Clear();
        var coins = Bg.M.player.balance += 50;
        desk.LogIn();
        _client.Run(0.1);
        // The lounge asks for its state again after the login, and this is the answer to it, while
        // the old animation may still be running.
        desk.Ask("P4");
        _client.Run(6);
        Picker.ExitFeature();
        _client.Run(2);
        Assert.Equal(coins, Bg.M.player.balance);
    }

    [Fact]
    public void An_answer_that_comes_twice_pays_once()
    {
        Open(2);
        var coins = Bg.M.player.balance;
        Picker.OnBoxClick(4);
        Answer();
        _client.Run(0.3);
        // The second answer comes 0.3 seconds later, while the first is still being shown. Both
        // bring 70 coins, so paying twice would end at 140.
        Answer();
        _client.Run(5);
        Picker.ExitFeature();
        _client.Run(2);
        Assert.Equal(coins + 70, Bg.M.player.balance);

        static void Answer() =>
            Picker.OnActionDataReceived(
                new(PickerActionType.OpenBox) { totalPickers = 11, awardedGoods = new(new GoodCoins(70)) }
            );
    }

    [Fact]
    public void Nobody_is_out_of_hammers_while_his_last_one_breaks_a_jar()
    {
        Break(new(Good.Marker, 1, 30), hammers: 1);
        // Whichever comes first ends the wait. The lounge must be free again before the popup
        // about hammers appears, which then follows by itself.
        Assert.True(_client.Stage.RunUntil(() => Lounge.Find<OutOfPopup>() != null || Picker.isInteractable));
        Assert.True(Picker.isInteractable);
        Assert.True(_client.Stage.RunUntil(() => Lounge.Find<OutOfPopup>() != null));
    }

    /// <summary>The lounge looks for hammers shortly after the jars have come, and must not do so over the snake.</summary>
    [Fact]
    public void The_snake_offers_no_hammers()
    {
        Break(new(Good.Marker, 1, PickerProgress.Snake), hammers: 1);
        Assert.True(_client.Stage.RunUntil(() => Lounge.Find<PickerDisqualifiedView>()!.isOn));
        // These four seconds cover the moment at which the lounge would otherwise look for
        // hammers.
        _client.Run(4);
        Assert.Null(Lounge.Find<OutOfPopup>());
    }

    /// <summary>Hammers that still fly to the counter already belong to the player.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    public void Hammers_from_a_jar_can_be_used_at_once(int hammers, int factor)
    {
        const int Box = 4;
        // The jar holds one hammer and one is spent on it, so the player ends with as many as
        // before.
        var desk = Pickers.Open(
            tier: 2,
            hammers: hammers,
            change: progress => progress.Boxes[Box] = new(PickerDesk.Hammer, 1)
        );
        _client.Run(1.4);
        Picker.currentFactor = factor;
        Smash(desk, Box);
        Assert.True(_client.Stage.RunUntil(() => Picker.isInteractable));
        // The counter doesn't yet show the hammer that is flying, but it can already be used. With
        // three hammers the counter reads 2 while the factor may stay at 3; with one it reads 0
        // and boxes can still be opened.
        Assert.Equal(
            (hammers - 1, factor, true),
            (Picker.currentPicksAmount, Picker.currentFactor, Picker.canOpenBoxes)
        );
        _client.Click(Lounge.FindAll<PickerBoxView>()[2].Node);
        _client.Run(1);
        Assert.Null(Lounge.Find<OutOfPopup>());
    }

    [Fact]
    public void Escape_leaves_the_lounge_when_the_snake_has_come()
    {
        Break(new(Good.Marker, 1, PickerProgress.Snake));
        // The gem of this jar isn't counted yet, and leaving by escape has to add it.
        var gems = Bg.M.player.gemBalance;
        Assert.True(_client.Stage.RunUntil(() => Lounge.Find<PickerDisqualifiedView>()!.isOn));
        Picker.OnBackClick();
        _client.Run(3);
        Assert.False(Picker.isLoungeOpen);
        Assert.Equal(gems + 1, Bg.M.player.gemBalance);
    }

    [Fact]
    public void A_newcomer_who_finds_the_cup_at_once_collects_its_prize_first()
    {
        var desk = Pickers.Open(change: progress => progress.Boxes[0] = new(Good.Marker, 1, PickerProgress.Jackpot));
        // Two of the first steps are clicked away, after which the newcomer has to hit the jar
        // himself.
        Continue();
        Continue();
        _client.Run(1);
        Smash(desk, 0);
        var notice = Lounge.Find<PickerTierCollectionView>()!;
        Assert.True(_client.Stage.RunUntil(() => notice.isOn));
        _client.Run(3);
        // The guide has to step aside while the prize waits, since its darkness and its text would
        // lie over the button.
        Assert.False(Lounge.Descendant("continueText")!.IsActiveInTree);
        Assert.False(Lounge.Descendant("darkness")!.Active);
        _client.Click(notice.Node.Descendant("button")!);
        _client.Run(0.1);
        desk.Ask("P7", 0);
        _client.Run(4);
        desk.Ask("P4");
        // The guide goes on where it stopped, with its last two steps.
        Continue();
        Continue();

        void Continue()
        {
            Assert.True(_client.Stage.RunUntil(() => Lounge.Descendant("continueText")!.Active));
            Click("continueText");
        }
    }

    /// <summary>No strip that counts a won good covers the button that leads on.</summary>
    [Theory]
    [InlineData(Good.Coins)]
    [InlineData(Good.Gems)]
    public void A_newcomer_is_led_through_five_steps(string found)
    {
        // If this jar held the cup, its prize would have to be collected between the steps.
        var desk = Pickers.Open(change: progress => progress.Boxes[0] = new(found, 1));
        Continue<PickerPicksAmountView>();
        // The second click of a double click does nothing.
        _client.Click(Lounge.Find<PickerPicksAmountView>()!.Node);
        Continue<PickerBoxView>();
        Assert.True(_client.Stage.RunUntil(() => Says("Smash this one!")));
        _client.Click(Lounge.Find<PickerBoxView>()!.Node);
        // The click on the jar gets no answer by itself, so the desk opens box 0 here, and the
        // guide goes on only after that.
        desk.Ask("P6", 0, 1);
        Continue<PickerMiniJackpotView>();
        Continue<PickerTierPrizeView>();
        Assert.False(Lounge.Find<PickerFtueView>()!.isActive);
        Assert.False(Picker.needToShowFtue);

        // What the hand shows can be clicked, and anything else.
        void Continue<T>()
            where T : Component
        {
            Assert.True(_client.Stage.RunUntil(() => Lounge.Descendant("continueText")!.Active));
            // A strip for the won good would have time to appear in this second, so the check
            // after it means something.
            _client.Run(1);
            Assert.False(MiniHeaderView.IsAnySeen);
            _client.Click(Lounge.Find<T>()!.Node);
            _client.Run(0.1);
        }

        static bool Says(string text) => Lounge.Descendant("bubbleText")!.Get<Label>()!.Text == text;
    }

    [Fact]
    public void Escape_ends_first_steps_before_the_lounge()
    {
        Pickers.Open();
        var guide = Lounge.Find<PickerFtueView>()!;
        Assert.True(_client.Stage.RunUntil(() => guide.isActive));
        // One press ends only the guide, and the lounge stays open behind it.
        Picker.OnBackClick();
        _client.Run(1);
        Assert.False(guide.isActive);
        Assert.False(Lounge.Descendant("continueText")!.IsActiveInTree);
        Assert.True(Picker.isLoungeOpen);
    }

    [Fact]
    public void Escape_lets_the_glass_break_and_then_collects_the_grand_prize()
    {
        Open(5, change: progress => progress.IsPlanWon = true);
        var clicks = 0;
        Lounge.Find<PickerPlanCollectionView>()!.Node.Find<Button>()!.OnClick.Add(() => clicks++);
        Picker.onPlanCompleted.Raise();
        _client.Run(1);
        Picker.OnBackClick();
        // After one second the glass is still breaking, so escape neither presses the button nor
        // closes the lounge. Three seconds later the same key presses it once, and the lounge
        // stays open for the prize.
        Assert.Equal((0, true), (clicks, Picker.isLoungeOpen));
        _client.Run(3);
        Picker.OnBackClick();
        Assert.Equal((1, true), (clicks, Picker.isLoungeOpen));
    }

    [Fact]
    public void Escape_asks_first_when_the_player_has_begun_to_open_boxes()
    {
        var desk = Break(new(Good.Coins, 50));
        Assert.True(_client.Stage.RunUntil(() => Picker.isInteractable));
        // The same plan comes again after a lost connection.
        desk.LogIn();
        _client.Run(3);
        // One box has been opened in this plan, and the login in between must not make the lounge
        // forget it.
        Picker.OnBackClick();
        Assert.True(Lounge.Descendant("areYouSure")!.Child("container")!.Active);
        Click("noButton");
        Assert.True(Picker.isLoungeOpen);
        // The next click would otherwise be taken for the second one of a double click on "no".
        _client.Run(0.5);
        Picker.OnBackClick();
        Click("yesButton");
        Assert.False(Picker.isLoungeOpen);
    }

    /// <summary>
    /// Box 0 counts as already opened, so these tests meet the lounge without the first steps that
    /// a newcomer is led through. The run afterwards lets the entrance finish before anything is
    /// clicked.
    /// </summary>
    private void Open(int tier, int hammers = 12, Action<PickerProgress>? change = null)
    {
        Pickers.Open(tier, open: [0], hammers, change);
        _client.Run(1.5);
    }

    /// <summary>Breaks a jar with the given content, and lets the server answer.</summary>
    private DeskStand<PickerDesk> Break(Good hidden, int hammers = 12)
    {
        const int Box = 4;
        var desk = Pickers.Open(
            tier: 2,
            hammers: hammers,
            change: progress =>
            {
                progress.Boxes[Box] = hidden;
                // Two finds are already counted under 30, so a jar with the marker 30 fills that
                // jackpot, which then comes forward and pays.
                progress.Gems[30] = 2;
            }
        );
        // The jars have to be in place before the click, and the seconds in the tests count from
        // here.
        _client.Run(1.4);
        Smash(desk, Box);
        return desk;
    }

    /// <summary>
    /// Clicks the box like a player and then gives the server's answer for the same box, with
    /// factor 1. The box is given by its place among the views, which has to match its place in the
    /// progress.
    /// </summary>
    private void Smash(DeskStand<PickerDesk> desk, int box)
    {
        _client.Click(Lounge.FindAll<PickerBoxView>()[box].Node);
        _client.Run(0.1);
        // The lounge's own request found no connection, so the desk is asked directly.
        desk.Ask("P6", box, 1);
    }

    private void Click(string button)
    {
        _client.Click(Lounge.Descendant(button)!);
        // A click takes effect while the stage runs, so the callers can look at the result
        // straight away.
        _client.Run(0.1);
    }
}
