using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>Cheats for a developer's own account. Coins and gems never fall below zero, nor levels below one.</summary>
internal sealed class AccountCheats(Accounts accounts, Store store)
{
    private const string Inventory = "admin/inventory";
    private const string Level = "admin/level";

    [HttpCheat(Inventory, "setGemsBalance")]
    private void SetGems(long player, long quy) => accounts.Change(player, account => account.Gems = Math.Max(0, quy));

    [HttpCheat(Inventory, "setCoinsBalance")]
    private void SetCoins(long player, long quy) =>
        accounts.Change(player, account => account.Coins = Math.Max(0, quy));

    [HttpCheat(Inventory, "giveGoods")]
    private void Give(long player, string code, int quantity, int id) =>
        store.Do(work => new Belongings(work, player).Give(new Good(code, Math.Max(0, quantity), id)));

    [Cheat(AlbumDesk.Cheat, 9)]
    [HttpCheat(Level, "setLevel")]
    private void SetLevel(long player, int level) =>
        accounts.Change(
            player,
            account =>
            {
                account.Experience = Levels.Start(Math.Max(1, level));
                account.Games.HighestBet = Math.Max(account.Games.HighestBet, (int)Levels.Stake(account.Level));
            }
        );

    [HttpCheat(Level, "setUvsLevel")]
    private void SetValue(long player, int uvsLevel) => accounts.Change(player, account => account.Value = uvsLevel);

    [HttpCheat(Level, "setGpsLevel")]
    private void SetUsualStake(long player, int gpsLevel) =>
        accounts.Change(player, account => account.UsualStake = gpsLevel);

    [HttpCheat(Level, "setXp")]
    private void SetExperience(long player, int xp) =>
        accounts.Change(player, account => account.Experience = Math.Max(0, xp));
}
