using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Achievements: daily tasks, and multi-day tasks, which stay until the plan ends. Players do them in games and in other
/// features. Tasks bring medals, which lead to prizes or pay in the medal store.
/// </summary>
public sealed partial class AchievementsDesk : PlanDesk<AchievementsProgress>
{
    public const string DailyMedal = "AD";
    public const string Medal = "AM";

    private const int Refused = 3;

    /// <summary>Packs with this id or a higher one are jokers.</summary>
    private const int FirstJoker = 10;

    private static readonly CompositeParam Nothing = new();

    private readonly Tables _tables = Tables.Load();
    private readonly AchievementsPlan _plan;
    private readonly AlbumDesk _album;

    public AchievementsDesk(FeatureHost host)
        : this(host, AchievementsPlan.Load()) { }

    public AchievementsDesk(FeatureHost host, AchievementsPlan plan)
        : base(host, "achievements", plan.Calendar.Length)
    {
        (_plan, _album) = (plan, host.Album);
        Spending.OnSpent += OnSpent;
    }

    private int Today => (int)(Now - Plan.Start).TotalDays + 1;

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "AA", DescribePlan);
        Answer(commands, "AB", (_, progress) => [Ok, DescribeTables(progress)]);
        Answer(commands, "AC", DescribeAll);
        Answer(commands, "AD", CollectDailyTask);
        Answer(commands, "AE", CollectDailyStep);
        Answer(commands, "AF", CollectTask);
        Answer(commands, "AG", CollectStep);
        Answer(commands, "AH", Buy);
    }

    protected override void OnGame(GameNews news)
    {
        var isWorthALook = news switch
        {
            GameFinished => true,
            DiceThrown { Roll: var roll } => roll.First == roll.Second,
            TurnPlayed turn => turn.Steps.Any(step => step.Hit || step.To == null),
            _ => false,
        };
        if (!isWorthALook)
            return;
        var stars = _plan.Stars.Count(bet => news.Table.Bet >= bet);
        var brings = FeedIn(news).At(news.Table) > 0;
        Count(
            news.Player,
            task =>
                // A task that names its tables counts there, even if their stakes are low for the player.
                _plan.KindOf(task)
                    is var kind
                && (brings || kind.Rules != null || kind.Stars > 0)
                    ? task.CountOf(kind, news, stars)
                    : 0
        );
    }

    /// <summary>True, since tasks for a certain room or for tables with stars count at all these tables.</summary>
    protected override bool CountsAnyStake => true;

    /// <summary>True, since a game that was given up too early still ends a row of wins.</summary>
    protected override bool HearsOfHollowGames => true;

    /// <summary>Takes away the tasks of the last day. Those of the new one are drawn with the player's next request.</summary>
    protected override void OnNewDay(AchievementsProgress progress)
    {
        progress.IsNewDay = true;
        progress.Daily.Clear();
        progress.DailySteps.Clear();
    }

    /// <summary>What the multi-day tasks and their bar owe the player.</summary>
    protected override IEnumerable<Good> Settle(AchievementsProgress last) =>
        TakePrizes(
            last.Days.Take(last.Today).SelectMany(day => day),
            Medal,
            last.Type == "B" ? _plan.Bar : [],
            last.Steps
        );

    /// <summary>What the daily tasks and their bar owe the player.</summary>
    protected override IEnumerable<Good> SettleDay(AchievementsProgress progress) =>
        TakePrizes(progress.Daily, DailyMedal, _plan.DailyBar, progress.DailySteps);

    /// <summary>
    /// Marks the prizes of completed tasks as paid, and those of the bar to which all their medals lead, and returns what the player
    /// hadn't collected. The medals themselves are worth nothing outside their plan.
    /// </summary>
    /// <param name="paid">The places of the bar whose prizes the player has collected.</param>
    private static List<Good> TakePrizes(
        IEnumerable<AchievementTask> tasks,
        string medal,
        AchievementsPlan.Step[] bar,
        HashSet<int> paid
    )
    {
        var done = tasks.Where(task => task.IsDone).ToList();
        var goods = done.Where(task => !task.IsPaid).SelectMany(task => task.Prize).ToList();
        goods.RemoveAll(good => good.Code == medal);
        done.ForEach(task => task.IsPaid = true);
        var medals = MedalsOf(done, medal);
        goods.AddRange(
            bar.Where((step, place) => step.Medals <= medals && paid.Add(place))
                .SelectMany(step => AchievementsPlan.Goods(step.Prize))
        );
        return goods;
    }

    /// <summary>The medals that the player has collected for some tasks.</summary>
    private static long MedalsOf(IEnumerable<AchievementTask> tasks, string medal) =>
        tasks
            .Where(task => task.IsPaid)
            .SelectMany(task => task.Prize)
            .Where(good => good.Code == medal)
            .Sum(good => good.Quantity);

    private void OnSpent(long player, IReadOnlyList<Good> all)
    {
        // Jokers are stored as packs, but a task that asks for opened packs must not count them.
        var spent = all.Where(good => good.Code != Good.Pack || good.Id < FirstJoker).ToList();
        // Nothing has to be counted when no task asks for what was spent, such as coins.
        if (spent.All(good => !Array.Exists(_plan.Kinds, kind => kind.Good == good.Code)))
            return;
        if (IsOpenTo(player, Name))
            Count(player, task => spent.Where(good => good.Code == _plan.KindOf(task).Good).Sum(good => good.Quantity));
    }

    /// <summary>
    /// Counts an event for tasks that are open, and tells the player which of them it has completed. Tasks that can't be done any
    /// more are completed, too.
    /// </summary>
    /// <param name="find">Finds the tasks for which the event counts; null for all.</param>
    private void Count(
        long player,
        Func<AchievementTask, long> countOf,
        Func<AchievementsProgress, IEnumerable<AchievementTask>>? find = null
    )
    {
        var (done, waiting, dailyWaiting) = Play(
            player,
            (goods, progress) =>
                (
                    (find?.Invoke(progress) ?? progress.Open)
                        .Where(task => task.Add(CanBeDone(goods, _plan.KindOf(task)) ? countOf(task) : task.Total))
                        .Select(task => task.Id)
                        .ToArray(),
                    progress.DaysWaiting,
                    progress.DailyWaiting
                )
        );
        if (done.Length > 0)
            Send(player, "AM", Ok, done, waiting, dailyWaiting);
    }

    private T Play<T>(long player, Func<Belongings, AchievementsProgress, T> change) => Do(player, Prepared(change));

    /// <summary>
    /// Draws the tasks that the player doesn't have yet: new daily ones each day, and the multi-day tasks of each day up to
    /// tomorrow.
    /// </summary>
    protected override void Prepare(Belongings goods, AchievementsProgress progress)
    {
        if (progress.MedalsFrom != progress.Plan.Id)
            CountMedals(goods, progress);
        if (progress.Today == 0)
            progress.Type = _plan.TypeOf(Plan);
        if (progress.Today == 0 || progress.IsNewDay)
        {
            goods.Set(DailyMedal, 0);
            (progress.Today, progress.IsNewDay) = (Today, false);
            progress.Daily = Draw(goods, _plan.Daily[(Plan.Id + Today) % _plan.Daily.Length]);
        }
        // Tasks of a kind that the plan no longer has can't be described or counted.
        progress.Daily.RemoveAll(task => !_plan.Has(task));
        progress.Days.ForEach(day => day.RemoveAll(task => !_plan.Has(task)));
        while (progress.Type != "D" && progress.Days.Count < Math.Min(progress.Today + 1, _plan.Calendar.Length))
            progress.Days.Add(Draw(goods, _plan.Calendar[progress.Days.Count]));
    }

    /// <summary>Gives the player the medals of this plan in place of those of another one.</summary>
    private void CountMedals(Belongings goods, AchievementsProgress progress)
    {
        var spent = progress.Bought.Sum(offer =>
            offer.Value * (_plan.Store.ElementAtOrDefault(offer.Key)?.Medals ?? 0)
        );
        goods.Set(Medal, MedalsOf(progress.Days.SelectMany(day => day), Medal) - spent);
        goods.Set(DailyMedal, MedalsOf(progress.Daily, DailyMedal));
        progress.MedalsFrom = progress.Plan.Id;
    }

    /// <summary>The tasks that the player gets from a day's list.</summary>
    private List<AchievementTask> Draw(Belongings goods, AchievementsPlan.Sketch[] day) =>
        _plan.Draw(
            day,
            kind => kind.IsOpenAt(goods.Level) && CanBeDone(goods, kind),
            _tables.Suiting(goods.Level, goods.Count(Good.Coins)).Bet
        );

    /// <summary>
    /// Whether the player can do tasks of this kind at present: doors with special stickers open only while one is missing.
    /// </summary>
    private bool CanBeDone(Belongings goods, AchievementsPlan.Kind kind) =>
        kind.Good != StickersDesk.Picks || !_album.HasAllStickers(goods);

    private object[] CollectDailyTask(Belongings goods, AchievementsProgress progress, MMessage request)
    {
        var id = request.GetInt(0);
        var isPaid = Pay(goods, progress.Daily.Find(task => task.Id == id));
        return DescribeCollected(goods, progress, isPaid ? [id, goods.Count(DailyMedal)] : null);
    }

    private object[] CollectTask(Belongings goods, AchievementsProgress progress, MMessage request)
    {
        var (day, id) = (request.GetInt(0), request.GetInt(1));
        var isPaid =
            day > 0
            && day <= progress.Today
            && Pay(goods, progress.Days.ElementAtOrDefault(day - 1)?.Find(task => task.Id == id));
        return DescribeCollected(goods, progress, isPaid ? [day, id, goods.Count(Medal)] : null);
    }

    private object[] CollectDailyStep(Belongings goods, AchievementsProgress progress, MMessage request) =>
        DescribeCollected(
            goods,
            progress,
            Pay(goods, _plan.DailyBar, request.GetInt(0), progress.DailySteps, goods.Count(DailyMedal))
        );

    private object[] CollectStep(Belongings goods, AchievementsProgress progress, MMessage request) =>
        DescribeCollected(
            goods,
            progress,
            progress.Type == "B" ? Pay(goods, _plan.Bar, request.GetInt(0), progress.Steps, goods.Count(Medal)) : null
        );

    private object[] Buy(Belongings goods, AchievementsProgress progress, MMessage request)
    {
        var place = request.GetInt(0);
        if (progress.Type != "S" || _plan.Store.ElementAtOrDefault(place) is not { } offer)
            return [Refused];
        if (progress.Bought.GetValueOrDefault(place) >= offer.Times || !goods.Take(Medal, offer.Medals))
            return [Refused];
        goods.Give(AchievementsPlan.Goods(offer.Goods));
        progress.Bought[place] = progress.Bought.GetValueOrDefault(place) + 1;
        return [Ok, place, goods.Count(Medal), Describe(goods, offer, place, progress)];
    }

    private static bool Pay(Belongings goods, AchievementTask? task)
    {
        if (task is not { IsWaiting: true })
            return false;
        task.IsPaid = true;
        goods.Give(task.Prize);
        return true;
    }

    private static object[]? Pay(
        Belongings goods,
        AchievementsPlan.Step[] bar,
        int place,
        HashSet<int> paid,
        long medals
    )
    {
        if (bar.ElementAtOrDefault(place) is not { } step || medals < step.Medals || !paid.Add(place))
            return null;
        var prize = AchievementsPlan.Goods(step.Prize);
        goods.Give(prize);
        return [place, goods.List(prize)];
    }
}
