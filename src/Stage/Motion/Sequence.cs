namespace Kestrune.Stage;

/// <summary>Tweens and callbacks on one timeline, which can be delayed, looped, eased and ended as a whole.</summary>
public sealed class Sequence : Tween
{
    private readonly List<Item> _items = [];
    private double _length;
    private double _lastStart;
    private double _at = -1;

    internal override double Span => _length;

    /// <summary>
    /// The seconds for which the sequence surely has nothing to do, since no tween moves and no callback is due.
    /// </summary>
    internal override double SecondsUntilMotion
    {
        get
        {
            if (base.SecondsUntilMotion > 0 || _at < 0 || IsBackwards || Ease != Ease.Linear)
                return base.SecondsUntilMotion;
            var next = _length;
            foreach (var item in _items)
                if (item.Start > _at)
                    next = Math.Min(next, item.Start);
                else if (item.End > _at)
                    return 0;
            return Math.Max(0, next - _at);
        }
    }

    /// <summary>Adds a tween that begins when everything added so far has ended.</summary>
    public Sequence Append(Tween tween) => Insert(_length, tween);

    /// <summary>Adds a tween that begins together with the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(double time, Tween tween)
    {
        if (double.IsInfinity(tween.Total))
            throw new ArgumentException("A tween that never ends can't stand in a sequence.", nameof(tween));
        tween.IsNested = true;
        return Add(new Item(time, tween.Total, tween, null));
    }

    /// <summary>Adds a pause of this many seconds.</summary>
    public Sequence Wait(double seconds)
    {
        _length += seconds;
        return this;
    }

    /// <summary>Adds a callback for when everything added so far has ended.</summary>
    public Sequence Call(Action callback) => CallAt(_length, callback);

    public Sequence CallAt(double time, Action callback) => Add(new Item(time, 0, null, callback));

    internal override void KillWhere(object key, bool complete)
    {
        base.KillWhere(key, complete);
        foreach (var item in _items)
            if (item.Tween is { IsDone: false } tween)
                tween.KillWhere(key, complete);
    }

    internal override void End()
    {
        base.End();
        foreach (var item in _items)
            item.Tween?.End();
    }

    private protected override void Rewind()
    {
        ShowUntil(0);
        _at = -1;
    }

    private protected override void Show(double share)
    {
        var time = Math.Clamp(share, 0, 1) * _length + Hair;
        if (time < _at)
            ShowUntil(time);
        for (var i = 0; i < _items.Count && _items[i].Start <= time && !IsDone; i++)
        {
            var item = _items[i];
            if (item.Start > _at)
                Invoke(item.Callback);
            if (item.Tween is { IsDone: false } tween && item.End > _at)
                tween.Go(time - item.Start);
        }
        _at = time;
    }

    /// <summary>Returns the tweens to their state at an earlier time, the last one first.</summary>
    private void ShowUntil(double time)
    {
        for (var i = _items.Count - 1; i >= 0; i--)
            if (_items[i] is { Tween: { IsDone: false } tween } item && item.End > time && item.Start <= _at)
                tween.Go(Math.Max(0, time - item.Start));
    }

    private Sequence Add(Item item)
    {
        var place = _items.FindIndex(i => i.Start > item.Start);
        _items.Insert(place < 0 ? _items.Count : place, item);
        _lastStart = item.Tween == null ? _lastStart : item.Start;
        _length = Math.Max(_length, item.End);
        return this;
    }

    private sealed record Item(double Start, double Length, Tween? Tween, Action? Callback)
    {
        public double End => Start + Length;
    }
}
