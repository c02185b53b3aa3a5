using System.Text.Json.Serialization;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>A feature in plans that follow one another without end. It keeps how far each player has come in one.</summary>
/// <typeparam name="T">A player's progress in one plan; a new one is where everybody begins.</typeparam>
/// <param name="name">As for every feature, and what the progress is kept under.</param>
/// <param name="days">Length of a plan.</param>
/// <param name="shift">Days by which its plans begin later than others, so that not all change at once.</param>
public abstract class PlanDesk<T>(FeatureHost host, string name, int days, int shift = 0) : FeatureDesk(host, name)
    where T : class, new()
{
    private const long EarlierMeasure = 5000;

    /// <summary>So many plans back nobody is led by a clock that was wrong.</summary>
    private const int Remembered = 30;

    protected Plan Plan => Plan.At(Now, days, shift);

    /// <summary>Rounded up: a plan that runs has a second left at least, else nobody would wait for its end.</summary>
    protected long SecondsLeft => (long)Math.Ceiling((Plan.End - Now).TotalSeconds);

    protected sealed override Edition EditionOf(long player) =>
        Store.Peek<Head>(Name, player) is { } kept && !Plan.Replaces(kept.Plan) ? kept.Edition : Edition.Present;

    /// <summary>The same for a plan that may be over.</summary>
    protected Edition LastEditionOf(long player) => Store.Peek<Head>(Name, player)?.Edition ?? Edition.Present;

    /// <summary>The plan in which he was last: the present one unless he has yet to begin that.</summary>
    protected int LastPlanOf(long player) => Store.Peek<Head>(Name, player)?.Plan ?? Plan.Id;

    /// <summary>Also what a plan still had for him that has ended since he was here.</summary>
    public override void PayOwed(Transaction work, long player)
    {
        if (!IsOpenTo(work, player) || work.Read<Head>(Name, player) is null)
            return;
        Do(work, player, (_, _) => true);
        var kept = work.Read<Kept>(Name, player)!;
        if (kept.Owed is not { Length: > 0 } owed)
            return;
        new Belongings(work, player).Give(owed);
        work.Write(Name, player, kept with { Owed = null });
    }

    /// <summary>
    /// Reads a player's progress and what he owns, lets the work change both, and keeps them, all in one piece: a prize and
    /// the note that it was paid happen together or not at all.
    /// </summary>
    /// <param name="isLate">In the plan in which he was last, also when that is over.</param>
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

    /// <inheritdoc cref="Do{TResult}(long, Func{Belongings, T, TResult})"/>
    public void Do(long player, Action<Belongings, T> change) =>
        Do(
            player,
            (goods, progress) =>
            {
                change(goods, progress);
                return true;
            }
        );

    /// <summary>Answers a code with what comes of a piece of work on the player's progress and goods.</summary>
    /// <param name="isPrize">He takes what he has won. It is his also when the plan is over, until he begins the next one.</param>
    protected void Answer(
        CommandTable commands,
        string code,
        Func<Belongings, T, object[]> work,
        bool isPrize = false
    ) => Answer(commands, code, (goods, progress, _) => work(goods, progress), isPrize);

    /// <summary>The same for a code that says more.</summary>
    /// <inheritdoc cref="Answer(CommandTable, string, Func{Belongings, T, object[]}, bool)"/>
    protected void Answer(
        CommandTable commands,
        string code,
        Func<Belongings, T, MMessage, object[]> work,
        bool isPrize = false
    )
    {
        Answer(commands, code, Send, edition: isPrize ? LastEditionOf : EditionOf);

        void Send(Session session, MMessage request) =>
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
            );
    }

    /// <summary>Comes before each of these answers.</summary>
    protected virtual void Prepare(Belongings goods, T progress) { }

    /// <summary>A part of another feature's piece of work, which has the player's goods at hand.</summary>
    internal TResult Do<TResult>(Belongings goods, Func<T, TResult> change) =>
        Do(goods.Work, goods.Player, (_, progress) => change(progress));

    /// <summary>What the plan's prizes are for him, likewise.</summary>
    internal long MeasureOf(Belongings goods) => Do(goods.Work, goods.Player, (stay, _) => stay.Measure);

    private TResult Do<TResult>(Transaction work, long player, Func<Stay, T, TResult> change, bool isLate = false)
    {
        var (plan, today) = (Plan, Days.Of(work, player).Id);
        var measure = Accounts.Read(work, player).PrizeMeasure;
        var kept = work.Read<Kept>(Name, player) ?? new(plan.Id, new T(), Day: 0, null, measure, Edition.Present);
        var desk = (PlanDesk<T>)DeskOf(kept.Edition);
        // It began before prizes were measured, and pays no less than it did then.
        if (kept.Edition == Edition.Unmeasured && !desk.IsEarlier)
            kept = kept with { Measure = Math.Max(measure, EarlierMeasure) };
        var isNew = !isLate && plan.Replaces(kept.Plan);
        if (isNew)
            kept = new(
                plan.Id,
                Renew(kept.Progress, kept.Plan),
                kept.Day,
                [.. kept.Owed ?? [], .. desk.Settle(kept.Progress, kept.Plan).Select(good => good.For(kept.Measure))],
                measure,
                Edition.Present,
                [.. (kept.Before ?? []).Except([kept.Plan]).Append(kept.Plan).TakeLast(Remembered)]
            );
        if (isNew || kept.Day != today)
        {
            OnNewDay(kept.Progress, hasHadIt: kept.Day == today);
            kept = kept with { Day = today };
        }
        FollowClock(kept.Progress);
        var isBack = kept.Before?.Contains(kept.Plan) == true;
        var result = change(new(kept.Measure > 0 ? kept.Measure : measure, isBack), kept.Progress);
        work.Write(Name, player, kept);
        return result;
    }

    /// <summary>Forgets how far a player has come.</summary>
    protected void Purge(long player) => Store.Do(work => work.Delete(Name, player));

    /// <summary>Describes the present plan as most features do: its id, its dates and its looks, and what comes after these.</summary>
    protected void SendPlan(Session session, string code, params object?[] more) =>
        session.Send(
            code,
            [
                Ok,
                Plan.Id,
                Plan.Start.ToUnixTimeSeconds(),
                Plan.End.ToUnixTimeSeconds(),
                0, // shown before and after
                0,
                Skin(Name),
                .. more,
            ]
        );

    /// <summary>What a player begins a plan with who was there in an earlier one: nothing, unless something is still owed to him.</summary>
    protected virtual T Renew(T last) => new();

    /// <summary>The same for features that also have to know which plan that was.</summary>
    protected virtual T Renew(T last, int plan) => Renew(last);

    /// <summary>What could still have been collected when a plan ended. The player gets it with his next login.</summary>
    protected virtual IEnumerable<Good> Settle(T last) => [];

    /// <inheritdoc cref="Settle(T)"/>
    protected virtual IEnumerable<Good> Settle(T last, int plan) => Settle(last);

    /// <summary>Sets back what lasts a day.</summary>
    /// <param name="progress">Of the plan in which it begins.</param>
    /// <param name="hasHadIt">The player began the day in another plan, which his clock has left since.</param>
    protected virtual void OnNewDay(T progress, bool hasHadIt) { }

    /// <summary>Ends in time what began before the clock was set back.</summary>
    protected virtual void FollowClock(T progress) { }

    /// <param name="Measure">By which his prizes are counted.</param>
    /// <param name="IsBack">He has begun the plan before, on another clock.</param>
    private readonly record struct Stay(long Measure, bool IsBack);

    /// <summary>What tells by which prizes he plays.</summary>
    /// <param name="Measure">Of the player when he began the plan, so that he gets what he was shown.</param>
    /// <param name="Began">As long as there are measures.</param>
    private record Head(int Plan, long Measure = 0, Edition Began = Edition.Promised)
    {
        [JsonIgnore]
        public Edition Edition => Measure == 0 ? Edition.Unmeasured : Began;
    }

    /// <param name="Before">The last plans in which he was, since a clock may lead him there again.</param>
    private sealed record Kept(
        int Plan,
        T Progress,
        int Day,
        Good[]? Owed = null,
        long Measure = 0,
        Edition Began = Edition.Promised,
        int[]? Before = null
    ) : Head(Plan, Measure, Began);
}
