using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>
/// A card on its way out of a pack: it grows, turns its face to the player, and lies down beside the others. It rests
/// upright, since a rotated card takes far longer to draw.
/// </summary>
public sealed class DealtCardView : Component
{
    private const float InPack = 0.3f;
    private const float InAir = 1.68f;
    private const float Lying = 1.1f;
    private const float InSet = 0.3f;

    [FromView]
    private readonly Node _body = null!,
        _back = null!,
        _front = null!,
        _halo = null!;

    /// <summary>The card that the server has drawn.</summary>
    public AlbumCardDrawingModel card { get; private set; } = null!;

    public void Init(BaseAlbumController album, AlbumCardDrawingModel drawn)
    {
        card = drawn;
        var view = album.skin!.viewTemplates["card"].Create<AlbumCardView>(_front);
        view.Init(album, drawn);
        Turn(0, InPack);
    }

    /// <summary>Lets the card rise out of the pack, and turn on the way.</summary>
    public IEnumerator Rise(SKPoint from, SKPoint to, double seconds)
    {
        Node.WorldPosition = from;
        _body.Tween().Rotate(0, seconds, Ease.OutCubic, from: -24);
        Node.Tween()
            .Number(
                0,
                1,
                seconds,
                share => Turn((float)share, InPack + (InAir - InPack) * Ease.OutCubic.At((float)share))
            );
        yield return Node.Tween().Along(Arc(from, to, 90), seconds, Ease.OutCubic);
        Shine();
    }

    /// <summary>Lays the card down at its place in the row, with a small bounce.</summary>
    public IEnumerator LieDown(SKPoint place, float size, double seconds)
    {
        _halo.Active = false;
        Node.Tween().Scale(Lying * size, seconds, Ease.OutBack);
        yield return Node.Tween().Along(Arc(Node.WorldPosition, place, 30), seconds, Ease.InOutCubic);
        Shine();
    }

    /// <summary>Lets the card fly to its set or into the gift box.</summary>
    public IEnumerator Leave(SKPoint target, double seconds)
    {
        _halo.Active = false;
        Node.Tween().Scale(InSet, seconds, Ease.InCubic);
        _body.Tween().Rotate(card.isNew ? -8 : 20, seconds, Ease.InCubic);
        yield return Node.Tween().Along(Arc(Node.WorldPosition, target, 120), seconds, Ease.InCubic);
        Node.Active = false;
    }

    /// <summary>Turns the card from its back (0) to its face (1).</summary>
    private void Turn(float share, float size)
    {
        var side = MathF.Cos(Math.Clamp(share * 1.25f, 0, 1) * MathF.PI);
        (_back.Active, _front.Active) = (side > 0, side <= 0);
        _body.Scale = new SKPoint(Math.Max(0.02f, Math.Abs(side)), 1);
        Node.Scale = new SKPoint(size, size);
    }

    /// <summary>Lights the card if the player didn't have it before.</summary>
    private void Shine()
    {
        _halo.Active = card.isNew;
        _halo.Tween().Fade(1, 0.2, from: 0);
    }

    /// <summary>A path between two points that curves upwards.</summary>
    private static MotionPath Arc(SKPoint from, SKPoint to, float height) =>
        MotionPath.Bezier(from, Between(from, to, 0.3f, height), Between(from, to, 0.7f, height), to);

    private static SKPoint Between(SKPoint from, SKPoint to, float share, float height) =>
        new(from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share - height);
}
