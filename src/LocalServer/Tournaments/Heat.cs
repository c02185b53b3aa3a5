using Kestrune.Wire;

namespace Kestrune.LocalServer.Tournaments;

/// <summary>
/// A running round of a tournament: gathers its players, draws the pairs, lets them play set by set, and pays the prizes.
/// Everything runs under the lock of the hall.
/// </summary>
internal sealed class Heat : IGameHost
{
    private static readonly TimeSpan Retry = TimeSpan.FromSeconds(5);

    private readonly Hall _hall;
    private HeatState _state;
    private readonly Alarm _alarm;

    /// <summary>The running games, by the place in the pyramid for which they are played.</summary>
    private readonly Dictionary<int, Match> _games = [];

    public Heat(Hall hall, HeatState state, Tournament tournament)
    {
        (_hall, _state, Tournament) = (hall, state, tournament);
        Round = tournament.Rounds.First(round => round.Id == state.Round);
        Table = Round.TableOf(tournament);
        _alarm = new(hall.Matches.Time, hall.Gate, hall.Matches.Log);
    }

    public Tournament Tournament { get; }

    public Round Round { get; }

    public Stage Stage => _state.Stage;

    public long Id => _state.Id;

    public Lock Gate => _hall.Gate;

    public Table Table { get; }

    public int MatchTo => Round.MatchTo;

    public IReadOnlyList<Seat> Players => _state.Players;

    /// <summary>
    /// The places of the tournament's pyramid, from the winner's down. Each has a player, a game that is played for it, or
    /// nothing yet.
    /// </summary>
    public IEnumerable<(Seat? Player, Match? Game)> Pyramid =>
        Enumerable
            .Range(1, Math.Max(0, _state.Places.Length - 1))
            .Select(place =>
                (
                    _state.Places[place] is var index and not HeatState.Open ? _state.Players[index] : null,
                    _games.GetValueOrDefault(place)
                )
            );

    public bool IsOver => _state.Places.Length > 1 && _state.Places[1] != HeatState.Open;

    public bool HasRoomFor(long player) =>
        Stage == Stage.Waiting
        && Players.Count < Round.Players
        && Players.All(other => !other.IsPerson || _hall.Matches.MayPlayFor(Round.BuyIn, player, other.Card.Id));

    /// <summary>The player's seat; null if the player isn't in this round or has lost.</summary>
    public Seat? Find(long player)
    {
        var index = IndexOf(player);
        return index >= 0 && IsIn(index) ? Players[index] : null;
    }

    public Match? FindGame(long id) => _games.Values.FirstOrDefault(match => match.Id == id);

    /// <summary>Ends a player's watching of any game of this round.</summary>
    public void Unwatch(long player)
    {
        foreach (var match in _games.Values)
            match.Unwatch(player);
    }

    /// <summary>Runs a transaction that also changes the round. If it fails, the round stays as it was.</summary>
    public T Do<T>(Func<Transaction, T> work)
    {
        var before = _state.Copy();
        try
        {
            return _hall.Store.Do(work);
        }
        catch
        {
            _state = before;
            throw;
        }
    }

    /// <summary>Adds a player, within the transaction that takes the buy-in.</summary>
    public void Add(Transaction work, Seat seat)
    {
        Add(seat);
        Keep(work);
    }

    /// <summary>
    /// Removes a player, within the transaction that gives back the buy-in. When the place is filled again, the countdown starts
    /// anew.
    /// </summary>
    public void Remove(Transaction work, Seat seat)
    {
        _state.Players.Remove(seat);
        _state.Stage = Stage.Waiting;
        if (Players.Any(player => player.IsPerson))
            Keep(work);
        else
            work.Delete(HeatState.Kind, Id);
    }

    /// <summary>
    /// Gives the seat of a player who leaves outside a game to one of the server's own opponents. Whoever has reached the round's
    /// last game comes second.
    /// </summary>
    /// <returns>The coins that the player gets.</returns>
    public int Leave(Transaction work, Seat seat)
    {
        var index = _state.Players.IndexOf(seat);
        _state.Players[index] = Opponent(work);
        Keep(work);
        if (_state.Places.Length <= 3 || !_state.Places.AsSpan(2, 2).Contains(index))
            return 0;
        NoteSecond(work, seat);
        return Round.Second;
    }

    /// <summary>
    /// Adds a cup for the second place to the player's record, if this is the tournament's last round and has a prize for that
    /// place. A match of two has none: its loser would get a cup without having won anything.
    /// </summary>
    public void NoteSecond(Transaction work, Seat seat)
    {
        if (Round == Tournament.Final && Round.Second > 0)
            TournamentRecord.Change(
                work,
                seat.Card.Id,
                record => TournamentRecord.Count(record.Seconds, Tournament.Id)
            );
    }

