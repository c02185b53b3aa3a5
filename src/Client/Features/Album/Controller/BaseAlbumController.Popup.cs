namespace Kestrune.Client.Features.Album;

/// <summary>How the album is opened, what it shows first, and what happens when it closes.</summary>
public abstract partial class BaseAlbumController
{
    private const string SAVE_KEY_MAIN_FTUE = "main_ftue_shown";
    private const int MAX_MAIN_FTUE_SHOW_COUNT = 3;
    private const string MIX_PANEL_ENTER_LOUNGE = "Enter";
    private const string MIX_PANEL_CLOSE_LOUNGE = "Exit";

    /// <summary>The album and the page that <see cref="OpenAlbumPopup"/> asks for; null as soon as the request is sent.</summary>
    private (int Album, eViewState View)? _wanted;

    private eViewState _startingView;

    /// <summary>Settled when the album has opened or has failed to; null when it isn't being opened.</summary>
    private Promise? _opening;

    public Signal onLoungeLoadingFinish { get; } = new();

    /// <summary>Whether messages about the full album are shown when the lounge closes.</summary>
    protected bool executeCompleteAlbumEvent { get; set; }

    /// <summary>
    /// Whether messages about full sets are shown when the lounge closes. Messages about the full album take their place.
    /// </summary>
    protected bool executeCompleteAlbumSetEvent { get; set; }

    /// <summary>
    /// Whether to show the introduction to the album: to a player with a pack but without any card, at most three times.
    /// </summary>
    public bool needToShowFtue =>
        totalPacks > 0
        && viewedAlbum is { sets.Count: > 0 } album
        && baseFeature.LoadIntValue(SAVE_KEY_MAIN_FTUE) < MAX_MAIN_FTUE_SHOW_COUNT
        && album.sets.TrueForAll(set => IsSetParticipating(set) && SetObtainedCardsBalance(set) == 0)
        && currentAlbumIsActiveAndNotReactivated;

    /// <summary>Whether a developer wants to see the introduction to the album although it isn't due.</summary>
    public bool forceShowFtue { get; set; }

    /// <summary>Opens the album that runs, or has just ended, on one of its pages.</summary>
    /// <returns>A promise that is settled when the album is open, or has failed to open; the log says why.</returns>
    public IPromise OpenCurrentAlbumPopup(eViewState startingView = eViewState.album) =>
        GetCurrentAlbumPreviewModel(includePostView: true) is { } album
            ? OpenAlbumPopup(album.id, startingView)
            : Refuse("OpenCurrentAlbumPopup, could not find current album");

    public IPromise OpenCurrentAlbumInGiftView() => OpenCurrentAlbumPopup(eViewState.gift);

    public IPromise OpenCurrentAlbumInJokerInventoryView() => OpenCurrentAlbumPopup(eViewState.joker);

    public IPromise OpenCurrentAlbumInPacksInventoryView() => OpenCurrentAlbumPopup(eViewState.pack);

    /// <summary>Opens any album, also a past one.</summary>
    /// <inheritdoc cref="OpenCurrentAlbumPopup"/>
    public IPromise OpenAlbumPopup(int albumId, eViewState startingView = eViewState.album)
    {
        if (isOpening || isLoungeOpen)
            return Refuse("OpenCurrentAlbumPopup already opening popup");
        _wanted = (albumId, startingView);
        var opening = _opening = new();
        // Callers may ignore the promise: a failure was reported already.
        opening.DoneQuietly();
        OpenPopup();
        _wanted = null;
        if (!isOpening)
            EndOpening();
        return opening;
    }

    /// <summary>
    /// Opens the wanted page, and shows an introduction or a prize that waits. Called when the lounge has loaded.
    /// </summary>
    public void OnLoungeFinish()
    {
        (currentViewState, previousViewState, _startingView) = (_startingView, eViewState.album, eViewState.album);
        currentJoker = null;
        featureModel.openPack = null;
        onLoungeLoadingFinish.Raise();
        ReportMixPanelEvent(MIX_PANEL_ENTER_LOUNGE);
        HandleLoungeInitialization();
    }

    /// <summary>
    /// Shows the introduction to the special stickers, or else a prize that waits. The introduction to the album comes before
    /// both, and begins by itself.
    /// </summary>
    public void HandleLoungeInitialization()
    {
        closeAllCollectionViews.Raise();
        if (needToShowFtue)
            return;
        if (needToShowStickerFtue && GetSubView<IAlbumStickerFtueView>() is { } stickers)
        {
            if (!stickers.isActive)
                stickers.StartFtue();
            return;
        }
        TryShowCollectionView();
    }

    public void OnMainFtueFinish()
    {
        ChangeView(eViewState.album);
        IncrementMainFtueShownKey();
        HandleLoungeInitialization();
    }

    public void IncrementMainFtueShownKey() =>
        baseFeature.SaveIntValue(SAVE_KEY_MAIN_FTUE, baseFeature.LoadIntValue(SAVE_KEY_MAIN_FTUE) + 1);

    public void ResetMainFtueSaveKey() => baseFeature.SaveIntValue(SAVE_KEY_MAIN_FTUE, 0);

    /// <summary>Shows over the album how to get more packs, from games or the store.</summary>
    public abstract void OpenCashier();

    /// <summary>Explains over the album that there are no packs, and how to get some.</summary>
    public abstract void TellOfNoPacks();

    protected abstract void ReportMixPanelEvent(string eventName, IReadOnlyDictionary<string, object?> data);

    /// <summary>
    /// Called when the album has closed: shows the messages about the full album or full sets, or else those for every visit.
    /// </summary>
    protected abstract void ExecuteImsEventsOnFeatureClose();

    protected override void EndOpening()
    {
        base.EndOpening();
        var opening = _opening;
        _opening = null;
        if (isLoungeOpen)
            opening?.Resolve();
        else
            opening?.Reject(new RejectedException("Failed album data message"));
    }

    internal override void OnLoungeLeft()
    {
        baseFeature.UpdateGoods(TakeGift());
        base.OnLoungeLeft();
        _currentJoker = null;
        // The views of the next visit are set up with this page, and would play the sound of another.
        currentViewState = eViewState.album;
        ReportMixPanelEvent(MIX_PANEL_CLOSE_LOUNGE);
        ExecuteImsEventsOnFeatureClose();
        // The time for a last look at the ended album is over, too.
        if (!isPlanActive && currentActiveAlbum != null)
            ResetData();
    }

    private static IPromise Refuse(string reason)
    {
        LogError(reason);
        var refusal = Promise.Rejected(new RejectedException(reason));
        refusal.DoneQuietly();
        return refusal;
    }

    private void ReportMixPanelEvent(string eventName) =>
        ReportMixPanelEvent(
            eventName,
            new Dictionary<string, object?>
            {
                ["num_cards"] = TotalCardsCollectedInAlbum(viewedAlbum?.id ?? 0),
                ["album_id"] = viewedAlbum?.id ?? 0,
            }
        );
}
