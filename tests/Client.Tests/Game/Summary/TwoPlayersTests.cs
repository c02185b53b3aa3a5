/*
 * Drives two complete clients against one server through a game, a resignation, a rematch, a
 * second resignation and the return to the lobby. Both clients are reached through the same static
 * Bg, so a client's scene has to be made current before anything is read or clicked; At and Do see
 * to that. Await carries the whole test: it advances both clients frame by frame, because one
 * often waits for what the other one causes, until a condition holds for the client in question.
 * Press, GiveUp and AwaitTurn are built on it.
 */
using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.Game;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Play;

namespace Kestrune.Client.Tests.Game;

/// <summary>Two whole clients at one server: they talk, one gives up, they play again, and part.</summary>
[Collection(nameof(Undisturbed))]
public sealed class TwoPlayersTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private GameServer _server = null!;
    private WholeClient _one = null!;
    private WholeClient _two = null!;

    public async ValueTask InitializeAsync()
    {
        var pace = Pace.Instant with { Search = new Span(30, 30) };
        _server = await GameServer.StartAsync(
            new ServerOptions
            {
                DataFolder = Path.Combine(_folder, "server"),
                Debug = true,
                Seed = 5,
                Pace = pace,
            }
        );
        _one = new WholeClient(Path.Combine(_folder, "one"), _server);
        _two = new WholeClient(Path.Combine(_folder, "two"), _server);
        // Rooms and tables are read as soon as the test begins, so both clients must have left the
        // splash and show the lobby by then.
        Await(_one, () => Bg.V is { lobby.isDisplayed: true, splash: null });
        Await(_two, () => Bg.V is { lobby.isDisplayed: true, splash: null });
    }

    public async ValueTask DisposeAsync()
    {
        // Bg has to belong to the client that is being disposed, hence the change of scene before
        // each one. The folder goes last, because the server and both clients keep their data in
        // it.
        foreach (var client in new[] { _one, _two })
        {
            client.Stage.Scene.MakeCurrent();
            client.Dispose();
        }
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void They_talk_give_up_play_again_and_part()
    {
        var table = At(_one, () => Bg.M.lobby.rooms[0].tables[0].id);
        // Only the sum of both balances is compared at the end. Each player gives up one of the
        // two games, so coins may change hands, but none may appear or vanish.
        var coins = Coins(_one) + Coins(_two);
        foreach (var client in new[] { _one, _two })
            new Seat(client).SitDown(table);
        AwaitTurn();

        Press(_one, () => Bg.V.game!.Node, "chatButton");
        Await(_one, () => Bg.V.game!.chat.sliderState && Bg.V.game.chat.sliderContent.Active);
        Run(0.6);
        Do(_one, () => Bg.V.game!.chat.Node.FindAll<ChatButtonView>()[0].button.Click());
        Await(_two, () => Bg.V.game!.chat.Node.FindAll<Label>().Exists(label => label.Text == "Hello!"));

        GiveUp(_one);
        Press(_one, () => Bg.C.game.GetSummary()?.Node, "rematchBtn");
        Await(_one, () => Says("Waiting for an answer"));
        Await(_two, () => Says("LET’S PLAY"));
        // Read before the second player accepts, since the rematch replaces gameId, and the new
        // number is what shows that another game has begun.
        var first = At(_one, () => Bg.M.game.gameId);
        Press(_two, () => Bg.C.game.GetSummary()?.Node, "rematchBtn");
        Await(_one, () => Bg.M.game.gameId != first && Bg.C.game.GetSummary() == null);
        AwaitTurn();
        // A rematch belongs to the same collection, which still names the game it began with.
        Assert.Equal(first, At(_one, () => Bg.M.gameCollection.firstGameId));

        GiveUp(_two);
        Press(_two, () => Bg.C.game.GetSummary()?.Node, "newGameBtn");
        Await(_one, () => Says("Another time"));
        Await(_two, () => Bg.C.popups.activePopup is FindGamePopup);
        Press(_one, () => Bg.C.game.GetSummary()?.Node, "closeButton");
        Await(_one, () => Bg.V.currentViewState == BgViewState.Lobby);
        Assert.Equal(coins, Coins(_one) + Coins(_two));
        Assert.Empty(_one.Problems.Concat(_two.Problems));
    }

    private void AwaitTurn()
    {
        // HasGame is asked first because the rest of the condition reads the game. An open popup,
        // such as a summary or the search, means that the table can't be used yet.
        foreach (var client in new[] { _one, _two })
            Await(client, () => Bg.V.HasGame() && Bg.M.game.dices.Count > 0 && Bg.C.popups.activePopup == null);
    }

    /// <summary>One resigns; the other one is told so and sees that he has won.</summary>
    private void GiveUp(WholeClient loser)
    {
        var winner = loser == _one ? _two : _one;
        Press(loser, () => Bg.V.game?.Node, "resignButton");
        Await(loser, () => Bg.C.popups.activePopup is ExitGamePopup);
        Run(0.6);
        Press(loser, () => Bg.C.popups.GetActivePopup<ExitGamePopup>()?.Node, "resignBtn");
        Await(loser, () => Bg.C.game.GetSummary() is SummaryLosePopup);
        Await(winner, () => Bg.C.game.GetSummary() is SummaryWinPopup);
        Run(1);
    }

    /// <summary>
    /// Looks at whichever client's scene is current, so it belongs inside a condition given to
    /// Await. Without a summary the comparison with true yields false, and the text must match a
    /// label exactly.
    /// </summary>
    private static bool Says(string text) =>
        Bg.C.game.GetSummary()?.Node.FindAll<Label>().Exists(label => label.Text == text) == true;

    private static long Coins(WholeClient client) => At(client, () => Bg.M.player.balance);

    /// <summary>
    /// The value is taken while the client's scene is current. A lazy sequence returned from here
    /// would be evaluated later, perhaps with the other client's scene.
    /// </summary>
    private static T At<T>(WholeClient client, Func<T> look)
    {
        client.Stage.Scene.MakeCurrent();
        return look();
    }

    private static void Do(WholeClient client, Action act)
    {
        client.Stage.Scene.MakeCurrent();
        act();
    }

    /// <summary>
    /// The condition itself does the pressing and is tried again after each frame until Seat.Press
    /// reports success. A view that doesn't exist yet counts as not pressed.
    /// </summary>
    private void Press(WholeClient client, Func<Node?> view, string button) =>
        Await(client, () => view() is { } shown && Seat.Press(shown, button));

    private void Run(double seconds)
    {
        foreach (var client in new[] { _one, _two })
            Do(client, () => client.Stage.Run(seconds));
    }

    /// <summary>Both go on until one of them has seen something.</summary>
    private void Await(WholeClient who, Func<bool> condition)
    {
        // Gives up after 4000 rounds, which last at least about four seconds because of the pause
        // in each. The pause gives real time to the server, which doesn't run on the clients'
        // frames.
        for (var frames = 0; frames < 4000; frames++)
        {
            foreach (var client in new[] { _one, _two })
                Do(client, () => client.Stage.Run());
            if (At(who, condition))
                return;
            Thread.Sleep(1);
        }
        Assert.Fail($"in vain\n{string.Join('\n', who.Problems)}\n{At(who, who.Log)}");
    }
}
