using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Answers the requests of players to find a game, to play, to chat, to leave and to play again.</summary>
public sealed class GameDesk : Capability
{
    // Chat texts with higher numbers are notices of the server itself, which no player may send.
    private const int HighestChat = 999;
    private const int GameNotFound = 1;

    // The first values of "B4" when it only tells the player's coins. Clients read the coins only beside a prize, so an empty
    // prize is sent.
    private const int Ok = 0;
    private const int ChallengePrize = 9;

    private readonly Matches _matches;
    private readonly Matchmaker _matchmaker;
    private readonly bool _isDebug;

    internal GameDesk(Matches matches, Matchmaker matchmaker, bool isDebug)
    {
        _matches = matches;
        _matchmaker = matchmaker;
        _isDebug = isDebug;
    }

    public override void Register(CommandTable commands)
    {
        commands.Add("L2", (session, request) => _matchmaker.Search(session, request.GetInt(0)));
        commands.Add("L5", (session, _) => session.Send("L5", _matchmaker.Cancel(session) ? 0 : 1));
        commands.Add("L6", NegotiateRematch);
        commands.Add("G1", Rejoin);
        commands.Add("G4", Play);
        commands.Add("G5", (session, request) => _matches.ConfirmResult(session.PlayerId, request.GetLong(0)));
        commands.Add("G6", Resign);
        commands.Add("G7", Chat);
        commands.Add("GA", TellCostOfLeaving);
        if (_isDebug)
            commands.Add("X1", Rearrange);
    }

    public override void OnEnter(Session session)
    {
        session.LastResult = 0;
        _matchmaker.Forget(session.PlayerId);
        _matches.Find(session.PlayerId)?.Welcome(session);
    }

    public override void OnLeave(Session session)
    {
        _matchmaker.Cancel(session);
        _matches.Leave(session);
    }

    /// <summary>
    /// The id of the player's game, or 0. A finished game counts until it is paid, so that none of its players is deleted before.
    /// </summary>
    public override long RunningGame(long playerId) =>
        _matches.Find(playerId) is { IsSettled: false } match ? match.Id : 0;

    public override long UnseenGame(long playerId) => _matches.FindUnseen(playerId);

    public override void Stop()
    {
        _matchmaker.Stop();
        _matches.Stop();
    }

    /// <summary>
    /// Brings a player back into the game. If it is over, the player is told its result and their present coins instead, since
    /// the game may have ended while the connection was lost, or between the login and this request.
    /// </summary>
    private void Rejoin(Session session, MMessage request)
    {
        var game = request.GetLong(0);
        var match = _matches.FindRunning(session.PlayerId);
        if (match?.Id == game && match.Rejoin(session))
            return;
        _matches.SendResult(session, game);
        session.Send(
            "B4",
            Ok,
            ChallengePrize,
            new CompositeParam(),
            new CompositeParam(),
            _matches.Coins(session.PlayerId)
        );
        session.Send("G1", game, GameNotFound);
    }

    private void Play(Session session, MMessage request)
    {
        if (_matches.Find(session.PlayerId) is { } match)
            match.Play(session, request);
        else
            session.Send("G4", 0, request.GetInt(0), new CompositeParam(), 1);
    }

    private void Resign(Session session, MMessage request)
    {
        var match = _matches.Find(session.PlayerId);
        var isWholeMatch = request.TryGetString(0) == "1";
        // The price of leaving may have changed since the player was told, so the new one is told first.
        if (!isWholeMatch && match?.Costs(session.PlayerId, request.TryGetString(2)) == false)
            match.TellCostOfLeaving(session, isRefusal: true);
        else if (match?.Resign(session.PlayerId, isWholeMatch) is not true)
            session.Send(ServerError.BadFlow, request.Code);
    }

    private void Chat(Session session, MMessage request)
    {
        var text = request.GetInt(0);
        if (text is < 1 or > HighestChat)
            throw new FormatException($"There is no chat text {text}.");
        if (_matches.Find(session.PlayerId) is { } match)
            match.Chat(session.PlayerId, text);
        else
            session.Send(ServerError.BadFlow, request.Code);
    }

    private void TellCostOfLeaving(Session session, MMessage request)
    {
        if (_matches.FindRunning(session.PlayerId) is { } match)
            match.TellCostOfLeaving(session);
        else
            session.Send(ServerError.BadFlow, request.Code);
    }

    private void NegotiateRematch(Session session, MMessage request)
    {
        var (game, action) = (request.GetLong(0), (RematchAction)request.GetInt(1));
        if (_matches.Find(session.PlayerId) is { IsOver: true } match && (match.FirstId == game || match.Id == game))
            match.NegotiateRematch(session, action);
        else
            session.Send("L6", game, Rematch.OpponentLeft, (int)action, session.PlayerId, 0);
    }

    /// <summary>Sets a position, the next roll, or both, for a test.</summary>
    private void Rearrange(Session session, MMessage request)
    {
        const int own = 1000;
        const int dice = 2000;
        if (_matches.FindRunning(session.PlayerId) is not { } match)
        {
            session.Send(ServerError.BadFlow, request.Code);
            return;
        }
        var number = request.GetInt(0);
        if (number != dice)
            match.Rearrange(
                number == own ? BoardCounts.Read(request.GetComp(1).ToIntList(), Side.White) : TestBoards.Find(number)
            );
        if (request.Count > 2)
            match.Load(session.PlayerId, ReadRoll(request.GetComp(2)), isThrown: number == dice && request.GetBool(1));
    }

    private static Roll ReadRoll(CompositeParam dice) =>
        dice.ToIntList() is [>= 1 and <= 6 and var first, >= 1 and <= 6 and var second]
            ? new(first, second)
            : throw new FormatException("Two dice from 1 to 6 are needed.");
}
