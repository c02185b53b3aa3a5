namespace Kestrune.Client.Features.Album;

/// <summary>The list of albums, and the sets and cards of the one on show.</summary>
public abstract partial class BaseAlbumController
{
    private const int DATA_ACE_RARITY = 6;

    private static readonly string[] Difficulties = ["easy", "medium", "hard"];

    /// <summary>The album that the server has described last.</summary>
    public AlbumProgressModel? viewedAlbum => featureModel.currentlyViewedAlbum;

    public AlbumProgressModel? currentActiveAlbum => featureModel.currentActiveAlbum;

    public string albumState => viewedAlbum?.state ?? "";

    public bool isAlbumCompleteOrAwarded => AlbumStates.IsFull(albumState);

    public bool currentAlbumIsActiveAndNotReactivated =>
        viewedAlbum is { } album && IsAlbumActive(album) && album.state != AlbumStates.Replaced;

    /// <summary>Coins that full sets have brought, or will.</summary>
    public long collectedPrizesAmount =>
        currentActiveAlbum?.sets.Where(IsSetCompleteOrAwarded).Sum(set => CoinsOf(set.goods)) ?? 0;

    public long totalPrizesAmount =>
        currentActiveAlbum is { sets.Count: > 0 } album
            ? album.sets.Sum(set => CoinsOf(set.goods)) + CoinsOf(album.goods)
            : 0;

    public int albumSetCount => viewedAlbum?.sets.Count ?? 0;

    /// <summary>Past albums that the trophy room has a place for.</summary>
    public List<AlbumPreviewModel> AlbumToShowInTrophiesRoom =>
        featureModel.previewAlbums.FindAll(album =>
            !Difficulties.Any(word => album.name.Contains(word, StringComparison.OrdinalIgnoreCase))
        );

    public void OnGetAlbumListMessageReceived(List<AlbumPreviewModel> albums)
    {
        featureModel.previewAlbums = [.. albums.OrderBy(album => album.clientDisplayOrder)];
        if (GetCurrentAlbumPreviewModel() is { } current)
            comms.SendGetAlbumDataCommand(current.id);
        onPlanChanged.Raise();
    }

    /// <summary>The album that runs now.</summary>
    /// <param name="includePostView">Also one that has just ended and can still be looked at.</param>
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

    /// <summary>An album with its sets. The current one brings its countdowns, its packs and its tables, too.</summary>
    public void OnGetAlbumMessageReceived(AlbumProgressModel album)
    {
        featureModel.currentlyViewedAlbum = album;
        Free();
        if (!HasAlbumPreviewModel(album.id))
            featureModel.previewAlbums.Add(
                new(album, album.sets.Where(IsSetParticipating).Sum(set => set.cards.Count))
            );
        var isCurrent = GetCurrentAlbumPreviewModel()?.id == album.id;
        if (isCurrent)
        {
            // Stickers come in a message of their own, and only when they change.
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
        onProgressAlbumChanged.Raise();
        if (isOpening && isCurrent && album is { state: AlbumStates.Awarded, isReactivatable: true })
            comms.SendGetReactivationAlbumListCommand(album.id);
        OnProgress();
    }

    /// <summary>Different cards that the player has.</summary>
    public int CalculateTotalCardsInAlbum() => viewedAlbum?.sets.Sum(SetObtainedCardsBalance) ?? 0;

    public int TotalCardsCollectedInAlbum() => GetCurrentAlbumPreviewModel()?.cardProgression.cardsBalance ?? 0;

    public int TotalCardsCollectedInAlbum(int albumId) =>
        featureModel.previewAlbums.Find(album => album.id == albumId)?.cardProgression.cardsBalance ?? 0;

    public AlbumSetModel? GetSetBySetId(int setId) =>
        viewedAlbum?.setIdMap.GetValueOrDefault(setId)
        ?? Missing<AlbumSetModel>(nameof(GetSetBySetId), $"called with invalid set id:{setId}");

    public bool isCurrentSetComplete => IsSetCompleteOrAwarded(currentSet);

    public long currentSetCoinsPrize => CoinsOf(currentSet?.goods);

    /// <summary>Each set has a sound of its own. An unknown one has none.</summary>
    public string GetOpenSetSoundString(int setId) =>
        GetSetBySetId(setId) is { } set ? $"open_set_{set.assetIndex}" : "";

    public int GetSetId(int setIndex) => viewedAlbum?.sets.ElementAtOrDefault(setIndex)?.id ?? INVALID_RESULT;

    public int GetSetIndex(int setId) => viewedAlbum?.sets.FindIndex(set => set.id == setId) ?? INVALID_RESULT;

    public bool SetHasNewCard(int setId) => GetSetBySetId(setId)?.cards.Exists(card => card.isNew) == true;

    /// <summary>How many cards belong to the set.</summary>
    public int SetCardsThreshold(int setId) => GetSetBySetId(setId)?.cards.Count ?? 0;

    /// <summary>How many of them are still missing.</summary>
    public int SetUnearnedCardsAmount(int setId) => GetUnearnedCards(GetSetBySetId(setId)).Count;

    public static int SetObtainedCardsBalance(AlbumSetModel? set) => set?.cards.Count(card => card.counter > 0) ?? 0;

    public static bool IsSetCompleteOrAwarded(AlbumSetModel? set) => AlbumStates.IsFull(set?.state);

    public static bool IsSetParticipating(AlbumSetModel? set) =>
        set != null && set.state != AlbumStates.NotParticipating;

    public static List<AlbumCardModel> GetUnearnedCards(AlbumSetModel? set) =>
        set?.cards.FindAll(card => card.counter == 0) ?? [];

    public int GetParticipatingSetsCount() => viewedAlbum?.sets.Count(IsSetParticipating) ?? INVALID_RESULT;

    /// <summary>No set is still to be filled.</summary>
    public static bool AllSetsAreNotInProgress(AlbumProgressModel? album) =>
        album?.sets.TrueForAll(set => set.state != AlbumStates.InProgress) == true;

    /// <summary>From this rarity on a card has a look of its own.</summary>
    public int aceRarity => DATA_ACE_RARITY;

    public AlbumCardModel? GetCard(int cardId) =>
        viewedAlbum?.cardIdMap.GetValueOrDefault(cardId)
        ?? Missing<AlbumCardModel>(nameof(GetCard), $"failed to find card with id:{cardId}");

    public AlbumSetModel? GetSetByCardId(int cardId) => GetCard(cardId) is { } card ? GetSetBySetId(card.setId) : null;

    public bool CardIsNewAndInParticipatingSet(AlbumCardDrawingModel card) =>
        card.isNew && IsSetParticipating(GetSetBySetId(card.setId));

    protected static long CoinsOf(QuillmarGoodsList? goods) => goods?.GetGoodsCoinsValue() ?? 0;

    /// <summary>Takes the letters that an answer brought; "N" says nothing new.</summary>
    private void UpdateStates(List<AlbumSetStateModel> sets, string albumState)
    {
        if (viewedAlbum == null)
            return;
        foreach (var (id, state) in sets)
            if (state != AlbumStates.NotParticipating && viewedAlbum.setIdMap.TryGetValue(id, out var set))
                set.state = state;
        viewedAlbum.state = albumState;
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
