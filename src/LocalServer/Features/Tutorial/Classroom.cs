namespace Kestrune.LocalServer.Features;

/// <summary>Hosts the games of one lesson, and notes which players have completed it.</summary>
internal sealed class Classroom(TutorialDesk desk, Lesson lesson, Table table) : IGameHost
{
    /// <summary>The classroom's id as a host. It is negative, so that it differs from the ids of all tournaments.</summary>
    public long Id => -table.Id;

    public Lock Gate { get; } = new();

    public Table Table => table;

    public Lesson Lesson => lesson;

    public void TakeUp(Match match) { }

    /// <summary>The opponent in the five lessons; null in the other games for newcomers, which have usual opponents.</summary>
    public Persona? Teacher => lesson.Course == Lesson.Onboarding ? Persona.Teacher : null;

    public void End(Match match, GameResult result, Action<Settled, Settled> tell)
    {
        var (winner, loser) = (match.Seat(result.Winner), match.Seat(result.Winner.Other()));
        var settled = desk.Settle(match, lesson, winner, loser, tell);
        foreach (var seat in match.Seats.Where(seat => seat.IsPerson))
            desk.TellStage(seat);
        GameMessages.TellLevel(winner, settled.Winner);
        match.TellBoth("G5", GameMessages.End(match, result, (settled.Winner, []), (settled.Loser, []), []));
    }
}
