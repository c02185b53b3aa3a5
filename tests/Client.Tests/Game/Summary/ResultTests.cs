/*
 * Plays messages from the server into a running client with an open game, and checks what they do
 * to balances, popups and the command lock. The constructor waits until the game view is
 * displayed, since the tests act on a board that is already there. End builds a "G5" message from
 * two arrays of Result fields, executes it and lets the client run. The tests then read the
 * outcome from the Bg singletons, so the order is to set state, send the message, run and assert.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Game;

/// <summary>What the client does when the server tells the end of a game, or a new level.</summary>
public sealed class ResultTests : IDisposable
{
    private const int White = 0;
    private const int Black = 1;

    private readonly ClientStage _client = new();

    public ResultTests()
    {
        Games.Open(_ => { });
        Assert.True(_client.Stage.RunUntil(() => Bg.V.game is { isDisplayed: true }, 5));
    }

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The player sits on White: when White wins, the player's balance becomes 51,000 and when
    /// Black wins 9,000. The popup depends on the winner as well as on the reason, as "Q" shows
    /// OpponentResignPopup to a winner but SummaryLosePopup to a loser.
    /// </summary>
    [Theory]
    [InlineData(White, "Q", typeof(OpponentResignPopup), 51_000, 1000, 1)]
    [InlineData(White, "T", typeof(OutOfTimePopup), 51_000, 1000, 1)]
    [InlineData(White, "L", typeof(SummaryWinPopup), 51_000, 1000, 1)]
    [InlineData(White, "", typeof(SummaryWinPopup), 51_000, 1000, 1)]
    [InlineData(Black, "Q", typeof(SummaryLosePopup), 9_000, -1000, 0)]
    [InlineData(Black, "T", typeof(SummaryLosePopup), 9_000, -1000, 0)]
    public void The_end_goes_into_the_balance_and_is_shown(
        int winner,
        string how,
        Type shown,
        long balance,
        long won,
        int wins
    )
    {
        End(winner, how, Result(winner, 51_000, 1000, 1), Result(1 - winner, 9_000, -1000, 0));
        Assert.IsType(shown, Bg.C.popups.activePopup);
        Assert.Equal((balance, won, wins), (Bg.M.player.balance, Bg.M.game.gameBalance, Bg.M.game.winsCount));
        // The two results always hold 51,000 and 9,000, so the opponent must have whatever the
        // player lacks of 60,000.
        Assert.Equal(60_000 - balance, Bg.M.opponent.balance);

        // The first popup may be only the news of how the game ended, so the summary is awaited
        // separately before the lock is checked.
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 5));
        _client.Run();
        Assert.False(Bg.C.commander.isLocked);
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_double_that_waits_for_its_answer_doesnt_hold_up_the_end(bool isOwn)
    {
        Bg.C.doubler.OnDoubleRequestRecieved(isOwn);
        _client.Run(1);
        Bg.C.popups.AddPopUp(ExitGamePopup.Create(1000, 0, 0), false);
        End(White, "Q", Result(White, 51_000, 1000, 1), Result(Black, 9_000, -1000, 0));
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 5));
        // The end goes ahead of the exit popup that was queued before it, and one popup still
        // waits while the summary is displayed.
        Assert.Equal(1, Bg.C.popups.queueCount);
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Q")]
    public void A_result_that_comes_in_the_lobby_holds_up_nothing(string how)
    {
        // With the lobby in front there is no board to end. The balance must still be taken over,
        // but no popup, lock or pending end may be left behind.
        Bg.V.ShowLobby();
        _client.Run(1);
        End(White, how, Result(White, 51_000, 1000, 1), Result(Black, 9_000, -1000, 0));
        _client.Run(3);
        Assert.Equal(51_000, Bg.M.player.balance);
        Assert.False(Bg.C.commander.isLocked || Bg.M.game.showEndGame);
        Assert.Null(Bg.C.popups.activePopup);
    }

    /// <summary>The opponent asks for another game, or has left, while the player is still asked about something else.</summary>
    [Theory]
    [InlineData(0, "LET’S PLAY")]
    [InlineData(1, "Kostas has left")]
    public void News_of_a_rematch_that_come_before_the_result_are_shown_with_it(int status, string words)
    {
        Bg.M.opponent.nickname = "Kostas";
        // The news is received before the result exists, so the client has to keep it until the
        // summary is shown. The fields after the game's number are the status, the action, who it
        // comes from and a last number, in the order that SummaryTests.Tell uses.
        Answers.Receive($"L6{{1204,{status},0,7,30}}");
        End(Black, "", Result(Black, 51_000, 1000, 1), Result(White, 9_000, -1000, 0));
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 5));
        _client.Run(1);
        Assert.Contains(Bg.C.game.GetSummary()!.Node.FindAll<Label>(), label => label.Text == words);
    }

    [Fact]
    public void Packs_come_in_their_order_with_the_jokers_last()
    {
        var result = Result(White, 51_000, 1000, 1);
        // Field 24 holds the packs. Packs 1 and 3 are jokers, so the order 1, 2, 3, 4 becomes 2,
        // 4, 1, 3: both halves keep the order in which they came.
        result[24] = QuillmarMessages.Group(Pack(1, 1), Pack(2, 0), Pack(3, 1), Pack(4, 0));
        End(White, "", result, Result(Black, 9_000, -1000, 0));
        Assert.Equal([2, 4, 1, 3], Bg.M.game.obtainedPacks!.Select(pack => pack.id));

        static CompositeParam Pack(int id, int isJoker) => QuillmarMessages.Group(1, id, 3, 5, 0, 0, isJoker);
    }

    [Fact]
    public void A_result_that_is_cut_short_still_ends_the_game()
    {
        // Only fields 0 to 4 are left, so the wins in field 6 and the coins won in field 11 are
        // missing from the player's result.
        End(White, "", Result(White, 51_000, 1000, 1)[..5], Result(Black, 9_000, -1000, 0));
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 5));
    }

    /// <summary>
    /// Something opens only if the old level is below the needed one and the new level reaches it:
    /// 4 to 6 passes 5, whereas 5 to 6 had it already and 4 to 5 falls short of 6.
    /// </summary>
    [Theory]
    [InlineData(4, 6, 5, true)]
    [InlineData(5, 6, 5, false)]
    [InlineData(4, 5, 6, false)]
    public void A_new_level_opens_what_it_passes(int before, int after, int needed, bool opens)
    {
        Bg.M.lobby.rooms = [];
        (Bg.M.player.level, Bg.M.lobby.albumMinLevel) = (before, needed);
        // Out of reach at 99, dice and challenges can't open, which leaves the album as the
        // content that the level may unlock.
        Bg.M.lobby.diceMinLevel = Bg.M.lobby.challengesMinLevel = 99;
        Bg.M.levelUp.isNewContentUnlocked = false;
        Bg.C.commander.ExecuteCommand(
            QuillmarMessages.Create("LB", QuillmarMessages.Group(after, 100, 200), 250, 0, 7, 120)
        );
        Assert.Equal((after, 48_500), (Bg.M.player.level, Bg.M.player.balance));
        Assert.Equal(opens, Bg.M.levelUp is { isNewContentUnlocked: true, unlockedContentType: "AL" });
    }

    /// <summary>
    /// The winner's fields go first and the loser's second, whichever side the player has. The kind
    /// of win is fixed at "R", so the tests vary only how the game ended.
    /// </summary>
    private void End(int winner, string how, object[] best, object[] other)
    {
        var nothing = new CompositeParam();
        Bg.C.commander.ExecuteCommand(
            QuillmarMessages.Create(
                "G5",
                1204,
                QuillmarMessages.Group(best),
                QuillmarMessages.Group(other),
                "R",
                how,
                nothing,
                101,
                nothing,
                nothing
            )
        );
        _client.Run();
    }

    private static object[] Result(int side, long coins, long won, int wins)
    {
        // A result needs 28 fields even where a test sets few of them, as later ones such as field
        // 24 are reached by index.
        object[] fields = [.. Enumerable.Repeat<object>(0, 28)];
        (fields[0], fields[1], fields[2], fields[6]) = (side, coins, 20, wins);
        (fields[10], fields[11], fields[12]) = (520, won, 1);
        return fields;
    }
}
