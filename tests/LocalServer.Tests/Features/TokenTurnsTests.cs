namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests that features which lay tokens on the board take turns.</summary>
public sealed class TokenTurnsTests
{
    [Fact]
    public void In_each_game_one_feature_lays_tokens_on_points()
    {
        var (store, sessions, table) = (Store.InMemory(), new Sessions(), Tables.Load().Cheapest);
        var host = new FeatureHost(store, sessions, TimeProvider.System);
        IGameFollower[] desks = [new DiceBoardDesk(host), new SnakesDesk(host)];
        var player = new Accounts(store, TimeProvider.System, 1e7).SignIn("a player", 0).Id;
        List<string> heard = [];
        sessions.Enter(new Session(message => heard.Add(message.Code)), player);
        // The player comes back to the second game.
        foreach (var game in new[] { 1, 2, 2, 3 })
        foreach (var desk in desks)
            desk.OnGame(new GameJoined(player, game, table));
        Assert.Equal(["Q2", "Z2", "Z2", "Q2"], heard);

        // A player who has fewer rolls for one feature gets its tokens.
        store.Do(work =>
            new Belongings(work, player).Give(new Good(SnakesDesk.Roll, 2), new Good(DiceBoardDesk.Roll, 1))
        );
        heard.Clear();
        foreach (var game in new[] { 4, 5 })
        foreach (var desk in desks)
            desk.OnGame(new GameJoined(player, game, table));
        Assert.Equal(["Q2", "Q2"], heard);
    }
}
