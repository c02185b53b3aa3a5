namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of features in which events in a game fill a bar, and each full bar brings some of a good, such as picks for the special
/// stickers. Players get the good when the game is over.
/// </summary>
/// <typeparam name="TEvent">The kind of news that can fill the bar.</typeparam>
/// <param name="rewards">How many items an event brings at each table.</param>
/// <param name="bar">How many items fill the bar.</param>
/// <param name="good">What a full bar brings.</param>
public abstract class GameGoodsDesk<T, TEvent>(
    FeatureHost host,
    string name,
    int days,
    int shift,
    TableRewards rewards,
    int bar,
    Good good
) : PlanDesk<T>(host, name, days, shift)
    where T : GameGoodsProgress, new()
    where TEvent : GameNews
{
    /// <summary>True, since what a game has brought is paid however it ends.</summary>
    protected sealed override bool HearsOfHollowGames => true;

    protected sealed override void OnGame(GameNews news)
    {
        if (news is GameJoined joined)
        {
            // The last game isn't paid yet if its end didn't count, as when two people have played it too quickly.
            Pay(news.Player, joined);
            Tell(news, 0, Do(news.Player, (_, progress) => progress));
        }
        else if (news is TEvent happened)
            Reward(happened);
    }

    /// <summary>Pays what the game has brought. The player hears of it before the result, which shows it.</summary>
    protected sealed override IEnumerable<ResultPart> OnResult(GameFinished game)
    {
        Pay(game.Player);
        return [];
    }

    /// <summary>Called when a game begins, but not when the player comes back to it.</summary>
    protected virtual void Begin(T progress, GameJoined game) { }

    /// <summary>Returns how many times an event is rewarded, and notes that it has counted.</summary>
    protected abstract int Count(Belongings goods, T progress, TEvent happened);

    /// <summary>Tells the player how many items an event has brought, and how far the bar is filled.</summary>
    /// <param name="won">The items; 0 when the player has sat down or come back.</param>
    protected abstract void Tell(GameNews news, int won, T progress);

    /// <summary>Tells the player how much of the good a game has brought.</summary>
    protected abstract void TellPaid(long player, long game, long paid);

    private void Reward(TEvent happened)
    {
        var worth = rewards.At(happened.Table, FeedIn(happened));
        var (won, progress) = Do(
            happened.Player,
            (goods, progress) =>
            {
                var won = progress.Game == happened.Game ? Count(goods, progress, happened) * worth : 0;
                progress.Owed += progress.Fill(won, bar) * good.Quantity;
                return (won, progress);
            }
        );
        if (won > 0)
            Tell(happened, won, progress);
    }

    /// <summary>Pays what the last game has brought, and begins to count the next one.</summary>
    /// <param name="next">The game that begins; null when one has ended.</param>
    private void Pay(long player, GameJoined? next = null)
    {
        var (game, owed) = Do(
            player,
            (goods, progress) =>
            {
                // A player who has come back to the same game is only paid after it.
                if (progress.Game == (next?.Game ?? 0))
                    return (0, 0L);
                var last = (progress.Game, progress.Owed);
                goods.Give(good with { Quantity = progress.Owed });
                (progress.Game, progress.Events, progress.Owed) = (next?.Game ?? 0, 0, 0);
                if (next != null)
                    Begin(progress, next);
                return last;
            }
        );
        if (owed > 0)
            TellPaid(player, game, owed);
    }
}