    /// <summary>Tells the players how the round stands, or closes it if no person is left in it.</summary>
    public void Continue()
    {
        if (!CloseWithoutPersons())
            TellStage();
    }

    /// <summary>
    /// Tells the players how the round stands, and begins the next step or sets the timer for it. Closes the round instead if
    /// no person is left in it.
    /// </summary>
    public void Go()
    {
        if (CloseWithoutPersons())
            return;
        TellStage();
        var pace = _hall.Matches.Pace;
        if (Stage == Stage.Waiting)
            _alarm.Set(pace.Join.Pick(Random.Shared), Fill);
        else if (Stage == Stage.Full)
            _alarm.Set(TimeSpan.FromSeconds(pace.Countdown), Draw);
        else if (Stage == Stage.Playing)
            PlaySet();
        else
            _alarm.Set(TimeSpan.FromSeconds(pace.BetweenSets), PlaySet);
    }

    public void Stop()
    {
        _alarm.Clear();
        foreach (var match in _games.Values)
            match.Stop();
    }

    public void TakeUp(Match match)
    {
        var (one, other) = (IndexOf(match.Seats[0].Card.Id), IndexOf(match.Seats[1].Card.Id));
        _games[OpenPlaces().First(place => Below(place).Order().SequenceEqual(new[] { one, other }.Order()))] = match;
    }

    public void End(Match match, GameResult result, Action<Settled, Settled> tell)
    {
        var place = _games.First(game => game.Value == match).Key;
        var (winner, loser) = (match.Seat(result.Winner), match.Seat(result.Winner.Other()));
        var winnings = Pay(match, result, place, tell);
        GameMessages.TellLevel(winner, winnings.Winner);
        GameMessages.TellLevel(loser, winnings.Loser);
        // Clients show the winner's new place, so they are told of it before the result.
        if (!IsOver && Stage == Stage.Between)
            Go();
        else if (!IsOver)
            Continue();
        var setsLeft = (int)Math.Log2(place);
        var asWinner = TournamentMessages.End(this, match, result, winnings, setsLeft);
        TellEnd(match, result.Winner, asWinner);
        match.TellWatchers("T6", asWinner);
        // With sets left, the loser's client wouldn't take over the new coins and experience.
        TellEnd(match, result.Winner.Other(), TournamentMessages.End(this, match, result, winnings, setsLeft: 0));
        if (IsOver)
            Close();
    }

    private void TellEnd(Match match, Side side, object[] end)
    {
        var seat = match.Seat(side);
        if (seat.IsPerson && (IsOver || Find(seat.Card.Id) is null))
            KeepEnd(match, side, [.. end, (int)side]);
        seat.Send("T6", end);
    }

    /// <summary>
    /// Keeps the message about the end of a player's tournament, since the connection may be lost. The tournament is kept with it,
    /// for a program that is started again.
    /// </summary>
    private void KeepEnd(Match match, Side side, object[] end)
    {
        var seat = match.Seat(side);
        try
        {
            var record = _hall.Store.Do(work => TournamentRecord.Read(work, seat.Card.Id));
            var tournament = TournamentMessages.Rejoin(this, seat, record, [], _hall.Matches.Pace, isOut: true);
            _hall.Matches.KeepResult(
                seat,
                match.Seat(side.Other()),
                match.Id,
                [QuillmarMessages.Create("T9", tournament), QuillmarMessages.Create("T6", end)]
            );
        }
        catch (IOException error)
        {
            _hall.Matches.Log($"The end of round {Id} can't be kept: {error.Message}");
        }
    }

    private Winnings Pay(Match match, GameResult result, int place, Action<Settled, Settled> tell)
    {
        var winnings = Do(work =>
        {
            if (IsDecided(match, result))
                _state.Places[place] = IndexOf(match.Seat(result.Winner).Card.Id);
            _state.Stage = _games.Count == 1 ? Stage.Between : Stage.Playing;
            return Winnings.Pay(work, this, match, result, isFinal: IsOver, _hall.Matches.Time.GetUtcNow(), tell);
        });
        _games.Remove(place);
        return winnings;
    }

    public void Keep(Transaction work) => work.Write(HeatState.Kind, Id, _state);

    /// <summary>The experience that all games of the round have brought a player.</summary>
    /// <param name="experience">What the player has now. Their card shows what they had when they entered.</param>
    public int Earned(Seat seat, double experience) =>
        (int)(experience - Players[IndexOf(seat.Card.Id)].Card.Experience);

    /// <summary>The player's points in the match; 0 in a knock-out.</summary>
    public int PointsOf(Seat seat) => Tournament.IsSeries ? _state.Points[IndexOf(seat.Card.Id)] : 0;

