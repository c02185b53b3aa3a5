namespace Kestrune.Stage;

/// <summary>
/// Computes how something slides along a line, such as a scrolled list: it follows the pointer, continues when thrown, and is
/// pulled back when it goes beyond an end. The motion doesn't depend on the frame rate.
/// </summary>
internal sealed class Glide
{
    /// <summary>The rate per second at which the speed of thrown content decays exponentially.</summary>
    private const float Friction = 3.2f;

    /// <summary>The rate per second of the spring that pulls content back from beyond an end.</summary>
    private const float Pull = 14;

    /// <summary>The rate per second at which the distance to the target position decays exponentially.</summary>
    private const float Haste = 16;

    private const float Still = 4;
    private const float Near = 0.25f;

    /// <summary>The seconds for which the pointer has to rest so that releasing it no longer throws the content.</summary>
    private const double Pause = 0.08;

    private float? _wish;
    private float _hand;
    private double _lastFollow;

    /// <summary>The length of the range: positions go from 0 to this.</summary>
    public float Range { get; set; }

    /// <summary>
    /// The length of the visible part. Content that is pulled beyond an end moves by less than this, however far the pointer goes.
    /// </summary>
    public float View { get; set; } = 1;

    public float Offset { get; private set; }

    /// <summary>The speed in units per second of content that is dragged or thrown; 0 while it approaches a target.</summary>
    public float Speed { get; private set; }

    public bool IsHeld { get; private set; }

    /// <summary>Whether <see cref="Step"/> has nothing to do: the pointer holds the content, or nothing moves.</summary>
    public bool IsIdle => IsHeld || (_wish == null && Speed == 0 && Offset == Inside(Offset));

    /// <summary>The target position that the current one approaches; without a target, the current position.</summary>
    public float Wish => _wish ?? Offset;

    public void Jump(float offset)
    {
        Offset = Inside(offset);
        Speed = 0;
        _wish = null;
    }

    /// <summary>Keeps the visible content in place after the content before it has changed its length.</summary>
    public void Shift(float by)
    {
        Range += by;
        Offset += by;
        _hand += by;
        _wish += by;
    }

    /// <summary>Moves smoothly to a position.</summary>
    public void Seek(float offset)
    {
        _wish = Inside(offset);
        Speed = 0;
    }

    public void Throw(float speed)
    {
        _wish = null;
        Speed = speed;
    }

    public void Hold(double now)
    {
        IsHeld = true;
        _wish = null;
        Speed = 0;
        _hand = Unpulled(Offset);
        _lastFollow = now;
    }

    public void Follow(float by, double now)
    {
        var before = Offset;
        _hand += by;
        Offset = Pulled(_hand);
        var time = (float)(now - _lastFollow);
        if (time <= 0)
            return;
        var share = Math.Min(1, time / 0.05f);
        Speed += ((Offset - before) / time - Speed) * share;
        _lastFollow = now;
    }

    public void Release(double now)
    {
        IsHeld = false;
        if (now - _lastFollow > Pause || MathF.Abs(Speed) < Still)
            Speed = 0;
    }

    public void Step(float time)
    {
        if (IsIdle || time <= 0)
            return;
        if (_wish is { } wish)
            Approach(wish, time);
        else if (Offset != Inside(Offset))
            SpringBack(time);
        else
            RunOn(time);
    }

    private void Approach(float wish, float time)
    {
        Offset = wish + (Offset - wish) * MathF.Exp(-Haste * time);
        if (MathF.Abs(Offset - wish) > Near)
            return;
        Offset = wish;
        _wish = null;
    }

    private void RunOn(float time)
    {
        var left = MathF.Exp(-Friction * time);
        Offset += Speed * (1 - left) / Friction;
        Speed *= left;
        if (MathF.Abs(Speed) < Still)
            Speed = 0;
    }

    /// <summary>Pulls the content back from beyond an end, like a spring that is damped just enough not to swing.</summary>
    private void SpringBack(float time)
    {
        var end = Inside(Offset);
        var away = Offset - end;
        var push = Speed + Pull * away;
        var left = MathF.Exp(-Pull * time);
        Offset = end + (away + push * time) * left;
        Speed = (Speed - Pull * push * time) * left;
        if (MathF.Abs(Offset - end) > Near || MathF.Abs(Speed) > Still)
            return;
        Offset = end;
        Speed = 0;
    }

    private float Inside(float offset) => Math.Clamp(offset, 0, Math.Max(0, Range));

    private float Pulled(float hand)
    {
        var end = Inside(hand);
        var over = MathF.Abs(hand - end);
        return end + MathF.Sign(hand - end) * View * (1 - 1 / (over * 0.55f / View + 1));
    }

    private float Unpulled(float offset)
    {
        var end = Inside(offset);
        var over = Math.Min(MathF.Abs(offset - end) / View, 0.99f);
        return end + MathF.Sign(offset - end) * View * (1 / (1 - over) - 1) / 0.55f;
    }
}
