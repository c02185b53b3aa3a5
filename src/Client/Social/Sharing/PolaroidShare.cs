using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>A won game as a picture for others: its last position like an instant photo, and what it brought.</summary>
public sealed class PolaroidShare : Component
{
    /// <summary>Out of sight while it is painted.</summary>
    private static readonly SKPoint Aside = new(-6000, 0);

    [FromView]
    private readonly Picture _photo = null!;

    [FromView]
    private readonly TextField _players = null!,
        _coins = null!;

    /// <param name="selection">What is seen on the photo.</param>
    public static IPromise<Sprite> CreateImageFileMedia(Node selection)
    {
        var share = Bg.assets.templates.sharePicture.Instantiate<PolaroidShare>(Bg.V.effectsLayer);
        share.Node.Position = Aside;
        (share._photo.Sprite, share._photo.OwnsSprite) = (Portrait.Of(selection), true);
        share._players.SetName($"{Bg.M.player.nickname} – {Bg.M.opponent.nickname}");
        share._coins.text = Currency.Format(Bg.M.game.gameBalance, "", CurrencyFormat.LONG);
        var promise = new Promise<Sprite>();
        // Once it has been laid out.
        FrameHooks.OnEnterFrame(
            2,
            () =>
            {
                var picture = Portrait.Of(share.Node);
                share.Node.Destroy();
                promise.Resolve(picture);
            }
        );
        return promise;
    }
}
