namespace Kestrune.Client.Features.Album;

/// <summary>
/// Connects the album with the rest of the game: with tables, the board, the store, the bingo and the message service.
/// </summary>
public sealed class BgAlbumController : BaseAlbumController
{
    private const int EveryTable = -1;
    private const float PackScale = 0.6666667f;
    private const float PackTop = -12;

    /// <summary>The packs planned for games at a table; null when none are planned, or the player's level is too low.</summary>
    public AlbumTableConfigData? ResolveTableCollectibles(TableModel table) =>
        Bg.M.player.level < FeatureMinLevel || table.gameType != TableGameType.Cash
            ? null
            : featureModel.tableModel?.configs?.Find(config =>
                (config.tableList.Contains(table.id) || config.tableList is [EveryTable, ..])
                && config.minBet <= table.bet
                && table.bet <= config.maxBet
            );

    public override void OnTableConfigMessageReceived(
        (AlbumTablePlanConfigModel Tables, List<BoosterTimerModel> Boosters) config
    )
    {
        base.OnTableConfigMessageReceived(config);
        Bg.M.booster.boosterTimers = config.Boosters;
    }

    protected override void ResetUserData()
    {
        base.ResetUserData();
        Bg.M.booster.boosterTimers = [];
    }

    /// <summary>Called when a game has brought a pack or a joker: shows it over the board for a moment.</summary>
    public override void OnAwardPackMessageReceived(AlbumAwardPackModel pack)
    {
        if (!HasAlbumPreviewModel(pack.albumId))
        {
            LogError($"OnAwardPackMessageReceived no album model found for album with id {pack.albumId}");
            return;
        }
        var board = Bg.C.pooling.Spawn(Bg.assets.templates.packBoard, Bg.V.gameEffectsLayer);
        board.Scale = new(PackScale, PackScale);
        board.Position = new(0, PackTop);
        board.Find<PackBoardView>()!.SetModel(pack);
    }

    public void SendGetCurrentAlbumDataCommand()
    {
        if (GetCurrentAlbumPreviewModel() is { } album)
            comms.SendGetAlbumDataCommand(album.id);
    }

    /// <summary>The address of the picture that announces the album; empty without one.</summary>
    public string ResolveNewContentUnlockedImagePath() =>
        Address(GetCurrentAlbumPreviewModel()?.albumAssetPaths?.newContentImagePath);

    /// <summary>The address of the picture of the trophy for a full album.</summary>
    public string ResolveTrophyPath(AlbumPreviewModel? album) => Address(album?.albumAssetPaths?.trophyImagePath);

    /// <summary>Which packs games bring at which tables.</summary>
    public IReadOnlyList<AlbumTableConfigData> tablePacks => featureModel.tableModel?.configs ?? [];

    /// <summary>Whether games have brought the player all packs of the day.</summary>
    public bool isDayOver => tablePacks.Count > 0 && !tablePacks.Any(config => config.hasPacks);

    public override void OpenCashier() => ShowWays(isAskedFor: true);

    public override void TellOfNoPacks() => ShowWays(isAskedFor: false);

    private static void ShowWays(bool isAskedFor) =>
        OutOfPopup.Open(
            Shortages.Find(GoodCollectiblePack.CODE)! with
            {
                IsAskedFor = isAskedFor,
                Text =
                    Bg.C.album.isDayOver ? "no packs today text"
                    : Bg.C.album.tablePacks.Any(config => config.guarantee) ? "sure packs text"
                    : isAskedFor ? "more packs text"
                    : "out of packs text",
            }
        );

    protected override void TryAddBingoCoinsFromOpenedPack(AlbumPackDataModel pack)
    {
        foreach (var item in pack.additionalItems)
            if (item.type == eAdditionalPackItemType.bingo)
                Bg.C.bingo.AddBingoItems(item.quantity);
    }

    protected override void ReportMixPanelEvent(string eventName, IReadOnlyDictionary<string, object?> data) =>
        Bg.ReportEvent(eventName == "Enter" ? BgTrackedEvent.EnterAlbum : BgTrackedEvent.ExitAlbum, "", data);

    /// <summary>Asks for the messages about full sets now, so that they have arrived when the album closes.</summary>
    protected override void NotifiyImsSetsCollected(IReadOnlyList<int> setIds)
    {
        if (setIds.Count == 0 || currentActiveAlbum is not { } album)
        {
            LogError($"{nameof(NotifiyImsSetsCollected)} something went wrong");
            return;
        }
        Bg.C.ims.RequestAlbumSetCompletionData(setIds, album.id).DoneQuietly();
        executeCompleteAlbumSetEvent = true;
    }

    protected override void NotifiyImsAlbumCollected()
    {
        if (currentActiveAlbum is not { } album)
        {
            LogError($"{nameof(NotifiyImsAlbumCollected)} something went wrong");
            return;
        }
        Bg.C.ims.RequestAlbumCompletionData(album.id).DoneQuietly();
        executeCompleteAlbumEvent = true;
    }

    protected override void ExecuteImsEventsOnFeatureClose()
    {
        if (executeCompleteAlbumEvent)
            Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_ALBUM_COMPLETION, deleteAfterTriggering: true);
        else if (executeCompleteAlbumSetEvent)
            Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_ALBUM_SET_COMPLETION, deleteAfterTriggering: true);
        else
            Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_ALBUM);
        (executeCompleteAlbumEvent, executeCompleteAlbumSetEvent) = (false, false);
    }
}
