namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of features with a board of their own, on which rolls lead from tile to tile. Checkers that reach certain points in
/// games bring the rolls.
/// </summary>
/// <param name="type">The number by which clients know the feature's plans.</param>
/// <param name="roll">The code of the good that is one roll.</param>
public abstract class RollsDesk<T>(
    FeatureHost host,
    string name,
    int type,
    string roll,
    int days,
    int shift,
    RollSource source
) : PlanDesk<T>(host, name, days, shift)
    where T : RollsProgress, new()
{
    private readonly TokenTurns.Contender _tokens = host.Tokens.Join(name, source.Rewards, type, roll);

    protected sealed override int PlanType => type;

    protected sealed override void OnGame(GameNews news)
    {
        var items = source.Rewards.At(news.Table, FeedIn(news)) * BoostIn(news);
        if (items == 0 || !_tokens.IsIn(news))
            return;
        if (news is GameJoined)
            Tell(news, 0, Do(news.Player, (_, progress) => Lay(progress, news.Game)));
        else if (news is TurnPlayed turn)
            Reward(turn, items);
    }

    /// <summary>Tells the player how many items a game has brought, and where the remaining ones lie.</summary>
    protected abstract void Tell(long player, GameAward award, T progress);

    /// <summary>Describes how many items tables give, and how far the bar is filled.</summary>
    protected object[] DescribeTables(long player, Feed feed) =>
        [
            Ok,
            Plan.Id,
            source.Rewards.Describe(feed, BoostOf(player)),
            Do(player, (_, progress) => progress.Items % source.Bar),
            source.Bar,
        ];

    /// <summary>Called when a game has brought the player rolls.</summary>
    protected virtual void OnRolls(long player, int rolls) { }

    /// <summary>Gives a player who begins a plan the first rolls.</summary>
    /// <returns>How many rolls the player has.</returns>
    protected int Welcome(Belongings goods, T progress)
    {
        Welcome(goods, progress, new Good(roll, source.Welcome));
        return (int)goods.Count(roll);
    }

    /// <summary>Adds items to the bar, and gives the player rolls for full bars.</summary>
    /// <returns>The rolls that were given.</returns>
    protected int Count(Belongings goods, T progress, int items)
    {
        var rolls = progress.Fill(items, source.Bar) * source.Rolls;
        goods.Give(new Good(roll, rolls));
        return rolls;
    }

    private T Lay(T progress, long game)
    {
        progress.LayOn(source.Points, game);
        return progress;
    }

    private void Reward(TurnPlayed turn, int items)
    {
        var (won, rolls, progress) = Do(
            turn.Player,
            (goods, progress) =>
            {
                var won = Lay(progress, turn.Game).Collect(turn, items);
                return (won, Count(goods, progress, won), progress);
            }
        );
        if (won > 0)
            Tell(turn, won, progress);
        if (rolls > 0)
            OnRolls(turn.Player, rolls);
    }

    private void Tell(GameNews news, int won, T progress) =>
        Tell(
            news.Player,
            source.Rewards.Award(Plan.Id, news, won) with
            {
                Bar = source.Bar,
                Total = progress.Items,
            },
            progress
        );
}
