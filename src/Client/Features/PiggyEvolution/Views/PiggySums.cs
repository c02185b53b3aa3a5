namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Writes sums of coins in a size that fits, with a coin beside them.</summary>
internal static class PiggySums
{
    private const float CoinSize = 1.05f;

    /// <summary>The font sizes of sums, by their number of digits.</summary>
    private static readonly float[] Sizes = [58, 58, 58, 58, 54, 52, 50, 43, 39, 35];

    /// <summary>Writes a sum, smaller the longer it is, so that it stays in a line with its coin.</summary>
    public static void WriteSum(this Label label, long sum, float share = 1, float most = 58)
    {
        var size = Math.Min(most, share * Sizes[Math.Min($"{sum}".Length, Sizes.Length - 1)]);
        label.FontSize = size;
        label.Text = Currency.Long(sum);
        if (label.Node.Parent!.Find<Picture>() is { } coin)
            coin.Node.Size = new(size * CoinSize, size * CoinSize);
        label.Node.Parent.RequestLayout();
    }
}
