using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Gives players a mission a day, lets games count for it, and pays what was won.</summary>
public sealed partial class MissionDesk(FeatureHost host) : FeatureDesk(host, "challenges"), IMessenger
{
    private const string Kind = "missions";

    // What a player can claim here with the message "B4".
    private const int Safe = 8;
    private const int ChallengePrize = 9;

    private const int NothingWon = 2;

    private const int ShowCurrentChallenge = 26;
    private const int GamesBetweenReminders = 5;

    private static readonly CompositeParam Nothing = new();

    private readonly MissionPlan _plan = MissionPlan.Load();
    private readonly Tables _tables = Tables.Load();

    /// <summary>
    /// Pays the prizes of earlier missions, except those of the last one, which the player can still collect. Clients show missions with
    /// waiting prizes one after the other, and today's only after them.
    /// </summary>
    public override void PayOwed(Transaction work, long player)
    {
        var missions = work.Read<List<Mission>>(Kind, player) ?? [];
        var today = Days.Of(work, player).Id;
        var owed = missions.Where(mission => mission.Id != today && mission.HasPrizes).SkipLast(1).ToArray();
        if (owed.Length == 0)
            return;
        foreach (var mission in owed)
            EndedPlans.Pay(
                new(work, player),
                Name,
                [.. mission.Challenges.SelectMany(challenge => Pay(mission, challenge.Id)), .. OpenSafe(mission)]
            );
        work.Write(Kind, player, missions);
    }

    public override void Register(CommandTable commands)
    {
        Answer(commands, "M1", (session, _) => SendPlan(session));
        Answer(commands, "B4", Collect, only: request => request.GetInt(0) is Safe or ChallengePrize);
    }

    /// <summary>Reminds players who are back in the lobby of their present challenge, after one game in five.</summary>
    void IMessenger.AddMessages(Transaction work, Account account, MessageReply reply)
    {
        if (
            account.Games.Played % GamesBetweenReminders == 0
            && reply.IsHeard(MessageReply.BackInLobby)
            && Tact.AllowsReminder(work, account)
            && IsOpenTo(work, account.Id)
            && FindRunning(work.Read<List<Mission>>(Kind, account.Id) ?? [])?.Current is not null
        )
        {
            reply.Decide(MessageReply.BackInLobby, ShowCurrentChallenge, []);
            Tact.HasSpoken(work, account.Id);
        }
    }

    protected override void SendPlan(Session session)
    {
        var missions = Do(session.PlayerId, (_, missions) => missions);
        // Clients show the first mission with a waiting prize. After a game that has won one today, an earlier day's would surprise.
        session.Send("M1", Enumerable.Reverse(missions).Select(Describe));
    }

    /// <summary>True, since a game that was given up early also ends a series of wins.</summary>
    protected override bool HearsOfHollowGames => true;

    /// <summary>True, since a challenge keeps its tables, even if the player can play for more later in the day.</summary>
    protected override bool CountsAnyStake => true;

    protected override IEnumerable<StartPart> OnStart(GameJoined game) =>
        Do<StartPart[]>(
            game.Player,
            (_, missions) =>
                missions[^1] is { Current: { } challenge } mission && challenge.Tables.Contains(game.Table.Id)
                    ?
                    [
                        new(StartGameField.PLAYER_MISSION_ID_IDX, mission.Id),
                        new(StartGameField.PLAYER_CHALLENGE_ID_IDX, challenge.Id),
                        new(StartGameField.PLAYER_CHALLENGE_VALUE_IDX, challenge.Count),
                    ]
                    : []
        );

