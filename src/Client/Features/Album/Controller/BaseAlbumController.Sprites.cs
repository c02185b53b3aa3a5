namespace Kestrune.Client.Features.Album;

/// <summary>Finds the pictures of an album, by their names in its skin.</summary>
public abstract partial class BaseAlbumController
{
    private const int MAX_GIFT_LEVEL = 5;

    public Sprite? GetSetIconSprite(int setId) => GetSprite($"set_icon_{GetSetBySetId(setId)?.assetIndex}");

    public Sprite? GetSetHeaderTitleSprite(int setId) => GetSprite($"headerTitle_{GetSetBySetId(setId)?.assetIndex}");

    public Sprite? GetAlbumHeaderTitleSprite() =>
        GetSprite(
            viewedAlbum?.difficulty is { } known and not eDifficulty.none ? $"headerTitle_{known}" : "headerTitle_0"
        );

    public Sprite? GetAlbumCompletedHeaderSprite() =>
        GetSprite(
            viewedAlbum?.difficulty is { } known and not eDifficulty.none ? $"albumCompleted_{known}" : "albumCompleted"
        );

    public Sprite? GetCardSprite(int cardId) =>
        GetCard(cardId) is { } card ? GetSprite($"card_{GetSetBySetId(card.setId)?.assetIndex}_{card.index}") : null;

    /// <summary>The picture of a star on a card. An album may have a different one for each rarity.</summary>
    public Sprite? GetCardStarSprite(int rarity, bool isOwned) =>
        isOwned ? GetSprite($"star_{rarity}_on", "star_on") : GetSprite($"star_{rarity}_off", "star_off");

    public Sprite? GetCurrentlyUsedJokerCardSprite() =>
        isInJokerSelection ? GetSprite($"Joker_card_{currentJokerMaxRarity}") : null;

    public Sprite? GetGiftBoxSprite(int level) => GetSprite($"gift_icon_{Math.Min(level, MAX_GIFT_LEVEL)}");

    /// <summary>The picture that fills the bar to the next gift level; null when the album has none of its own.</summary>
    public Sprite? GetGiftBarSprite(int level) =>
        skin?.sprites.GetValueOrDefault($"gift_progress_bar_fill_{Math.Min(level, MAX_GIFT_LEVEL)}");

    /// <summary>The painter that fills the bar to the next gift level, in the colour of the present level.</summary>
    public static Painter GetGiftBarPainter(int level) =>
        Bg.assets.content.Value<Painter>($"album-gift-bar_{Math.Clamp(level, 1, MAX_GIFT_LEVEL)}");

    /// <summary>The upper half of a gift box. An album may have a different one for each box of a level.</summary>
    public Sprite? GetGiftTopSprite(int level, int index) =>
        GetSprite($"gift_cover_{level}_{index + 1}", $"gift_cover_{Math.Clamp(level, 1, MAX_GIFT_LEVEL)}");

    public Sprite? GetGiftBottomSprite(int level, int index) =>
        GetSprite($"gift_{level}_{index + 1}", $"gift_{Math.Clamp(level, 1, MAX_GIFT_LEVEL)}");

    public Sprite? GetReactivationSelectionViewSprite(eDifficulty difficulty) =>
        GetSprite($"{(difficulty == eDifficulty.none ? eDifficulty.easy : difficulty)}_album");

    /// <summary>
    /// The picture of a set's special sticker; null without special stickers. An album may have a different one for a sticker that
    /// the player doesn't have.
    /// </summary>
    public Sprite? GetStickerIcon(int index) =>
        TryGetSticker(index) == null ? null
        : IsStickerOwned(index) ? GetSprite($"sticker_{index}")
        : GetSprite($"sticker_unknown_{index}");

    public Sprite? GetStickerIconForCurrentSet() => GetStickerIcon(currentSetIndex);

    private Sprite? GetSprite(string name, string otherwise) =>
        skin?.sprites.GetValueOrDefault(name) ?? GetSprite(otherwise);

    public Sprite? GetSprite(string name) => FindSprite(name);
}