    /// <summary>
    /// Returns whether a finished game decides who goes on in the tournament. In a match, the game's points are counted first.
    /// </summary>
    private bool IsDecided(Match match, GameResult result)
    {
        if (!Tournament.IsSeries)
            return true;
        var winner = IndexOf(match.Seat(result.Winner).Card.Id);
        // Points beyond those that win the match don't count.
        _state.Points[winner] = Math.Min(_state.Points[winner] + (int)match.Game.Rules.Coins(result), Round.MatchTo);
        return match.IsForfeited || _state.Points[winner] >= Round.MatchTo;
    }

    private void Fill()
    {
        try
        {
            Do(work =>
            {
                Add(work, Opponent(work));
                return true;
            });
        }
        catch (IOException error)
        {
            _hall.Matches.Log($"Nobody can join round {Id} yet: {error.Message}");
            _alarm.Set(Retry, Fill);
            return;
        }
        Go();
    }

    private void Add(Seat seat)
    {
        _state.Players.Add(seat);
        if (Players.Count == Round.Players)
            _state.Stage = Stage.Full;
    }

    private void Draw()
    {
        var order = Enumerable.Range(0, Round.Players).ToArray();
        Random.Shared.Shuffle(order);
        _state.Places = [.. Enumerable.Repeat(HeatState.Open, Round.Players), .. order];
        _state.Stage = Stage.Drawn;
        Save();
        Go();
    }

    /// <summary>
    /// Starts the games of the present set that aren't running. After a restart, some of its games may be over and others not.
    /// </summary>
    private void PlaySet()
    {
        _state.Stage = Stage.Playing;
        Save();
        try
        {
            var set = int.Log2(OpenPlaces().Last());
            foreach (var place in OpenPlaces().Where(place => int.Log2(place) == set && !_games.ContainsKey(place)))
            {
                var pair = Below(place);
                _games.Add(place, _hall.Matches.Start(this, SitDown(Players[pair[0]]), SitDown(Players[pair[1]])));
            }
        }
        catch (IOException error)
        {
            _hall.Matches.Log($"The games of round {Id} can't begin yet: {error.Message}");
            _alarm.Set(Retry, PlaySet);
        }
        TellStage();
    }

    private Seat SitDown(Seat seat)
    {
        var place = seat.ForNextGame(_hall.Matches.Card(seat));
        place.Wins = PointsOf(seat);
        return place;
    }

    private IEnumerable<int> OpenPlaces() =>
        Enumerable.Range(1, _state.Places.Length / 2 - 1).Where(place => _state.Places[place] == HeatState.Open);

    private int[] Below(int place) => _state.Places[(2 * place)..(2 * place + 2)];

    private int IndexOf(long player) => _state.Players.FindIndex(seat => seat.Card.Id == player);

    private bool IsIn(int index)
    {
        var highest = Array.IndexOf(_state.Places, index, Math.Min(1, _state.Places.Length));
        return highest < 2 || _state.Places[highest / 2] == HeatState.Open;
    }

    private Seat Opponent(Transaction work)
    {
        var known = Players.Select(player => player.Card.Id).ToHashSet();
        var faces = Players.Select(player => player.Card.Avatar).ToHashSet();
        var table = Table with { Bet = Math.Max(Round.BuyIn, Round.Second / 2) };
        var persona = Persona
            .All.Where(persona => !known.Contains(persona.Id))
            .OrderBy(persona => faces.Contains(persona.Avatar))
            .ThenBy(persona => Opponents.StartLevel(persona) < Tournament.Level)
            .ThenBy(persona => !persona.IsAt(table))
            .ThenBy(_ => Random.Shared.Next())
            .First();
        return Opponents.SitDown(work, persona, table, _hall.Matches.Time.GetUtcNow());
    }

    private void TellStage()
    {
        foreach (var seat in Players.Where((_, index) => IsIn(index)))
            seat.Send("T4", Id, TournamentMessages.Letter(Stage), TournamentMessages.Stand(this));
    }

    /// <summary>Closes a round in which only the server's own opponents are left.</summary>
    private bool CloseWithoutPersons()
    {
        if (Players.Where((_, index) => IsIn(index)).Any(seat => seat.IsPerson))
            return false;
        Close();
        return true;
    }

    private void Close()
    {
        Stop();
        _hall.Heats.Remove(this);
        try
        {
            _hall.Store.Do(work =>
            {
                work.Delete(HeatState.Kind, Id);
                foreach (var match in _games.Values)
                    work.Delete(SavedMatch.Kind, match.Id);
            });
        }
        catch (IOException error)
        {
            // The round is then closed when the server starts again.
            _hall.Matches.Log($"Round {Id} is still kept: {error.Message}");
        }
    }

    /// <summary>Stores the round. If the disk fails, the round goes on without being stored.</summary>
    private void Save()
    {
        try
        {
            _hall.Store.Do(Keep);
        }
        catch (IOException error)
        {
            _hall.Matches.Log($"Round {Id} can't be kept: {error.Message}");
        }
    }
}
