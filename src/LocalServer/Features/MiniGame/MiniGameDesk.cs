/*
 * Answers three messages about chest games: which ones exist, how the player stands in one, and an
 * action in one. Both single-game handlers look the type up with Find and then go through Do,
 * which loads the player's runs, hands one to a callback and stores them again in the same
 * transaction. Act decides whether an action fits the run's state, moves goods and lets
 * MiniGameRun change itself; the reply is built from what it leaves behind. Finished games of
 * backgammon pay in stars through OnGame.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The mini-games: at each stage the player opens one of several chests, which holds a prize or ends the run. Before opening the
/// next one, the player can stop and keep what was won.
/// </summary>
public sealed partial class MiniGameDesk(FeatureHost host, MiniGamePlans plans) : FeatureDesk(host, "minigame")
{
    /// <summary>
    /// Runs are stored under this key, one dictionary per player with the mini-game's type as its
    /// key.
    /// </summary>
    private const string Kind = "minigames";
    private const string Looks = "miniGame";
    private const int GameType = 1;

    /// <summary>The code of the stars that pay for a run. Only the mini-games show them.</summary>
    private const string Star = "MS";

    public MiniGameDesk(FeatureHost host)
        : this(host, MiniGamePlans.Load()) { }

    /// <summary>
    /// Clients send these numbers and get them back in the reply, so they can't be renumbered on
    /// this side alone.
    /// </summary>
    private enum PlayerAction
    {
        PayStars = 0,
        PayGems = 1,
        OpenChest = 2,
        Revive = 3,
        Collect = 4,
        Quit = 5,
    }

    /// <summary>Why an action was refused, numbered as clients know it.</summary>
    private enum Refusal
    {
        None = 0,
        NoPlan = 1,
        UnknownAction = 2,
        TooPoor = 3,
        WrongState = 4,
    }

    public override void Register(CommandTable commands)
    {
        Answer(commands, "N1", (session, _) => SendPlan(session));
        Answer(commands, "N2", DescribeProgress);
        Answer(commands, "N3", Play);
    }

    /// <summary>Reads and changes a player's goods and run in one mini-game, in one transaction.</summary>
    /// <param name="type">The mini-game's type, which must exist.</param>
    public T Do<T>(long player, int type, Func<Belongings, MiniGamePlan, MiniGameRun, T> change) =>
        Store.Do(work =>
        {
            var runs = work.Read<Dictionary<int, MiniGameRun>>(Kind, player) ?? [];
            if (!runs.TryGetValue(type, out var run))
                runs.Add(type, run = new());
            // An unknown type would throw at the next line, so DescribeProgress and Play check it
            // first.
            var plan = Find(type)!;
            // Has to precede the change, because StateAt compares RestsUntil with the time to tell
            // resting from ready.
            run.RestsUntil = EndWithin(run.RestsUntil, TimeSpan.FromMinutes(plan.RestMinutes));
            // A run keeps the measure it began with until it is collected or ends. Without a run,
            // the account's present measure applies, and Begin then stores it.
            var measure = run.State == null ? Accounts.Read(work, player).PrizeMeasure : run.Measure;
            var done = change(new(work, player) { Measure = measure }, plan, run);
            // Reached after refusals and mere descriptions too, but not if the change throws.
            work.Write(Kind, player, runs);
            return done;
        });

    protected override void SendPlan(Session session) =>
        session.Send(
            "N1",
            Ok,
            plans.Plans.Select(plan => plan.Type).Order().ToArray(),
            QuillmarMessages.Group(new[] { Looks }, new[] { $"{Looks}-icon" })
        );

    protected override void OnGame(GameNews news)
    {
        // A won game brings the stars for winning instead of those for playing, not both.
        if (news is GameFinished game)
            Store.Do(work =>
                new Belongings(work, game.Player).Give(new Good(Star, game.HasWon ? plans.Won : plans.Played))
            );
    }

    private MiniGamePlan? Find(int type) => Array.Find(plans.Plans, plan => plan.Type == type);

    private object[] DescribeProgress(long player, MMessage request)
    {
        var type = request.GetInt(0);
        return Find(type) == null ? [(int)Refusal.NoPlan] : Do(player, type, Describe);
    }

    /// <summary>
    /// Values are read by position, so their order matters. Stages go out counted from 1. Revivals
    /// lists only the prices still ahead: with prices 10, 20, 30 and one used, it sends 20, 30.
    /// </summary>
    private object[] Describe(Belongings goods, MiniGamePlan plan, MiniGameRun run) =>
        [
            Ok,
            GameType,
            plan.Type,
            run.StateAt(Now),
            plan.Stages.Length,
            run.Farthest + 1,
            // The next run begins at the first stage.
            run.State == null
                ? 1
                : run.Stage + 1,
            plan.Safe,
            run.RestsUntil > Now ? run.RestsUntil.ToUnixTimeSeconds() : 0,
            QuillmarMessages.Group("S", (int)goods.Count(Star), plan.Stars),
            QuillmarMessages.Group(Good.Gems, (int)goods.Count(Good.Gems), plan.Gems),
            plan.Revivals[run.UsedRevivals..],
            Chests(run),
            goods.List(run.Prizes),
            goods.List(plan.Jackpot),
            MiniGameNarrator.Lines(plan, run, Now),
            plan.Id,
            goods.List(run.Kept),
        ];

    private object[] Play(long player, MMessage request)
    {
        // The cast accepts any number; Act refuses those that name no action.
        var (type, action) = (request.GetInt(0), (PlayerAction)request.GetInt(1));
        if (Find(type) == null)
            return [(int)Refusal.NoPlan];
        return Do(
            player,
            type,
            (goods, plan, run) =>
            {
                // Keeps hold of the list itself. End gives the run a new, empty list rather than
                // clearing this one, so the reply can still show what was collected.
                List<Good> paid = action == PlayerAction.Collect ? run.Prizes : [];
                // Must be described before Act, since opening a chest lays those of the next stage
                // over Next and Others. If the action is refused, this is dropped.
                var opened = action == PlayerAction.OpenChest ? Opened(goods, run) : new();
                var refusal = Act(action, goods, plan, run);
                return refusal != Refusal.None
                    ? [(int)refusal]
                    : new object[]
                    {
                        Ok,
                        GameType,
                        type,
                        (int)action,
                        run.StateAt(Now),
                        plan.Revivals.Length - run.UsedRevivals,
                        (int)goods.Count(Star),
                        (int)goods.Count(Good.Gems),
                        goods.List(run.Prizes),
                        action == PlayerAction.Collect
                            ? QuillmarMessages.Group(goods.List(paid), new CompositeParam())
                            : Chests(run),
                        MiniGameNarrator.Lines(plan, run, Now),
                        plan.Id,
                        goods.List(run.Kept),
                        opened,
                    };
            }
        );
    }

    /// <summary>
    /// Each refusal returns before the run is changed. Where an action costs something, payment
    /// comes first.
    /// </summary>
    private Refusal Act(PlayerAction action, Belongings goods, MiniGamePlan plan, MiniGameRun run)
    {
        var state = run.StateAt(Now);
        switch (action)
        {
            case PlayerAction.PayStars when state == MiniGameRun.Ready:
            // Gems also buy a start during the rest, which stars don't; Begin then clears the
            // rest.
            case PlayerAction.PayGems when state is MiniGameRun.Ready or MiniGameRun.Resting:
                var isPaid =
                    action == PlayerAction.PayStars ? goods.Take(Star, plan.Stars) : goods.Take(Good.Gems, plan.Gems);
                if (!isPaid)
                    return Refusal.TooPoor;
                // No run is under way in either state, so this is the account's present measure.
                run.Begin(plan, Chance, goods.Measure);
                break;
            case PlayerAction.OpenChest when state == MiniGameRun.Running:
                run.Open(plan, Chance);
                break;
            // The price is null unless the run has failed and a revival is left. With prices 10
            // and 20, the first costs 10, the second 20, and a third is refused as WrongState.
            // Prizes and stage stay; only the chests are drawn anew.
            case PlayerAction.Revive when run.RevivalPrice(plan) is { } price:
                if (!goods.Take(Good.Gems, price))
                    return Refusal.TooPoor;
                run.Revive(plan, Chance);
                break;
            // Possible after a win, or midway once there is a prize. Giving comes before End,
            // which empties the prizes and starts the rest.
            case PlayerAction.Collect when run.CanStop:
                goods.Give(run.Prizes);
                run.End(plan, Now);
                break;
            // With safe prizes the run turns to Won and waits for Collect; with none it ends at
            // once and the rest begins.
            case PlayerAction.Quit when state == MiniGameRun.Failed:
                run.Quit(plan, Now);
                break;
            default:
                // A known action whose condition failed lands here as well: 4 with nothing won
                // gives WrongState, 9 gives UnknownAction.
                return Enum.IsDefined(action) ? Refusal.WrongState : Refusal.UnknownAction;
        }
        return Refusal.None;
    }

    /// <summary>
    /// Describes how many chests the player can choose from. Their contents aren't sent, since anybody who reads the messages
    /// would know when to stop.
    /// </summary>
    private static CompositeParam Chests(MiniGameRun run) =>
        run.State == MiniGameRun.Running
            ? QuillmarMessages.Group(new CompositeParam(), run.Others.Select(_ => new CompositeParam()).ToArray())
            : new();

    /// <summary>Describes the contents of the chest that the player opens, and of the others.</summary>
    private static CompositeParam Opened(Belongings goods, MiniGameRun run) =>
        QuillmarMessages.Group(goods.List(run.Next), run.Others.Select(chest => goods.List(chest)).ToArray());
}
