using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// The places of the competitors on a stone, measured from its middle. The player stands in front of the others.
/// </summary>
public static class CompetitorOffsets
{
    private const int Few = 4;

    private static readonly Offset[] Others =
    [
        new(-52, -10, -2),
        new(54, -10, 2),
        new(-88, 4, -3),
        new(90, 4, 3),
        new(-74, -34, -1),
        new(76, -34, 1),
        new(-27, -42, 0),
        new(29, -42, 0),
        new(0, -24, 0),
    ];

    public static int Count => Others.Length;

    public static Offset Of(int index) => Others[index];

    /// <summary>
    /// The player's place on a stone, and the widths of the player's and the others' figures. With more than four others, all
    /// figures are smaller.
    /// </summary>
    public static (Offset Player, float Width, float OtherWidth) Among(int others) =>
        others > Few ? (new(0, 24, 0), 80, 58) : (new(0, 16, 0), 88, 68);

    /// <summary>A competitor's place, measured from the middle of the stone.</summary>
    /// <param name="eulerRotation">The rotation in degrees.</param>
    public readonly record struct Offset(float X, float Y, float eulerRotation)
    {
        public SKPoint positionOffset => new(X, Y);
    }
}
