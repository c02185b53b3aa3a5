namespace Kestrune.Stage;

/// <summary>Changes one value from its current state, or from a given start, to another.</summary>
internal sealed class ValueTween<T> : Tween
    where T : struct
{
    private readonly Func<T> _get;
    private readonly Action<T> _set;
    private readonly Func<T, T, float, T> _mix;
    private readonly T _to;
    private readonly bool _isGiven;
    private T _from;

    /// <param name="mix">Interpolates between two values.</param>
    /// <param name="from">The start value, shown at once, even before a delay; null starts with the current value.</param>
    public ValueTween(Func<T> get, Action<T> set, Func<T, T, float, T> mix, T to, double seconds, Ease? ease, T? from)
    {
        _get = get;
        _set = set;
        _mix = mix;
        _to = to;
        Span = Math.Max(0, seconds);
        Ease = ease ?? Ease.OutQuad;
        if (from is not { } start)
            return;
        _isGiven = true;
        _from = start;
        set(start);
    }

    internal override double Span { get; }

    private protected override void Capture()
    {
        if (!_isGiven)
            _from = _get();
    }

    private protected override void Show(double share) => _set(_mix(_from, _to, (float)share));
}
