namespace Kestrune.Stage;

/// <summary>Notices that the machine was asleep: the wall clock went on while the program's own time stood still.</summary>
internal sealed class SleepWatch
{
    private double? _lead;

    public bool MachineSlept(Clock clock)
    {
        var slept = _lead is { } lead && clock.SleptSince(lead) > 0;
        _lead = clock.Lead;
        return slept;
    }
}
