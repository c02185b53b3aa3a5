using SkiaSharp;

namespace Kestrune.Client.Accounts;

/// <summary>
/// Shows a value of the player's record, such as the games played, as an object with a number. While the value is 0, the
/// object is darkened and has no number.
/// </summary>
public sealed class RecordView : Component
{
    private const double CountTime = 0.5;
    private const double HopTime = 0.3;
    private const float Hop = 6;

    /// <summary>The value from which on the record's object is made smaller, so that the digits have room.</summary>
    private const int Long = 100_000;
    private const float SmallThing = 70;
    private const int SmallNumber = 27;

    [FromView]
    private readonly Node _thing = null!;

    [FromView]
    private readonly TextField _value = null!,
        _label = null!;

    /// <param name="write">Writes the number; null when the object itself shows it.</param>
    /// <param name="delay">Seconds until the object hops.</param>
    public void Show(double record, Func<double, string>? write, double delay)
    {
        var isDone = record > 0;
        var daylight = _thing.Get<Awakening>()!;
        daylight.Show(isDone ? Daylight.Full : Daylight.Later);
        _label.fontColor = daylight.NameColor;
        _value.Node.Active = isDone && write != null;
        if (!isDone)
            return;
        this.Tween().Wait(delay).OnDone(() => this.Tween().Number(0, 1, HopTime, Lift));
        if (write == null)
            return;
        if (record >= Long)
        {
            _thing.Size = new SKSize(SmallThing, SmallThing);
            _value.fontSize = SmallNumber;
        }
        // The number gets its full width at once, so that nothing moves while it counts up.
        _value.text = write(record);
        _value.Node.Get<LayoutItem>()!.Width = _value.GetRichText()!.Measure(float.PositiveInfinity).Width;
        this.Tween().Number(0, record, CountTime, now => _value.text = write(now < record ? Math.Floor(now) : record));
    }

    private void Lift(double time) => _thing.Offset = new SKPoint(0, -4 * Hop * (float)(time * (1 - time)));
}
