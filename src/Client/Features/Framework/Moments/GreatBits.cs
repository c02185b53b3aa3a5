using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Eight pictures that burst from behind a great prize, and then hover around it.</summary>
public sealed class GreatBits : Component
{
    private const float Hover = 4;
    private const int StepsPerPixel = 4;
    private const double BurstTime = 0.45,
        HoverTime = 1.7;

    /// <summary>The places of the pictures, from the middle of their node, and their sizes.</summary>
    private static readonly (float X, float Y, float Size)[] Places =
    [
        (-426, -146, 92),
        (-508, 48, 72),
        (-358, 200, 104),
        (-288, -20, 60),
        (430, -164, 80),
        (506, 32, 100),
        (360, 188, 76),
        (288, -42, 56),
    ];

    [FromView]
    private readonly Template _bit = null!;

    private readonly List<Tween> _bursts = [];

    /// <summary>The pictures to show, which repeat if there are fewer than eight.</summary>
    public IReadOnlyList<Sprite> Pictures { get; set; } = [];

    /// <summary>The texts on the pictures, separated by spaces, as "38 47 28".</summary>
    public string Words { get; set; } = "";

    public void Burst(double after)
    {
        Node.DestroyChildren();
        _bursts.Clear();
        var words = Words.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var middle = new SKPoint(Node.Width / 2, Node.Height / 2);
        for (var i = 0; i < Places.Length && Pictures.Count > 0; i++)
        {
            var (x, y, size) = Places[i];
            var bit = _bit.Create(Node);
            bit.At(middle.X - size / 2, middle.Y - size / 2, size, size);
            bit.Rotation = x / 33;
            bit.Find<Picture>()!.Sprite = Pictures[i % Pictures.Count];
            if (bit.Find<Label>() is { } label)
                (label.Text, label.FontSize) = (i < words.Length ? words[i] : "", size * .39f);
            bit.Alpha = 0;
            _bursts.Add(bit.Tween().Fade(1, 0.1).After(after));
            _bursts.Add(bit.Tween().Scale(1, BurstTime, from: 0.3).After(after));
            _bursts.Add(bit.Tween().MoveBy(new(x, y), BurstTime, Ease.OutBack).After(after).OnDone(() => Float(bit)));
        }
    }

    /// <summary>Puts the pictures into their places at once.</summary>
    public void Finish() => _bursts.ForEach(burst => burst.Complete());

    private static void Float(Node bit)
    {
        var (place, up) = (bit.Position, new SKPoint(0, Hover));
        // The pictures hover until the player clicks, and a new picture of all eight in each frame would keep the processor busy.
        var pace = Ease.InOutSine.InSteps(2 * Hover * bit.Scene.PixelsPerUnit * StepsPerPixel);
        bit.Tween().Move(place - up, HoverTime + bit.Index % 3 * 0.3, pace, place + up).Loop(yoyo: true);
    }
}
