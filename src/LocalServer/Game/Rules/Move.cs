using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Kestrune.LocalServer;

/// <summary>A move of one checker by one die. Places are counted as the moving side sees them.</summary>
public readonly record struct Step(byte From, byte Die)
{
    public int To => Math.Max(From - Die, Checkers.Off);
}

/// <summary>One way to play a whole roll: its steps, and the position after them as the mover sees it.</summary>
public struct Move(Board start)
{
    private StepBuffer _steps;
    private Board _after = start;

    public readonly Board After => _after;

    public int Length { get; private set; }

    [UnscopedRef]
    public readonly ReadOnlySpan<Step> Steps => ((ReadOnlySpan<Step>)_steps)[..Length];

    public readonly Move With(int from, int die)
    {
        var longer = this;
        longer._steps[Length] = new((byte)from, (byte)die);
        longer.Length++;
        longer._after = _after.After(from, die);
        return longer;
    }

    public readonly bool LeadsWhere(in Move other) => _after.IsSameAs(other._after);

    [InlineArray(4)]
    private struct StepBuffer
    {
        private Step _first;
    }
}
