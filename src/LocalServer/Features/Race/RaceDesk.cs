/*
 * Runs a player's race from joining to prize, with its state stored as one RaceProgress per
 * player. Requests and game news reach that state through Do, which reads it, brings it up to the
 * clock, applies a change and writes it back. Join begins a race once the rest is over, OnGame
 * adds items to it, and Collect pays for it when it is over, clears it and starts the next rest.
 * RaceProgress.StateAt decides which of these steps is allowed. After a change, Do also renews the
 * alarm that reports an early decision.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Races: each player has a race of their own against rivals, who go on while the player is away. Games bring items, and the
/// place at the end wins a prize.
/// </summary>
public sealed partial class RaceDesk(FeatureHost host, RacePlan plan) : FeatureDesk(host, "raceEvolution")
{
    private const string Kind = "race";
    private const string Looks = "race";
    private const int WinnersPrize = 0;

    private readonly Tables _tables = Tables.Load();

    public RaceDesk(FeatureHost host)
        : this(host, RacePlan.Load()) { }

    public override void Register(CommandTable commands)
    {
        Answer(commands, "R1", (session, _) => SendPlan(session));
        AnswerTables(commands, "R3", DescribeTables);
        Answer(commands, "R4", (player, _) => Look(player));
        Answer(commands, "R5", (player, _) => Join(player));
        Answer(commands, "R6", Collect);
    }

    /// <summary>Reads a player's race and goods, lets a function change both, and stores them, all in one transaction.</summary>
    public T Do<T>(long player, Func<Belongings, RaceProgress, T> change)
    {
        // Carried out of the transaction, because the alarm below needs the race as the change
        // left it.
        Race? race = null;
        var done = Store.Do(work =>
        {
            var (goods, progress) = (new Belongings(work, player), work.Read<RaceProgress>(Kind, player) ?? new());
            // Comes before the change, so that the function sees the race as of now.
            progress.Race?.FollowClock(Now);
            progress.Next = EndWithin(progress.Next, TimeSpan.FromMinutes(plan.RestMinutes));
            // An invitation ends InvitationHours after the rest does, so the longest wait is the
            // rest and those hours together. A limit of the hours alone would cut short an
            // invitation that was just given.
            progress.InvitedUntil = EndWithin(
                progress.InvitedUntil,
                TimeSpan.FromMinutes(plan.RestMinutes) + TimeSpan.FromHours(plan.InvitationHours)
            );
            var result = change(goods, progress);
            // Written even when the function only describes the race, since describing it updates
            // what the player has seen of each racer.
            work.Write(Kind, player, progress);
            race = progress.Race;
            return result;
        });
        // A change may move the moment of decision, or remove the race, so the alarm is set anew
        // each time; null clears it.
        Afterwards.Do(() => AwaitDecision(player, race));
        return done;
    }

    protected override void SendPlan(Session session) => session.Send("R1", Describe(session.PlayerId));

    protected override void OnGame(GameNews news)
    {
        if (news is not GameFinished game)
            return;
        var account = Store.Do(work => Accounts.Read(work, game.Player));
        var award = Do(
            game.Player,
            (_, progress) =>
            {
                // Null means that no race is running, and then the player is told nothing.
                if (progress.Race is not { } race || race.IsOver(Now))
                    return null;
                // Games that were given up, or lost at a low stake, bring nothing, since losing quickly would be easier than
                // playing.
                var isLost = game.IsGivenUp || !game.HasWon && game.Table.Bet < UsualStake(account);
                // With a usual stake of 500, a game lost at 200 brings 0, while one lost at 500
                // goes to Count. A won game goes there at any stake, unless it was given up.
                var items = isLost ? 0 : race.Count(game.HasWon, game.Coins, Now);
                return new GameAward(progress.Finished, game.Game)
                {
                    Event = race.Course.Event,
                    Items = items,
                    Bar = race.Threshold,
                    Total = race.Player.ItemsAt(Now),
                };
            }
        );
        if (award == null)
            return;
        Send(game.Player, "R2", award, award.Items);
        // The game may have brought the player over the finish.
        Send(game.Player, "R1", Describe(game.Player));
    }

    private object[] Describe(long player) =>
        Do(
            player,
            (_, progress) =>
            {
                var (now, race) = (Now, progress.Race);
                // Already true during the rest, since the invitation outlasts it; the reply then
                // gives the end of the rest as the moment to wait for.
                var isInvited = race == null && now < progress.InvitedUntil;
                // The order is fixed: PlanNames in the HTTP part names these values by position.
                return new object[]
                {
                    Ok,
                    progress.Finished,
                    // When an invitation to the winners' race runs out, a usual race can be joined.
                    now < progress.Next
                        ? progress.Next.ToUnixTimeSeconds()
                    : isInvited ? progress.InvitedUntil.ToUnixTimeSeconds()
                    : 0,
                    race == null ? 0 : EndOf(race),
                    progress.StateAt(now),
                    isInvited || progress.IsWinnersRace ? 1 : 0,
                    QuillmarMessages.Group(
                        new[] { Looks, Looks, Looks, Looks },
                        new[] { $"{Looks}-icon", $"{Looks}-icon", $"{Looks}-button", $"{Looks}-button" }
                    ),
                    isInvited ? progress.InvitedUntil.ToUnixTimeSeconds() : 0,
                };
            }
        );

    private object[] DescribeTables(long player, Feed feed)
    {
        // Without a race, the tables are described as for won games.
        var (number, counted) = Do(
            player,
            (_, progress) => (progress.Finished, progress.Race?.Course.Event ?? GameEvents.Win)
        );
        return [Ok, number, new TableRewards(counted, [1, 1, 1]).Describe(feed)];
    }

    /// <summary>Describes the race. The client animates each racer from where the player saw them last.</summary>
    private object[] Look(long player)
    {
        var account = Store.Do(work => Accounts.Read(work, player));
        return Do(player, (_, progress) => progress.Race is { } race ? Describe(race, account) : [NoPlan]);
    }

    private object[] Join(long player)
    {
        var account = Store.Do(work => Accounts.Read(work, player));
        return Do(
            player,
            (_, progress) =>
            {
                // Joining again during a race changes nothing and returns the same race. During
                // the rest, or while a prize waits, the reply is NoPlan.
                if (progress.StateAt(Now) == RaceProgress.Open)
                    Begin(progress, account);
                return progress.StateAt(Now) == RaceProgress.Running ? Describe(progress.Race!, account) : [NoPlan];
            }
        );
    }

    private void Begin(RaceProgress progress, Account player)
    {
        // Otherwise Collect would repeat the old prize at the end of this race instead of paying
        // the new one.
        progress.LastPrize = null;
        progress.IsWinnersRace = Now < progress.InvitedUntil;
        // With 3 courses and 7 finished races, 7 % 3 picks the course at index 1. A winners' race
        // also raises Finished, so it takes the turn of the course that it replaces.
        var course = progress.IsWinnersRace ? plan.Winners : plan.Courses[progress.Finished % plan.Courses.Length];
        progress.Race = Race.Begin(
            plan,
            course,
            (UsualStake(player), player.PrizeMeasure),
            Rival.Draw(course.Rivals.Length, player.Avatar, Chance),
            Now,
            Chance
        );
    }

    private object[] Describe(Race race, Account player)
    {
        // Once the race is over, items and places stay as they were at the decision, however late
        // the player looks.
        var now = race.IsOver(Now) ? race.Decision : Now;
        // Indexed like Racers, where the player comes first and the rivals follow.
        var places = race.PlacesAt(now);
        return
        [
            Ok,
            race.IsOver(Now) ? RaceProgress.Over : RaceProgress.Running,
            race.Course.Event,
            EndOf(race),
            race.Racers.Select((racer, lane) => Describe(racer, places[lane])).ToArray(),
            race.Threshold,
            QuillmarMessages.Group(race.Course.Played, race.Course.Won),
        ];

        CompositeParam Describe(Racer racer, int place)
        {
            var (before, items) = (racer.Seen, racer.ItemsAt(now));
            // Do stores this, so the next look starts its animation here. The old value has to be
            // read first.
            racer.Seen = items;
            return QuillmarMessages.Group(
                racer.Rival?.Name ?? player.Nickname,
                "",
                racer.Rival?.Avatar ?? player.Avatar,
                items,
                before,
                place,
                Good.List(race.PrizeOf(racer, place, Now) ?? [])
            );
        }
    }

    /// <summary>Pays the prize of a race once, and repeats the reply for a client that missed it.</summary>
    private object[] Collect(long player, MMessage request)
    {
        // The client says which prize it expects: one for a place, or the consolation.
        var isWinner = request.GetInt(0) == WinnersPrize;
        return Do(
            player,
            (goods, progress) =>
            {
                // Comes before the check of the state, because paying has already removed the race
                // and the state is no longer Over.
                if (progress.LastPrize is { } last && last.IsWinners == isWinner)
                    return Describe(last);
                if (progress.StateAt(Now) != RaceProgress.Over)
                    return [NoPlan];
                var race = progress.Race!;
                // Taken at the decision and not now, so that waiting to collect can't change the
                // place.
                var place = race.PlacesAt(race.Decision)[0];
                var prize = race.PrizeOf(race.Player, place, Now);
                // A request for the wrong kind of prize is refused before anything is paid, and
                // the race stays to be collected.
                if (isWinner != (prize != null))
                    return [NoPlan];
                var paid = prize ?? race.Consolation;
                goods.Give(paid);
                // First place in a usual race brings an invitation; winning the winners' race
                // doesn't bring another. The argument is worked out before Finish resets
                // IsWinnersRace.
                Finish(progress, isInvited: isWinner && place == 1 && !progress.IsWinnersRace);
                // Stored in the same transaction as the goods, so a payment and its record can't
                // come apart.
                return Describe(progress.LastPrize = new(isWinner, paid));

                object[] Describe(PaidPrize prize) => [Ok, goods.Count(Good.Coins), Good.List(prize.Goods)];
            }
        );
    }

    private void Finish(RaceProgress progress, bool isInvited)
    {
        (progress.Race, progress.IsWinnersRace) = (null, false);
        progress.Finished++;
        // With a rest of 30 minutes and an invitation of 2 hours, a prize collected at 12:00 sets
        // Next to 12:30 and InvitedUntil to 14:30. Without an invitation the default, long past,
        // leads to a usual race.
        progress.Next = Now.AddMinutes(plan.RestMinutes);
        progress.InvitedUntil = isInvited ? progress.Next.AddHours(plan.InvitationHours) : default;
    }

    /// <summary>The stake at which the player's games are expected, as in the table that the lobby recommends.</summary>
    private long UsualStake(Account player) =>
        Math.Min(player.Measure, _tables.Suiting(player.Level, player.Coins).Bet);

    /// <summary>
    /// A race that rivals decide early ends for the client at that moment, not at its planned end.
    /// </summary>
    private long EndOf(Race race) => (race.IsOver(Now) ? race.Decision : race.End).ToUnixTimeSeconds();
}
