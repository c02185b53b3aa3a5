/*
 * Holds the table of events with their channels, and the filters that can still stop an event on a
 * channel. The constructor fills both, and SetMixPanelBlockedEvents adds to the blocked events
 * later. For each report BgLoggerController first looks up the event's channels in eventInfo and
 * then asks ShouldReport about each of them. An event missing from the table is not sent at all,
 * so a new event has to be registered here.
 */
namespace Kestrune.Client.Tracking;

/// <summary>Decides to which channels each event is reported, and by which filters.</summary>
public sealed partial class BgTrackedEventInfo
{
    /// <summary>
    /// Keyed by number and not by BgTrackedEvent, so that Add can also take a bare id.
    /// </summary>
    private readonly Dictionary<int, ReportChannel> _eventInfo = [];
    /// <summary>
    /// A channel without an entry has no filters, and ShouldReport lets its events through.
    /// </summary>
    private readonly Dictionary<ReportChannel, List<ReportFilter>> _filters = [];
    private readonly List<BgTrackedEvent> _mixPanelBlockedEvents = [];

    /// <summary>
    /// Each event may stand in just one of these groups, because Add throws on an id that is
    /// already there, and the object then can't be made. To give an event another channel, move it
    /// to a group with the right combination of flags instead of listing it twice.
    /// </summary>
    public BgTrackedEventInfo()
    {
        AddAll(ReportChannel.Logger, BgTrackedEvent.InitStart);
        AddAll(
            ReportChannel.Logger | ReportChannel.Firebase,
            BgTrackedEvent.Custom,
            BgTrackedEvent.InitEnd,
            BgTrackedEvent.LoadXMLStart,
            BgTrackedEvent.LoadXMLEnd,
            BgTrackedEvent.LoadAssetsStart,
            BgTrackedEvent.LoadAssetsEnd,
            BgTrackedEvent.FirstServerConnectStart,
            BgTrackedEvent.FirstServerConnectEnd,
            BgTrackedEvent.FbLoginStart,
            BgTrackedEvent.FbLoginEnd
        );
        // Being registered for all channels doesn't mean that all are reached: the filters still
        // apply, and the server needs a connection.
        AddAll(
            ReportChannel.All,
            BgTrackedEvent.LoginStart,
            BgTrackedEvent.LoginEnd,
            BgTrackedEvent.GetRoomsStart,
            BgTrackedEvent.GetRoomsEnd,
            BgTrackedEvent.ShowLobby,
            BgTrackedEvent.LoadGameAssetsStart,
            BgTrackedEvent.LoadGameAssetsEnd,
            BgTrackedEvent.LoadGameAssetsFailure,
            BgTrackedEvent.LoadGameAssetsRetry,
            BgTrackedEvent.LoadGameView,
            BgTrackedEvent.LoadGameBoard,
            BgTrackedEvent.LoadGameAssetsError,
            BgTrackedEvent.LoadGameQuest,
            BgTrackedEvent.LoadGameAudio,
            BgTrackedEvent.LoadGameDice,
            BgTrackedEvent.ShowGetReadyToRoll,
            BgTrackedEvent.HideGetReadyToRoll,
            BgTrackedEvent.ShowFindOpponentPopup,
            BgTrackedEvent.HideFindOpponentPopup,
            BgTrackedEvent.ShowGame
        );
        // These have no Logger channel, so their message and properties don't go to the log;
        // ReportBgEvent still prints a line that says which channels were chosen.
        AddAll(
            ReportChannel.MixPanel,
            BgTrackedEvent.ShowIdfaPopup,
            BgTrackedEvent.PrivacyConsentRequest,
            BgTrackedEvent.PrivacyConsentGranted,
            BgTrackedEvent.PrivacyConsentDenied,
            BgTrackedEvent.LoginCommandSent,
            BgTrackedEvent.LoginCommandReceived,
            BgTrackedEvent.PickerBarIsFull,
            BgTrackedEvent.PickerBreakVase
        );
        // The server is the sole channel here, so while there is no connection these events reach
        // nothing and ReportEvent returns false.
        AddAll(
            ReportChannel.Server,
            BgTrackedEvent.AppsFlyerPurchaseEventAboutToSend,
            BgTrackedEvent.AppsFlyerPurchaseEventSent,
            BgTrackedEvent.AppsFlyerDepositTimesEventTryToSend,
            BgTrackedEvent.AppsFlyerTotalDepositEventTryToSend
        );
        AddAll(
            ReportChannel.Firebase | ReportChannel.Server | ReportChannel.MixPanel,
            BgTrackedEvent.SuccesfullPurchase,
            BgTrackedEvent.FailedPurchase
        );
        // The message and properties of these events go to Firebase as one text and to MixPanel
        // separately. They aren't sent to the server, so they don't depend on its connection.
        AddAll(
            ReportChannel.Firebase | ReportChannel.MixPanel,
            BgTrackedEvent.LoginImsDataReceived,
            BgTrackedEvent.FtueMoveHintShow,
            BgTrackedEvent.EndGame,
            BgTrackedEvent.Rematch,
            BgTrackedEvent.EnterSocial,
            BgTrackedEvent.EnterTrophyRoom,
            BgTrackedEvent.EnterChallenges,
            BgTrackedEvent.EnterContests,
            BgTrackedEvent.EnterAlbum,
            BgTrackedEvent.EnterQuest,
            BgTrackedEvent.EnterTopical,
            BgTrackedEvent.EnterPicker,
            BgTrackedEvent.EnterMonopoly,
            BgTrackedEvent.ExitMonopoly,
            BgTrackedEvent.ExitAlbum,
            BgTrackedEvent.EnterBingo,
            BgTrackedEvent.EnterCrafting,
            BgTrackedEvent.ExitCrafting,
            BgTrackedEvent.EnterRace,
            BgTrackedEvent.BannerL1Pressed,
            BgTrackedEvent.BannerL2Pressed,
            BgTrackedEvent.MGAPShown,
            BgTrackedEvent.FbDisconnectedPopupShown,
            BgTrackedEvent.FbDisconnectedPopupLoginPressed,
            BgTrackedEvent.BannerH2Pressed,
            BgTrackedEvent.BannerH6Pressed,
            BgTrackedEvent.PressedPiggy,
            BgTrackedEvent.PressedSpin,
            BgTrackedEvent.RateUsStarPrresed,
            BgTrackedEvent.RateUsClosePressed,
            BgTrackedEvent.PickerShowInsufficient,
            BgTrackedEvent.PickerPressedInsufficient,
            BgTrackedEvent.PickerAreYouSure,
            BgTrackedEvent.PickerKeepSmashing,
            BgTrackedEvent.PickerQuitAnyway,
            BgTrackedEvent.MonopolyInsufficent,
            BgTrackedEvent.MonopolyEnterPrison,
            BgTrackedEvent.MonopolyExitPrison,
            BgTrackedEvent.MonopolyDoubleTile_2x,
            BgTrackedEvent.BingoTierCollected,
            BgTrackedEvent.BingoPlanCollected,
            BgTrackedEvent.CraftingOpenSlots,
            BgTrackedEvent.CraftingCloseSlots,
            BgTrackedEvent.CraftingCollectAttackPrize,
            BgTrackedEvent.CraftingInsufficientSpins,
            BgTrackedEvent.RaceEnded,
            BgTrackedEvent.RacePrizeCollected,
            BgTrackedEvent.SnLEnterLounge,
            BgTrackedEvent.SnLInfoOpen,
            BgTrackedEvent.SnLDouble,
            BgTrackedEvent.SnLInsufficient,
            BgTrackedEvent.SnLExclusiveEnter,
            BgTrackedEvent.SnLExclusiveRoll,
            BgTrackedEvent.SnLExclusiveExit,
            BgTrackedEvent.LavaQuestJoin,
            BgTrackedEvent.LavaQuestSawEndGameFailScreen,
            BgTrackedEvent.LavaQuestGaveUp,
            BgTrackedEvent.LavaQuestRevived,
            BgTrackedEvent.LavaQuestWin,
            BgTrackedEvent.LavaQuestInsufficient,
            BgTrackedEvent.Schooling_how_to_play_popup_choice,
            BgTrackedEvent.Schooling_looking_for_opponent,
            BgTrackedEvent.Schooling_ostrelle_message_game_1,
            BgTrackedEvent.Schooling_Scene_Message,
            BgTrackedEvent.Schooling_collect_chest,
            BgTrackedEvent.Schooling_quit_tutorial,
            BgTrackedEvent.Schooling_checker_click_game_1,
            BgTrackedEvent.Schooling_clicked_done_game_1,
            BgTrackedEvent.Schooling_clicked_roll_first_time_game_1,
            BgTrackedEvent.Schooling_in_game_message_1_how_to_move_checkers,
            BgTrackedEvent.Schooling_in_game_message_2_move_checkers_to_base,
            BgTrackedEvent.Schooling_in_game_message_3_bear_off,
            BgTrackedEvent.Schooling_in_game_message_4_double,
            BgTrackedEvent.Schooling_in_game_message_5_hit_opponent,
            BgTrackedEvent.Schooling_in_game_message_6_drag,
            BgTrackedEvent.Schooling_in_game_message_7_player_hit,
            BgTrackedEvent.Schooling_in_game_message_8_ostrelle_message,
            BgTrackedEvent.Schooling_in_game_message_9_setup_block,
            BgTrackedEvent.Schooling_in_game_message_10_setup_block_2,
            BgTrackedEvent.SpecialStickersShinyEnter,
            BgTrackedEvent.SpecialStickersPickerDoorOpen,
            BgTrackedEvent.SpecialStickersStickerAwarded
        );
        AddFilter(ReportChannel.Server, new FtueSessionOnly());
        // MixPanel has two filters, this one and the next, and an event must pass both.
        AddFilter(ReportChannel.MixPanel, new MixPanelFtueEvent());
        // The list is still empty here. It is read through a function, and
        // SetMixPanelBlockedEvents later adds to this same list, so it must be filled in place and
        // not replaced.
        AddFilter(ReportChannel.MixPanel, new ExcludeTheseEvents(() => _mixPanelBlockedEvents));
    }

