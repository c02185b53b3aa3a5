/*
 * Handles a player's whole dealings with tournament rounds, from the look before entering to the
 * entry, the games and the way out. Register ties the command codes to private handlers, which
 * find the player's heat in the hall, change it in a store transaction and send an answer under
 * the same code. Handlers that touch heats hold the hall's gate throughout, and entering a round
 * takes the matchmaker's gate before it. The constructor rebuilds saved heats without starting
 * them; Resume does that once their games are loaded.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tournaments;

/// <summary>Answers the requests to see a tournament, to enter and to leave it, and to watch its games.</summary>
public sealed class TournamentDesk : Capability
{
    private const int Fine = 0;

    // The statuses for entering a round.
    private const int TooFewCoins = 1;
    /// <summary>
    /// Covers both a level below the tournament's and a missing ticket.
    /// </summary>
    private const int NotAdmitted = 2;
    /// <summary>
    /// Sent when the matchmaker doesn't call the player free; the account isn't even read then.
    /// </summary>
    private const int StillPlaying = 3;

    // The statuses for cancelling the entry.
    private const int HasBegun = 1;
    private const int NotIn = 2;

    private readonly Store _store;
    private readonly Matches _matches;
    private readonly Matchmaker _matchmaker;
    private readonly IReadOnlyList<Tournament> _tournaments;
    /// <summary>
    /// Holds the list of heats, and the gate that handlers lock before they search or change that
    /// list.
    /// </summary>
    private readonly Hall _hall;

    internal TournamentDesk(Store store, Matches matches, Matchmaker matchmaker, IReadOnlyList<Tournament> tournaments)
    {
        (_store, _matches, _matchmaker, _tournaments) = (store, matches, matchmaker, tournaments);
        _hall = new(store, matches);
        // A saved heat comes back only if its tournament and its round are both still in the given
        // list; others are passed over, and their states aren't deleted here.
        foreach (var state in store.Do(work => work.ReadAll<HeatState>(HeatState.Kind)))
            if (
                tournaments.FirstOrDefault(one => one.Id == state.Tournament) is { } tournament
                && tournament.Rounds.Any(round => round.Id == state.Round)
            )
                _hall.Heats.Add(new Heat(_hall, state, tournament));
    }

    public override void Register(CommandTable commands)
    {
        commands.Add("T1", Describe);
        commands.Add("T2", BuyIn);
        commands.Add("T3", CancelBuyIn);
        commands.Add("T5", TellPips);
        commands.Add("T8", Quit);
        commands.Add("T9", Rejoin);
        commands.Add("G9", Watch);
    }

    public override long RunningTournament(long playerId)
    {
        // The answer is 0 for a player who has no seat in a heat.
        lock (_hall.Gate)
            return FindHeat(playerId)?.Tournament.Id ?? 0;
    }

    public override void OnEnter(Session session) => Forget(session, isNew: true);

    public override void OnLeave(Session session) => Forget(session, isNew: false);

    public override void Stop()
    {
        lock (_hall.Gate)
            _hall.Heats.ForEach(heat => heat.Stop());
    }

    internal IGameHost? FindHost(long heat) => _hall.Heats.Find(one => one.Id == heat);

    /// <summary>Continues the rounds that were running when the server stopped. Their games have to be loaded before.</summary>
    internal void Resume()
    {
        // The loop runs over a copy, because a change to the hall's own list during the loop would
        // make the enumeration throw.
        lock (_hall.Gate)
            foreach (var heat in _hall.Heats.ToList())
                heat.Go();
    }

    private void Describe(Session session, MMessage request)
    {
        var tournament = Find(request.GetInt(0));
        var (record, champions) = Read(tournament, session.PlayerId);
        session.Send("T1", TournamentMessages.Describe(tournament, record, champions));
    }

    private void BuyIn(Session session, MMessage request)
    {
        var tournament = Find(request.GetInt(0));
        var round =
            tournament.Rounds.FirstOrDefault(round => round.Id == request.GetInt(1))
            ?? throw new FormatException("There is no such round.");
        // The matchmaker's gate is held from the question whether the player is free until the
        // seat is taken, so that nothing else under this gate can place the player in between.
        // Code that needs both gates must take this one before the hall's, or two threads could
        // block each other.
        lock (_matchmaker.Gate)
        {
            _matchmaker.Forget(session.PlayerId);
            BuyIn(session, tournament, round, _matchmaker.Free(session.PlayerId));
        }
    }

    private void BuyIn(Session session, Tournament tournament, Round round, bool isFree)
    {
        lock (_hall.Gate)
        {
            // The session can close while this waits for the gates. If OnLeave had already run and
            // found no seat, nothing would clear the closed session from a seat given now.
            if (session.IsClosed)
                return;
            // A new heat stays out of the hall's list until the entry has succeeded, so a refused
            // player leaves no empty heat there.
            var heat =
                _hall.Heats.Find(one => one.Round == round && one.HasRoomFor(session.PlayerId))
                ?? new Heat(_hall, NewHeat(tournament, round), tournament);
            var (status, coins) = isFree ? Take(session, tournament, round, heat) : (StillPlaying, 0);
            var pace = _matches.Pace;
            // Refusals are answered here too. The last value names the tournament that keeps the
            // player busy, and is 0 for other statuses or when the player has no seat.
            session.Send(
                "T2",
                round.Id,
                status,
                heat.Id,
                pace.Countdown,
                pace.BetweenSets,
                coins,
                _matches.FindRunning(session.PlayerId)?.Id ?? 0,
                status == StillPlaying ? FindHeat(session.PlayerId)?.Tournament.Id ?? 0 : 0
            );
            if (status != Fine)
                return;
            // A heat found above is in the list already; only a new one has to be added, and
            // before Go runs.
            if (!_hall.Heats.Contains(heat))
                _hall.Heats.Add(heat);
            heat.Go();
        }
    }

    /// <summary>Adds a player to a round, and takes the coins or the ticket that it costs.</summary>
    private static (int Status, long Coins) Take(Session session, Tournament tournament, Round round, Heat heat) =>
        heat.Do(work =>
        {
            var account = Accounts.Read(work, session.PlayerId);
            var tickets = TournamentRecord.Read(work, account.Id).Tickets.GetValueOrDefault(round.Id);
            // Both refusals come before the first write, so they leave account, record and heat as
            // they were.
            if (account.Level < tournament.Level || round.TakesTicket && tickets == 0)
                return (NotAdmitted, account.Coins);
            // The coins are checked and taken in rounds with a ticket too, so such a round costs
            // no coins only if its buy-in is 0. Having exactly the buy-in is enough.
            if (account.Coins < round.BuyIn)
                return (TooFewCoins, account.Coins);
            // The changed account replaces the one read before, so that the card and the answer
            // show the balance after paying: 500 coins less a buy-in of 200 give 300.
            account = Accounts.Change(work, account.Id, player => player.Coins -= round.BuyIn);
            TournamentRecord.Change(
                work,
                account.Id,
                record =>
                {
                    record.Played++;
                    // The check above has shown that the ticket exists; without it the indexer
                    // would throw for a missing key.
                    if (round.TakesTicket)
                        record.Tickets[round.Id]--;
                }
            );
            heat.Add(
                work,
                new()
                {
                    Card = PlayerCard.Of(account),
                    Dice = account.Dice,
                    Session = session,
                }
            );
            return (Fine, account.Coins);
        });

    private void CancelBuyIn(Session session, MMessage request)
    {
        lock (_hall.Gate)
        {
            var heat = FindHeat(session.PlayerId);
            // The pattern also fails for null, so this branch serves players without a seat as
            // well as those whose round is past waiting.
            if (heat is not { Stage: Stage.Waiting or Stage.Full })
            {
                session.Send("T3", 0, heat is null ? NotIn : HasBegun, 0);
                return;
            }
            // Undoes Take step by step in one transaction: the seat, the count of rounds played,
            // the ticket and the coins. Whatever Take comes to charge has to be given back here.
            var coins = heat.Do(work =>
            {
                heat.Remove(work, heat.Find(session.PlayerId)!);
                TournamentRecord.Change(
                    work,
                    session.PlayerId,
                    record =>
                    {
                        record.Played--;
                        if (heat.Round.TakesTicket)
                            record.AddTicket(heat.Round);
                    }
                );
                return Accounts.Change(work, session.PlayerId, player => player.Coins += heat.Round.BuyIn).Coins;
            });
            session.Send("T3", 0, Fine, coins);
            heat.Go();
        }
    }

    private void TellPips(Session session, MMessage request)
    {
        lock (_hall.Gate)
        {
            // A player without a seat gets an empty list, and a place without a game counts 0
            // pips, which keeps the numbers in the pyramid's order.
            var pyramid = FindHeat(session.PlayerId)?.Pyramid ?? [];
            session.Send("T5", request.GetInt(0), pyramid.Select(place => place.Game?.PipsLeft ?? 0));
        }
    }

    private void Quit(Session session, MMessage request)
    {
        lock (_hall.Gate)
        {
            // Only a round that is past waiting can be quit; before that, T3 gives the seat back
            // along with its cost.
            if (FindHeat(session.PlayerId) is not { Stage: not (Stage.Waiting or Stage.Full) } heat)
            {
                session.Send("T8", 1, Loss(0));
                return;
            }
            var prize = 0;
            // With a game running, resigning the whole match ends the player's part, and the prize
            // in the answer stays 0. Otherwise the player leaves between games, and the coins that
            // Leave returns are credited in the same transaction.
            if (_matches.FindRunning(session.PlayerId) is { } match)
                match.Resign(session.PlayerId, isWholeMatch: true);
            else
            {
                heat.Unwatch(session.PlayerId);
                prize = heat.Do(work =>
                {
                    var coins = heat.Leave(work, heat.Find(session.PlayerId)!);
                    Accounts.Change(work, session.PlayerId, player => player.Coins += coins);
                    return coins;
                });
            }
            session.Send("T8", Fine, Loss(prize));
            heat.Continue();
        }

        CompositeParam Loss(int coins)
        {
            // Reads the account anew after the transaction above, so that the balance includes a
            // prize just credited.
            var account = _store.Do(work => Accounts.Read(work, session.PlayerId));
            return QuillmarMessages.Group(
                0, // side
                0, // sets
                0, // experience for it
                account.Experience,
                coins,
                0, // place
                account.Id,
                account.Coins
            );
        }
    }

    private void Rejoin(Session session, MMessage request)
    {
        lock (_hall.Gate)
        {
            // An empty T9 tells that the player has no seat in the tournament asked for.
            if (FindHeat(session.PlayerId) is not { } heat || heat.Tournament.Id != request.GetInt(0))
            {
                session.Send("T9");
                return;
            }
            var seat = heat.Find(session.PlayerId)!;
            // Forget clears the seat's session when a new connection enters; from here on the seat
            // belongs to this one.
            seat.Session = session;
            var (record, champions) = Read(heat.Tournament, session.PlayerId);
            session.Send("T9", TournamentMessages.Rejoin(heat, seat, record, champions, _matches.Pace));
        }
    }

    private void Watch(Session session, MMessage request)
    {
        var (game, begins) = (request.GetLong(0), request.GetInt(1) == 1);
        lock (_hall.Gate)
        {
            // Only games of the player's own heat can be found. A wish to watch an unknown game is
            // answered with 1 and 1, and the end of watching with 0 and 0.
            var match = FindHeat(session.PlayerId)?.FindGame(game);
            if (begins && match is not null)
                match.Watch(session);
            else
            {
                match?.Unwatch(session.PlayerId);
                session.Send("G9", game, begins ? 1 : 0, begins ? 1 : 0);
            }
        }
    }

    /// <summary>Stops sending news of a round to a connection that has ended or was replaced.</summary>
    private void Forget(Session session, bool isNew)
    {
        lock (_hall.Gate)
        {
            if (FindHeat(session.PlayerId) is not { } heat)
                return;
            var seat = heat.Find(session.PlayerId)!;
            // Compares the seat's session first, then that result with isNew. On entering, a seat
            // that already holds this session is kept and an older one is cleared. On leaving, the
            // seat is cleared only if it still holds this session, so a late end of an old
            // connection can't cut off its successor.
            if (seat.Session == session == isNew)
                return;
            seat.Session = null;
            heat.Unwatch(session.PlayerId);
        }
    }

    private HeatState NewHeat(Tournament tournament, Round round) =>
        new()
        {
            Id = _store.Do(work => work.Count("heats")),
            Tournament = tournament.Id,
            Round = round.Id,
            Stage = Stage.Waiting,
        };

    /// <summary>
    /// Callers rely on a heat returned here having a seat for the player, and use its Find without
    /// a null check while they hold the gate.
    /// </summary>
    private Heat? FindHeat(long player) => _hall.Heats.Find(heat => heat.Find(player) is not null);

    private Tournament Find(int id) =>
        _tournaments.FirstOrDefault(one => one.Id == id) ?? throw new FormatException($"There is no tournament {id}.");

    private (TournamentRecord, IReadOnlyList<Champion>) Read(Tournament tournament, long player) =>
        (_store.Do(work => TournamentRecord.Read(work, player)), Champions.Find(_store, tournament, player));
}
