using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// Scales an item's content, its "face", to the height of a row, but keeps the amounts on it large enough to read.
/// </summary>
public sealed class OneSizeGood : Component
{
    private const float LeastFontSize = 19;

    [FromView]
    private readonly Node _face = null!;

    private Amount[]? _amounts;

    /// <summary>The width of the face divided by its height.</summary>
    public float Ratio => _face.Width / _face.Height;

    public void SetHeight(float height)
    {
        var wish = Node.GetOrAdd<LayoutItem>();
        (wish.Width, wish.Height) = (height * Ratio, height);
        Node.Size = new SKSize(height * Ratio, height);
        var scale = height / _face.Height;
        _face.Scale = new SKPoint(scale, scale);
        foreach (var amount in _amounts ??= FindAmounts())
            amount.Enlarge(Math.Max(1, LeastFontSize / scale / amount.FontSize));
    }

    /// <summary>
    /// Finds the amounts that have to be enlarged to stay readable. Amounts beside the picture are large enough.
    /// </summary>
    private Amount[] FindAmounts() =>
        _face.Get<StackLayout>() != null
            ? []
            :
            [
                .. _face
                    .Children<Label>()
                    .Where(label => label.FontSize != null)
                    .Select(label => new Amount(label, label.FontSize!.Value, label.Node.Height, label.Node.Position)),
            ];

    /// <summary>A text on the face, and its size and place in the template.</summary>
    private sealed record Amount(Label Label, float FontSize, float Height, SKPoint Place)
    {
        /// <summary>Enlarges the text upwards, into the picture above it.</summary>
        public void Enlarge(float factor)
        {
            var more = Height * (factor - 1);
            Label.FontSize = FontSize * factor;
            Label.Node.Height = Height + more;
            Label.Node.Position = new(Place.X, Place.Y - more * (1 - Label.Node.Pivot.Y));
        }
    }
}
