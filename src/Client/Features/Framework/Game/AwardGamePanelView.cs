using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A feature's place in the tray of a game: what the game has brought, and on a click an explanation. It appears when the server
/// tells that the game counts for the feature. Its node has the feature's name.
/// </summary>
public partial class AwardGamePanelView : BgViewBehaviour
{
    private const int COMET_ITEMS_AMOUNT = 5;

    /// <summary>The opacity of the panel's picture while the game has brought nothing.</summary>
    private const float Asleep = 0.45f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Picture _mainIcon = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Label _rewardText = null!;

    [FromView]
    private readonly Node _booster = null!;

    /// <summary>The mark that the game can bring no more. Panels of features without such a limit have none.</summary>
    [FromView(Optional = true)]
    private readonly Node? _capReached = null;

    [FromView]
    private readonly Button _tooltipBtn = null!;

    /// <summary>
    /// What <see cref="ShowFound"/> writes. Panels of features with tokens on the board have a bar instead.
    /// </summary>
    [FromView(Optional = true)]
    private readonly Label? _foundText = null;

    private readonly BaseProgressUpdater _progressUpdater = new();
    private bool _isFirst = true;

    /// <summary>The number of filled bars that need no animation any more.</summary>
    private int _lastSum;

    /// <summary>Whether the animation of a full bar is running. Items that come meanwhile are added to it.</summary>
    private bool _isFull;

    private Routine? _filling;

    /// <summary>The award that the panel showed when it appeared; null for none. Its items don't fly again.</summary>
    private AwardDataModel? _old;

    /// <summary>
    /// The key of the words in which the explanation says what a full bar brings; empty when it only shows the number.
    /// </summary>
    public string rewardKey { get; set; } = "";

    public bool isActive => _container.Active;

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    /// <summary>How much a full bar brings; 0 when the explanation says nothing of it.</summary>
    private int rewardAmount => controller.rewardAmount;

    /// <summary>
    /// The number of the event that fills the bar. While the feature doesn't know it, the table's first event is taken.
    /// </summary>
    protected virtual int gameEventId =>
        controller.gameEventId is > 0 and var known
            ? known
            : tableConfig?.gameEvents.FirstOrDefault()?.gameEvent ?? GameController.IN_GAME_EVENT_NONE;

    /// <summary>Whether only a limited number of events counts in a game.</summary>
    protected virtual bool hasEventCap => _awardModel?.inGameEventOccuredCap > 0;

    /// <summary>Whether this game can bring no more. Only asked when <see cref="hasEventCap"/> is true.</summary>
    protected virtual bool isEventCapReached =>
        _awardModel is { } award && award.inGameEventOccuredBalance >= award.inGameEventOccuredCap;

    protected AwardDataModel? _awardModel => controller.awardData;