    /// <summary>
    /// The keys are the events' numbers, so a caller has to cast a BgTrackedEvent to int before
    /// looking it up.
    /// </summary>
    public IReadOnlyDictionary<int, ReportChannel> eventInfo => _eventInfo;

    public void Add(BgTrackedEvent eventId, ReportChannel channel) => Add((int)eventId, channel);

    /// <summary>
    /// Throws an ArgumentException when the id is already registered; it neither replaces the
    /// channels nor joins them with the earlier ones.
    /// </summary>
    public void Add(int eventId, ReportChannel channel) => _eventInfo.Add(eventId, channel);

    /// <summary>
    /// Filters add up: a further filter on a channel can block more events, but can't let through
    /// what an earlier one refuses. The channel's list is made with its first filter.
    /// </summary>
    public void AddFilter(ReportChannel channel, ReportFilter filter)
    {
        if (!_filters.TryGetValue(channel, out var filters))
            _filters[channel] = filters = [];
        filters.Add(filter);
    }

    /// <summary>
    /// True when each of the channel's filters agrees; the first refusal ends the check. Firebase
    /// is given no filters by the constructor, so its lookup gives null and the answer is true.
    /// This doesn't check whether the event is registered for the channel, which the caller does
    /// with the flags.
    /// </summary>
    public bool ShouldReport(ReportChannel channel, BgTrackedEvent eventId) =>
        _filters.GetValueOrDefault(channel)?.TrueForAll(filter => filter.Predicate(eventId, channel)) ?? true;

    /// <summary>
    /// Adds to the events that are already blocked, so a second call with a shorter list unblocks
    /// nothing. A number that belongs to no event is reported as an error and skipped, and the rest
    /// are still handled.
    /// </summary>
    public void SetMixPanelBlockedEvents(List<int> mixPanelBlockedEvents)
    {
        foreach (var id in mixPanelBlockedEvents)
            if (Enum.IsDefined((BgTrackedEvent)id))
                _mixPanelBlockedEvents.Add((BgTrackedEvent)id);
            else
                Bg.ReportError($"Config sent a non existant event id for mix panel ignore list:{id}");
    }

    /// <summary>
    /// Gives the whole combination of flags to each event: with Logger | Firebase, every one listed
    /// goes to both channels.
    /// </summary>
    private void AddAll(ReportChannel channel, params BgTrackedEvent[] events)
    {
        foreach (var eventId in events)
            Add(eventId, channel);
    }
}
