using Kestrune.LocalServer.Play;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Base of what the server does for one side feature: a plan that always runs, each player's progress in it, and what games
/// add to that. Players hear of the plan when they come, as soon as they have the level for it.
/// </summary>
/// <typeparam name="T">A player's progress in one plan; a new one is where everybody begins.</typeparam>
/// <param name="name">Under which the progress is kept, and the level stands in <c>config.xml</c>: "picker" for <c>pickerMinLevel</c>.</param>
/// <param name="days">Length of a plan.</param>
public abstract class FeatureDesk<T>(Store store, TimeProvider time, string name, int days, int shift = 0)
    : Capability,
        IGameFollower
    where T : class, new()
{
    // What every answer begins with.
    protected const int Ok = 0;
    protected const int NoPlan = 1;

    private readonly int _level = FeatureLevels.Of(name);

    protected Plan Plan => Plan.At(time.GetUtcNow(), days, shift);

    public sealed override void OnLogin(Session session)
    {
        if (IsOpenTo(session.PlayerId))
            SendPlan(session);
    }

    public virtual void OnGame(GameNews news) { }

    /// <summary>Describes the present plan to a player.</summary>
    protected abstract void SendPlan(Session session);

    /// <summary>Answers a code; players without the level hear that there is no plan.</summary>
    protected void Answer(CommandTable commands, string code, Action<Session, MMessage> answer) =>
        commands.Add(
            code,
            (session, request) =>
            {
                if (IsOpenTo(session.PlayerId))
                    answer(session, request);
                else
                    session.Send(code, NoPlan);
            }
        );

    protected bool IsOpenTo(long player) => store.Do(work => Accounts.Read(work, player)).Level >= _level;

    /// <summary>
    /// Reads a player's progress, lets the work change it, and keeps it, all in one piece. What is given or taken meanwhile
    /// through <see cref="Belongings"/> belongs to the same piece.
    /// </summary>
    protected TResult Do<TResult>(long player, Func<Transaction, T, TResult> change) =>
        store.Do(work =>
        {
            var plan = Plan.Id;
            var kept = work.Read<Kept>(name, player);
            var progress = kept?.Plan == plan ? kept.Progress : new T();
            var result = change(work, progress);
            work.Write(name, player, new Kept(plan, progress));
            return result;
        });

    /// <summary>Forgets how far a player has come.</summary>
    protected void Purge(long player) =>
        store.Do(work =>
        {
            work.Delete(name, player);
            return true;
        });

    /// <summary>
    /// Where clients find what the feature looks like: the skin of that name for the lounge and the game, and its pictures
    /// <c>icon</c> and <c>button</c>.
    /// </summary>
    protected static CompositeParam Skin(string skin) =>
        QuillmarMessages.Group(new[] { skin, skin }, new[] { $"{skin}-icon", $"{skin}-button" });

    private sealed record Kept(int Plan, T Progress);
}
