namespace Kestrune.LocalServer.Features;

/// <summary>
/// Some features lay tokens on points of the board. In each game only one does, since nobody wins what he can't see: they take turns,
/// and one for which the player has a booster comes first.
/// </summary>
public sealed class TokenTurns(Store store, Boosters boosters)
{
    private const string Kind = "tokens";

    private readonly List<Contender> _contenders = [];

    /// <param name="feature">The name under which its level stands.</param>
    /// <param name="rewards">At tables where it gives nothing, it lays nothing.</param>
    /// <param name="planType">By which its boosters are known.</param>
    public Contender Join(string feature, TableRewards rewards, int planType)
    {
        if (_contenders.Find(other => other.Feature == feature) is { } joined)
            return joined;
        var contender = new Contender(this, feature, rewards, planType);
        _contenders.Add(contender);
        return contender;
    }

    private string Of(GameNews news)
    {
        var last = store.Do(work => work.Read<Kept>(Kind, news.Player)) ?? new(0, "");
        if (last.Game == news.Game)
            return last.Feature;
        var (level, feed) = (Accounts.LevelOf(store, news.Player), Accounts.FeedOf(store, news));
        // Whoever comes after the last one is first.
        var behind = _contenders.FindIndex(contender => contender.Feature == last.Feature) + 1;
        var next = _contenders
            .Skip(behind)
            .Concat(_contenders.Take(behind))
            .Where(contender =>
                level >= FeatureLevels.Of(contender.Feature) && contender.Rewards.At(news.Table, feed) > 0
            )
            .OrderByDescending(contender => boosters.In(news, contender.PlanType))
            .FirstOrDefault();
        if (next == null)
            return "";
        store.Do(work => work.Write(Kind, news.Player, new Kept(news.Game, next.Feature)));
        return next.Feature;
    }

    /// <summary>A feature that lays tokens on points.</summary>
    public sealed record Contender(TokenTurns Turns, string Feature, TableRewards Rewards, int PlanType)
    {
        /// <summary>Whether this is its game.</summary>
        public bool IsIn(GameNews news) => Turns.Of(news) == Feature;
    }

    private sealed record Kept(long Game, string Feature);
}
