/*
 * Answers T7 with one row for each tournament and LV with the cups for finals won or lost. Both
 * read the player's tournament record from the store at each request, so a final added by the
 * testing methods below shows in the next answer.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tournaments;

/// <summary>Tells players what they have won in tournaments: rings for winning the same one often, and a cup for each final.</summary>
public sealed class TrophyDesk(Store store, Tables tables, IReadOnlyList<Tournament> tournaments) : Capability
{
    private const string Cheat = "XT";

    public override void Register(CommandTable commands)
    {
        commands.Add("T7", SendTrophies);
        commands.Add("LV", SendCups);
    }

    private void SendTrophies(Session session, MMessage request)
    {
        var record = Read(session.PlayerId);
        session.Send("T7", tournaments.Select(tournament => Describe(tournament, record)));
    }

    private void SendCups(Session session, MMessage request)
    {
        var record = Read(session.PlayerId);
        // Gold rows come before silver ones. They count stored finals only, without the head start
        // that StepsOf and RingsOf add for the server's own opponents.
        session.Send(
            "LV",
            new CompositeParam
            {
                Params = [.. Cups(Cup.Gold, "t_g", record.Wins), .. Cups(Cup.Silver, "t_s", record.Seconds)],
            }
        );
    }

    private CompositeParam Describe(Tournament tournament, TournamentRecord record)
    {
        // Without a matching room the default entry has a null Item; the row then carries 0 and
        // the tournament's city. Otherwise rooms count from 1, so the first is sent as 1.
        var room = tables.Rooms.Index().FirstOrDefault(entry => tournament.IsIn(entry.Item));
        // With 5 wins for a ring, 12 wins give 2 steps and 2 rings.
        return QuillmarMessages.Group(
            tournament.Id,
            room.Item is null ? 0 : room.Index + 1,
            room.Item?.Name ?? tournament.City,
            tournament.Name,
            tournament.Level,
            tournament.IsSeries ? tournament.Final.MatchTo : tournament.Final.Sets,
            tournament.WinsForRing,
            record.StepsOf(tournament),
            record.RingsOf(tournament),
            false // closed
        );
    }

    private IEnumerable<Param> Cups(Cup cup, string type, Dictionary<int, int> finals) =>
        from tournament in tournaments
        let quantity = finals.GetValueOrDefault(tournament.Id)
        where quantity > 0
        select QuillmarMessages.Group((int)cup, type, tournament.Name, (int)cup, quantity);

    private TournamentRecord Read(long player) => store.Do(work => TournamentRecord.Read(work, player));

    /// <summary>Adds a won final to the player's record, for testing.</summary>
    /// <param name="number">The tournament's place in the list of all tournaments, counted from 1.</param>
    [Cheat(Cheat, 0)]
    private void WinFinal(long player, int number) => Change(player, number, record => record.Wins);

    [Cheat(Cheat, 1)]
    private void LoseFinal(long player, int number) => Change(player, number, record => record.Seconds);

    private void Change(long player, int number, Func<TournamentRecord, Dictionary<int, int>> finals)
    {
        // Numbers out of range are moved to the nearest end: among 8 tournaments, 0 means the
        // first and 99 the last.
        var id = tournaments[Math.Clamp(number, 1, tournaments.Count) - 1].Id;
        // The dictionary is picked inside the transaction, from the very record that is then
        // written.
        store.Do(work => TournamentRecord.Change(work, player, record => TournamentRecord.Count(finals(record), id)));
    }
}
