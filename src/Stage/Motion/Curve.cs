namespace Kestrune.Stage;

/// <summary>A point of a <see cref="Curve"/>. Without a slope, the curve runs smoothly through it.</summary>
public readonly record struct CurveKey(float Time, float Value, float? Slope = null);

/// <summary>A smooth curve through given points, which is constant before the first and after the last one.</summary>
public sealed class Curve : Ease
{
    private readonly CurveKey[] _keys;

    public Curve(IEnumerable<CurveKey> keys)
    {
        _keys = [.. keys.OrderBy(k => k.Time)];
        if (_keys.Length == 0)
            throw new FormatException("a curve needs keys");
        for (var i = 0; i < _keys.Length; i++)
            _keys[i] = _keys[i] with { Slope = _keys[i].Slope ?? SlopeAt(i) };
    }

    public override float At(float time)
    {
        if (time <= _keys[0].Time)
            return _keys[0].Value;
        if (time >= _keys[^1].Time)
            return _keys[^1].Value;
        var next = 1;
        while (_keys[next].Time < time)
            next++;
        var (a, b) = (_keys[next - 1], _keys[next]);
        var length = b.Time - a.Time;
        var t = (time - a.Time) / length;
        var u = 1 - t;
        return u * u * (1 + 2 * t) * a.Value
            + t * t * (1 + 2 * u) * b.Value
            + t * u * length * (u * a.Slope!.Value - t * b.Slope!.Value);
    }

    private float SlopeAt(int i)
    {
        var (before, after) = (_keys[Math.Max(0, i - 1)], _keys[Math.Min(_keys.Length - 1, i + 1)]);
        return after.Time > before.Time ? (after.Value - before.Value) / (after.Time - before.Time) : 0;
    }
}
