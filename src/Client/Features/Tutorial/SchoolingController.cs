using System.Globalization;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>The tutorial for new players: knows what comes next, and leads the player there from the lobby.</summary>
public sealed partial class SchoolingController : ICommandReceiver
{
    public const int USER_MAX_LEVEL_FOR_SCHOOLING_MESSAGE_RECEIVE = 20;
    public const int MAX_STAGES_IN_TUTORIAL = 5;

    private const string NC_SCHOOLING_SEQUENCE_PREFIX = "NC_SchoolingLoungePostGameSequence_";
    private const string SET_STRING_TUTORIAL_STATUS_KEY = "Tutorial_Status";
    private const string PREFS_SEQUENCE_SEEN_KEY = "SchoolingFtueSequenceSeen_";
    private const string PREFS_NEW_ALT_FTUE_COMPLETED_KEY = "NewAltFtueCompleted_";

    /// <summary>The seconds after which the tutorial gives up waiting for the server's answer, and may be opened again.</summary>
    private const double openPopupCooldown = 60;

    private IPromise? _request;
    private bool _quitTutorialFromGame;
    private double? _lastOpenPopupTimeStamp;
    private Action? _onProgressCallback;

    /// <summary>Whether the plan is from before the last login, with which the server sends it anew.</summary>
    private bool _isPlanOld;

    public SchoolingController()
    {
        foreach (
            var command in new Command[]
            {
                new SchoolingGetPlanCommand(this),
                new SchoolingEndGameCommand(this),
                new SchoolingGetPlanProgressCommand(this),
                new SchoolingCollectPrizeCommand(this),
                new SchoolingTutorialMovementCommand(this),
                new SchoolingSkipTutorialCommand(this),
                new SchoolingTutorialUserPreferenceCommand(this),
            }
        )
            Bg.C.commander.Create(command);
        TurnOffSchoolingLayer();
        Bg.M.levelUp.onLevelUp += CheckIfUserStillValidForTutorial;
        Bg.V.onBgViewStateChange += OnViewChange;
        Bg.C.onReconnected += OnReconnect;
    }

    /// <summary>Raised when the server has sent a plan, when its prize was paid, and when there is no plan any more.</summary>
    public Signal onPlanChanged { get; } = new();

    public Signal onPlanProgressChanged { get; } = new();

    public Signal<bool> onInteractableChange { get; } = new();

    /// <summary>Raised when the tutorial has closed its popup, if one was open, and uncovered the lobby.</summary>
    public Signal onClosePrompt { get; } = new();

    public SchoolingPlanModel? activePlan { get; private set; }

    public IBaseFeature baseFeature => field ??= new SchoolingBaseFeature(this);

    /// <summary>The plan's pictures and views; null until they are loaded for the lounge.</summary>
    public FeatureSkin? skin { get; set; }

    /// <summary>
    /// The tutorial's open popup: the one that asks how well the player knows backgammon, or the lounge. Null if neither is open.
    /// </summary>
    public BgPopupBase? popup { get; private set; }

    public string tutorialStatus => activePlan?.tutorialStatus ?? "";

    public ePlanType planType => activePlan?.planType ?? ePlanType.invalidPlan;

    public int userMaxLevel => activePlan?.userMaxLevel ?? -1;

    public int gameTableId => activePlan?.progress?.tableId ?? -1;

    public bool isUserLevelValid =>
        Bg.M.player.level < Math.Min(userMaxLevel, USER_MAX_LEVEL_FOR_SCHOOLING_MESSAGE_RECEIVE);

    public bool isTutorialActive =>
        tutorialStatus is SchoolingLounge.STATE_IN_PROGRESS or SchoolingLounge.STATE_COMPLETED && isUserLevelValid;

    public bool hasFeature => activePlan != null && isUserLevelValid;

    public bool isFirstGame =>
        activePlan is { tutorialStatus: SchoolingLounge.STATE_IN_PROGRESS } plan
        && (plan.currentTutorialTierOrder == 1 || plan.planType == ePlanType.alternative);

    /// <summary>Whether the player gets the tutorial of two games, and hasn't finished the first one yet.</summary>
    public bool goesStraightToGame => isFirstGame && planType == ePlanType.newAlternative;

    public bool isSecondGame => activePlan is { currentTutorialTierOrder: 2 };

    public bool tutorialComplete => tutorialStatus == SchoolingLounge.STATE_COMPLETED;

