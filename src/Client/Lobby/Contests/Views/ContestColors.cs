using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>The colours in which ranks in contests and races are written.</summary>
internal static class ContestColors
{
    public static SKColor Other { get; } = new(0xffb4d0d4);

    /// <summary>The colours of the first three ranks: gold, silver and bronze.</summary>
    private static readonly SKColor[] Medals = [new(0xffe7c87e), new(0xffccd3d9), new(0xffcf8869)];

    /// <param name="rank">The player's rank, from 1 on.</param>
    public static SKColor OfRank(int rank, SKColor other) =>
        rank >= 1 && rank <= Medals.Length ? Medals[rank - 1] : other;
}
