/*
 * Plays the dice board through the client's own lounge and commands while a local server keeps the
 * player's record. Change edits that stored record, and the tests then wait until the client shows
 * the edited values before they go on. Several tests cut the connection, leave the lounge or bring
 * newer progress in the middle of a turn, and check that nothing is lost or left blocked. The
 * longest one plays 150 rounds and compares the client's progress with the server's after each.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to the dice board.</summary>
public sealed class MonopolyJourneyTests() : FeatureJourney(experience: Levels.Start(FirstLevel), luck: 7)
{
    private const int FirstLevel = 12;

    private static BgMonopolyController Board => Bg.C.monopoly;

    /// <summary>Rolls the dice and collects the prizes with the lounge's own buttons.</summary>
    [Fact]
    public void A_game_brings_rolls_and_the_last_boss_guards_the_great_prize()
    {
        Await(() => Board.isPlanActive);
        // Puts the player on tile 1 with a 1 as his next die, so that he lands on tile 2 and ends
        // the tier there. With 26 items, a single game is enough to bring rolls.
        Change(progress =>
        {
            progress["items"] = 26;
            progress["tier"] = 3;
            progress["damage"] = 200;
            progress["tile"] = 1;
            progress["nextDie"] = 1;
            progress["isGuided"] = true;
        });
        Await(() => Board.isPlanActive && !Board.hasNewPlanFtue);
        var rolls = Board.currentDiceAmount;
        PlayGame();
        Await(() => Board.currentDiceAmount > rolls);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        var lounge = OpenLounge("diceboard");
        // Press returns false, so each check of the condition clicks once more, until the plan has
        // reached its loop.
        Await(() => Board.planState == MonopolyProgressModel.STATE_LOOP || Press(lounge));
        Assert.Equal((5, 2), (Board.currentTier, Board.playerCurrentTile));
        Board.ExitFeature();
        Await(() => !Board.isLoungeOpen);
        AssertPaid();
    }

    /// <summary>A lost connection leaves the board usable, and a plan that ends during a turn is announced.</summary>
    [Fact]
    public void A_roll_without_an_answer_and_a_plan_that_ends_leave_nothing_dead()
    {
        Await(() => Board.isPlanActive);
        Change(progress => progress["isGuided"] = true);
        Await(() => !Board.hasNewPlanFtue);
        Press(OpenLounge("diceboard"), "rollButton");
        Assert.False(Board.isInteractable);
        Room.RestartServer();
        Await(() => !Board.isLoungeOpen && Board.isInteractable);
        var rolls = Board.currentDiceAmount;
        // The lost connection has closed the lounge, so the node used before can't be pressed
        // again and a new one is opened.
        var lounge = OpenLounge("diceboard");
        Press(lounge, "rollButton");
        Await(() => Board.isInteractable);
        // The die isn't set in this test, so the outcome is open: up to one roll less or more is
        // accepted.
        Assert.InRange(Board.currentDiceAmount, rolls - 1, rolls + 1);

        // The plan ends in the middle of a turn.
        Press(lounge, "rollButton");
        Live(1);
        // Raised by hand while the turn is running. Half a second later no dialog may be there
        // yet. It comes afterwards, and closing it closes the lounge too.
        Board.onPlanTimerEnd.Raise();
        Live(0.5);
        Assert.Null(lounge.Find<IErrorDialog>());
        Await(() => lounge.Find<IErrorDialog>() != null);
        Assert.True(Board.isInteractable);
        Press(((Component)lounge.Find<IErrorDialog>()!).Node, "closeBtn");
        Await(() => !Board.isLoungeOpen);
    }

    [Fact]
    public void A_turn_is_seen_to_its_end_though_the_connection_was_lost()
    {
        Await(() => Board.isPlanActive);
        Change(progress => progress["isGuided"] = true);
        Await(() => !Board.hasNewPlanFtue);
        Press(OpenLounge("diceboard"), "rollButton");
        var hasEnded = false;
        Board.onTurnEnd.Add(() => hasEnded = true);
        Live(1);
        Assert.False(hasEnded);
        Room.Server.Mischief.Play("drop");
        // Stops at whichever comes first. The assertion that follows thus proves that the lounge
        // didn't close before the turn had ended.
        Await(() => hasEnded || !Board.isLoungeOpen);
        Assert.True(hasEnded);
        Await(() => !Board.isLoungeOpen);
        Assert.True(Bg.M.player.userLogedIn);
    }

    /// <summary>After a lost connection, the player can roll before the progress that the client asks for has arrived.</summary>
    [Fact]
    public void Points_from_go_arrive_though_newer_progress_breaks_the_turn_off()
    {
        Await(() => Board.isPlanActive);
        // Tile 27 is followed by go, so a roll of 6 passes go with its first step.
        Change(progress => (progress["isGuided"], progress["tile"], progress["nextDie"]) = (true, 27, 6));
        Await(() => !Board.hasNewPlanFtue);
        var lounge = OpenLounge("diceboard");
        var (hasEnded, areSent) = (false, false);
        Board.onTurnEnd.Add(() => hasEnded = true);
        Board.onGoBarParticleRequest.Add(_ => areSent = true);
        Press(lounge, "rollButton");
        var go = Board.GetBoardView()!.GetTile(Board.GetGoTileId()).FindAbove<Animator>()!;
        // In this state the points of go are still owed. Progress that arrives now breaks the turn
        // off, and the points must be sent all the same.
        Await(() => go.Layer(1).State?.Name == "go await delivery");
        Assert.Equal((false, false), (hasEnded, areSent));
        Board.comms.SendGetPlanProgressCommand();
        Await(() => hasEnded);
        Assert.True(areSent);
    }

    [Theory]
    [InlineData(0.5, false)]
    [InlineData(0.5, true)]
    public void Whoever_leaves_before_a_ball_has_broken_gets_what_was_in_it(double seconds, bool isCut)
    {
        Await(() => Board.isPlanActive);
        Change(progress =>
        {
            progress["isGuided"] = true;
            // 100 points fill the bar, which has to be full before its prize can be collected.
            progress["points"] = 100;
        });
        Await(() => !Board.hasNewPlanFtue);
        OpenLounge("diceboard");
        var packs = Bg.C.album.totalPacks;
        Board.OpenGacha();
        Board.comms.SendGoCollectCommand();
        // The emptied bar shows that the collection has been made. Only then does the time until
        // the player leaves begin to count.
        Await(() => !Board.isGoBarFull);
        Live(seconds);
        if (isCut)
        {
            Room.RestartServer();
        }
        else
            Board.ExitFeature();
        Await(() => !Board.isLoungeOpen);
        Live(6);
        // The pack must be counted exactly once: in the client's album, and in the player's goods
        // summed over the rarities 1 to 6.
        Assert.Equal(
            (packs + 1, packs + 1),
            (
                Bg.C.album.totalPacks,
                Own(goods => Enumerable.Range(1, 6).Sum(rarity => (int)goods.Count(Good.Pack, rarity)))
            )
        );
    }

    /// <summary>The reply to a roll says only what has changed. The client must work out the rest as the server does.</summary>
    [Fact]
    public void What_the_client_has_followed_is_what_the_server_keeps()
    {
        Await(() => Board.isPlanActive);
        Give(new Good("MR", 400), new Good(Good.Gems, 40));
        Await(() => Board.currentDiceAmount > 400);
        Ask();
        var seen = new HashSet<eTileType>();
        for (var i = 0; i < 150; i++)
        {
            // Waiting prizes are collected before the roll. The command is sent first, as C#
            // evaluates the argument before the call, and Hold gets its result.
            if (Board.tierState == MonopolyProgressModel.STATE_COMPLETE)
                Do(() => Board.Hold("a prize", Board.comms.SendCollectTierCommand()));
            if (Board.planState == MonopolyProgressModel.STATE_COMPLETE)
                Do(() => Board.Hold("a prize", Board.comms.SendCollectPlanCommand()));
            if (Board.isGoBarFull)
                Board.comms.SendGoCollectCommand();
            // In prison, even rounds pay and odd rounds leave it to the die, so both ways are
            // compared with the server.
            if (Board.isInPrison && i % 2 == 0)
                Do(Board.TryPayGemsToEscapePrison);
            Do(() => Board.OnRollDiceClick(false));
            seen.Add(Board.GetCurrentTileType());
            // Written down before Ask, because the answer replaces the progress that the client
            // has worked out.
            var followed = Describe();
            Ask();
            Assert.Equal(Describe(), followed);
        }
        // Except for banana, every type of tile must have come up, or the comparison would have
        // missed some effect.
        Assert.Equal(Enum.GetValues<eTileType>().Except([eTileType.banana]), seen.Order());
        Assert.Equal(MonopolyProgressModel.STATE_LOOP, Board.planState);
        AssertPaid();
    }

    /// <summary>Clicks the button that collects a prize, or else the roll button. Returns false, so that Await goes on.</summary>
    private static bool Press(Node lounge)
    {
        // A prize's button is known by "Collection/" in its path and goes before the roll button.
        // If neither is uncovered, nothing is clicked.
        var buttons = Uncovered(lounge);
        (
            Array.Find(buttons, button => button.Node.Path.Contains("Collection/"))
            ?? Array.Find(buttons, button => button.Node.Name == "rollButton")
        )?.Click();
        return false;
    }

    /// <summary>
    /// Edits the "progress" part of the player's stored record. The record must exist already,
    /// since it is used without a check for null; Ask makes sure that the server has answered for
    /// this player before.
    /// </summary>
    private void Change(Action<JsonNode> change)
    {
        Ask();
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("monopoly", player)!;
            change(kept["progress"]!);
            work.Write("monopoly", player, kept);
            return true;
        });
    }

    private void Ask()
    {
        var last = Board.progress;
        Board.comms.SendGetPlanProgressCommand();
        // The arrival of an answer is recognised by the new object in Board.progress, not by its
        // values, so equal progress counts too.
        Await(() => Board.progress != last);
    }

    private void Do(Action act)
    {
        act();
        Await(() => Board.isInteractable);
    }

    private static string Describe()
    {
        // The two values are cleared in the live progress, not in a copy. In the comparison, Ask
        // replaces that object right after the first call.
        var progress = Board.progress!;
        // Not compared: the server tells a roll's prize only once, and gems are counted with the player.
        (progress.tilePrize, progress.gemBalance) = (null, 0);
        return JsonSerializer.Serialize(progress);
    }
}
