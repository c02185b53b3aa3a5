using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Piles up copies of a picture of a coin: the more coins there are to get, the larger the pile.</summary>
public sealed class CoinPile : Component
{
    /// <summary>
    /// The piles from the smallest to the largest. Each lists the coins in its layers, from the lowest layer on.
    /// </summary>
    private static readonly int[][] Piles =
    [
        [1],
        [2],
        [2, 1],
        [3, 2],
        [3, 2, 1],
        [4, 3, 2, 1],
    ];

    /// <summary>The distance between neighbouring coins, as a share of the picture's size.</summary>
    private const float Beside = 0.58f;

    /// <summary>The distance between two layers, as a share of the picture's size.</summary>
    private const float Above = 0.34f;

    /// <summary>The share of the picture that the coin fills; the rest is an empty edge.</summary>
    private const float Edge = 0.94f;

    /// <param name="height">The height of the pile, from 0 for a single coin to 1 for the highest pile.</param>
    public void Show(float height)
    {
        var picture = Node.Get<Picture>()!;
        var coin = picture.Sprite;
        picture.Enabled = false;
        Node.DestroyChildren();
        var layers = Piles[(int)MathF.Round(Math.Clamp(height, 0, 1) * (Piles.Length - 1))];
        var (wide, high) = (1 + (layers[0] - 1) * Beside, 1 + (layers.Length - 1) * Above);
        var size = Math.Min(Node.Height / high, Node.Width / wide) / Edge;
        foreach (var (layer, count) in layers.Index())
            for (var i = 0; i < count; i++)
                Add(
                    coin,
                    size,
                    Node.Width / 2 + (i - (count - 1) / 2f) * Beside * size,
                    Node.Height - size * Edge / 2 - layer * Above * size
                );
    }

    private void Add(Sprite? coin, float size, float x, float y)
    {
        var node = new Node("coin", Node) { Hittable = false };
        node.At(x - size / 2, y - size / 2, size, size);
        var picture = node.Add<Picture>();
        (picture.Sprite, picture.Shadow) = (coin, .35f);
    }
}
