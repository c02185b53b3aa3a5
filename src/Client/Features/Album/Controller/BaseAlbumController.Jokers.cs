/*
 * Takes a joker from the click on its pack to the server's answer. A click picks the joker of that
 * rarity that expires first; it either becomes the current joker, for which the player then
 * chooses and confirms a card, or is sent off at once to become stars. The inventory changes only
 * when the answer arrives: the model is updated first, then the timers, and last a routine plays
 * the result in the views. The current joker and the chosen card are shared by these steps, and an
 * expiry timer can end the selection in between.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>Jokers: each replaces a missing card, or becomes stars when no card is missing for it.</summary>
public abstract partial class BaseAlbumController
{
    /// <summary>
    /// Sent as both set and card to ask for stars. In the answer the card id alone tells the two
    /// uses apart.
    /// </summary>
    public const int CARD_ID_CONVERTED_TO_STARS = -1;
    /// <summary>
    /// The joker rarities have to stay consecutive, because the index conversions below only add or
    /// subtract the first one. They are also the keys of the timers.
    /// </summary>
    public const int FIRST_JOKER_RARITY = 4;
    public const int SECOND_JOKER_RARITY = 5;
    public const int THIRD_JOKER_RARITY = 6;
    public const string DEFAULT_JOKER_EXPIRED_MESSAGE = "OH NO!\nThe joker card has expired";

    public const string TOOLTIP_KEY_JOKER_SELECTION_ALREADY_HAVE_CARD = "You already got this card!";
    public const string TOOLTIP_KEY_JOKER_SELECTION_RARITY_TOO_HIGH =
        "The joker rarity is not enough to replace this card";

    private const int EveryRarity = -1;

    /// <summary>
    /// One expiry timer for each joker rarity. OnJokerTimerUpdate throws for a rarity without an
    /// entry, while GetJokerRemainingSeconds returns 0.
    /// </summary>
    private readonly Dictionary<int, FeatureTimer> _jokerTimers = new()
    {
        [FIRST_JOKER_RARITY] = new(),
        [SECOND_JOKER_RARITY] = new(),
        [THIRD_JOKER_RARITY] = new(),
    };

    /// <summary>
    /// Change it through the property, or the views don't hear that a selection has begun or ended.
    /// </summary>
    private AlbumJokerInventoryModel? _currentJoker;
    /// <summary>
    /// The card that OnJokerTradeConfirm will ask for. It is set only after the card was found to
    /// be missing and within the joker's rarity.
    /// </summary>
    private AlbumCardModel? _currentJokerTradeCard;

    public Signal onJokerSelectionStateChange { get; } = new();

    /// <summary>Raised when a joker has become stars.</summary>
    public Signal onJokerConversionEnd { get; } = new();

    /// <summary>The joker that the player is using; null when there is none.</summary>
    public AlbumJokerInventoryModel? currentJoker
    {
        get => _currentJoker;
        private set
        {
            // Setting the same value again raises nothing, so several paths may clear the joker
            // without a second signal.
            if (_currentJoker == value)
                return;
            _currentJoker = value;
            onJokerSelectionStateChange.Raise();
        }
    }

    public bool isInJokerSelection => _currentJoker != null;

    public int currentJokerMaxRarity => _currentJoker?.maxRarity ?? INVALID_RESULT;

    public int jokerPacksAmount => GetEligibleJokerPacks().Count;

    public bool hasJoker => jokerPacksAmount > 0;

    /// <summary>
    /// Turns rarities 4, 5 and 6 into 0, 1 and 2. Any other rarity is logged and treated as the
    /// first.
    /// </summary>
    public static int JokerRarityToIndex(int rarity)
    {
        if (rarity is >= FIRST_JOKER_RARITY and <= THIRD_JOKER_RARITY)
            return rarity - FIRST_JOKER_RARITY;
        LogError($"{nameof(JokerRarityToIndex)} unknown rarity:{rarity}");
        return 0;
    }

    /// <summary>
    /// The inverse of JokerRarityToIndex: 2 gives 6, while 3 is logged and gives 4.
    /// </summary>
    public static int JokerIndexToRarity(int index)
    {
        if (index is >= 0 and <= THIRD_JOKER_RARITY - FIRST_JOKER_RARITY)
            return index + FIRST_JOKER_RARITY;
        LogError($"{nameof(JokerIndexToRarity)} unknown index:{index}");
        return FIRST_JOKER_RARITY;
    }

    /// <summary>The player's jokers that haven't expired: those of one rarity, or all of them (-1).</summary>
    public List<AlbumJokerInventoryModel> GetEligibleJokerPacks(int rarity = EveryRarity)
    {
        // Read once, so that all jokers are measured against the same moment.
        var now = DateUtils.UnixTimestamp();
        // An end date of 0 means that the joker doesn't expire; one equal to the present second
        // counts as expired. Without an inventory the list is empty. It is a new list, so changing
        // it leaves the inventory alone.
        return
        [
            .. (featureModel.inventory?.jokers ?? [])
                .Where(alike => rarity == EveryRarity || alike.Key == rarity)
                .SelectMany(alike => alike.Value)
                .Where(joker => joker.endDate == 0 || joker.endDate > now),
        ];
    }

    public int GetJokerPackAmountByRarity(int rarity) => GetEligibleJokerPacks(rarity).Count;

    /// <summary>The joker that expires first, among those of one rarity or all of them (-1); null when there is none.</summary>
    public AlbumJokerInventoryModel? GetNearestEndingJoker(int rarity = EveryRarity) =>
        GetEligibleJokerPacks(rarity).MinBy(joker => joker.endDate == 0 ? long.MaxValue : joker.endDate);

    /// <summary>Whether a joker of this rarity can replace any missing card of the album.</summary>
    public bool CanUseJoker(int rarity) =>
        viewedAlbum?.sets.Exists(set =>
            IsSetParticipating(set)
            && !IsSetCompleteOrAwarded(set)
            && GetUnearnedCards(set).Exists(card => card.rarity <= rarity)
        ) == true;

    public bool SetHasCardsThatCanBeUnlockedByCurrentJoker(int setId) =>
        isInJokerSelection
        && GetUnearnedCards(GetSetBySetId(setId)).Exists(card => card.rarity <= currentJokerMaxRarity);

    /// <summary>
    /// Compares only the rarity: a joker of 5 passes cards up to 5. An unknown card gives false,
    /// since a comparison with null is false. Whether the player already has the card is checked in
    /// OnCardClickJokerSelection.
    /// </summary>
    public bool CardCanBeUnlockedByCurrentJoker(int cardId) =>
        isInJokerSelection && GetCard(cardId)?.rarity <= currentJokerMaxRarity;

    public Signal<int> OnJokerTimerUpdate(int rarity) => _jokerTimers[rarity].onPlanTimerUpdate;

    public int GetJokerRemainingSeconds(int rarity) => _jokerTimers.GetValueOrDefault(rarity)?.remainingSeconds ?? 0;

    /// <summary>
    /// Called when the jokers of a rarity were clicked: takes the one that expires first, and lets the player choose a card for
    /// it. When it can't replace any missing card, it becomes stars.
    /// </summary>
    public void OnJokerPackClick(int jokerIndex)
    {
        if (!isInteractable)
            return;
        var rarity = JokerIndexToRarity(jokerIndex);
        if (GetNearestEndingJoker(rarity) is not { } joker || viewedAlbum == null)
        {
            LogError($"no usable joker found for joker index:{jokerIndex},with rarirty:{rarity}");
            return;
        }
        if (CanUseJoker(rarity))
        {
            // Set before the view changes, so that the album view opens with the selection already
            // active.
            currentJoker = joker;
            ChangeView(eViewState.album);
            return;
        }
        // The joker stays in the inventory until OnUseJokerMessageReceived handles the answer.
        Hold(
            "a joker",
            comms.SendUserJokerCommand(viewedAlbum.id, CARD_ID_CONVERTED_TO_STARS, CARD_ID_CONVERTED_TO_STARS, joker.id)
        );
    }

    public void OnCardClickJokerSelection(int cardId, SKPoint position)
    {
        if (!isInJokerSelection || !isInteractable)
            return;
        // Forgets the earlier choice first, so that a refused click can't leave another card
        // behind for the confirmation.
        _currentJokerTradeCard = null;
        if (GetCard(cardId) is not { } card)
            return;
        // Ownership is checked before rarity, so a card that the player has and that is also too
        // rare gets the first tooltip.
        if (card.counter > 0)
            GetSubView<IAlbumMainViewSetView>()?.ShowTooltip(position, TOOLTIP_KEY_JOKER_SELECTION_ALREADY_HAVE_CARD);
        else if (card.rarity > currentJokerMaxRarity)
            GetSubView<IAlbumMainViewSetView>()?.ShowTooltip(position, TOOLTIP_KEY_JOKER_SELECTION_RARITY_TOO_HIGH);
        else
        {
            _currentJokerTradeCard = card;
            GetSubView<IAlbumJokerTradeMenu>()?.OpenTradeMenu(currentJokerMaxRarity, card.setId, card.id);
        }
    }

    public void OnJokerTradeConfirm()
    {
        if (_currentJoker is { } joker && _currentJokerTradeCard is { } card && viewedAlbum != null)
        {
            // The current joker remains set while the request runs; UseJokerRoutine clears it
            // after the answer.
            Hold("a joker", comms.SendUserJokerCommand(viewedAlbum.id, card.setId, card.id, joker.id));
            return;
        }
        LogError("OnJokerTradeConfirm something went really wrong, returning to album view");
        GetSubView<IAlbumJokerTradeMenu>()?.Close();
        currentJoker = null;
        ChangeView(eViewState.album);
    }

    public static bool IsUsedJokerConvertedToStars(AlbumUseJokerModel used) =>
        used.cardId == CARD_ID_CONVERTED_TO_STARS;

    public void OnUseJokerMessageReceived(AlbumUseJokerModel used)
    {
        // The answer names only the card, so its set is looked up in the shown album. It stays
        // null for stars or an unknown card, and the routine then gets 0.
        var set = IsUsedJokerConvertedToStars(used)
            ? null
            : viewedAlbum?.cardIdMap.GetValueOrDefault(used.cardId)?.setId;
        // Has to come first: it removes the used joker, which the timers would otherwise still
        // count, and fills in the rarity that the routine passes to the view.
        UpdateModelJokerUse(used);
        UpdateJokerTimers();
        baseFeature.StartRoutine(UseJokerRoutine(used, set ?? 0));
    }

    /// <summary>
    /// Tells the player that the joker in use has expired, and ends its use. Also called when the server doesn't know the joker
    /// any more.
    /// </summary>
    public void OnJokerEndedDuringUsage()
    {
        GetSubView<IAlbumMessageView>()?.ShowMessage(DEFAULT_JOKER_EXPIRED_MESSAGE, "server joker expired error txt");
        CloseJokerAfterEndedDuringUsage();
    }

    public void CloseJokerAfterEndedDuringUsage()
    {
        GetSubView<IAlbumJokerTradeMenu>()?.Close();
        currentJoker = null;
        // Expired jokers don't count for hasJoker, so the joker view returns only if another one
        // can still be used.
        ChangeView(hasJoker ? eViewState.joker : eViewState.album);
    }

    private static bool IsJokerGone(string error) =>
        error
            is AlbumUseJokerCommand.JOKER_EXPIRED_STATUS
                or AlbumUseJokerCommand.JOKER_DOES_NOT_EXIST
                or AlbumUseJokerCommand.JOKER_USER_DATA_NOT_FOUND;

    private void UpdateModelJokerUse(AlbumUseJokerModel used)
    {
        if (viewedAlbum == null)
            return;
        // A joker replaces a missing card, so the count becomes 1 instead of rising. The album's
        // total is computed from the counts and therefore follows this step.
        if (!IsUsedJokerConvertedToStars(used) && GetCard(used.cardId) is { } card)
        {
            (card.counter, card.isNew) = (1, true);
            UpdateTotalCardsInAlbumModel();
            UpdateStates(used.setStates, used.albumState);
        }
        // Keeps the larger balance, so an answer can't lower it: with 40 shown, 0 leaves 40 and 55
        // gives 55.
        viewedAlbum.openGiftBalance = Math.Max(viewedAlbum.openGiftBalance, used.openGiftBalance);
        // Searches all rarities by id. If the joker isn't found, the card and the stars above are
        // already applied, but the rarity stays unset and the pack amounts aren't updated.
        if (
            featureModel.inventory is not { } inventory
            || inventory.jokers.Values.SelectMany(alike => alike).FirstOrDefault(one => one.id == used.jokerId)
                is not { } joker
        )
        {
            LogError($"failed to find and removed the used joker model,joker id returned from server:{used.jokerId}");
            return;
        }
        used.maxRarity = joker.maxRarity;
        // The inventory groups jokers by their maximum rarity, so this is the list that holds it.
        inventory.jokers[joker.maxRarity].Remove(joker);
        UpdatePacksAmounts(notify: true);
    }

    private IEnumerator UseJokerRoutine(AlbumUseJokerModel used, int setId)
    {
        // Lasts across the yields below and is released when the routine ends, whichever branch it
        // took.
        using var show = Hold("a joker");
        // With the lounge closed there is nothing to play. The model is already up to date, so
        // only the selection has to end.
        if (!isLoungeOpen)
        {
            currentJoker = null;
        }
        else if (IsUsedJokerConvertedToStars(used))
        {
            // The signals wait until the view has played the conversion, and are raised at once
            // without a view. The current joker needs no clearing, because OnJokerPackClick
            // doesn't set it for a conversion.
            if (GetSubView<IAlbumMainViewJokerInventoryView>() is { } view)
                yield return view.JokerConversionRoutine(used.maxRarity, used.openGiftDelta);
            onOpenGiftBalanceChanged.Raise();
            onJokerConversionEnd.Raise();
        }
        else
        {
            if (GetSubView<IAlbumJokerTradeMenu>() is { } menu)
                yield return menu.UseJokerRoutine(setId, used.cardId);
            // Cleared only after the menu has finished, so the selection lasts through its
            // animation.
            currentJoker = null;
            TryShowCollectionView();
        }
    }

    private void UpdateJokerTimers()
    {
        // The date is 0 when a rarity has no joker left, or only jokers that don't expire, because
        // GetNearestEndingJoker puts those last.
        foreach (var (rarity, timer) in _jokerTimers)
            timer.StartTimer(GetNearestEndingJoker(rarity)?.endDate ?? 0);
        _nearestEndingJokerTimer.StartTimer(GetNearestEndingJoker()?.endDate ?? 0);
    }

    /// <summary>
    /// Comparing rarities is enough to recognise the joker in use, since OnJokerPackClick picks the
    /// one of its rarity that expires first.
    /// </summary>
    private void OnJokerTimerEnd(int rarity)
    {
        // The joker that has just expired is no longer eligible, so the timer moves on to the next
        // one of this rarity.
        _jokerTimers[rarity].StartTimer(GetNearestEndingJoker(rarity)?.endDate ?? 0);
        // The server decides about a joker that is already being used.
        if (currentJokerMaxRarity == rarity && isInteractable)
            OnJokerEndedDuringUsage();
    }

    /// <summary>Called when a joker has expired. The inventory lacks the packs that games have brought since it was sent.</summary>
    private void OnNearestEndingJokerTimerEnd() => UpdateAlbumInventoryFromServer();
}
