namespace Kestrune.LocalServer.Features;

/// <summary>
/// Decides which feature lays its tokens on the board in a game, since the board can show those of only one. One for which the
/// player has a booster comes first, and then the one with the fewest rolls left. Those that have equally many take turns.
/// </summary>
public sealed class TokenTurns(Store store, Boosters boosters)
{
    private const string Kind = "tokens";

    private readonly List<Contender> _contenders = [];

    /// <summary>Lets a feature take part in the turns.</summary>
    /// <param name="feature">The feature's name, under which its level is found.</param>
    /// <param name="rewards">What the feature gives at each table. At a table where it gives nothing, it lays no tokens.</param>
    /// <param name="planType">The id of the feature's kind of plan, under which its boosters are found.</param>
    /// <param name="roll">The code of the good that the tokens bring.</param>
    public Contender Join(string feature, TableRewards rewards, int planType, string roll)
    {
        var contender = new Contender(this, feature, rewards, planType, roll);
        _contenders.Add(contender);
        return contender;
    }

    private string Of(GameNews news)
    {
        var last = store.Do(work => work.Read<Kept>(Kind, news.Player)) ?? new(0, "");
        if (last.Game == news.Game)
            return last.Feature;
        var (level, feed) = (Accounts.LevelInGames(store, news.Player), Accounts.FeedOf(store, news));
        // The features are asked in turn, beginning after the one of the last game.
        var behind = _contenders.FindIndex(contender => contender.Feature == last.Feature) + 1;
        var next = _contenders
            .Skip(behind)
            .Concat(_contenders.Take(behind))
            .Where(contender =>
                level >= FeatureLevels.Of(contender.Feature) && contender.Rewards.At(news.Table, feed) > 0
            )
            .OrderByDescending(contender => boosters.In(news, contender.PlanType))
            // Players are told that games bring rolls, so those who need some for one feature mustn't get only others.
            .ThenBy(contender => store.Do(work => new Belongings(work, news.Player).Count(contender.Roll)))
            .FirstOrDefault();
        if (next == null)
            return "";
        store.Do(work => work.Write(Kind, news.Player, new Kept(news.Game, next.Feature)));
        return next.Feature;
    }

    /// <summary>A feature that lays tokens on points of the board.</summary>
    public sealed record Contender(TokenTurns Turns, string Feature, TableRewards Rewards, int PlanType, string Roll)
    {
        /// <summary>Whether the feature may lay its tokens in this game.</summary>
        public bool IsIn(GameNews news) => Turns.Of(news) == Feature;
    }

    private sealed record Kept(long Game, string Feature);
}
