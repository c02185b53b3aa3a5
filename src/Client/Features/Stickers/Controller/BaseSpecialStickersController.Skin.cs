using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The part of the special stickers' controller that finds the pictures of stickers, and the place to which stickers fly.
/// </summary>
public abstract partial class BaseSpecialStickersController
{
    private const string NC_STICKER_IMAGE = "NC_Sticker_Image_";

    private static readonly Lazy<FeatureSkin?> Album = new(() => FeatureSkin.Find(BgAssetsCollection.shipped, "album"));

    /// <summary>
    /// The picture of the sticker that belongs to a set of the album: from the plan's skin, or else from the album.
    /// </summary>
    /// <param name="stickerId">The number of the set, from 1.</param>
    public Sprite? GetStickerSpriteByID(int stickerId) =>
        skin?.sprites.GetValueOrDefault($"{NC_STICKER_IMAGE}{stickerId - 1}")
        ?? Album.Value?.sprites.GetValueOrDefault($"sticker_{stickerId - 1}");

    /// <summary>
    /// The place in the scene to which stickers for the album fly. If no icon of packs is on screen, one slides in.
    /// </summary>
    public static SKPoint GetPacksIconPosition() =>
        Bg.C.goods.GetPacksIcon(isJoker: false, slideDuration: 2, addDelayBeforeShowingIcon: false);
}
