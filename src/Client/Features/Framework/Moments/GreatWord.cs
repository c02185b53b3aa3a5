using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A great word on a shallow arc, whose letters drop in one after another. Words that are read from right to left stay whole,
/// since their letters may be joined. The hidden label <c>title</c> holds the text.
/// </summary>
public sealed class GreatWord : Component
{
    private const float Largest = 150,
        Smallest = 84,
        Widest = 900;

    /// <summary>How far the ends of the arc hang below its middle.</summary>
    private const float Sag = 16;

    /// <summary>The degrees by which the outermost letters are turned.</summary>
    private const float Turn = 5.7f;

    private const float Fall = 170;
    private const double FallTime = 0.3,
        Gap = 0.04;

    [FromView]
    private readonly Label _title = null!;

    [FromView]
    private readonly Node _rims = null!,
        _faces = null!;

    [FromView]
    private readonly Template _rim = null!,
        _face = null!;

    private string? _word;
    private double _begin;

    /// <summary>Lets the letters drop in after a number of seconds.</summary>
    public void Drop(double after)
    {
        _begin = Scene.Clock.Time + after;
        _word = null;
    }

    /// <summary>Puts all letters into their places at once.</summary>
    public void Finish()
    {
        _begin = double.NegativeInfinity;
        foreach (var letter in _rims.Children.Concat(_faces.Children))
            letter.Tween().Kill(complete: true);
    }

    /// <summary>Whether the present word is written already. The view may get another word after it was shown.</summary>
    protected override bool Idle => _word == _title.Text;

    protected override void OnUpdate()
    {
        if (Idle)
            return;
        _word = _title.Text;
        _rims.DestroyChildren();
        _faces.DestroyChildren();
        Write();
    }

    private void Write()
    {
        string[] letters = _title.Layout.IsRightToLeft ? [_word!] : [.. _word!.Select(letter => $"{letter}")];
        var widths = letters.Select(WidthOf).ToArray();
        var size = Math.Clamp(Largest * Widest / widths.Sum(), Smallest, Largest);
        var (factor, width) = (size / Largest, widths.Sum() * size / Largest);
        // A whole sentence would be too wide even with the smallest letters.
        var scale = Math.Min(1, Widest / width);
        _rims.Scale = _faces.Scale = new(scale, scale);
        var left = -width / 2;
        for (var i = 0; i < letters.Length; i++)
        {
            var middle = left + widths[i] * factor / 2;
            left += widths[i] * factor;
            var way = letters.Length == 1 ? 0 : middle / (width / 2);
            foreach (var (letter, place) in (ReadOnlySpan<(Template, Node)>)[(_rim, _rims), (_face, _faces)])
                Put(letter.Create<Label>(place), letters[i], size, new(middle, way * way * Sag), way * Turn, i);
        }
    }

    private void Put(Label letter, string text, float size, SKPoint middle, float turn, int number)
    {
        (letter.Text, letter.FontSize) = (text, size);
        var room = letter.Measure(float.PositiveInfinity);
        var place = letter.Node.Parent!.Size;
        letter.Node.At(
            place.Width / 2 + middle.X - room.Width / 2,
            place.Height / 2 + middle.Y - room.Height / 2,
            room.Width,
            room.Height
        );
        letter.Node.Rotation = turn;
        var wait = _begin + number * Gap - Scene.Clock.Time;
        if (wait + FallTime <= 0)
            return;
        letter.Node.Alpha = 0;
        letter.Node.Tween().Fade(1, FallTime / 3).After(Math.Max(0, wait));
        letter.Node.Tween().MoveBy(new(0, Fall), FallTime, Ease.OutBack).After(Math.Max(0, wait));
        letter.Node.Position -= new SKPoint(0, Fall);
    }

    private float WidthOf(string letter)
    {
        using var layout = new TextLayout(
            letter == " " ? "n" : letter,
            _title.TextStyle with
            {
                Size = Largest,
            },
            new() { Width = float.PositiveInfinity, Height = float.PositiveInfinity }
        );
        return Math.Max(1, layout.Size.Width) * (letter == " " ? 0.5f : 1);
    }
}
