/*
 * Turns the sticker messages into models for the controller, without keeping any state. Fields are
 * read by fixed positions counted from 1, and each prize goes through the shared goods parser. The
 * progress message carries states and prizes as two parallel lists, which are joined by index into
 * one model per set.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Reads the messages about special stickers. Each set has one for a limited time.</summary>
public static class AlbumStickersParser
{
    /// <summary>
    /// Replaced by AlbumStates.InProgress while parsing, so the models don't carry this raw value.
    /// </summary>
    private const string NotOwned = "D";

    public static AlbumStickersProgressModel ParseGetAlbumStickerProgressCommand(MMessage msg)
    {
        var states = msg.GetComp(2).IsEmptyComp() ? [] : msg.GetComp(2).ToStringList();
        var prizes = QuillmarGoodsParamsParser.ParseMultipleGoodsLists(msg.GetComp(4));
        // The longer list decides the number of sets. With two states and three prizes there are
        // three sets, the third with its prize and an empty state; a surplus state gets default
        // goods.
        return new()
        {
            stickersEndDate = msg.GetLong(1),
            stickerAlbumPrize = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(3)),
            stickersSets =
            [
                .. Enumerable
                    .Range(0, Math.Max(states.Count, prizes.Count))
                    .Select(i => new StickerSetModel
                    {
                        goods = prizes.ElementAtOrDefault(i),
                        state = states.ElementAtOrDefault(i) switch
                        {
                            null => "",
                            NotOwned => AlbumStates.InProgress,
                            var state => state,
                        },
                    }),
            ],
        };
    }

    public static AlbumCollectSetStickersModel ParseAlbumCollectSetStickerCommand(MMessage msg) =>
        new(
            msg.GetInt(1),
            QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(2)),
            QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(3))
        );

    /// <summary>
    /// Has no leading number, unlike the answer for one set, so its goods start at field 1.
    /// </summary>
    public static AlbumCollectAlbumStickerModel ParseAlbumCollectAlbumStickerCommand(MMessage msg) =>
        new(
            QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(1)),
            QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(2))
        );
}
