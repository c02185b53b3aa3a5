namespace Kestrune.Stage;

/// <summary>
/// Random numbers that are the same for the same seed on every machine, so that a plank always has the same grain.
/// </summary>
public sealed class Chance(int seed)
{
    private uint _state = (uint)seed;

    /// <summary>The next random number, from 0 up to but not including 1.</summary>
    public float Next()
    {
        _state += 0x6D2B79F5;
        var t = (_state ^ (_state >> 15)) * (1 | _state);
        t = (t + (t ^ (t >> 7)) * (61 | t)) ^ t;
        return ((t ^ (t >> 14)) >> 8) / 16777216f;
    }

    public float Next(float from, float to) => from + Next() * (to - from);

    public int Below(int count) => (int)(Next() * count);

    public T Of<T>(IReadOnlyList<T> things) => things[Below(things.Count)];
}
