/*
 * Turns the server's album messages into the models that the album's controller works with. Each
 * public method reads one kind of message by fixed positions, so the numbers are the wire format
 * and may only change together with the server. The private helpers read the parts that several
 * messages share, such as states of sets, asset paths and lists of entries. Optional parts are
 * checked first and replaced by empty values, while required ones are read directly. The methods
 * keep no state; only the reading of reactivation albums looks something up in the live
 * controller.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Reads the messages about albums, packs, jokers and gifts.</summary>
public static class AlbumParser
{
    /// <summary>
    /// The seconds that the client adds to the wait for the next gift box, so that the server surely lets it be opened.
    /// </summary>
    private const int OPEN_GIFT_COOLDOWN_ADDED_GRACE = 2;

    /// <summary>
    /// Added to the end time of each booster that ParseBoosterData reads.
    /// </summary>
    private const int BoosterGrace = 5;
    /// <summary>
    /// The feature id that marks an extra item of a pack as bingo items; ParseAdditionalItems logs
    /// and skips other ids.
    /// </summary>
    private const int BingoFeature = 8;

    /// <summary>
    /// Entries that aren't composites are skipped. The positions here are one lower than those of
    /// the same values in ParseGetAlbumCommand: the id is at 0 here and at 1 there.
    /// </summary>
    public static List<AlbumPreviewModel> ParseGetAlbumListCommand(MMessage msg) =>
        [
            .. msg.GetComp(0)
                .Params.OfType<CompositeParam>()
                .Select(album => new AlbumPreviewModel
                {
                    id = album.GetInt(0),
                    startDate = album.GetLong(1),
                    endDate = album.GetLong(2),
                    previewDate = album.GetLong(3),
                    postViewDate = album.GetLong(4),
                    name = album.GetString(5),
                    state = album.GetString(6),
                    clientDisplayOrder = album.GetInt(7),
                    clientAsset = album.GetInt(8),
                    cardProgression = new(album.GetInt(10), album.GetInt(11)),
                    albumAssetPaths = ParsePaths(album, 12, album.GetString(5)),
                }),
        ];

    /// <summary>
    /// Reads one album in full, with its sets, cards and gifts, and then fills the maps by which
    /// sets and cards are found by id.
    /// </summary>
    public static AlbumProgressModel ParseGetAlbumCommand(MMessage msg)
    {
        var album = new AlbumProgressModel
        {
            id = msg.GetInt(1),
            startDate = msg.GetLong(2),
            endDate = msg.GetLong(3),
            previewDate = msg.GetLong(4),
            postViewDate = msg.GetLong(5),
            name = msg.GetString(6),
            state = msg.GetString(7),
            clientDisplayOrder = msg.GetInt(8),
            clientAsset = msg.GetInt(9),
            goods = msg.TryGetGoods(10),
            openGiftBalance = msg.GetInt(13),
            openGiftThreshold = msg.GetInt(14),
            giftsCooldownEndDate = msg.GetLong(15) + OPEN_GIFT_COOLDOWN_ADDED_GRACE,
            giftLevel = msg.GetInt(16),
            giftLevelBalance = msg.GetInt(17),
            giftLevelThreshold = msg.GetInt(18),
            giftBestPrizeGoods = msg.TryGetGoods(20),
            isReactivatable = msg.GetBool(21),
            albumAssetPaths = ParsePaths(msg, 23, msg.GetString(6)),
        };
        // The sets are optional in the message; without them the model keeps its own initial list,
        // and the loop below still runs over it. The place in the message becomes the set's index,
        // from 0, which is separate from its id.
        if (msg.IsFullComp(11))
            album.sets = [.. msg.GetComp(11).Params.Select((entry, index) => ParseSet((CompositeParam)entry, index))];
        foreach (var set in album.sets)
        {
            // Filled only now that the sets are complete. The cards of all sets go into one map,
            // so a card's id has to be unique in the whole album and not just in its set.
            album.setIdMap.Add(set.id, set);
            set.cards.ForEach(card => album.cardIdMap.Add(card.id, card));
        }
        return album;
    }

    /// <summary>
    /// Reads packs from part 1 and jokers from part 2. Packs update slots that the new inventory
    /// already has, while jokers are added to the list for their rarity.
    /// </summary>
    public static AlbumInventoryModel ParseGetAlbumInventoryCommand(MMessage msg)
    {
        var inventory = new AlbumInventoryModel();
        foreach (var entry in Entries(msg.GetComp(1)))
        {
            // The message counts from 1 and the slots from 0, so an entry with 3 fills packs[2].
            // The slot has to exist already, as none is added here.
            var pack = inventory.packs[entry.GetInt(0) - 1];
            (pack.packsAmount, pack.bingoPacksAmount) = (entry.GetInt(1), entry.GetInt(2));
        }
        foreach (var entry in Entries(msg.GetComp(2)))
        {
            // The third value may be missing, and is then 0.
            var joker = new AlbumJokerInventoryModel(entry.GetInt(0), entry.GetInt(1), entry.TryGetLong(2, 0));
            // A joker of an unexpected rarity is logged but not lost: it gets a new list, to which
            // later jokers of that rarity are added too.
            if (!inventory.jokers.TryGetValue(joker.maxRarity, out var alike))
            {
                QuillmarLogger.Error($"ParseInventoryJoker received a joker with unknown rarity {joker.maxRarity}");
                inventory.jokers[joker.maxRarity] = alike = [];
            }
            alike.Add(joker);
        }
        return inventory;
    }

    /// <summary>
    /// Reads the pack itself from part 1, the cards drawn from part 2, and the progress after
    /// opening from the parts behind them. The extra items stand at the end, in part 8, yet belong
    /// to the pack's model; if that part is missing or empty, the list is empty and not null, so
    /// callers can loop over it unchecked.
    /// </summary>
    public static AlbumOpenPackModel ParseOpenPackCommand(MMessage msg)
    {
        var pack = msg.GetComp(1);
        return new()
        {
            packDataModel = new()
            {
                id = pack.GetInt(0),
                maxRarity = pack.GetInt(1),
                numOfCardsInPack = pack.GetInt(2),
                bonusCards = pack.GetInt(3),
                bonusRarity = pack.GetInt(4),
                isAceBoost = pack.GetBool(5),
                additionalItems = msg.IsFullComp(8) ? ParseAdditionalItems(msg.GetComp(8)) : [],
            },
            obtainedCards =
            [
                .. msg.GetComp(2)
                    .Params.Cast<CompositeParam>()
                    .Select(card => new AlbumCardDrawingModel
                    {
                        cardId = card.GetInt(0),
                        setId = card.GetInt(1),
                        isNew = card.GetBool(2),
                    }),
            ],
            setStates = ParseSetStates(msg.GetComp(3)),
            albumState = msg.GetString(4),
            openGiftBalance = msg.GetInt(5),
            cardProgression = new(msg.GetInt(6), msg.GetInt(7)),
        };
    }

    /// <summary>
    /// Has the set's id at 1, which moves the balance and the goods one place further than in
    /// ParseCollectAlbumCommand.
    /// </summary>
    public static AlbumCollectModel ParseCollectSetCommand(MMessage msg) =>
        new(
            eCollectType.set,
            QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(3)),
            coinsBalance: msg.GetLong(2),
            id: msg.GetInt(1)
        );

    /// <summary>
    /// No id is passed on, as the message for a full album has none to read at these places.
    /// </summary>
    public static AlbumCollectModel ParseCollectAlbumCommand(MMessage msg) =>
        new(eCollectType.album, QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(2)), coinsBalance: msg.GetLong(1));

    /// <summary>
    /// The first three values are required. The rest are read with the tolerant methods, since one
    /// message serves for both packs and jokers and may leave some out.
    /// </summary>
    public static AlbumAwardPackModel ParseAwardPackCommand(MMessage msg) =>
        new()
        {
            userId = msg.GetInt(0),
            gameId = msg.GetLong(1),
            albumId = msg.GetInt(2),
            packId = msg.TryGetInt(3),
            maxRarity = msg.TryGetInt(4),
            numOfCardsInPack = msg.TryGetInt(5),
            bonusCards = msg.TryGetInt(6),
            bonusRarity = msg.TryGetInt(7),
            isJoker = msg.TryGetBool(8),
            isAceBoost = msg.TryGetBool(9),
        };

    /// <summary>
    /// Missing goods become empty lists and not null. The end of the wait gets the same grace as in
    /// ParseGetAlbumCommand, so that both sources give the same time for the next gift.
    /// </summary>
    public static AlbumOpenGiftModel ParseOpenGiftCommand(MMessage msg) =>
        new()
        {
            albumId = msg.GetInt(1),
            receivedGoods = msg.IsComp(2) ? QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(2)) : new(),
            remainingGoods = msg.IsComp(3) ? QuillmarGoodsParamsParser.ParseMultipleGoodsLists(msg.GetComp(3)) : [],
            openGiftBalance = msg.GetInt(4),
            openGiftThreshold = msg.GetInt(5),
            giftsCooldownEndDate = msg.GetLong(6) + OPEN_GIFT_COOLDOWN_ADDED_GRACE,
            giftLevel = msg.GetInt(7),
            giftLevelBalance = msg.GetInt(8),
            giftLevelThreshold = msg.GetInt(9),
            coinsBalance = msg.GetLong(11),
            giftBestPrizeGoods = msg.TryGetGoods(12),
        };

    /// <summary>
    /// Reads the outcome of a joker: the card it was used for, and the states of the sets and the
    /// album after it.
    /// </summary>
    public static AlbumUseJokerModel ParseUseJokerCommand(MMessage msg)
    {
        var used = new AlbumUseJokerModel
        {
            albumId = msg.GetInt(1),
            jokerId = msg.GetInt(2),
            cardId = msg.GetInt(3),
            setStates = ParseSetStates(msg.GetComp(4)),
            albumState = msg.GetString(5),
            cardProgression = new(msg.GetInt(6), msg.GetInt(7)),
        };
        // The check looks at the model, so the values above have to be filled in first. The
        // balance and its change are read only if the joker was turned into stars; otherwise they
        // keep their initial values.
        if (BaseAlbumController.IsUsedJokerConvertedToStars(used))
            (used.openGiftBalance, used.openGiftDelta) = (msg.GetInt(8), msg.GetInt(9));
        return used;
    }

    /// <summary>Reads which tables bring packs, and the boosters that make packs better for a while.</summary>
    public static (AlbumTablePlanConfigModel, List<BoosterTimerModel>) ParseTablePlanConfig(MMessage msg) =>
        (
            new() { configs = AlbumTablePlanConfigModel.ParseTableConfiguration(msg.GetComp(0)) },
            msg.IsFullComp(1) ? ParseBoosterData(msg.GetComp(1)) : []
        );

    /// <summary>
    /// Reads the albums that can follow a finished one, and works out the earliest end among them
    /// and how many days later than the finished album that is.
    /// </summary>
    public static ReactivationModel ParseGetReactivationAlbumCommand(MMessage msg)
    {
        // Null if the client doesn't know the finished album; the difference in days is then 0.
        var replaced = Bg.C.album.GetPreviewAlbum(msg.GetInt(1));
        var offered = msg.GetComp(2).IsEmptyComp() ? [] : msg.GetComp(2).Params.Cast<CompositeParam>().ToList();
        // Has to return here when nothing is offered, because Min throws on an empty list.
        if (offered.Count == 0)
            return new();
        // Taken straight from the messages, since ParseReactivationAlbum doesn't store the end
        // date. If the finished album ends at 1,000,000 and the offers at 1,864,000 and 2,728,000,
        // minEndDate is 1,864,000 and the difference is 864,000 seconds, so minDaysDelta is 10.
        // Part days are rounded to the nearest whole day.
        var ends = offered.ConvertAll(album => album.GetLong(2));
        return new()
        {
            reactivationAlbums = offered.ConvertAll(ParseReactivationAlbum),
            minEndDate = ends.Min(),
            minDaysDelta =
                replaced == null
                    ? 0
                    : ends.Min(end => (long)Math.Round(TimeSpan.FromSeconds(end - replaced.endDate).TotalDays)),
        };
    }

    public static AlbumAssignedNewAlbumModel ParseAssignUserNewAlbumCommand(MMessage msg) =>
        new(msg.GetInt(1), msg.GetInt(2));

    /// <summary>
    /// Reads only what the offer needs: of each set just the id and the prize, without cards. Value
    /// 2, the end date, is read by the caller.
    /// </summary>
    private static AlbumReactivationModel ParseReactivationAlbum(CompositeParam album) =>
        new()
        {
            id = album.GetInt(0),
            startDate = album.GetLong(1),
            name = album.GetString(3),
            goods = QuillmarGoodsParamsParser.ParseGoodsList(album.GetComp(4)),
            sets =
            [
                .. album
                    .GetComp(5)
                    .Params.Cast<CompositeParam>()
                    .Select(set => new AlbumMinimalSetModel
                    {
                        id = set.GetInt(0),
                        goods = QuillmarGoodsParamsParser.ParseGoodsList(set.GetComp(1)),
                    }),
            ],
        };

    /// <summary>
    /// The index is the set's place in the album, and is copied to each card as setIndex, so that a
    /// card leads back to its set without a search.
    /// </summary>
    private static AlbumSetModel ParseSet(CompositeParam entry, int index)
    {
        var set = new AlbumSetModel
        {
            id = entry.GetInt(0),
            name = entry.GetString(1),
            state = entry.GetString(2),
            goods = QuillmarGoodsParamsParser.ParseGoodsList(entry.GetComp(3)),
            assetIndex = entry.GetInt(6),
        };
        // A set that the server calls awarded counts as not participating if the flag at 5 is set.
        // A missing flag is read as false, and a set in any other state keeps it whatever the flag
        // says.
        if (entry.TryGetBool(5, false) && set.state == AlbumStates.Awarded)
            set.state = AlbumStates.NotParticipating;
        // Done after the set is created, because each card copies its id. The card's index is its
        // place within this set, from 0.
        set.cards =
        [
            .. entry
                .GetComp(4)
                .Params.Cast<CompositeParam>()
                .Select(
                    (card, place) =>
                        new AlbumCardModel
                        {
                            id = card.GetInt(0),
                            name = card.GetString(1),
                            rarity = card.GetInt(2),
                            counter = card.GetInt(3),
                            index = place,
                            setId = set.id,
                            setIndex = index,
                        }
                ),
        ];
        return set;
    }

    /// <summary>
    /// Shared by the answers for opened packs and used jokers. Sorting by id makes the result
    /// independent of the order in the message.
    /// </summary>
    private static List<AlbumSetStateModel> ParseSetStates(CompositeParam states) =>
        [
            .. states
                .Params.Cast<CompositeParam>()
                .Select(set => new AlbumSetStateModel(set.GetInt(0), set.GetString(1)))
                .OrderBy(set => set.id),
        ];

    /// <summary>
    /// Reads the feature's id from 0 and the quantity from 2. An unknown feature is left out with
    /// an error in the log, and the items after it are still read.
    /// </summary>
    private static List<AdditionalPackItem> ParseAdditionalItems(CompositeParam items)
    {
        var read = new List<AdditionalPackItem>();
        foreach (var item in items.Params.Cast<CompositeParam>())
            if (item.GetInt(0) is BingoFeature)
                read.Add(new(eAdditionalPackItemType.bingo, item.GetInt(2)));
            else
                QuillmarLogger.Error($"ParseAddtionalOpenPackInfo encountered an unkown feature id:{item.GetInt(0)}");
        return read;
    }

    private static List<BoosterTimerModel> ParseBoosterData(CompositeParam boosters)
    {
        var timers = new List<BoosterTimerModel>();
        // A broken entry ends the reading but not the whole message: if the third fails, the first
        // two timers are returned, and ParseTablePlanConfig can still deliver the tables.
        try
        {
            foreach (var entry in Entries(boosters))
                timers.Add(new(entry.GetInt(0), entry.GetLong(1) + BoosterGrace));
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"ParseBoosterData failed with exception {error.Message}");
        }
        return timers;
    }

    /// <summary>
    /// Takes any list of parameters, because the paths stand in the message itself for one album
    /// and in an entry for the list of albums. The name is used only for the log.
    /// </summary>
    private static AlbumAssetPaths? ParsePaths(IReadOnlyList<Param> list, int index, string album)
    {
        // Returns null when there are no paths at all, so users of albumAssetPaths have to expect
        // that.
        if (list[index] is not CompositeParam paths || paths.IsEmptyComp())
        {
            QuillmarLogger.Info($"AlbumHandleBundlesParsing album {album} has null bundles comp");
            return null;
        }
        var bundles = TextsOf(paths, 0);
        var images = TextsOf(paths, 1);
        // Images are told apart by position alone. A text that is missing becomes empty, so with
        // two images the last argument is "" and the others stay valid.
        return new(At(bundles, 0), At(images, 0), At(images, 1), At(images, 2));

        // A missing or empty part gives an empty list, from which At then makes empty texts.
        static List<string> TextsOf(CompositeParam paths, int index) =>
            paths.IsFullComp(index) ? paths.GetComp(index).ToStringList() : [];

        static string At(List<string> texts, int index) => texts.ElementAtOrDefault(index) ?? "";
    }

    /// <summary>
    /// Skips empty entries, so callers can read values without checking. It is evaluated lazily, as
    /// the caller loops, which keeps its errors inside the try block of ParseBoosterData.
    /// </summary>
    private static IEnumerable<CompositeParam> Entries(CompositeParam list) =>
        list.Params.OfType<CompositeParam>().Where(entry => !entry.IsEmptyComp());
}
