namespace Kestrune.Stage;

/// <summary>Notices that the machine was asleep: the wall clock went on while the program's own time stood still.</summary>
internal sealed class SleepWatch
{
    private const double Tolerance = 10;
    private double? _offset;

    public bool MachineSlept(Clock clock)
    {
        var offset = clock.UtcNow.ToUnixTimeMilliseconds() / 1000.0 - clock.RealTime;
        var slept = offset - _offset > Tolerance;
        _offset = offset;
        return slept;
    }
}
