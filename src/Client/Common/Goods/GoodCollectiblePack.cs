/*
 * Represents card packs, with their rarity, card counts and joker state, read from a message or
 * from JSON. Rarity and joker state together determine the name, picture and rank. Neither parser
 * sets the expiration; that takes a separate call to SetPackExpiration.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Packs of cards for the album, all of the same kind.</summary>
public sealed class GoodCollectiblePack(
    long quantity = 0,
    int id = 0,
    int packId = 0,
    int albumId = 0,
    int numCardInPack = 0,
    int maxRarity = 0,
    int maxRarityNumCards = 0,
    int numberOfBonusCards = 0,
    bool isJoker = false,
    int rarityManiaBonus = 0
) : QuillmarGood(quantity, id)
{
    public const string CODE = "K";
    public const string NAME = "pack";
    public const string NAME_JOKER = "packJoker";
    public const int PARAM_NUM_CARDS_IN_PACK = 2;
    public const int PARAM_MAX_RARITY = 3;
    public const int PARAM_MAX_RARITY_NUM_CARDS = 4;
    public const int PARAM_ALBUM_ID = 5;
    public const int PARAM_PACK_ID = 6;
    public const int PARAM_NUM_BONUS_CARDS = 7;
    public const int PARAM_RARITY_MANIA_BONUS = 8;
    public const int PARAM_IS_JOKER = 9;

    /// <summary>
    /// Offset from a normal pack's picture number to that of the joker pack of the same rarity:
    /// rarity 3 has picture "3", and its joker "13".
    /// </summary>
    private const int JokerSprites = 10;

    public int NumCardInPack { get; set; } = numCardInPack;

    public int MaxRarity { get; set; } = maxRarity;

    public int MaxRarityNumCards { get; set; } = maxRarityNumCards;

    public int AlbumId { get; set; } = albumId;

    public int PackId { get; set; } = packId;

    public int NumberOfBonusCards { get; set; } = numberOfBonusCards;

    public int RarityManiaBonus { get; set; } = rarityManiaBonus;

    public bool IsJoker { get; set; } = isJoker;

    public bool IsBingo { get; set; }

    /// <summary>
    /// Keeps the default DateTime until SetPackExpiration is called.
    /// </summary>
    public DateTime PackExpirationDateTime { get; private set; }

    public override string TypeCode => CODE;

    /// <summary>
    /// Joins the kind and the rarity, such as "pack3" or "packJoker3".
    /// </summary>
    public override string GoodName => $"{(IsJoker ? NAME_JOKER : NAME)}{MaxRarity}";

    /// <summary>The name of the pack's picture.</summary>
    public string spriteId => $"{MaxRarity + (IsJoker ? JokerSprites : 0)}";

    /// <summary>The rank of the pack. Better packs have a higher one.</summary>
    public float cardRank => MaxRarity + (IsJoker ? 0.5f : 0);

    protected override bool Stacks => true;

    /// <param name="packExpiration">The seconds from now until the packs expire.</param>
    public void SetPackExpiration(double packExpiration) =>
        PackExpirationDateTime = Now.Local.AddSeconds(packExpiration);

    /// <summary>
    /// Card counts, bonuses, the bingo mark and the expiration are not compared, so packs that
    /// differ only in these are equal. Album, pack, rarity and joker state must match.
    /// </summary>
    public override bool Equals(QuillmarGood? otherGood) =>
        otherGood is GoodCollectiblePack other
        && base.Equals(other)
        && (PackId, AlbumId, MaxRarity, IsJoker) == (other.PackId, other.AlbumId, other.MaxRarity, other.IsJoker);

    /// <summary>
    /// Each value falls back to 0 or false when it can't be read, so an incomplete message still
    /// gives a pack. The pack id serves as the id of the good too. IsBingo is not read here and
    /// stays false.
    /// </summary>
    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodCollectiblePack(
            param.TryGetInt(PARAM_QUANTITY, 0),
            param.TryGetInt(PARAM_PACK_ID, 0),
            albumId: param.TryGetInt(PARAM_ALBUM_ID, 0),
            numCardInPack: param.TryGetInt(PARAM_NUM_CARDS_IN_PACK, 0),
            maxRarity: param.TryGetInt(PARAM_MAX_RARITY, 0),
            maxRarityNumCards: param.TryGetInt(PARAM_MAX_RARITY_NUM_CARDS, 0),
            numberOfBonusCards: param.TryGetInt(PARAM_NUM_BONUS_CARDS, 0),
            isJoker: param.TryGetBool(PARAM_IS_JOKER, false),
            rarityManiaBonus: param.TryGetInt(PARAM_RARITY_MANIA_BONUS, 0)
        );

    /// <summary>
    /// Unlike the message parser, this one requires the quantity: a missing "quy" throws a
    /// FormatException. The other numbers default to 0.
    /// </summary>
    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        // One JSON id fills both the good's id and PackId. The album number is derived from it: 1
        // for any id other than 0, and 0 when the id is 0 or missing.
        var id = goodsItemJson.Int("id");
        return new GoodCollectiblePack(
            goodsItemJson.Long("quy"),
            id,
            packId: id,
            albumId: id != 0 ? 1 : 0,
            numCardInPack: goodsItemJson.Int("cQy"),
            maxRarity: goodsItemJson.Int("cMRy"),
            maxRarityNumCards: goodsItemJson.Int("qCMRy"),
            numberOfBonusCards: goodsItemJson.Int("nCb"),
            isJoker: goodsItemJson.Text("iJr") == "1",
            rarityManiaBonus: goodsItemJson.Int("rMb")
        )
        {
            IsBingo = goodsItemJson.Text("iBo") == "1",
        };
    }
}
