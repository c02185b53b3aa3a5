namespace Kestrune.Client.Game;

/// <summary>How high a checker flies over the board, and how it turns on its edge on its way into a tray.</summary>
public static class CheckerFlight
{
    private const float RisenAt = 0.3f;
    private const float FallsAt = 0.66f;

    /// <summary>The share of a checker's face that is still seen when the checker reaches the tray.</summary>
    private const float Edge = 0.3f;

    /// <summary>
    /// The height of a flying checker at a time from 0 to 1: it begins at <c>from</c>, rises to <c>top</c> and falls to
    /// 0.
    /// </summary>
    public static float Height(float time, float from, float top)
    {
        if (time < RisenAt)
            return from + (top - from) * MathF.Sin(time / RisenAt * MathF.PI / 2);
        if (time < FallsAt)
            return top;
        var fall = (time - FallsAt) / (1 - FallsAt);
        return top * (1 - fall * fall);
    }

    public static float Tilt(float time)
    {
        var turn = Math.Max(0, (time - FallsAt) / (1 - FallsAt));
        return 1 - (1 - Edge) * turn * turn;
    }
}
