using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>
/// Where everything on the board lies, in units of the reference screen. Points are counted from the player's own side:
/// 1 is the last one before bearing off, at the bottom right; 24 lies above it.
/// </summary>
public static class BoardGeometry
{
    public const float Rail = 26;
    public const float Pitch = 62;
    public const float PointLength = 276;
    public const float Checker = 58;
    public const float Die = 54;

    /// <summary>The number of checkers for which a point has room. Further ones lie on top of the last.</summary>
    public const int StackHeight = 5;

    private const float SlabStep = 19;

    public static readonly SKRect Frame = SKRect.Create(136, 12, 948, 696);
    public static readonly SKRect LeftField = new(162, 38, 534, 682);
    public static readonly SKRect RightField = new(598, 38, 970, 682);
    public static readonly SKRect Bar = new(534, 38, 598, 682);
    public static readonly SKRect TopWell = SKRect.Create(986, 42, 66, 298);
    public static readonly SKRect BottomWell = SKRect.Create(986, 380, 66, 298);

    public static bool IsTop(int point) => point > 12;

    public static float PointX(int point)
    {
        var column = IsTop(point) ? 25 - point : point;
        return column <= 6 ? RightField.Left + (6.5f - column) * Pitch : LeftField.Left + (12.5f - column) * Pitch;
    }

    /// <summary>The strip that belongs to a point, from the rail to the middle of the board.</summary>
    public static SKRect Column(int point)
    {
        var left = PointX(point) - Pitch / 2;
        return IsTop(point)
            ? new SKRect(left, LeftField.Top, left + Pitch, LeftField.MidY)
            : new SKRect(left, LeftField.MidY, left + Pitch, LeftField.Bottom);
    }

    /// <summary>The box around the leather triangle of a point.</summary>
    public static SKRect PointBox(int point)
    {
        var column = Column(point);
        return IsTop(point)
            ? column with
            {
                Bottom = column.Top + PointLength,
            }
            : column with
            {
                Top = column.Bottom - PointLength,
            };
    }

    /// <summary>
    /// The middle of a checker on a point. The one at the rail has the index 0; from the fifth on, all lie in the same place.
    /// </summary>
    public static SKPoint CheckerAt(int point, int index)
    {
        var fromRail = Checker * (Math.Min(index, StackHeight - 1) + .5f) + 1;
        return new SKPoint(PointX(point), IsTop(point) ? LeftField.Top + fromRail : LeftField.Bottom - fromRail);
    }

    /// <summary>The box of a checker that has been borne off and is seen from its edge.</summary>
    public static SKRect SlabAt(bool mine, int index)
    {
        var fromRail = 8 + index * SlabStep;
        var top = mine ? LeftField.Bottom - fromRail - 17.5f : LeftField.Top + fromRail;
        return SKRect.Create(TopWell.Left + 4, top, Checker, 17.5f);
    }

    /// <summary>The middle of one of the player's two dice, which lie in the right field.</summary>
    public static SKPoint DieAt(int index) => new(752 + index * 70, RightField.MidY);

    /// <summary>
    /// The outline of a point's leather triangle. With an inset, the outline is smaller and serves as a seam.
    /// </summary>
    public static SKPath PointOutline(int point, float inset = 0)
    {
        const float blunt = 7;
        var x = PointX(point);
        var half = Pitch / 2 - 2 - inset;
        var up = IsTop(point) ? 1 : -1;
        var rail = IsTop(point) ? LeftField.Top : LeftField.Bottom;
        var tip = rail + up * (PointLength - inset * 3.2f);
        var shoulder = half * blunt / PointLength * 1.6f;
        using var outline = new SKPathBuilder();
        outline.MoveTo(x - half, rail);
        outline.LineTo(x - shoulder, tip - up * blunt * 1.6f);
        outline.QuadTo(x, tip + up * 2, x + shoulder, tip - up * blunt * 1.6f);
        outline.LineTo(x + half, rail);
        outline.Close();
        return outline.Detach();
    }
}
