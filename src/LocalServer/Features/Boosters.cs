using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The boosters: while one is running, games bring a player twice as much for one feature. Only boosters that run when a game
/// begins count in it. Features are known here by the type of their plans.
/// </summary>
public sealed class Boosters : Capability, IGameFollower
{
    public const int Factor = 2;

    private const string Kind = "boosters";
    private const int Ok = 0;
    private const int CheatTime = 600;

    private readonly Store _store;
    private readonly Sessions _sessions;
    private readonly TimeProvider _time;

    public Boosters(Store store, Sessions sessions, TimeProvider time)
    {
        (_store, _sessions, _time) = (store, sessions, time);
        store.OnNews += news =>
        {
            if (news is BoosterStarted started)
                Tell(started.Player);
        };
    }

    public override void Register(CommandTable commands) { }

    public override void OnLogin(Session session) => Tell(session.PlayerId);

    /// <summary>Tells a player which boosters are running, and when each of them ends.</summary>
    private void Tell(long player)
    {
        var running = _store.Do(work =>
        {
            var kept = Read(work, player);
            if (kept.Ends.Count > 0)
                work.Write(Kind, player, kept);
            return kept.Running(_time.GetUtcNow()).ToArray();
        });
        if (running.Length > 0)
            _sessions.Send(
                player,
                "FB",
                Ok,
                running.Select(booster => QuillmarMessages.Group(booster.Key, booster.Value, Factor))
            );
    }

    /// <summary>
    /// The factor by which the player's running booster raises what games bring for a feature; 1 without a booster.
    /// </summary>
    public int Of(long player, int feature) =>
        Peek(player).Running(_time.GetUtcNow()).Any(booster => booster.Key == feature) ? Factor : 1;

    /// <summary>
    /// The factor by which a booster raises what a game brings for a feature; 1 if none was running when the game began.
    /// </summary>
    public int In(GameNews news, int feature) =>
        Peek(news.Player) is var kept && kept.Game == news.Game && kept.InGame.Contains(feature) ? Factor : 1;

    void IGameFollower.OnGame(GameNews news)
    {
        if (news is not GameJoined)
            return;
        var boosted = _store.Do(work =>
        {
            var kept = Read(work, news.Player);
            if (kept.Game != news.Game)
            {
                (kept.Game, kept.InGame) = (news.Game, [.. kept.Running(_time.GetUtcNow()).Select(one => one.Key)]);
                work.Write(Kind, news.Player, kept);
            }
            return kept.InGame;
        });
        if (boosted.Length > 0)
            _sessions.Send(
                news.Player,
                "FC",
                Ok,
                news.Game,
                boosted.Select(feature => QuillmarMessages.Group(feature, Factor))
            );
    }

    /// <summary>Starts a booster, or lets the running one last longer. The player is told of it.</summary>
    internal static void Start(Transaction work, long player, int feature, long seconds, DateTimeOffset now)
    {
        var kept = Read(work, player);
        var from = Math.Max(now.ToUnixTimeSeconds(), kept.Ends.GetValueOrDefault(feature));
        kept.Ends[feature] = from + seconds;
        kept.Since = now.ToUnixTimeSeconds();
        work.Write(Kind, player, kept);
        work.Announce(new BoosterStarted(player));
    }

    [HttpCheat("admin/inventory", "startBooster")]
    private void Start(long player, int feature) =>
        _store.Do(work => Start(work, player, feature, CheatTime, _time.GetUtcNow()));

    private Kept Peek(long player) => (_store.Peek<Kept>(Kind, player) ?? new()).At(_time.GetUtcNow());

    private static Kept Read(Transaction work, long player) =>
        (work.Read<Kept>(Kind, player) ?? new()).At(work.Time.GetUtcNow());

    private sealed record Kept
    {
        /// <summary>When each feature's booster ends, in Unix seconds.</summary>
        public Dictionary<int, long> Ends { get; init; } = [];

        /// <summary>When <see cref="Ends"/> was changed last, in Unix seconds.</summary>
        public long Since { get; set; }

        public long Game { get; set; }

        /// <summary>The features whose boosters were running when <see cref="Game"/> began.</summary>
        public int[] InGame { get; set; } = [];

        /// <summary>
        /// The boosters at this moment. When the clock was set back beyond <see cref="Since"/>, their ends move back as well.
        /// </summary>
        public Kept At(DateTimeOffset now)
        {
            var back = Since - now.ToUnixTimeSeconds();
            return back <= 0
                ? this
                : this with
                {
                    Ends = Ends.ToDictionary(end => end.Key, end => end.Value - back),
                    Since = Since - back,
                };
        }

        public IEnumerable<KeyValuePair<int, long>> Running(DateTimeOffset now) =>
            Ends.Where(booster => booster.Value > now.ToUnixTimeSeconds());
    }
}

/// <summary>Announced when a player's booster has begun, or lasts longer now.</summary>
public sealed record BoosterStarted(long Player);
