using System.Reflection;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of a feature that runs in plans, one after the other without end. It stores how far each player has come in the
/// present one.
/// <para>
/// A player goes on to the running plan when the client asks for it, and with each login. Until then, whatever the player does
/// counts for the plan that is still on the screen, even if it was only a wrong clock that had led there. What was reached there and
/// not collected is paid when the player goes on.
/// </para>
/// <para>
/// The clock is often the player's own, and can be wrong for a while. The progress in the last plans is therefore kept, and the player
/// goes on with it when the clock leads back to one of them.
/// </para>
/// </summary>
/// <typeparam name="T">A player's progress in one plan.</typeparam>
/// <param name="name">The feature's name, under which the progress is stored too.</param>
/// <param name="days">The length of a plan.</param>
/// <param name="shift">By how many days the feature's plans begin later than others, so that not all change at once.</param>
public abstract class PlanDesk<T>(FeatureHost host, string name, int days, int shift = 0) : FeatureDesk(host, name)
    where T : PlanProgress, new()
{
    /// <summary>How long a plan that has ended still waits for a player who doesn't ask for the next one.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromHours(1);

    private static readonly PropertyInfo[] Lasting =
    [
        .. typeof(T).GetProperties().Where(value => value.IsDefined(typeof(OutlastsPlanAttribute))),
    ];

    /// <summary>The kind of the documents that hold players' progress in the plans that they have left.</summary>
    private readonly string _left = $"{name} left";

    private Action<Session>? _tellPlan;

    /// <summary>The plan that runs now. A player may still be in another one: see <see cref="PlanProgress.Plan"/>.</summary>
    protected internal Plan Plan => Plan.At(Now, days, shift);

    /// <summary>Leads the player into the present plan, and pays what is still owed from earlier ones.</summary>
    public override void PayOwed(Transaction work, long player)
    {
        if (!IsOpenTo(work, player) || work.Read<Kept>(Name, player) is null)
            return;
        Do(work, player, (_, _) => true, goesOn: true);
        var kept = work.Read<Kept>(Name, player)!;
        if (kept.Owed is not { Length: > 0 } owed)
            return;
        EndedPlans.Pay(new(work, player), Name, owed);
        work.Write(Name, player, kept with { Owed = null });
    }

    /// <summary>
    /// Reads a player's progress and goods, lets a function change both, and stores them, all in one transaction: a prize and the
    /// note that it was paid are saved together or not at all.
    /// </summary>
    public TResult Do<TResult>(long player, Func<Belongings, T, TResult> change) => Do(player, change, goesOn: false);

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

    private TResult Do<TResult>(long player, Func<Belongings, T, TResult> change, bool goesOn)
    {
        Belongings goods = null!;
        var done = Store.Do(work =>
            Do(
                work,
                player,
                (measure, progress) =>
                {
                    goods = new(work, player) { Measure = measure };
                    return change(goods, progress);
                },
                goesOn
            )
        );
        Spending.Tell(player, goods);
        return done;
    }

    /// <summary>
    /// Adds the message by which clients ask for the plan. They are also told of it after each login. The player is then in the
    /// present plan.
    /// </summary>
    /// <param name="describe">Returns the values that describe the plan to the player.</param>
    protected void AnswerPlan(CommandTable commands, string code, Func<Belongings, T, object?[]> describe)
    {
        _tellPlan = session => session.Send(code, Do(session.PlayerId, Prepared(describe), goesOn: true));
        Answer(
            commands,
            code,
            (session, _) =>
            {
                PayNow(session.PlayerId);
                SendPlan(session);
            }
        );
    }

    /// <summary>Tells a player of the present plan. Called after each login, and when the client asks for the plan.</summary>
    protected override void SendPlan(Session session) => _tellPlan?.Invoke(session);

    /// <summary>Adds a message whose handler gets the player's goods and progress, and returns the values of the reply.</summary>
    protected void Answer(CommandTable commands, string code, Func<Belongings, T, object[]> work) =>
        Answer(commands, code, (goods, progress, _) => work(goods, progress));

    /// <summary>
    /// Adds a message whose handler gets the player's goods and progress and the request, and returns the values of the reply.
    /// </summary>
    protected void Answer(CommandTable commands, string code, Func<Belongings, T, MMessage, object[]> work) =>
        Answer(
            commands,
            code,
            (session, request) =>
                session.Send(code, Do(session.PlayerId, Prepared((goods, progress) => work(goods, progress, request))))
        );

    /// <summary>Called before each message handler that gets the player's goods and progress.</summary>
    protected virtual void Prepare(Belongings goods, T progress) { }

    /// <summary>Gives the player the goods with which everybody begins a plan, once in each plan.</summary>
    /// <returns>Whether the player begins the plan now.</returns>
    protected static bool Welcome(Belongings goods, T progress, params IEnumerable<Good> first)
    {
        if (progress.IsWelcomed)
            return false;
        progress.IsWelcomed = true;
        goods.Give(first);
        return true;
    }

    /// <summary>Returns a change before which <see cref="Prepare"/> is called.</summary>
    protected Func<Belongings, T, TResult> Prepared<TResult>(Func<Belongings, T, TResult> work) =>
        (goods, progress) =>
        {
            Prepare(goods, progress);
            return work(goods, progress);
        };

    /// <summary>Reads or changes the player's progress within a transaction that has already begun.</summary>
    internal TResult Do<TResult>(Belongings goods, Func<T, TResult> change) =>
        Do(goods.Work, goods.Player, (_, progress) => change(progress));

    /// <summary>The measure that counts for the player in the present plan.</summary>
    internal long MeasureOf(Belongings goods) => Do(goods.Work, goods.Player, (measure, _) => measure);

    /// <param name="change">Called with the player's measure in the plan, and the progress.</param>
    /// <param name="goesOn">Whether the player goes on to the present plan.</param>
    private TResult Do<TResult>(Transaction work, long player, Func<long, T, TResult> change, bool goesOn = false)
    {
        var (plan, today) = (Plan, Days.Of(work, player).Id);
        var kept = work.Read<Kept>(Name, player) ?? Begin(work, player, plan, new());
        if (kept.Plan != plan.Id && (goesOn || Now >= PlanOf(kept).End + Patience))
            kept = GoTo(work, player, kept, plan);
        plan = PlanOf(kept);
        // A plan that has ended stays on the screen as its last day has left it.
        if (kept.Day != today && Now < plan.End)
        {
            kept = kept.Owe(SettleDay(kept.Progress)) with { Day = today };
            OnNewDay(kept.Progress);
        }
        kept.Progress.Plan = plan;
        FollowClock(kept.Progress);
        var result = change(kept.Measure, kept.Progress);
        work.Write(Name, player, kept);
        return result;
    }

    private Plan PlanOf(Kept kept) => Plan.Of(kept.Plan, days, shift);

    private static Kept Begin(Transaction work, long player, Plan plan, T progress) =>
        new(plan.Id, progress, Day: 0, Accounts.Read(work, player).PrizeMeasure);

    /// <summary>Ends the plan in which the player was, and leads the player into another one.</summary>
    private Kept GoTo(Transaction work, long player, Kept last, Plan plan)
    {
        last.Progress.Plan = PlanOf(last);
        last = last.Owe(SettleDay(last.Progress)).Owe(Settle(last.Progress));
        var next = Renew(last.Progress) is { } renewed
            ? Begin(work, player, plan, renewed)
            : Exchange(work, player, last, plan) ?? Begin(work, player, plan, new());
        foreach (var value in Lasting)
            value.SetValue(next.Progress, value.GetValue(last.Progress));
        return next with { Day = last.Day, Owed = last.Owed };
    }

    /// <summary>Puts the progress in the last plan away, and takes out that in another one; null if the player hasn't been there.</summary>
    private Kept? Exchange(Transaction work, long player, Kept last, Plan plan)
    {
        var left = work.Read<LeftPlans<Kept>>(_left, player) ?? [];
        var other = left.Exchange(last.Plan, last with { Owed = null }, plan.Id);
        work.Write(_left, player, left);
        return other;
    }

    /// <summary>Deletes a player's progress.</summary>
    protected void Purge(long player) =>
        Store.Do(work =>
        {
            work.Delete(Name, player);
            work.Delete(_left, player);
        });

    /// <summary>The values that describe a plan to clients: its id, its dates and its look.</summary>
    protected object?[] Describe(Plan plan) =>
        [
            Ok,
            plan.Id,
            plan.Start.ToUnixTimeSeconds(),
            plan.End.ToUnixTimeSeconds(),
            0, // no preview before the plan
            0, // no time after it
            Skin(Name),
        ];

    /// <summary>
    /// Returns the progress that a player takes along from the last plan into another one. Null, as usual, lets the player begin the
    /// other plan, or go on where they were in it.
    /// </summary>
    protected virtual T? Renew(T last) => null;

    /// <summary>
    /// What a plan owes a player when it ends, such as uncollected prizes. It is paid when the player goes on to the next plan. The
    /// progress must note what is paid, since a changed clock can lead back to the plan, which then ends again.
    /// </summary>
    protected virtual IEnumerable<Good> Settle(T last) => [];

    /// <summary>What a day owes a player when it ends. It is paid when the client next asks for the plan, or at the next login.</summary>
    protected virtual IEnumerable<Good> SettleDay(T progress) => [];

    /// <summary>Resets what begins anew each day.</summary>
    protected virtual void OnNewDay(T progress) { }

    /// <summary>Shortens waits and boosts that would last too long because the clock was set back.</summary>
    protected virtual void FollowClock(T progress) { }

    /// <param name="Measure">
    /// The measure for the player's prizes. It is kept for the whole plan, so that prizes stay as they were shown.
    /// </param>
    /// <param name="Owed">What the player is still owed from earlier plans.</param>
    private sealed record Kept(int Plan, T Progress, int Day, long Measure, Good[]? Owed = null)
    {
        public Kept Owe(IEnumerable<Good> goods) =>
            this with
            {
                Owed = [.. Owed ?? [], .. goods.Select(good => good.For(Measure))],
            };
    }
}
