/*
 * Feeds G8 messages to the commander and checks what the models and popups make of them. Receive
 * builds each message from a side, a status and a value. The constructor prepares what the
 * commands look up: White as the player's colour, so that side 0 is the player and side 1 the
 * opponent, and a mission 3 with one challenge whose count is watched.
 */
namespace Kestrune.Client.Tests;

/// <summary>What the server tells of both players during a game: lost connections, clocks and challenges.</summary>
public sealed class PlayerStatusTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly ChallengeModel _challenge = new() { id = 2, totalCount = 8 };

    public PlayerStatusTests()
    {
        Bg.M.game.playerColor = BgColor.White;
        Bg.M.lobby.missions = new()
        {
            [3] = new() { id = 3, challenges = [_challenge] },
        };
    }

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The value holds mission, challenge and count. "{3,2,50}" is cut to the challenge's total of
    /// 8, while an unknown challenge 9, an empty value or the opponent's side leaves the count at
    /// 0.
    /// </summary>
    [Theory]
    [InlineData("{3,2,5}", 0, 5)]
    [InlineData("{3,2,50}", 0, 8)]
    [InlineData("{3,9,5}", 0, 0)]
    [InlineData("{}", 0, 0)]
    [InlineData("{3,2,5}", 1, 0)]
    public void Only_the_players_own_challenges_go_on(string value, int side, int expected)
    {
        Receive(side, PlayerStatusCommand.STATUS_PLAYER_CHALLENGE_VALUE_CHANGED, value);
        Assert.Equal(expected, _challenge.currentCount);
    }

    [Theory]
    [InlineData(BgColor.White)]
    [InlineData(BgColor.Black)]
    public void An_opponent_who_is_gone_is_announced_until_he_is_back(BgColor turn)
    {
        Bg.M.game.turnColor = turn;
        Receive(1, PlayerStatusCommand.STATUS_OPPONENT_DISCONNECTED);
        _client.Run(1);
        var news = Bg.C.popups.GetActivePopup<OpponentDisconnectPopup>()!;
        // The player is White, so the clock shows only while Black, the absent opponent, is to
        // move.
        Assert.Equal(turn == BgColor.Black, news.Node.Descendant("clock")!.Active);
        Assert.False(Bg.C.popups.IsBlockingInteraction);
        Receive(1, PlayerStatusCommand.STATUS_OPPONENT_RECONNECTED);
        _client.Run(1);
        Assert.IsType<KeepPlayingPopup>(Bg.C.popups.activePopup);
        // Nobody closes this popup; it has to go by itself while the stage runs.
        _client.Run(2);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.True(Bg.M.game.reconnectToGameIgnoreCommandCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_opponent_whose_absence_is_over_isnt_announced_at_all(bool isGameOver)
    {
        // This popup occupies the screen, so the news of the opponent has to wait behind it. The
        // message comes twice, and neither news may be left once the opponent is back or the game
        // is over.
        Bg.C.popups.DisplayPopup(MessagePopup.Create("hello"), PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Receive(1, PlayerStatusCommand.STATUS_OPPONENT_DISCONNECTED);
        Receive(1, PlayerStatusCommand.STATUS_OPPONENT_DISCONNECTED);
        if (isGameOver)
            EndGameCommand.LeadToResult(1, "", isWinner: false, () => { });
        else
            Receive(1, PlayerStatusCommand.STATUS_OPPONENT_RECONNECTED);
        Bg.C.popups.ClosePopUp();
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Fact]
    public void The_end_of_a_turns_time_is_told_with_the_side_that_has_run_out()
    {
        var players = new List<bool>();
        Bg.M.game.onTurnTimeFinished += players.Add;
        Receive(0, PlayerStatusCommand.STATUS_TURN_TIME_FINISHED);
        Receive(1, PlayerStatusCommand.STATUS_TURN_TIME_FINISHED);
        Assert.Equal([true, false], players);
    }

    /// <summary>
    /// Doubled braces stand for single ones in the text: side 0 with the value "{3,2,5}" ends the
    /// message in ",{3,2,5}}", a list nested in the message's own.
    /// </summary>
    private static void Receive(int side, int status, string value = "") =>
        Bg.C.comms.commander.ExecuteCommand(new StringDecoder().Decode($"G8{{77,{side},{status},{value}}}"));
}
