/*
 * Opens the search for an opponent and checks what answers, errors and the player's own wish do to
 * it. The constructor shows the popup and marks a game as being in process; when a search ends,
 * the tests look for the popup to go, the mark to be cleared, or both. Some tests give a message
 * straight to the commander. Others call Search, which puts a SearchDesk in the server's place and
 * lets the client send its real requests, whose codes are then compared in order.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>What the server's answers do to the search for an opponent.</summary>
public sealed class FindGameTests : IDisposable
{
    private readonly ClientStage _client = new();

    public FindGameTests()
    {
        SampleLobby.Fill();
        Bg.C.popups.DisplayPopup(FindGamePopup.Create(101, true), PopupDisplayMode.ShowAndRemove);
        // Set by hand because these tests begin in the middle of a search; they watch whether an
        // answer clears it.
        Bg.M.lobby.gameInProcces = true;
        _client.Run(0.5);
    }

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("L2", 0, true)]
    [InlineData("L2", 1, false)]
    [InlineData("L2", 2, false)]
    // This answer is for an earlier search.
    [InlineData("L5", 0, true)]
    public void The_search_goes_on_or_ends_as_the_server_says(string code, int status, bool goesOn)
    {
        // An L5 answer has a status only, while L2 also carries the number of the game, here 77,
        // and three more values. With status 0 the search goes on and 77 becomes the current game;
        // with 1 or 2 it ends.
        var answer =
            code == "L5" ? QuillmarMessages.Create(code, status) : QuillmarMessages.Create(code, status, 77, 2, 0, 0);
        Bg.C.comms.commander.ExecuteCommand(answer);
        _client.Run(1);
        Assert.Equal(goesOn, Bg.C.popups.activePopup is FindGamePopup);
        Assert.Equal(goesOn, Bg.M.lobby.gameInProcces);
        if (code == "L2" && goesOn)
            Assert.Equal(77, Bg.M.game.gameId);
    }

    [Theory]
    [InlineData("L2", "E1", "ErrorPopup")]
    [InlineData("L2", "E4", "MessagePopup")]
    [InlineData("", "E1", "ErrorPopup")]
    [InlineData("L2", "E6", null)]
    public void A_server_in_trouble_ends_the_search_and_says_why(string request, string error, string? popup)
    {
        // Stands in for the handler of a search request that is under way: success is ignored, and
        // a failure is passed on to the popup with its reason.
        Bg.C.comms.commander.OnNextExecution(
            "L2",
            _ => { },
            reason => Bg.C.popups.Find<FindGamePopup>()!.GiveUp(reason)
        );
        Bg.C.comms.commander.ExecuteCommand(QuillmarMessages.Create(error, request));
        _client.Run(1);
        // E6 ends the search without any popup, which is why null is expected there. An E1 that
        // names no request ends it as well.
        Assert.Equal(popup, Bg.C.popups.activePopup?.GetType().Name);
        Assert.False(Bg.M.lobby.gameInProcces);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void The_player_can_end_the_search_if_the_server_agrees(int answer, bool isEnded)
    {
        var server = Search(cancelled: answer);
        // Closing only asks the server, by L5. If the answer is 1, the popup stays and the game
        // remains in process, because an opponent may still come.
        Bg.C.popups.activePopup!.OnCloseClick();
        _client.Run(1);
        Assert.Equal(["L2", "L5"], server.Requests);
        Assert.Equal((isEnded, !isEnded), (Bg.C.popups.activePopup == null, Bg.M.lobby.gameInProcces));
    }

    /// <summary>The server would otherwise still find an opponent, and begin a game for coins.</summary>
    [Fact]
    public void A_search_that_is_given_up_ends_on_the_server_too()
    {
        var server = Search();
        // The error concerns LA, not the search itself, yet the client must withdraw its search
        // with L5 before the player is left with the error.
        Bg.C.comms.commander.ExecuteCommand(QuillmarMessages.Create("E1", "LA"));
        _client.Run(1);
        Assert.Equal(["L2", "L5"], server.Requests);
        Assert.IsType<ErrorPopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void A_running_game_that_the_search_comes_upon_is_taken_up()
    {
        // Search turns a running game into status 3 and sends its number, 55, along. The client
        // must then ask for that game with G1 instead of searching on.
        var server = Search(running: 55);
        _client.Run(1);
        Assert.Equal(["L2", "G1"], server.Requests);
        Assert.True(Bg.M.lobby.gameInProcces);
    }

    [Fact]
    public void A_table_that_has_closed_meanwhile_is_shown_so()
    {
        var table = Bg.M.lobby.rooms[0].tables[0];
        Assert.Equal(ServerLockMode.OPEN, table.lockMode);
        // Status 2 closes the popup. The table's new lock mode comes from the answer to LE, so the
        // client must have asked for the state of the tables again.
        Search(status: 2);
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Equal(ServerLockMode.LIQUIDITY, table.lockMode);
    }

    [Fact]
    public void An_invitation_that_came_meanwhile_is_shown_when_the_search_is_given_up()
    {
        Bg.M.player.numGames = 1;
        Bg.V.ShowLobby();
        Bg.C.popups.DisplayPopup(FindGamePopup.Create(101, true), PopupDisplayMode.ShowAndRemove);
        _client.Run(0.5);
        // The invitation arrives during the search and must be held back, not lost: its slider
        // shows only after the popup has been closed.
        Answers.Receive("LK{0,1,,{7,,Ann,a3.png},{},{101,60,1}}");
        _client.Run(0.5);
        Assert.False(Bg.C.playWithFriends.IsSliderDisplayed());
        Bg.C.popups.activePopup!.OnCloseClick();
        _client.Run(1);
        Assert.True(Bg.C.playWithFriends.IsSliderDisplayed());
    }

    [Fact]
    public void A_long_name_is_cut_and_cant_be_markup()
    {
        var box = Bg.C.popups.activePopup!.Node.Find<FindGamePlayerBox>()!;
        box.SetNickName("<b>Bartholomew</b>");
        // Ten characters are kept and an ellipsis added: "<b>" and "Barthol" make 3 + 7. The word
        // joiners in the label's text are invisible, and they are taken out here so that the
        // visible text can be compared.
        Assert.Equal("<b>Barthol…", box.Node.Descendant("playerText")!.Get<Label>()!.Text.Replace("\u2060", ""));
    }

    /// <summary>Waits until the server has been asked for an opponent.</summary>
    /// <param name="running">The game that the player still plays; 0 for none.</param>
    /// <param name="status">The server's answer to the search.</param>
    /// <param name="cancelled">The server's answer when the player ends the search: 0 if it agrees.</param>
    private SearchDesk Search(int running = 0, int status = 0, int cancelled = 0)
    {
        var server = new SearchDesk
        {
            Running = running,
            Status = running > 0 ? 3 : status,
            Cancelled = cancelled,
        };
        // The mock is added before the player counts as logged in, so that it is there to answer
        // when the search request goes out.
        Bg.C.comms.mocks.Add(server);
        Bg.M.player.userLogedIn = true;
        _client.Run(2);
        return server;
    }

    private sealed class SearchDesk : MockComms
    {
        public int Running { get; init; }

        public int Status { get; init; }

        public int Cancelled { get; init; }

        public List<string> Requests { get; } = [];

        /// <summary>
        /// The values stand in the same order as in the L2 message that the first test creates: the
        /// status, the game's number and three more, among them the running game.
        /// </summary>
        [Answer("L2")]
        private object?[] Search(MMessage request) => Note(request, Status, 77, 2, Running, 0);

        [Answer("L5")]
        private object?[] Cancel(MMessage request) => Note(request, Cancelled);

        /// <summary>
        /// Doesn't note its request, so LE never appears in Requests and the tests' lists of codes
        /// leave it out.
        /// </summary>
        [Answer("LE")]
        private static object?[] CloseTables() =>
            [Enumerable.Repeat(QuillmarMessages.Group((int)ServerLockMode.LIQUIDITY, 1, 2), 9)];

        [Answer("G1")]
        private object?[]? Rejoin(MMessage request)
        {
            Note(request);
            Bg.M.lobby.gameInProcces = true;
            return null;
        }

        /// <summary>
        /// Records the code before the answer goes back, so Requests holds the codes in the order
        /// in which the client asked.
        /// </summary>
        private object?[] Note(MMessage request, params object?[] answer)
        {
            Requests.Add(request.Code);
            return answer;
        }
    }
}
