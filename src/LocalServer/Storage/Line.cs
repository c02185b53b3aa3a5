namespace Kestrune.LocalServer;

/// <summary>A lock that lets threads in one at a time, in the order in which they came.</summary>
internal sealed class Line
{
    private readonly Lock _gate = new();
    private readonly Queue<ManualResetEventSlim> _waiting = [];
    private bool _isTaken;

    public void Enter()
    {
        ManualResetEventSlim turn;
        lock (_gate)
        {
            if (!_isTaken)
            {
                _isTaken = true;
                return;
            }
            _waiting.Enqueue(turn = new ManualResetEventSlim(false, spinCount: 0));
        }
        turn.Wait();
    }

    public void Leave()
    {
        lock (_gate)
            if (_waiting.TryDequeue(out var next))
                next.Set();
            else
                _isTaken = false;
    }
}
