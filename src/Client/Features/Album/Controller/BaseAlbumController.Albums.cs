namespace Kestrune.Client.Features.Album;

/// <summary>The list of albums, the album that runs, and the one that is shown.</summary>
public abstract partial class BaseAlbumController
{
    private static readonly string[] Difficulties = ["easy", "medium", "hard"];

    /// <summary>The album that the lounge shows: the last one that the server has described.</summary>
    public AlbumProgressModel? viewedAlbum => featureModel.currentlyViewedAlbum;

    public AlbumProgressModel? currentActiveAlbum => featureModel.currentActiveAlbum;

    public string albumState => viewedAlbum?.state ?? "";

    public bool isAlbumCompleteOrAwarded => AlbumStates.IsFull(albumState);

    public bool currentAlbumIsActiveAndNotReactivated =>
        viewedAlbum is { } album && IsAlbumActive(album) && album.state != AlbumStates.Replaced;

    /// <summary>The coins in the prizes of all full sets, collected or not.</summary>
    public long collectedPrizesAmount =>
        currentActiveAlbum?.sets.Where(IsSetCompleteOrAwarded).Sum(set => CoinsOf(set.goods)) ?? 0;

    public long totalPrizesAmount =>
        currentActiveAlbum is { sets.Count: > 0 } album
            ? album.sets.Sum(set => CoinsOf(set.goods)) + CoinsOf(album.goods)
            : 0;

    public int albumSetCount => viewedAlbum?.sets.Count ?? 0;

    /// <summary>The albums in the trophy room: those of the seasons, but not those that can replace a full album.</summary>
    public List<AlbumPreviewModel> AlbumToShowInTrophiesRoom =>
        featureModel.previewAlbums.FindAll(album =>
            !Difficulties.Any(word => album.name.Contains(word, StringComparison.OrdinalIgnoreCase))
        );

    public void OnGetAlbumListMessageReceived(List<AlbumPreviewModel> albums)
    {
        featureModel.previewAlbums = [.. albums.OrderBy(album => album.clientDisplayOrder)];
        if (GetCurrentAlbumPreviewModel() is { } current)
        {
            var asked = comms.SendGetAlbumDataCommand(current.id);
            if (isLoungeOpen)
                Hold("an album", asked);
        }
        onPlanChanged.Raise();
    }

    /// <summary>Finds the album that runs now; null when there is none.</summary>
    /// <param name="includePostView">Whether to return an album that has just ended, if none is running.</param>
    public AlbumPreviewModel? GetCurrentAlbumPreviewModel(bool includePostView = false)
    {
        var albums = featureModel.previewAlbums.FindAll(album => album.state != AlbumStates.Replaced);
        return albums.Find(IsAlbumActive) ?? (includePostView ? albums.Find(AlbumInPostView) : null);
    }

    public static bool IsAlbumActive(AlbumModelBase album) => DateUtils.UnixTimestamp() < album.endDate;

    public static bool AlbumInPostView(AlbumPreviewModel album) =>
        DateUtils.UnixTimestamp() is var now && now >= album.endDate && now < album.postViewDate;

    public bool HasAlbumPreviewModel(int albumId) => featureModel.previewAlbums.Exists(album => album.id == albumId);

    public AlbumPreviewModel? GetPreviewAlbum(int albumId) =>
        featureModel.previewAlbums.Find(album => album.id == albumId)
        ?? Missing<AlbumPreviewModel>(nameof(GetPreviewAlbum), $"couldnt find an album matching id:{albumId}");

    public string GetCurrentAlbumName() => GetCurrentAlbumPreviewModel()?.name ?? "";

    /// <summary>
    /// Called when the server has described an album with its sets. For the current one its timers, packs and tables are updated,
    /// too.
    /// </summary>
    public void OnGetAlbumMessageReceived(AlbumProgressModel album)
    {
        // After a lost connection the album may come while cards are dealt, and its prize would cover them.
        if (isPackOpening)
        {
            FrameHooks.WaitWhile(() => isPackOpening, () => OnGetAlbumMessageReceived(album));
            return;
        }
        featureModel.currentlyViewedAlbum = album;
        Free();
        if (!HasAlbumPreviewModel(album.id))
            featureModel.previewAlbums.Add(
                new(album, album.sets.Where(IsSetParticipating).Sum(set => set.cards.Count))
            );
        var isCurrent = GetCurrentAlbumPreviewModel()?.id == album.id;
        if (isCurrent)
            TakeCurrent(album);
        onProgressAlbumChanged.Raise();
        if (isOpening && isCurrent)
            OfferAnotherAlbum();
        OnProgress();
    }

    /// <summary>How many different cards of the shown album the player has.</summary>
    public int CalculateTotalCardsInAlbum() => viewedAlbum?.sets.Sum(SetObtainedCardsBalance) ?? 0;

    public int TotalCardsCollectedInAlbum() => GetCurrentAlbumPreviewModel()?.cardProgression.cardsBalance ?? 0;

    public int TotalCardsCollectedInAlbum(int albumId) =>
        featureModel.previewAlbums.Find(album => album.id == albumId)?.cardProgression.cardsBalance ?? 0;

    protected static long CoinsOf(QuillmarGoodsList? goods) => goods?.GetGoodsCoinsValue() ?? 0;

    private void TakeCurrent(AlbumProgressModel album)
    {
        // The special stickers follow in a message of their own, and would disappear until then.
        if (currentActiveAlbum?.id == album.id)
            album.stickersProgressModel ??= currentActiveAlbum.stickersProgressModel;
        featureModel.currentActiveAlbum = album;
        StartPlanTimer(album.endDate);
        _openGiftCooldownTimer.StartTimer(album.giftsCooldownEndDate);
        comms.SendGetTableConfigCommand();
        comms.SendGetAlbumInventoryDataCommand();
        if (isLoungeOpen)
            TryShowCollectionView();
        onActiveAlbumProgressChanged.Raise();
    }

    private void UpdateTotalCardsInAlbumModel()
    {
        if (GetCurrentAlbumPreviewModel() is { } current)
            current.cardProgression = current.cardProgression with { cardsBalance = CalculateTotalCardsInAlbum() };
    }

    private static T? Missing<T>(string operation, string message)
        where T : class
    {
        LogError($"{operation} {message}");
        return null;
    }
}
