using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of the desks of side features; each desk serves one feature. Players whose level is too low for a feature hear nothing
/// of it, their games don't count for it, and their requests are refused.
/// </summary>
/// <param name="name">The feature's name, by which <c>config.xml</c> has its level: "picker" in <c>pickerMinLevel</c>.</param>
public abstract class FeatureDesk(FeatureHost host, string name) : Capability, IGameFollower
{
    // Most replies begin with a status such as these.
    protected const int Ok = 0;
    protected const int NoPlan = 1;

    private readonly int _level = FeatureLevels.Of(name);
    private Action<long>? _tables;

    /// <summary>The packages that the feature sells or gives away. Purchases find them here.</summary>
    public virtual IEnumerable<Package> Packages => [];

    public string Name { get; } = name;

    /// <summary>
    /// Whether the player already knows the feature, so that invitations to it can stop. False for features without invitations.
    /// </summary>
    public virtual bool IsKnownTo(Transaction work, long player) => false;

    /// <summary>The number by which clients and boosters know the feature's plans; 0 for features without boosters.</summary>
    protected virtual int PlanType => 0;

    protected Store Store => host.Store;

    protected TimeProvider Time => host.Time;

    protected DateTimeOffset Now => Time.GetUtcNow();

    /// <summary>The seconds until midnight, universal time.</summary>
    protected long SecondsOfDay => SecondsUntil(Plan.At(Now, days: 1).End);

    /// <summary>The seconds until a moment, rounded up, so that clients wait until it has really come.</summary>
    protected long SecondsUntil(DateTimeOffset moment) => (long)Math.Ceiling((moment - Now).TotalSeconds);

    /// <summary>
    /// Limits the end of a wait, a boost or the like to its whole length from now, since a clock that was set back would otherwise
    /// prolong it.
    /// </summary>
    protected DateTimeOffset EndWithin(DateTimeOffset end, TimeSpan length) => end > Now + length ? Now + length : end;

    /// <summary>
    /// Limits the end of a wait or a boost, in Unix seconds, to its whole length from now, since a clock that was set back would
    /// otherwise prolong it.
    /// </summary>
    protected long EndWithin(long end, int seconds) => Math.Min(end, Now.ToUnixTimeSeconds() + seconds);

    /// <summary>The random numbers for what players win by luck. Tests can set their seed.</summary>
    protected Random Chance { get; } = host.Chance;

    protected Sessions Sessions => host.Sessions;

    protected Boosters Boosters => host.Boosters;

    protected Spending Spending => host.Spending;

    protected Action<string> Log => host.Log;

    /// <summary>
    /// Adds the feature's commands over HTTP: see <see cref="Answer(ApiTable, string, Func{JsonObject, long, JsonObject})"/>.
    /// </summary>
    public virtual void Register(ApiTable api) { }

    public sealed override void OnLogin(Session session)
    {
        if (IsOpenTo(session.PlayerId))
            SendPlan(session);
    }

    void IGameFollower.OnGame(GameNews news)
    {
        if (Counts(news))
            OnGame(news);
    }

    IEnumerable<StartPart> IGameFollower.OnStart(GameJoined game) => Counts(game) ? OnStart(game) : [];

    IEnumerable<ResultPart> IGameFollower.OnResult(GameFinished game) => Counts(game) ? OnResult(game) : [];

    /// <summary>
    /// Whether the feature is also told of the end of games that were given up too early to earn the player more than coins.
    /// </summary>
    protected virtual bool HearsOfHollowGames => false;

    /// <summary>Whether games count for the feature however small their stake is for the player.</summary>
    protected virtual bool CountsAnyStake => false;

    /// <summary>
    /// Whether the result of a game introduces the feature, so that games count for it before the player was back in the lobby.
    /// </summary>
    protected virtual bool IsIntroducedByResult => false;

    /// <summary>Tells a player what the feature has for them. Called after each login.</summary>
    protected abstract void SendPlan(Session session);

    /// <summary>
    /// Called when the player has sat down or come back, thrown the dice, ended a turn or finished the game. Games that don't
    /// count for the feature are left out.
    /// </summary>
    protected virtual void OnGame(GameNews news) { }

    /// <summary>
    /// The missions or quests for which the game counts. The player is told of them when sitting down and when coming back.
    /// </summary>
    protected virtual IEnumerable<StartPart> OnStart(GameJoined game) => [];

    /// <summary>
    /// Counts a finished game for the feature, and returns the feature's values for the message with the game's result.
    /// </summary>
    protected virtual IEnumerable<ResultPart> OnResult(GameFinished game) => [];

