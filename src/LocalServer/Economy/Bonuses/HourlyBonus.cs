namespace Kestrune.LocalServer;

/// <summary>The bonuses that a player can collect, one every hour: some small ones, then a turn of the wheel.</summary>
public sealed class HourlyBonus(Store store, BonusPlan plan, TimeProvider time)
{
    private const string Kind = "hourly bonus";

    /// <summary>How much too early a claim may be, since the clocks of client and server differ a little.</summary>
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(2);

    /// <summary>
    /// Turns amounts of the plan into coins for a player. The measure for this is stored, so that the player later gets what was
    /// shown.
    /// </summary>
    public int[] AmountsFor(long player, int[] amounts) =>
        store.Do(work =>
        {
            var state = ReadNow(work, player) with { Measure = Accounts.Read(work, player).PrizeMeasure };
            work.Write(Kind, player, state);
            return amounts.Select(state.Grow).ToArray();
        });

    /// <summary>How many bonuses the player has collected since the last wheel, and the seconds until the next bonus.</summary>
    public (int Stage, int Wait) Find(long player)
    {
        var state = store.Do(work => ReadNow(work, player));
        return (state.Stage, (int)Math.Ceiling(Math.Max(0, (state.ReadyAt - time.GetUtcNow()).TotalSeconds)));
    }

    /// <summary>Pays the bonus and begins the next wait; null when the bonus isn't ready.</summary>
    public CollectedBonus? Collect(long player) =>
        store.Do(work =>
        {
            var state = ReadNow(work, player);
            var now = time.GetUtcNow();
            if (state.ReadyAt > now + Tolerance)
                return null;
            var isMega = state.Stage >= plan.Stages.Length;
            var coins = state.Grow(isMega ? plan.Chance.GetItems(plan.Wheel, 1)[0] : plan.Stages[state.Stage]);
            var account = Accounts.Change(work, player, account => account.Coins += coins);
            var next = new State(isMega ? 0 : state.Stage + 1, now.AddSeconds(plan.Interval), Measure: state.Measure);
            work.Write(Kind, player, next);
            return new CollectedBonus(isMega, coins, next.Stage, account);
        });

    /// <summary>
    /// Pays what the player's friends add to the wheel, once before each turn; null when the wheel isn't ready, this was paid
    /// already, or there are no friends.
    /// </summary>
    public (int Coins, Account Account)? CollectForFriends(long player) =>
        store.Do<(int, Account)?>(work =>
        {
            var state = ReadNow(work, player);
            var coins = state.Grow(plan.Friend) * Math.Min(plan.FriendsPaid, Friends.Of(work, player).Count);
            var isReady = state.Stage >= plan.Stages.Length && state.ReadyAt <= time.GetUtcNow() + Tolerance;
            if (!isReady || state.HasFriendsPaid || coins == 0)
                return null;
            work.Write(Kind, player, state with { HasFriendsPaid = true });
            return (coins, Accounts.Change(work, player, account => account.Coins += coins));
        });

    /// <summary>
    /// Sets, for a cheat, how many bonuses the player has collected since the last wheel, and the seconds until the next bonus.
    /// </summary>
    public void Set(long player, int stage, int wait) =>
        store.Do(work =>
        {
            var next = ReadNow(work, player) with
            {
                Stage = Math.Clamp(stage, 0, plan.Stages.Length),
                ReadyAt = time.GetUtcNow().AddSeconds(wait),
                LongestWait = wait,
                HasFriendsPaid = false,
            };
            work.Write(Kind, player, next);
            return next;
        });

    /// <summary>
    /// The player's present state. The first bonus is ready at once, and a clock that was set back makes nobody wait longer than
    /// one interval, or than a cheat has set.
    /// </summary>
    private State ReadNow(Transaction work, long player)
    {
        var state = work.Read<State>(Kind, player) ?? new State(0, default);
        var latest = time.GetUtcNow().AddSeconds(Math.Max(plan.Interval, state.LongestWait));
        if (state.ReadyAt <= latest)
            return state;
        state = state with { ReadyAt = latest };
        work.Write(Kind, player, state);
        return state;
    }

    private sealed record State(int Stage, DateTimeOffset ReadyAt, bool HasFriendsPaid = false, long Measure = 0)
    {
        /// <summary>The seconds that a cheat has set until the next bonus; 0 without one.</summary>
        public int LongestWait { get; init; }

        public int Grow(int coins) => BonusPlan.Grow(coins, Measure);
    }
}

/// <summary>An hourly bonus that was just paid.</summary>
/// <param name="IsMega">Whether the coins came from a turn of the wheel.</param>
/// <param name="Stage">How many bonuses the player has collected since the last turn of the wheel.</param>
public sealed record CollectedBonus(bool IsMega, int Coins, int Stage, Account Account);