    protected override IEnumerable<ResultPart> OnResult(GameFinished game) =>
        Store.Do<ResultPart[]>(work =>
        {
            var missions = work.Read<List<Mission>>(Kind, game.Player) ?? [];
            if (FindRunning(missions) is not { Current: { } challenge } running)
                return [];
            if (!challenge.Tables.Contains(game.Table.Id))
                return [];
            challenge.Take(game);
            work.Write(Kind, game.Player, missions);
            var status = (int)running.StatusAt(Now);
            var news = QuillmarMessages.Group(running.Id, challenge.Id, challenge.Count, status);
            return [new(EndGameField.MISSIONS_DATA_IDX, news, IsPrivate: true)];
        });

    /// <summary>
    /// The mission that the player has seen and that still runs; null for none. No new one is drawn: a game that ends after
    /// midnight mustn't count for a mission that the player hasn't seen.
    /// </summary>
    private Mission? FindRunning(List<Mission> missions) => missions.FindLast(mission => !mission.HasEndedAt(Now));

    /// <summary>Reads and changes a player's missions in one transaction; today's is the last one in the list.</summary>
    private T Do<T>(long player, Func<Belongings, List<Mission>, T> change) =>
        Store.Do(work =>
        {
            var missions = work.Read<List<Mission>>(Kind, player) ?? [];
            var day = Days.Of(work, player);
            // While the clock was wrong, today's mission may have been given to the player with other dates.
            var running =
                missions.Find(mission => mission.Id == day.Id) ?? _plan.Draw(day, _tables, Accounts.Read(work, player));
            missions =
            [
                .. missions
                    .Where(mission => mission.Id != day.Id && mission.HasPrizes)
                    .Select(mission => mission with { End = mission.End < day.Start ? mission.End : day.Start }),
                running with
                {
                    Start = day.Start,
                    End = day.End,
                },
            ];
            var result = change(new Belongings(work, player), missions);
            work.Write(Kind, player, missions);
            return result;
        });

    private void Collect(Session session, MMessage request)
    {
        var (what, ids) = (request.GetInt(0), request.GetComp(1));
        var (missionId, challengeId) = (ids.GetInt(0), ids.TryGetInt(1, 0));
        var (prize, coins) = Do(
            session.PlayerId,
            (goods, missions) =>
            {
                var mission = missions.Find(mission => mission.Id == missionId);
                var prize = what == Safe ? OpenSafe(mission) : Pay(mission, challengeId);
                goods.Give(prize);
                return (prize, goods.Count(Good.Coins));
            }
        );
        if (prize.Count == 0)
            session.Send("B4", NothingWon, what);
        else
            session.Send("B4", Ok, what, QuillmarMessages.Group(missionId, challengeId), Good.List(prize), coins);
    }

    private static List<Good> OpenSafe(Mission? mission)
    {
        if (mission is not { CanOpenSafe: true })
            return [];
        mission.IsPaid = true;
        return mission.Prize;
    }

    private static List<Good> Pay(Mission? mission, int challengeId)
    {
        if (
            mission?.Challenges.Find(challenge => challenge.Id == challengeId)
            is not { IsDone: true, IsPaid: false } won
        )
            return [];
        won.IsPaid = true;
        return won.Prize;
    }

    private CompositeParam Describe(Mission mission)
    {
        var status = mission.StatusAt(Now);
        return QuillmarMessages.Group(
            mission.Id,
            mission.Start.ToUnixTimeSeconds(),
            mission.End.ToUnixTimeSeconds(),
            mission.Name,
            Nothing, // prize in numbers
            status == MissionStatus.Active,
            mission.Challenges.Select(challenge => Describe(mission, challenge)),
            (int)status,
            Good.List(mission.Prize)
        );
    }

    private CompositeParam Describe(Mission mission, Challenge challenge) =>
        QuillmarMessages.Group(
            challenge.Id,
            (int)challenge.Task,
            challenge.Count,
            challenge.Total,
            challenge.Tables,
            Nothing, // prize in numbers
            challenge == mission.Current,
            _tables.Find(challenge.Tables[0])?.Bet ?? 0,
            "", // "or higher" follows from the tables
            Good.List(challenge.Prize),
            mission.StateOf(challenge)
        );
}