    /// <summary>Adds the handler of a message.</summary>
    /// <param name="only">Whether a message is meant for this feature; needed for codes that several features share.</param>
    protected void Answer(
        CommandTable commands,
        string code,
        Action<Session, MMessage> answer,
        Func<MMessage, bool>? only = null
    ) =>
        commands.Add(
            code,
            (session, request) =>
            {
                if (IsOpenTo(session.PlayerId))
                    answer(session, request);
                else
                    session.Send(code, NoPlan);
            },
            only: only
        );

    /// <summary>Adds the handler of a message, which returns the values of the reply.</summary>
    protected void Answer(CommandTable commands, string code, Func<long, MMessage, object[]> answer) =>
        Answer(commands, code, (session, request) => session.Send(code, answer(session.PlayerId, request)));

    /// <summary>
    /// Adds the message by which players ask what tables give them for the feature. The answer is also sent unasked when coins or
    /// a new level have changed it.
    /// </summary>
    protected void AnswerTables(CommandTable commands, string code, Func<long, Feed, object?[]> describe)
    {
        // The messages are registered once more if they can also be sent over HTTP.
        if (_tables is null)
            Store.OnNews += news =>
            {
                if (news is FeedChanged { Player: var player } && IsOpenTo(player))
                    SendTables(player);
            };
        _tables = player => Sessions.Find(player)?.Send(code, Describe(player));
        Answer(commands, code, (session, _) => session.Send(code, Describe(session.PlayerId)));

        object?[] Describe(long player) => describe(player, Feed.Of(Store.Do(work => Accounts.Read(work, player))));
    }

    /// <summary>Tells a player, without being asked, what tables give them for the feature.</summary>
    protected void SendTables(long player) => _tables?.Invoke(player);

    /// <summary>Returns the object with which the feature offers its messages as commands over HTTP, too.</summary>
    protected NamedCommands OverHttp(ApiTable api, string folder)
    {
        var messages = new CommandTable(Log);
        Register(messages);
        return new(api, messages, folder);
    }

    /// <summary>
    /// The factor by which the player's running booster raises what games bring for the feature; 1 without a booster. The amounts
    /// that players are told include it.
    /// </summary>
    protected int BoostOf(long player) => Boosters.Of(player, PlanType);

    /// <summary>How much tables give the game's player for side features: see <see cref="Feed.In"/>.</summary>
    protected Feed FeedIn(GameNews game) => Accounts.FeedOf(Store, game);

    /// <summary>The factor by which a booster raises what the game brings for the feature; 1 without a booster.</summary>
    protected int BoostIn(GameNews game) => Boosters.In(game, PlanType);

    /// <summary>Pays what earlier plans still owe the player, and tells of it at once if the player is online.</summary>
    protected void PayNow(long player) =>
        Store.Do(work =>
        {
            PayOwed(work, player);
            if (Sessions.Find(player) is { } session)
                EndedPlans.Tell(work, session, isCounted: false);
        });

    /// <summary>Sends a message to a player who is online.</summary>
    protected void Send(long player, string code, params object?[] values) => host.Sessions.Send(player, code, values);

    /// <summary>Tells a player what a game has brought, with further values of the feature.</summary>
    protected void Send(long player, string code, GameAward award, params object?[] more) =>
        Send(player, code, [.. award.Values, .. more]);

    /// <summary>
    /// Names the feature's look for clients: a skin for the lounge and the game, and the pictures <c>icon</c> and <c>button</c>.
    /// </summary>
    protected static CompositeParam Skin(string skin) =>
        QuillmarMessages.Group(new[] { skin, skin }, new[] { $"{skin}-icon", $"{skin}-button" });

    protected bool IsOpenTo(Transaction work, long player) => Accounts.Read(work, player).Level >= _level;

    /// <summary>Whether a player has the level for the feature with this name.</summary>
    protected bool IsOpenTo(long player, string feature) =>
        Accounts.LevelOf(Store, player) >= FeatureLevels.Of(feature);

    /// <summary>
    /// Whether a game counts for the feature. Most features ignore games whose stake is too small for the player, and the end of
    /// games that were given up too early to earn the player more than coins.
    /// </summary>
    private bool Counts(GameNews news) =>
        (IsIntroducedByResult ? IsOpenTo(news.Player) : Accounts.LevelInGames(Store, news.Player) >= _level)
        && (CountsAnyStake || FeedIn(news).At(news.Table) > 0)
        && (HearsOfHollowGames || news is not GameFinished { IsHollow: true });

    private bool IsOpenTo(long player) => Accounts.LevelOf(Store, player) >= _level;
}
