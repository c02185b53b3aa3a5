using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>
/// A card that tells whether the picture of a win was copied, only saved as a file, or neither. The card comes out beside the
/// popup, points to the share button, and goes by itself or with a click.
/// </summary>
public sealed class ShareAnswer : Component
{
    private const double SlideTime = 0.26,
        Stay = 6;

    private const string Side = "shareSide";

    private const float MostGap = 20,
        FailedHeight = 110;

    [FromView]
    private readonly Node _tip = null!,
        _done = null!,
        _failed = null!,
        _hint = null!,
        _kept = null!;

    [FromView]
    private readonly Button _card = null!;

    [FromView]
    private readonly Picture _picture = null!;

    [FromView]
    private readonly TextField _headline = null!;

    /// <param name="button">The share button that was clicked.</param>
    /// <param name="picture">The picture of the win; null when it couldn't be made or kept.</param>
    /// <param name="isCopied">Whether the picture was copied and can be pasted elsewhere.</param>
    public static void Show(Node button, Sprite? picture, bool isCopied)
    {
        var popup = button.FindAbove<BgPopupBase>()!.Node;
        popup.Child(Side)?.Destroy();
        // The card comes from the side on which the button is.
        var side = new Node(Side, popup) { Mirrors = button.WorldCenter.X > popup.WorldCenter.X }.Stretch();
        var answer = Bg.assets.templates.shareAnswer.Instantiate<ShareAnswer>(side);
        answer.Fill(picture, isCopied);
        var place = popup.FromWorld(button.WorldCenter);
        if (answer.Node.IsMirrored)
            place.X = popup.Width - place.X;
        answer.PointTo(place - new SKPoint(button.Width / 2 + 4, 0));
    }

    protected override void OnCreate() => _card.OnClick.Add(Node.Destroy);

    private void Fill(Sprite? picture, bool isCopied)
    {
        (_done.Active, _failed.Active) = (picture != null, picture == null);
        if (picture == null)
            Node.Height = FailedHeight;
        _picture.Sprite = picture;
        _headline.SetTextMapping(isCopied ? "share picture copied" : "share picture only kept");
        _hint.Active = _kept.Active = isCopied;
    }

    private void PointTo(SKPoint place)
    {
        var down = Node.Height * .825f;
        // Beside a wide popup there is hardly room for the card.
        var gap = Math.Min(MostGap, ((Bg.V.viewport.Width - Node.Parent!.Width) / 2 - Node.Width) / 2);
        var end = new SKPoint(-Node.Width - gap, place.Y - down);
        Node.At(end.X, end.Y, Node.Width, Node.Height);
        _tip.At(Node.Width - 6, down - 26, place.X - end.X - Node.Width + 6, 52);
        var behindPopup = new SKPoint(Node.IsMirrored ? -Node.Width : Node.Width, 0);
        Node.Tween().MoveLocal(Node.LocalPosition, SlideTime, Ease.OutCubic, Node.LocalPosition + behindPopup);
        Node.Tween().Fade(1, SlideTime, from: 0);
        Node.Tween().Fade(0, SlideTime).After(Stay).OnDone(Node.Destroy);
    }
}
