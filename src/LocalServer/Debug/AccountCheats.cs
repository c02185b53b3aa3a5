using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// Cheats for a developer's own account. Coins stay between zero and <see cref="MostCoins"/>, gems between zero and
/// <see cref="MostGems"/>, and levels between one and <see cref="HighestLevel"/>.
/// </summary>
internal sealed class AccountCheats(Accounts accounts, Store store)
{
    private const string Inventory = "admin/inventory";
    private const string Level = "admin/level";

    /// <summary>With more coins, the next prize could be more than a number can hold, and couldn't be paid.</summary>
    private const long MostCoins = 1_000_000_000_000_000;

    /// <summary>Clients read the gems in some messages as an <c>int</c>, which can't hold many more.</summary>
    private const long MostGems = 1_000_000_000;

    /// <summary>A player's level is found by counting, so that the server would be busy for long with a very high one.</summary>
    private const int HighestLevel = 1000;

    [HttpCheat(Inventory, "setGemsBalance")]
    private void SetGems(long player, long quy) =>
        accounts.Change(player, account => account.Gems = Math.Clamp(quy, 0, MostGems));

    [HttpCheat(Inventory, "setCoinsBalance")]
    private void SetCoins(long player, long quy) =>
        accounts.Change(player, account => account.Coins = Math.Clamp(quy, 0, MostCoins));

    [HttpCheat(Inventory, "giveGoods")]
    private void Give(long player, string code, int quantity, int id) =>
        store.Do(work => new Belongings(work, player).Give(new Good(code, Math.Max(0, quantity), id)));

    [Cheat(AlbumDesk.Cheat, 9)]
    [HttpCheat(Level, "setLevel")]
    private void SetLevel(long player, int level) => Learn(player, Levels.Start(Math.Clamp(level, 1, HighestLevel)));

    [HttpCheat(Level, "setUvsLevel")]
    private void SetValue(long player, int uvsLevel) => accounts.Change(player, account => account.Value = uvsLevel);

    [HttpCheat(Level, "setGpsLevel")]
    private void SetUsualStake(long player, int gpsLevel) =>
        accounts.Change(player, account => account.UsualStake = gpsLevel);

    [HttpCheat(Level, "setXp")]
    private void SetExperience(long player, int xp) => Learn(player, Math.Max(0, xp));

    /// <summary>
    /// Sets a player's experience. The player counts as one who has played for the level's usual stake, on which prizes and packages
    /// depend.
    /// </summary>
    private void Learn(long player, double experience) =>
        accounts.Change(
            player,
            account =>
            {
                account.Experience = experience;
                account.Games.HighestBet = Math.Max(account.Games.HighestBet, (int)Levels.Stake(account.Level));
            }
        );
}
