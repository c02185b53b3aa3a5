namespace Kestrune.LocalServer;

/// <summary>The clock of one game. Every turn has its own time; what a side needs beyond it comes from its reserve.</summary>
public sealed class GameClock(GameRules rules, TimeProvider time, IReadOnlyList<TimeSpan>? reserves = null)
{
    private readonly TimeSpan[] _reserves = [.. reserves ?? [rules.ReserveTime, rules.ReserveTime]];
    private Side _side;
    private Side _asked;
    private TimeSpan _turnTime;
    private TimeSpan _spent;
    private long? _turnSince;
    private long? _answerSince;
    private long? _stoodStill;

    /// <summary>The time that the present turn has left before it uses the reserve of its side.</summary>
    public TimeSpan Turn => AtLeastZero(_turnTime - Spent);

    /// <summary>The time that is left to answer a double before the answer uses the reserve of the asked side.</summary>
    public TimeSpan Answer => AtLeastZero(rules.AnswerTime - Since(_answerSince));

    /// <summary>The time that the present turn has taken so far.</summary>
    public TimeSpan Spent => _spent + Since(_turnSince);

    public TimeSpan Reserve(Side side)
    {
        var used = side == _side ? AtLeastZero(Spent - _turnTime) : TimeSpan.Zero;
        if (side == _asked)
            used += LateAnswer;
        return AtLeastZero(_reserves[(int)side] - used);
    }

    /// <summary>Whether the clock stands still, so that neither side loses time.</summary>
    public bool IsStill
    {
        get => _stoodStill is not null;
        set
        {
            if (value == IsStill)
                return;
            if (value)
            {
                _stoodStill = Now;
                return;
            }
            var missed = time.GetTimestamp() - _stoodStill!.Value;
            _turnSince += missed;
            _answerSince += missed;
            _stoodStill = null;
        }
    }

    private long Now => _stoodStill ?? time.GetTimestamp();

    /// <summary>Starts the clock of a turn.</summary>
    /// <param name="side">The side that is to move.</param>
    /// <param name="extra">Additional time for this turn.</param>
    /// <param name="spent">The time that the turn had taken before the game was stored.</param>
    public void StartTurn(Side side, TimeSpan extra, TimeSpan spent = default)
    {
        Stop();
        _side = side;
        _turnTime = rules.TurnTime + extra;
        _spent = spent;
        _turnSince = Now;
    }

    /// <summary>Starts the time for answering a double. The time of the turn stands still meanwhile.</summary>
    /// <param name="asked">The side that is to answer.</param>
    public void StartAnswer(Side asked)
    {
        EndAnswer();
        _spent = Spent;
        _turnSince = null;
        _asked = asked;
        _answerSince = Now;
    }

    public void ResumeTurn()
    {
        EndAnswer();
        _turnSince = Now;
    }

    public void Stop()
    {
        EndAnswer();
        _reserves[(int)_side] = Reserve(_side);
        _spent = TimeSpan.Zero;
        _turnSince = null;
    }

    /// <summary>The time that the answer to a double has taken from the reserve so far.</summary>
    private TimeSpan LateAnswer => AtLeastZero(Since(_answerSince) - rules.AnswerTime);

    private void EndAnswer()
    {
        _reserves[(int)_asked] -= LateAnswer;
        _answerSince = null;
    }

    private TimeSpan Since(long? start) => start is { } since ? time.GetElapsedTime(since, Now) : TimeSpan.Zero;

    private static TimeSpan AtLeastZero(TimeSpan span) => span > TimeSpan.Zero ? span : TimeSpan.Zero;
}
