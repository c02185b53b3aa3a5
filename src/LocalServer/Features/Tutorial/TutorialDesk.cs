using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Teaches newcomers: knows what each of them learns next, and hosts the lessons.</summary>
/// <param name="newcomers">The way to learn that is offered to players who have never played.</param>
public sealed class TutorialDesk(Store store, Tables tables, Sessions sessions, Teaching newcomers)
    : Capability,
        IGameFollower
{
    private const string Kind = "pupil";
    private const int PlanId = 1;
    private const int Ok = 0;
    private const int NoPlan = 1;
    private const int NotAssigned = 3;
    private const int Regular = 1;

    private readonly Course _course = Course.Load();
    private readonly Dictionary<int, Classroom> _rooms = [];

    public override void Register(CommandTable commands)
    {
        commands.Add("S1", (session, _) => SendPlan(session));
        commands.Add("S3", SendProgress);
        commands.Add("S4", PayPrize);
        commands.Add("S6", Skip);
        commands.Add("S7", Choose);
    }

    public override void OnLogin(Session session) => SendPlan(session);

    public void OnGame(GameNews news)
    {
        var isDone = false;
        if (news is GameFinished && Change(news.Player, pupil => isDone = pupil.PlayElsewhere()) is { } pupil && isDone)
            sessions.Send(news.Player, "S1", Describe(pupil));
    }

    /// <summary>Whether the player has been offered lessons and has played no other game yet.</summary>
    internal bool HasOnlyLearned(long player) =>
        store.Do(work => work.Read<Pupil>(Kind, player) is not null && Accounts.Read(work, player).Games.Played == 0);

    /// <summary>The classroom for a table; null when no lesson is played there.</summary>
    internal Classroom? FindRoom(Table table)
    {
        if (_course.Lessons.FirstOrDefault(lesson => lesson.Table == table.Id) is not { } lesson)
            return null;
        lock (_rooms)
            return _rooms.TryGetValue(table.Id, out var room) ? room : _rooms[table.Id] = new(this, lesson, table);
    }

    /// <summary>The classroom in which a stored game goes on; null for the id of any other host.</summary>
    internal IGameHost? FindHost(long id) => id < 0 && tables.Find((int)-id) is { } table ? FindRoom(table) : null;

    /// <summary>Ends a lesson. Players who win it get its coins and experience, but only once.</summary>
    internal (Settled Winner, Settled Loser) Settle(
        Match match,
        Lesson lesson,
        Seat winner,
        Seat loser,
        Action<Settled, Settled> tell
    ) =>
        store.Do(work =>
        {
            work.Delete(SavedMatch.Kind, match.Id);
            var settled = (Settle(work, winner, hasWon: true), Settle(work, loser, hasWon: false));
            tell(settled.Item1, settled.Item2);
            return settled;

            Settled Settle(Transaction work, Seat seat, bool hasWon)
            {
                if (!seat.IsPerson)
                    return new(seat.Card.Coins, 0, seat.Card.Experience, default, 0);
                // Players can repeat a lesson as often as they like, but are paid for it once.
                var isNew = false;
                if (work.Read<Pupil>(Kind, seat.Card.Id) is { } pupil)
                {
                    isNew = pupil.Learn(lesson, _course, hasWon);
                    work.Write(Kind, seat.Card.Id, pupil);
                }
                var (coins, experience) = hasWon && isNew ? (lesson.Coins, lesson.Experience) : (0, 0);
                var bonus = 0;
                var account = Accounts.Change(
                    work,
                    seat.Card.Id,
                    player =>
                    {
                        bonus = player.Learn(experience);
                        player.Coins += coins;
                    }
                );
                return new(account.Coins, coins, account.Experience, new(experience, 0, 0), bonus);
            }
        });

    /// <summary>
    /// Tells the player how far the lessons are completed. This comes before the game's result, with which the client shows it.
    /// </summary>
    internal void TellStage(Seat seat)
    {
        if (Find(seat.Card.Id) is { } pupil)
            seat.Send("S2", Ok, pupil.Status, pupil.Stage);
    }

    private void SendPlan(Session session)
    {
        if (Enrol(session.PlayerId) is not { IsDone: false } pupil)
            session.Send("S1", NotAssigned);
        else
            session.Send("S1", Describe(pupil));
    }

    private object[] Describe(Pupil pupil) =>
        [
            Ok,
            PlanId,
            _course.MaxLevel,
            pupil.Status,
            (int)pupil.Teaching,
            pupil.Stage,
            QuillmarMessages.Group(new[] { "tutorial", "tutorial" }, new[] { "tutorial-icon", "tutorial-button" }),
            _course.Onboarding,
        ];

    private void SendProgress(Session session, MMessage request)
    {
        // A player who has skipped the lessons and asks for them wants to go on.
        var pupil = Change(
            session.PlayerId,
            pupil => pupil.Status = pupil.Status == Pupil.Skipped ? Pupil.Learning : pupil.Status
        );
        if (pupil is null)
            session.Send("S3", NoPlan);
        else
            session.Send(
                "S3",
                Ok,
                pupil.Status,
                pupil.Stage,
                pupil.KnowsGame ? tables.Cheapest.Id : pupil.NextLesson(_course).Table,
                _course.MaxLevel,
                (int)pupil.Teaching
            );
    }

    private void PayPrize(Session session, MMessage request)
    {
        var coins = store.Do(work =>
        {
            if (work.Read<Pupil>(Kind, session.PlayerId) is not { Status: Pupil.Finished } pupil)
                return (long?)null;
            pupil.Status = Pupil.Paid;
            work.Write(Kind, session.PlayerId, pupil);
            new Belongings(work, session.PlayerId).Give(_course.Prize);
            return Accounts.Read(work, session.PlayerId).Coins;
        });
        if (coins is not { } balance)
        {
            session.Send("S4", NoPlan);
            return;
        }
        session.Send("S4", Ok, balance, Good.List(_course.Prize));
        // From now on, the player can repeat the lessons.
        SendPlan(session);
    }

    private void Skip(Session session, MMessage request)
    {
        var pupil = Change(
            session.PlayerId,
            pupil => pupil.Status = pupil.Status == Pupil.Learning ? Pupil.Skipped : pupil.Status
        );
        session.Send("S6", pupil?.Status == Pupil.Skipped ? Ok : NoPlan);
    }

    private void Choose(Session session, MMessage request)
    {
        var wish = request.GetInt(0) == Regular ? Teaching.Onboarding : Teaching.TwoGames;
        var pupil = Change(
            session.PlayerId,
            pupil =>
            {
                if (pupil.Teaching == Teaching.Choice)
                    (pupil.Teaching, pupil.KnowsGame) = (wish, wish == Teaching.TwoGames);
            }
        );
        if (pupil is null)
            session.Send("S7", NoPlan);
        else
            session.Send("S7", Ok, (int)pupil.Teaching);
    }

    [Cheat("SX", 0)]
    private void PurgePlan(long player) => SetTeaching(player, (int)Teaching.Choice);

    /// <summary>Sets the player's lesson from 1 to 5; 6 is the prize after them.</summary>
    [Cheat("SX", 1)]
    private void SetTier(long player, int tier) =>
        store.Do(work =>
            work.Write(
                Kind,
                player,
                new Pupil
                {
                    Teaching = Teaching.Onboarding,
                    Stage = Math.Clamp(tier, 1, 5),
                    Status = tier > 5 ? Pupil.Finished : Pupil.Learning,
                }
            )
        );

    /// <summary>
    /// Lets the player begin anew to learn the game, in the way that has this number in <see cref="Teaching"/>.
    /// </summary>
    [Cheat("SX", 2)]
    private void SetTeaching(long player, int way) =>
        store.Do(work =>
            work.Write(
                Kind,
                player,
                new Pupil { Teaching = Enum.IsDefined((Teaching)way) ? (Teaching)way : Teaching.Choice }
            )
        );

    private Pupil? Find(long player) => store.Do(work => work.Read<Pupil>(Kind, player));

    /// <summary>
    /// The player's progress in learning; null for players who get no lessons, such as those who have played before.
    /// </summary>
    private Pupil? Enrol(long player) =>
        store.Do(work =>
        {
            if (work.Read<Pupil>(Kind, player) is { } known)
                return known;
            var account = Accounts.Read(work, player);
            if (newcomers == Teaching.None || account.Games.Played > 0 || account.Level > 1)
                return null;
            var pupil = new Pupil { Teaching = newcomers };
            work.Write(Kind, player, pupil);
            return pupil;
        });

    private Pupil? Change(long player, Action<Pupil> change) =>
        store.Do(work =>
        {
            if (work.Read<Pupil>(Kind, player) is not { } pupil)
                return null;
            change(pupil);
            work.Write(Kind, player, pupil);
            return pupil;
        });
}