    /// <summary>The index of the lesson that the player is in or plays next, from 0; after the last lesson it stays there.</summary>
    public int currentTierOrder =>
        activePlan == null ? 0 : Math.Min(activePlan.currentTutorialTierOrder, MAX_STAGES_IN_TUTORIAL) - 1;

    /// <summary>
    /// Whether the teacher speaks when the lounge opens: once after each won lesson, and after the last one at each visit.
    /// </summary>
    public bool HasSequenceToShow => !baseFeature.LoadKeyValue(SeenKey(SequenceNumber));

    /// <summary>Whether the lobby has a button that leads back into the tutorial.</summary>
    public bool shouldShowMetaButton =>
        tutorialStatus is not (SchoolingLounge.STATE_COLLECTED or SchoolingLounge.STATE_COMPLETED_ALTERNATIVE)
        && planType != ePlanType.newAlternative
        && isUserLevelValid;

    /// <summary>
    /// Whether the player has asked for the next lesson at the end of the last one, so that it begins without another click.
    /// </summary>
    public bool wantsNextLesson { get; set; }

    /// <summary>Whether the player has won all five lessons and the prize for them, and may play any of them again.</summary>
    public bool canRepeatLessons =>
        tutorialStatus == SchoolingLounge.STATE_COLLECTED && isUserLevelValid && activePlan!.lessonTables.Count > 0;

    /// <summary>Whether the lobby's first table begins the next game of the tutorial for players who know backgammon.</summary>
    public bool offersSecondGame =>
        isTutorialActive && planType == ePlanType.newAlternative && !isNewAlternativeFtueCompletedLocally;

    public bool isInSecondGame =>
        planType == ePlanType.newAlternative
        && Bg.M.game.tutorialModel?.tierOrderId == GameControllerTutorialNewAlternative.SECOND_GAME_TIER_ORDER;

    /// <summary>
    /// Whether the tutorial is about to open and waits for the server's answer; false again after a minute without one.
    /// </summary>
    public bool openPopup
    {
        get => Scene.Current.Clock.RealTime - _lastOpenPopupTimeStamp < openPopupCooldown;
        set => _lastOpenPopupTimeStamp = value ? Scene.Current.Clock.RealTime : null;
    }

    public bool isNewAlternativeFtueCompletedLocally => Stored.GetInt(CompletedKey) == 1;

    /// <summary>
    /// Whether the player can choose how to learn, or collect the prize; false while the last such request is under way.
    /// </summary>
    public bool isInteractable => _request == null;

    private static Preferences Stored => Scene.Current.Single(() => new Preferences());

    private static string CompletedKey => $"{PREFS_NEW_ALT_FTUE_COMPLETED_KEY}{Bg.M.player.user_id}";

    private int SequenceNumber => currentTierOrder + (tutorialComplete ? 1 : 0);

    /// <summary>
    /// Stores on this computer that the player has finished the second game of the tutorial, so that it isn't offered again.
    /// </summary>
    public void MarkNewAlternativeFtueCompleted()
    {
        Stored.Set(CompletedKey, 1);
        Bg.Report($"[NEW_FTUE] MarkNewAlternativeFtueCompleted user={Bg.M.player.user_id}");
    }

    /// <summary>Forgets that the player has seen the teacher's words after the lessons, so that testers see them again.</summary>
    public void ResetSchoolingStoredPrefs()
    {
        for (var stage = 1; stage <= MAX_STAGES_IN_TUTORIAL; stage++)
            baseFeature.SaveKeyValue(SeenKey(stage), false);
    }

    public string ResolveButtonImagePath() =>
        Address(activePlan?.assetPaths?.buttonImagePath ?? activePlan?.assetPaths?.iconImagePath);

    public string ResolveButtonBundlePath() => Address(activePlan?.assetPaths?.buttonBundlePath);

    /// <summary>
    /// Covers the lobby while the tutorial is being opened, until <see cref="TurnOffSchoolingLayer"/> uncovers it.
    /// </summary>
    public void TurnOnSchoolingLayer() => Bg.V.schoolingLayer.Active = true;

    public void TurnOffSchoolingLayer() => Bg.V.schoolingLayer.Active = false;

    private static string SeenKey(int sequence) =>
        string.Create(CultureInfo.InvariantCulture, $"{PREFS_SEQUENCE_SEEN_KEY}{sequence}_{Bg.M.player.user_id}");

    private static string Address(string? path) =>
        string.IsNullOrEmpty(path) ? "" : Bg.C.dynamicAssets.ResolveUploaderBundlePath(path);
}