    /// <summary>
    /// What games at the present table bring for the feature; null when they bring nothing, or that isn't known yet.
    /// </summary>
    protected TableConfigData? tableConfig =>
        Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId) is { } table ? controller.GetTableConfig(table) : null;

    protected bool hasBooster => Bg.C.boosters.IsFeatureInGameBoosterActiveInGame(controller.featureType);

    private bool isActiveInGame => _awardModel?.gameId == $"{Bg.M.game.gameId}";

    protected virtual int cap => Math.Max(1, _awardModel?.stageThreshold ?? 1);

    /// <summary>Whether events only fill a bar, and a full bar brings what the panel's picture shows.</summary>
    private bool onlyFullBarPays => cap > 1 && rewardAmount > 0;

    /// <summary>How much this game has brought for the feature.</summary>
    protected virtual int found => controller.gameFinds;

    /// <summary>How many items are in the present bar.</summary>
    protected virtual int balance =>
        _awardModel is not { } award ? 0
        : award.stageThreshold == 0 ? award.gameItemsBalance
        : award.gameItemsBalance % award.stageThreshold;

    /// <summary>How many bars were filled before the present one.</summary>
    private int sum => _awardModel is { stageThreshold: > 0 } award ? award.gameItemsBalance / award.stageThreshold : 0;

    /// <summary>
    /// Shows what the server has told last of the running game: what an event has brought, or the present state.
    /// </summary>
    protected virtual void OnModelChanged()
    {
        SetPanelState(isActiveInGame);
        if (!isActiveInGame)
            return;
        if (_awardModel!.awardedItemsAmount < 1 || _awardModel == _old)
            InitPanel();
        else
            HandleEvents(_awardModel);
        if (rewardKey == "")
            _rewardText.Text = $"{controller.iconTag}x{rewardAmount}";
        else
            _rewardText.AddTextFieldAndLocalise(rewardKey, rewardAmount);
        _rewardText.Node.Active = rewardAmount > 0;
        _booster.Active = hasBooster;
    }

    /// <summary>Called when the server has told what games at each table bring, by which some bars are counted.</summary>
    private void OnTablesChanged()
    {
        if (isActiveInGame)
            UpdateProgress();
    }

    /// <summary>Called when the server has told which boosters count in the game.</summary>
    protected virtual void OnBoosterDataChanged()
    {
        if (!isActiveInGame || Bg.C.game.gameEnded)
            return;
        _booster.Active = hasBooster;
        controller.LoadIcon(CreateBoardIcons);
        SetTooltipText(_tooltipText);
    }

    protected virtual void InitPanel()
    {
        UpdateProgress();
        controller.LoadIcon(CreateBoardIcons);
    }

    /// <summary>Animates the panel, and updates its number and bar. Called when an item has arrived, or won't fly.</summary>
    protected void PlayPumpAnimationAndUpdatePanel()
    {
        if (!IsLive)
            return;
        Node.Get<Animator>()!.Play("pump");
        UpdateProgress();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _progressUpdater.progressBar = _progressBar;
        _progressUpdater.amountText = _progressBar.txtField;
        listeners.Add(_tooltipBtn.OnClick, ToggleTooltip);
        listeners.Add(controller.onAwardDataChanged, OnModelChanged);
        listeners.Add(controller.onTableConfigsChanged, OnTablesChanged);
        listeners.Add(Bg.C.boosters.onActiveInGameBoosterGameDataChanged, OnBoosterDataChanged);
        listeners.Add<object>(Bg.M.game, nameof(GameModel.onPlayerHitOpponent), OnUserHitOpponent);
        listeners.Add(Bg.C.game, nameof(GameController.onTurnStart), _hits.Clear);
        controller.DressForGame(Node);
        if (_foundText != null)
            Dim(isAsleep: true);
        _old = _awardModel;
        OnModelChanged();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        DisposeBoardIcons();
    }

    private void SetPanelState(bool value) => InGamePanelParentView.Set(Node, _container, value);

    /// <summary>
    /// Shows the tray once the game has brought something. A panel with a number also writes how much or, where only a full bar
    /// pays, how full the bar is. It writes nothing when the bar is empty, since the last one may just have paid.
    /// </summary>
    protected void ShowFound()
    {
        var count = found;
        if (_foundText != null)
        {
            _foundText.Text =
                count == 0 || (onlyFullBarPays && balance == 0) ? ""
                : onlyFullBarPays ? $"{100 * balance / cap}%"
                : Currency.Short(count);
            Dim(isAsleep: count == 0);
        }
        if (count > 0)
            InGamePanelParentView.Reveal(Node);
    }

    private void Dim(bool isAsleep) => (_mainIcon.Saturation, _mainIcon.Node.Alpha) = isAsleep ? (0, Asleep) : (1, 1);

    /// <summary>Lets the feature's items burst from the panel, since its bar was filled.</summary>
    private void Burst()
    {
        if (_mainIcon.Sprite is { } icon)
            new AwardItemComet(icon, FindView(hasBooster ? "awardItemBoosted" : "awardItem"))
                .ShowItemBurst([_mainIcon.Node.WorldCenter], COMET_ITEMS_AMOUNT)
                .Done();
    }

    private Template FindView(string view) => FeaturePlaces.Find(Bg.assets.content, controller.name, view);

    private void UpdateProgress()
    {
        // The plan may have ended while an item flew here.
        if (_awardModel == null || _isFull)
            return;
        ShowFound();
        _filling?.Stop();
        if (_isFirst)
        {
            UpdateProgressBars(balance, animate: false);
            TryUpdateCapView();
            (_isFirst, _lastSum) = (false, sum);
        }
        else
            _filling = Run(FullBar_Routine());
    }

    private void TryUpdateCapView() => _capReached?.Active = hasEventCap && isEventCapReached;

    private void UpdateProgressBars(int shown, bool animate) =>
        _progressUpdater.UpdateProgress(
            animate && _progressBar.Node.IsActiveInTree,
            (float)shown / cap,
            shown,
            cap,
            controller.baseFeature,
            FormatType.SHORT
        );

    /// <summary>Animates the bar: once to its end for each time that it was filled, and then to its present state.</summary>
    private IEnumerator FullBar_Routine()
    {
        var anim = Node.Get<Animator>();
        try
        {
            for (; _lastSum < sum; _lastSum++)
            {
                _isFull = true;
                UpdateProgressBars(cap, animate: true);
                yield return Wait.Seconds(_progressUpdater.fillDuration);
                Burst();
                yield return anim.PlaySingleState("full");
                UpdateProgressBars(0, animate: false);
            }
        }
        finally
        {
            _isFull = false;
        }
        _lastSum = sum;
        UpdateProgressBars(balance, animate: true);
        yield return Wait.Seconds(_progressUpdater.fillDuration);
        TryUpdateCapView();
    }
}
