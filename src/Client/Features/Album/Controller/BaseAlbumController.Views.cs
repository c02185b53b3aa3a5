/*
 * Keeps track of the album's open page and decides what a click or the back button may do. A
 * request is checked against isInteractable and against the view lying over the page, then
 * ChangeView stores the new page and raises onViewChange for listeners. What lies over the page is
 * not stored: GetSecondryViewState asks the views each time it is called. A set needs its id
 * stored before its page opens, which OpenSet takes care of.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The pages of the album.</summary>
public enum eViewState
{
    album = 0,
    set = 1,
    joker = 2,
    pack = 3,
    gift = 4,
}

/// <summary>What can lie over the album's pages.</summary>
public enum eSecondryViewState
{
    none = 0,
    collect = 1,
    giftLevelUp = 2,
    info = 3,
    ftue = 4,
    reactivation = 5,
    jokerTradeView = 6,
    purchaseSuccessful = 7,
    stickerFtue = 8,
}

/// <summary>Which page of the album is open, and where the back button leads.</summary>
public abstract partial class BaseAlbumController
{
    private const float SET_CLICK_WAIT_DURATION = 0.5f;

    /// <summary>
    /// Keeps its value when the set's page is left, so going from a set to the gift page and back
    /// finds the same set again.
    /// </summary>
    private int _currentlyViewedSetId;

    public Signal onViewChange { get; } = new();

    public Signal onViewedSetChange { get; } = new();

    /// <summary>Raised when the explanation of the album has closed.</summary>
    public Signal onCloseInfo { get; } = new();

    public eViewState currentViewState { get; private set; }

    public eViewState previousViewState { get; private set; }

    /// <summary>The id of the set whose page is open; -1 on other pages.</summary>
    public int currentSetId
    {
        // Off the set page this reads -1 even just after a value was assigned; the stored id shows
        // once currentViewState is set.
        get => currentViewState == eViewState.set ? _currentlyViewedSetId : INVALID_RESULT;
        set
        {
            _currentlyViewedSetId = value;
            onViewedSetChange.Raise();
        }
    }

    public int currentSetIndex => currentSetId == INVALID_RESULT ? INVALID_RESULT : GetSetIndex(currentSetId);

    public AlbumSetModel? currentSet => currentSetId == INVALID_RESULT ? null : GetSetBySetId(currentSetId);

    /// <summary>
    /// Off the set page the index is -1, which matches no set, so the sum is 0.
    /// </summary>
    public long currentSetTotalPrizeWithSticker => GetTotalSetPrizeWithStickerBonus(currentSetIndex);

    /// <summary>
    /// The first match wins, so the order of the checks is a ranking: an active prize view hides
    /// whatever else is open. Callers therefore learn of one view at a time.
    /// </summary>
    public eSecondryViewState GetSecondryViewState()
    {
        if (popup?.Node.FindAll<IPrizeCollectionView>(includeInactive: true).Exists(view => view.isActive) == true)
            return eSecondryViewState.collect;
        if (GetSubView<IAlbumJokerTradeMenu>() is { isOpen: true })
            return eSecondryViewState.jokerTradeView;
        if (GetSubView<IAlbumGiftLevelUpView>() is { isActive: true })
            return eSecondryViewState.giftLevelUp;
        if (GetSubView<IAlbumInfoView>() is { isActive: true })
            return eSecondryViewState.info;
        if (GetSubView<IAlbumReactivationView>() is { isActive: true })
            return eSecondryViewState.reactivation;
        if (GetSubView<IAlbumFtueView>() is { isActive: true })
            return eSecondryViewState.ftue;
        if (GetSubView<IAlbumStickerFtueView>() is { isActive: true })
            return eSecondryViewState.stickerFtue;
        return GetSubView<FeaturePurchaseSuccessfullView>() is { isActive: true }
            ? eSecondryViewState.purchaseSuccessful
            : eSecondryViewState.none;
    }

    public void ChangeView(eViewState state)
    {
        // Checks nothing itself, so callers that need the lounge to be free go through
        // TryChangeView. Both states are set before the signal, so listeners can read the old and
        // the new page.
        QuillmarLogger.Info($"changed view state from:{currentViewState} to:{state}");
        (previousViewState, currentViewState) = (currentViewState, state);
        onViewChange.Raise();
    }

    /// <summary>Opens a page of the album; false when something else has to end first.</summary>
    public bool TryChangeView(eViewState state)
    {
        if (!isInteractable || GetSecondryViewState() is not (eSecondryViewState.none or eSecondryViewState.ftue))
            return false;
        ChangeView(state);
        return true;
    }

    public void OpenMainViewJokerView() => TryOpen(eViewState.joker);

    public void OpenMainViewPacksInventoryView() => TryOpen(eViewState.pack);

    public void OpenMainViewGiftView() => TryOpen(eViewState.gift);

    public void OpenMainViewAlbumView() => ChangeView(eViewState.album);

    /// <summary>
    /// Unlike TryChangeView, this also lets a click through during the introduction to the special
    /// stickers. Other clicks are dropped silently.
    /// </summary>
    public void OnSetClicked(int setId)
    {
        if (
            isInteractable
            && GetSecondryViewState()
                is eSecondryViewState.none
                    or eSecondryViewState.ftue
                    or eSecondryViewState.stickerFtue
        )
            baseFeature.StartRoutine(OpenSet(setId));
    }

    /// <summary>Turns to the page of another set.</summary>
    public void ChangeSetPage(int setIndex)
    {
        // Raises onViewedSetChange but not onViewChange, as the page stays the same. A negative or
        // too large index, or no album, leaves the set as it was.
        if (viewedAlbum?.sets.ElementAtOrDefault(setIndex) is { } set)
            currentSetId = set.id;
        else
            LogError(
                $"{nameof(ChangeSetPage)} cannot change page,index:{setIndex} is invalid, set count{albumSetCount}"
            );
    }

    /// <summary>Opens the pages that explain the album, unless the lounge is busy.</summary>
    protected override void OpenInfo(bool showImmediate)
    {
        if (isInteractable)
            GetSubView<IAlbumInfoView>()?.Open();
    }

    public void CloseInfo() => onCloseInfo.Raise();

    /// <summary>
    /// Goes one step back, where that is possible: closes what lies on the page, then the page, then the album.
    /// </summary>
    public override void OnBackClick()
    {
        // The order matters: TryCloseTop acts as well as answers, so it must not run while the
        // lounge is busy. If it closed something, this step back is used up.
        if (!isInteractable || popup?.TryCloseTop() == true)
            return;
        // States without a case, such as a prize waiting to be collected, ignore the back button.
        switch (GetSecondryViewState())
        {
            case eSecondryViewState.info:
                GetSubView<IAlbumInfoView>()!.Close();
                break;
            case eSecondryViewState.reactivation:
                GetSubView<IAlbumReactivationView>()!.HandleBackClick();
                break;
            case eSecondryViewState.jokerTradeView:
                GetSubView<IAlbumJokerTradeMenu>()!.Close();
                break;
            case eSecondryViewState.ftue:
                GetSubView<IAlbumFtueView>()!.Leave();
                break;
            // Must stand before the next case, which takes the same state on other pages. On a
            // set's page, back thus returns to the album first, and a further one there ends the
            // introduction.
            case eSecondryViewState.stickerFtue when currentViewState == eViewState.album:
                GetSubView<IAlbumStickerFtueView>()!.Leave();
                break;
            case eSecondryViewState.none or eSecondryViewState.stickerFtue:
                LeavePage();
                break;
        }
    }

    private void LeavePage()
    {
        switch (currentViewState)
        {
            case eViewState.joker or eViewState.pack:
                currentJoker = null;
                ChangeView(eViewState.album);
                break;
            case eViewState.set:
                ChangeView(eViewState.album);
                break;
            case eViewState.gift:
                // Opened from a set, the gift page leads back to that set, not to the album.
                ChangeView(previousViewState);
                break;
            // On the album's first page, back during a joker selection drops the joker and stays;
            // otherwise it leaves the feature.
            default:
                if (isInJokerSelection)
                    currentJoker = null;
                else
                    ExitFeature();
                break;
        }
    }

    private void TryOpen(eViewState state)
    {
        // Opening the gift page twice would make it its own previous page, and back would lead
        // nowhere.
        if (currentViewState != state)
            TryChangeView(state);
    }

    private IEnumerator OpenSet(int setId)
    {
        // Held through the wait and the page change, and released when the routine ends.
        using var way = Hold("a set that opens");
        // Set before the wait, so the id is ready when onViewChange is raised half a second later.
        currentSetId = setId;
        yield return Wait.Seconds(SET_CLICK_WAIT_DURATION);
        ChangeView(eViewState.set);
    }
}
