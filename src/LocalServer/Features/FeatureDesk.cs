using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Base of what the server does for one side feature. It keeps out players who haven't the level yet: they hear nothing of
/// the feature, their games don't count, and whatever they ask is answered with "no plan".
/// </summary>
/// <param name="name">The feature's level stands in <c>config.xml</c>: for "picker" in <c>pickerMinLevel</c>.</param>
public abstract class FeatureDesk(FeatureHost host, string name) : Capability, IGameFollower
{
    // What every answer begins with.
    protected const int Ok = 0;
    protected const int NoPlan = 1;

    private const int NotOpen = 13;

    private readonly int _level = FeatureLevels.Of(name);
    private readonly Dictionary<Edition, (FeatureDesk Desk, CommandTable Answers)> _earlier = [];
    private Action<long>? _tables;

    /// <summary>Another desk has it for those who are still in an earlier edition.</summary>
    protected bool IsEarlier { get; private set; }

    /// <summary>What it sells for money. Purchases find it here, and open it when it is paid.</summary>
    public virtual IEnumerable<Package> Packages => [];

    public string Name { get; } = name;

    /// <summary>Whether a player has played for it, so that he needn't be invited any more.</summary>
    public virtual bool HasPlayed(Transaction work, long player) => false;

    /// <summary>The number by which clients know its plans. A feature without one has no boosters.</summary>
    protected virtual int PlanType => 0;

    protected Store Store => host.Store;

    protected TimeProvider Time => host.Time;

    protected DateTimeOffset Now => Time.GetUtcNow();

    /// <summary>
    /// The end of a rest, or of something that helps the player. When the clock was set back since it began, it takes no longer
    /// than the whole of it.
    /// </summary>
    protected DateTimeOffset EndWithin(DateTimeOffset end, TimeSpan length) => end > Now + length ? Now + length : end;

    /// <summary>The same in Unix seconds.</summary>
    protected long EndWithin(long end, int seconds) => Math.Min(end, Now.ToUnixTimeSeconds() + seconds);

    /// <summary>Luck, which tests can decide.</summary>
    protected Random Chance { get; } = host.Chance;

    protected Sessions Sessions => host.Sessions;

    protected Boosters Boosters => host.Boosters;

    protected Spending Spending => host.Spending;

    protected Action<string> Log => host.Log;

    /// <summary>For commands that come over HTTP: <see cref="Answer(ApiTable, string, Func{JsonObject, long, JsonObject})"/>.</summary>
    public virtual void Register(ApiTable api) { }

    public sealed override void OnLogin(Session session)
    {
        if (IsOpenTo(session.PlayerId))
            DeskOf(session.PlayerId).SendPlan(session);
    }

    void IGameFollower.OnGame(GameNews news)
    {
        if (!IsOpenTo(news.Player))
            return;
        var desk = DeskOf(news.Player);
        if (Counts(news))
            desk.OnGame(news);
        if (news is GameFinished)
            desk.TellTables(news);
    }

    IEnumerable<StartPart> IGameFollower.OnStart(GameJoined game) =>
        IsOpenTo(game.Player) && Counts(game) ? DeskOf(game.Player).OnStart(game) : [];

    IEnumerable<ResultPart> IGameFollower.OnResult(GameFinished game) =>
        IsOpenTo(game.Player) && Counts(game) ? DeskOf(game.Player).OnResult(game) : [];

    /// <summary>In which a player is now.</summary>
    protected virtual Edition EditionOf(long player) => Edition.Present;

    /// <summary>Whether it also hears of games that somebody gave up at once.</summary>
    protected virtual bool HearsOfHollowGames => false;

    /// <summary>Also goes on with plans as they were. Features don't need it whose prizes have only grown.</summary>
    protected void PlayOn(Func<Edition, FeatureDesk> open)
    {
        foreach (var edition in Editions.Earlier)
        {
            var (desk, answers) = (open(edition), new CommandTable(Log));
            desk.IsEarlier = true;
            desk.Register(answers);
            _earlier.Add(edition, (desk, answers));
        }
    }

    /// <summary>Who has it for those who are in an edition.</summary>
    protected FeatureDesk DeskOf(Edition edition) =>
        _earlier.TryGetValue(edition, out var earlier) ? earlier.Desk : this;

    /// <summary>Tells a player what there is for him: after each login, and when he asks.</summary>
    protected abstract void SendPlan(Session session);

    /// <summary>Hears of every throw, turn and result of real games.</summary>
    protected virtual void OnGame(GameNews news) { }

    /// <summary>What a game counts for, told with its beginning.</summary>
    protected virtual IEnumerable<StartPart> OnStart(GameJoined game) => [];

