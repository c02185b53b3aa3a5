/*
 * Works on the store and the accounts directly, without a server. The test framework makes a new
 * instance for each test case, so each starts with an empty folder and a store of its own. The
 * constructor opens the store, and Dispose closes it before deleting the folder, because open
 * files can keep a folder from being deleted.
 */
namespace Kestrune.LocalServer.Tests;

/// <summary>Tests how games are paid, which experience makes a level, and that two servers can't share a folder.</summary>
public sealed class AccountsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly Store _store;
    private readonly Accounts _accounts;

    public AccountsTests()
    {
        _store = Store.Open(_folder);
        _accounts = new Accounts(_store, TimeProvider.System);
    }

    public void Dispose()
    {
        _store.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_game_is_settled_once_and_as_a_whole()
    {
        var winner = _accounts.SignIn("winner", 1000).Id;
        var loser = _accounts.SignIn("loser", 1000).Id;
        bool Settle(string game, long stake) =>
            _store.Do(work =>
                Accounts.Settle(
                    work,
                    game,
                    (winner, account => account.Coins += stake),
                    (loser, account => account.Coins -= stake)
                )
            );

        Assert.True(Settle("game 1", 300));
        Assert.False(Settle("game 1", 300));
        // The loser has 700 left, so a stake of 800 fails, and the winner's share is undone with
        // it. Game 2 doesn't count as settled then, which is why it can still be paid below.
        Assert.Throws<InvalidOperationException>(() => Settle("game 2", 800));
        Assert.Equal((1300, 700), (_accounts.Get(winner).Coins, _accounts.Get(loser).Coins));
        Assert.True(Settle("game 2", 700));
    }

    [Fact]
    public void A_folder_belongs_to_one_server() => Assert.Throws<IOException>(() => Store.Open(_folder));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(39.9, 1)]
    [InlineData(40, 2)]
    [InlineData(392, 8)]
    [InlineData(3040, 20)]
    public void Experience_makes_levels(double experience, int level) => Assert.Equal(level, Levels.At(experience));
}
