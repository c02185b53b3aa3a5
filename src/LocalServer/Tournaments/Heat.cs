namespace Kestrune.LocalServer.Tournaments;

/// <summary>
/// A round that is being played: gathers its players, draws them, lets them play set by set, and pays everybody for his
/// place. Everything happens under the lock of the hall.
/// </summary>
internal sealed class Heat : IGameHost
{
    private static readonly TimeSpan Retry = TimeSpan.FromSeconds(5);

    private readonly Hall _hall;
    private HeatState _state;
    private readonly Alarm _alarm;

    /// <summary>The running games, by the place that their winner will take.</summary>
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

    /// <summary>What stands at a place of the pyramid, from 1 on: a player, a game for the place, or nothing yet.</summary>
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

    /// <summary>A player who may still win.</summary>
    public Seat? Find(long player)
    {
        var index = IndexOf(player);
        return index >= 0 && IsIn(index) ? Players[index] : null;
    }

    public Match? FindGame(long id) => _games.Values.FirstOrDefault(match => match.Id == id);

    /// <summary>Changes the round, and what players have paid for it or won in it: both or neither.</summary>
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

    /// <summary>Call it within the work that takes the buy-in.</summary>
    public void Add(Transaction work, Seat seat)
    {
        Add(seat);
        Keep(work);
    }

    /// <summary>Call it within the work that gives the buy-in back. The countdown starts anew when the place is filled.</summary>
    public void Remove(Transaction work, Seat seat)
    {
        _state.Players.Remove(seat);
        _state.Stage = Stage.Waiting;
        if (Players.Any(player => player.IsPerson))
            Keep(work);
        else
            work.Delete(HeatState.Kind, Id);
    }

    /// <summary>Somebody else goes on for a player who leaves between two games.</summary>
    public void Replace(Transaction work, Seat seat)
    {
        _state.Players[_state.Players.IndexOf(seat)] = Opponent(work);
        Keep(work);
    }

    /// <summary>A player has left after the draw.</summary>
    public void Continue()
    {
        if (!CloseWithoutPersons())
            TellStage();
    }

    /// <summary>Tells the players how it stands, and waits for what comes next.</summary>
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
        // The clients say where the winner has come, so they have to know.
        if (!IsOver && Stage == Stage.Between)
            Go();
        else if (!IsOver)
            Continue();
        var setsLeft = (int)Math.Log2(place);
        var asWinner = TournamentMessages.End(this, match, result, winnings, setsLeft);
        TellEnd(winner, result.Winner, asWinner);
        match.TellWatchers("T6", asWinner);
        // Whoever has lost gets the final word on what he has now.
        TellEnd(loser, result.Winner.Other(), TournamentMessages.End(this, match, result, winnings, setsLeft: 0));
        if (IsOver)
            Close();
    }

    private void TellEnd(Seat seat, Side side, object[] end)
    {
        seat.Send("T6", end);
        if (seat.IsPerson && (IsOver || Find(seat.Card.Id) is null))
            _hall.Ends[seat.Card.Id] = [.. end, (int)side];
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

    /// <summary>What a player wins who has come so far and no further.</summary>
    public int PrizeOf(Seat seat)
    {
        var index = _state.Players.IndexOf(seat);
        return _state.Places.Length > 3 && _state.Places.AsSpan(2, 2).Contains(index) ? Round.Second : 0;
    }

    /// <summary>How many points a player has in his match.</summary>
    public int PointsOf(Seat seat) => Tournament.IsSeries ? _state.Points[IndexOf(seat.Card.Id)] : 0;

    /// <summary>A match goes on until somebody has the points, or leaves it.</summary>
    private bool IsDecided(Match match, GameResult result)
    {
        if (!Tournament.IsSeries)
            return true;
        var winner = IndexOf(match.Seat(result.Winner).Card.Id);
        // Nobody needs more than the match is played to.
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

    private void PlaySet()
    {
        _state.Stage = Stage.Playing;
        Save();
        try
        {
            foreach (var place in OpenPlaces().Where(place => !_games.ContainsKey(place)).ToList())
                if (Below(place) is [not HeatState.Open and var one, not HeatState.Open and var other])
                    _games.Add(place, _hall.Matches.Start(this, SitDown(Players[one]), SitDown(Players[other])));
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

    /// <summary>The server's own opponents don't play on for nobody.</summary>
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
            // Then it closes when the server starts again.
            _hall.Matches.Log($"Round {Id} is still kept: {error.Message}");
        }
    }

    /// <summary>A round that can't be written down is played all the same.</summary>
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