    /// <summary>What a game has brought beyond coins, for the game's result; the goods are given here, too.</summary>
    protected virtual IEnumerable<ResultPart> OnResult(GameFinished game) => [];

    /// <summary>Answers a code.</summary>
    /// <param name="only">Which messages, when several features share the code.</param>
    /// <param name="edition">In which the player is for it, if not in the present one.</param>
    protected void Answer(
        CommandTable commands,
        string code,
        Action<Session, MMessage> answer,
        Func<MMessage, bool>? only = null,
        Func<long, Edition>? edition = null
    ) =>
        commands.Add(
            code,
            (session, request) =>
            {
                if (!IsOpenTo(session.PlayerId))
                    session.Send(code, NoPlan);
                else if (_earlier.TryGetValue((edition ?? EditionOf)(session.PlayerId), out var earlier))
                    earlier.Answers.Execute(session, request);
                else
                    answer(session, request);
            },
            only: only
        );

    /// <summary>Answers a code with what is said of the player.</summary>
    protected void Answer(CommandTable commands, string code, Func<long, MMessage, object[]> answer) =>
        Answer(commands, code, (session, request) => session.Send(code, answer(session.PlayerId, request)));

    /// <summary>Answers the code by which players ask what tables give them. They also hear it when a game has changed that.</summary>
    protected void AnswerTables(CommandTable commands, string code, Func<long, Feed, object?[]> describe)
    {
        _tables = player => Send(player, code, Describe(player));
        Answer(commands, code, (session, _) => session.Send(code, Describe(session.PlayerId)));

        object?[] Describe(long player) => describe(player, Feed.Of(Store.Do(work => Accounts.Read(work, player))));
    }

    /// <summary>Tells him the same without being asked.</summary>
    protected void SendTables(Session session) => _tables?.Invoke(session.PlayerId);

    /// <summary>Answers a command over HTTP; it gets the request and the player.</summary>
    protected void Answer(ApiTable api, string command, Func<JsonObject, long, JsonObject> answer) =>
        api.Add(
            command,
            (request, session) =>
                session is { IsLoggedIn: true } && IsOpenTo(session.PlayerId)
                    ? answer(request, session.PlayerId)
                    : ApiTable.Refusal(NotOpen)
        );

    /// <summary>Lets clients without a connection to the game server ask over HTTP what others ask by messages.</summary>
    protected NamedCommands OverHttp(ApiTable api, string folder)
    {
        var messages = new CommandTable(Log);
        Register(messages);
        return new(api, messages, folder);
    }

    /// <summary>How many times as much tables give a player now; what they tell him counts it in.</summary>
    protected int BoostOf(long player) => Boosters.Of(player, PlanType);

    /// <summary>What the stake of a game is worth to its player.</summary>
    protected Feed FeedIn(GameNews game) => Accounts.FeedOf(Store, game);

    /// <summary>How many times as much a game gives.</summary>
    protected int BoostIn(GameNews game) => Boosters.In(game, PlanType);

    /// <summary>Tells a player something, if he is online.</summary>
    protected void Send(long player, string code, params object?[] values) => host.Sessions.Send(player, code, values);

    /// <summary>Tells what a game has brought him, and what a feature adds to that.</summary>
    protected void Send(long player, string code, GameAward award, params object?[] more) =>
        Send(player, code, [.. award.Values, .. more]);

    /// <summary>
    /// Where clients find what the feature looks like: the skin of that name for the lounge and the game, and its pictures
    /// <c>icon</c> and <c>button</c>.
    /// </summary>
    protected static CompositeParam Skin(string skin) =>
        QuillmarMessages.Group(new[] { skin, skin }, new[] { $"{skin}-icon", $"{skin}-button" });

    protected bool IsOpenTo(Transaction work, long player) => Accounts.Read(work, player).Level >= _level;

    /// <summary>Whether a player has the level for another feature, so that this one can bring him something for it.</summary>
    protected bool IsOpenTo(long player, string feature) =>
        Accounts.LevelOf(Store, player) >= FeatureLevels.Of(feature);

    private FeatureDesk DeskOf(long player) => DeskOf(EditionOf(player));

    /// <summary>Games for small stakes bring nothing to who could play for more, and neither do those that weren't really played.</summary>
    private bool Counts(GameNews news) =>
        FeedIn(news).At(news.Table) > 0 && (HearsOfHollowGames || news is not GameFinished { IsHollow: true });

    private void TellTables(GameNews game)
    {
        var player = Store.Do(work => Accounts.Read(work, game.Player));
        if (Feed.Of(player) != Feed.In(game.Game, player))
            _tables?.Invoke(game.Player);
    }

    private bool IsOpenTo(long player) => Accounts.LevelOf(Store, player) >= _level;
}
