using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of a feature that runs in plans, one after the other without end. It stores how far each player has come in the
/// present one.
/// </summary>
/// <typeparam name="T">A player's progress in one plan.</typeparam>
/// <param name="name">The feature's name, under which the progress is stored too.</param>
/// <param name="days">The length of a plan.</param>
/// <param name="shift">By how many days the feature's plans begin later than others, so that not all change at once.</param>
public abstract class PlanDesk<T>(FeatureHost host, string name, int days, int shift = 0) : FeatureDesk(host, name)
    where T : class, new()
{
    /// <summary>How many earlier plans of a player are remembered, in case a changed clock leads back to one.</summary>
    private const int Remembered = 30;

    protected Plan Plan => Plan.At(Now, days, shift);

    /// <summary>The seconds until the plan's end, rounded up, so that clients wait until it is really over.</summary>
    protected internal long SecondsLeft => (long)Math.Ceiling((Plan.End - Now).TotalSeconds);

    /// <summary>The id of the plan in which the player was last; the present one if there was none.</summary>
    protected int LastPlanOf(long player) => Store.Peek<Kept>(Name, player)?.Plan ?? Plan.Id;

    /// <summary>Pays what the player is still owed from earlier plans.</summary>
    public override void PayOwed(Transaction work, long player)
    {
        if (!IsOpenTo(work, player) || work.Read<Kept>(Name, player) is null)
            return;
        Do(work, player, (_, _) => true);
        var kept = work.Read<Kept>(Name, player)!;
        if (kept.Owed is not { Length: > 0 } owed)
            return;
        new Belongings(work, player).Give(owed);
        work.Write(Name, player, kept with { Owed = null });
    }

    /// <summary>
    /// Reads a player's progress and goods, lets a function change both, and stores them, all in one transaction: a prize and the
    /// note that it was paid are saved together or not at all.
    /// </summary>
    /// <param name="isLate">Whether the change belongs to the plan in which the player was last, even if that is over.</param>
    public TResult Do<TResult>(long player, Func<Belongings, T, TResult> change, bool isLate = false)
    {
        Belongings goods = null!;
        var done = Store.Do(work =>
            Do(
                work,
                player,
                (stay, progress) =>
                {
                    goods = new(work, player) { Measure = stay.Measure, IsBack = stay.IsBack };
                    return change(goods, progress);
                },
                isLate
            )
        );
        if (goods.HasBooster)
            Boosters.Tell(player);
        Spending.Tell(player, goods);
        return done;
    }

    /// <inheritdoc cref="Do{TResult}(long, Func{Belongings, T, TResult}, bool)"/>
    public void Do(long player, Action<Belongings, T> change) =>
        Do(
            player,
            (goods, progress) =>
            {
                change(goods, progress);
                return true;
            }
        );

    /// <summary>Adds a message whose handler gets the player's goods and progress, and returns the values of the reply.</summary>
    /// <param name="isPrize">
    /// Whether the player collects or uncovers a prize with the message. That is possible after the plan's end too, until the player
    /// begins the next plan.
    /// </param>
    protected void Answer(
        CommandTable commands,
        string code,
        Func<Belongings, T, object[]> work,
        bool isPrize = false
    ) => Answer(commands, code, (goods, progress, _) => work(goods, progress), isPrize);

    /// <summary>
    /// Adds a message whose handler gets the player's goods and progress and the request, and returns the values of the reply.
    /// </summary>
    /// <inheritdoc cref="Answer(CommandTable, string, Func{Belongings, T, object[]}, bool)"/>
    protected void Answer(
        CommandTable commands,
        string code,
        Func<Belongings, T, MMessage, object[]> work,
        bool isPrize = false
    ) =>
        Answer(
            commands,
            code,
            (session, request) =>
                session.Send(
                    code,
                    Do(
                        session.PlayerId,
                        (goods, progress) =>
                        {
                            Prepare(goods, progress);
                            return work(goods, progress, request);
                        },
                        isPrize
                    )
                )
        );

    /// <summary>Called before each message handler that gets the player's goods and progress.</summary>
    protected virtual void Prepare(Belongings goods, T progress) { }

    /// <summary>Reads or changes the player's progress within a transaction that has already begun.</summary>
    internal TResult Do<TResult>(Belongings goods, Func<T, TResult> change) =>
        Do(goods.Work, goods.Player, (_, progress) => change(progress));

    /// <summary>The measure that counts for the player in the present plan.</summary>
    internal long MeasureOf(Belongings goods) => Do(goods.Work, goods.Player, (stay, _) => stay.Measure);

    private TResult Do<TResult>(Transaction work, long player, Func<Stay, T, TResult> change, bool isLate = false)
    {
        var (plan, today) = (Plan, Days.Of(work, player).Id);
        var measure = Accounts.Read(work, player).PrizeMeasure;
        var kept = work.Read<Kept>(Name, player) ?? new(plan.Id, new T(), Day: 0, measure);
        var isNew = !isLate && plan.Replaces(kept.Plan);
        if (isNew)
            kept = new(
                plan.Id,
                Renew(kept.Progress, kept.Plan),
                kept.Day,
                measure,
                [.. kept.Owed ?? [], .. Settle(kept.Progress, kept.Plan).Select(good => good.For(kept.Measure))],
                [.. (kept.Before ?? []).Except([kept.Plan]).Append(kept.Plan).TakeLast(Remembered)]
            );
        if (isNew || kept.Day != today)
        {
            OnNewDay(kept.Progress, hasHadIt: kept.Day == today);
            kept = kept with { Day = today };
        }
        FollowClock(kept.Progress);
        var isBack = kept.Before?.Contains(kept.Plan) == true;
        var result = change(new(kept.Measure, isBack), kept.Progress);
        work.Write(Name, player, kept);
        return result;
    }

    /// <summary>Deletes a player's progress.</summary>
    protected void Purge(long player) => Store.Do(work => work.Delete(Name, player));

    /// <summary>Sends the plan: its id, its dates and its look, then further values.</summary>
    protected void SendPlan(Session session, string code, params object?[] more) =>
        session.Send(
            code,
            [
                Ok,
                Plan.Id,
                Plan.Start.ToUnixTimeSeconds(),
                Plan.End.ToUnixTimeSeconds(),
                0, // no preview before the plan
                0, // no time after it
                Skin(Name),
                .. more,
            ]
        );

    /// <summary>The progress with which a player begins the next plan: a new one, unless something has to be kept.</summary>
    protected virtual T Renew(T last) => new();

    /// <summary>The progress with which a player begins the next plan, for features that need the id of the last one.</summary>
    protected virtual T Renew(T last, int plan) => Renew(last);

    /// <summary>What a plan owes a player when it ends, such as uncollected prizes. It is paid at the next login.</summary>
    protected virtual IEnumerable<Good> Settle(T last) => [];

    /// <inheritdoc cref="Settle(T)"/>
    protected virtual IEnumerable<Good> Settle(T last, int plan) => Settle(last);

    /// <summary>Resets what begins anew each day.</summary>
    /// <param name="hasHadIt">
    /// Whether the player has already had this day in another plan, as can happen after the clock was changed.
    /// </param>
    protected virtual void OnNewDay(T progress, bool hasHadIt) { }

    /// <summary>Shortens waits and boosts that would last too long because the clock was set back.</summary>
    protected virtual void FollowClock(T progress) { }

    /// <param name="Measure">The measure by which the player's prizes are counted.</param>
    /// <param name="IsBack">Whether the player was in the plan before, and a changed clock has led back to it.</param>
    private readonly record struct Stay(long Measure, bool IsBack);

    /// <param name="Measure">
    /// The measure for the player's prizes. It is kept for the whole plan, so that prizes stay as they were shown.
    /// </param>
    /// <param name="Owed">What the player is still owed from earlier plans.</param>
    /// <param name="Before">The last plans in which the player was, since a changed clock may lead back to one.</param>
    private sealed record Kept(int Plan, T Progress, int Day, long Measure, Good[]? Owed = null, int[]? Before = null);
}
