using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A feature's panel during a game: how far the bar has come that games fill, and what a full one brings. It appears when the
/// server tells that the running game counts, and answers what happens on the board. Its node has the feature's name.
/// </summary>
public partial class AwardGamePanelView : BgViewBehaviour
{
    private const float ROLL_DICE_DELAY = 1.5f;
    private const int COMET_ITEMS_AMOUNT = 5;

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

    [FromView]
    private readonly Node _capReached = null!;

    [FromView]
    private readonly Button _tooltipBtn = null!;

    private readonly BaseProgressUpdater _progressUpdater = new();
    private bool _isFirst = true;

    /// <summary>Full bars that the player has seen.</summary>
    private int _lastSum;

    /// <summary>The bar runs to its end, and takes in what is earned meanwhile.</summary>
    private bool _isFull;

    private int? _awaited;
    private Routine? _filling;
    private TrianglesIconsController? _triangleIcons;
    private FeatureMoveCheckersIconController? _moveCheckers;

    public bool isActive => _container.Active;

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    /// <summary>What a full bar brings.</summary>
    protected virtual int rewardAmount => controller.rewardAmount;

    /// <summary>The event that the panel explains. As long as nothing has counted, it is what the table rewards.</summary>
    protected virtual int gameEventId =>
        controller.gameEventId is > 0 and var known
            ? known
            : tableConfig?.gameEvents.FirstOrDefault()?.gameEvent ?? GameController.IN_GAME_EVENT_NONE;

    /// <summary>Whether only so many events count in a game.</summary>
    protected virtual bool hasEventCap => _awardModel?.inGameEventOccuredCap > 0;

    /// <summary>This game brings no more.</summary>
    protected virtual bool isEventCapReached =>
        _awardModel is { } award && award.inGameEventOccuredBalance >= award.inGameEventOccuredCap;

    /// <summary>Whether items burst from the dice and checkers that have brought them.</summary>
    protected virtual bool showOnBoardEventComets => true;

    protected AwardDataModel? _awardModel => controller.awardData;

    /// <summary>What the feature gives at this table.</summary>
    protected TableConfigData? tableConfig =>
        Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId) is { } table ? controller.GetTableConfig(table) : null;

    protected bool hasBooster => Bg.C.boosters.IsFeatureInGameBoosterActiveInGame(controller.featureType);

    private bool isActiveInGame => _awardModel?.gameId == $"{Bg.M.game.gameId}";

    private int cap => Math.Max(1, _awardModel?.stageThreshold ?? 1);

    /// <summary>Items in the present bar.</summary>
    private int balance =>
        _awardModel is not { } award ? 0
        : award.stageThreshold == 0 ? award.gameItemsBalance
        : award.gameItemsBalance % award.stageThreshold;

    /// <summary>Bars that were filled before it.</summary>
    private int sum => _awardModel is { stageThreshold: > 0 } award ? award.gameItemsBalance / award.stageThreshold : 0;

    /// <summary>The record is new: an award, or how things stand.</summary>
    protected virtual void OnModelChanged()
    {
        SetPanelState(isActiveInGame);
        if (!isActiveInGame)
            return;
        if (_awardModel!.awardedItemsAmount < 1)
            InitPanel();
        else
            HandleEvents(_awardModel);
        _rewardText.Text = $"x{rewardAmount}";
        _rewardText.Node.Active = rewardAmount > 0;
        _booster.Active = hasBooster;
    }

    /// <summary>The game counts for more than it was thought to, or not.</summary>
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

    /// <summary>Dice must come to rest before they can bring anything.</summary>
    protected virtual void HandleEvents(AwardDataModel award)
    {
        switch (award.gameEvent)
        {
            case GameController.IN_GAME_EVENT_HIT_OPPONENT when showOnBoardEventComets:
                PlayPumpAnimationAndUpdatePanel(0);
                break;
            case GameController.IN_GAME_EVENT_ROLL_DOUBLE
            or GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY
            or GameController.IN_GAME_EVENT_SUM_DICE when showOnBoardEventComets:
                _awaited = award.gameEvent;
                PlayPumpAnimationAndUpdatePanel(ROLL_DICE_DELAY);
                break;
            case GameController.IN_GAME_EVENT_LAND_ON_SPOT
            or GameController.IN_GAME_EVENT_LAND_ON_SPOT_SNL when _triangleIcons != null:
                Run(
                    Deliver(
                        _triangleIcons.DeliverIcons(
                            _mainIcon.Node,
                            award.goodsTrianglesPositions,
                            isOneByOne: award.gameEvent == GameController.IN_GAME_EVENT_LAND_ON_SPOT_SNL
                        )
                    )
                );
                break;
            case GameController.IN_GAME_EVENT_MOVE_CHECKER when _moveCheckers != null:
                Run(Deliver(_moveCheckers.DeliverIcons(_mainIcon.Node, award.moveCheckersCollectedThisTurn)));
                break;
        }
    }

    protected void PlayPumpAnimationAndUpdatePanel(float delay) =>
        Timer.Delay(
            delay,
            () =>
            {
                Node.Get<Animator>()!.Play("pump");
                UpdateProgress();
            },
            () => !IsLive
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        _progressUpdater.progressBar = _progressBar;
        _progressUpdater.amountText = _progressBar.txtField;
        listeners.Add(_tooltipBtn.OnClick, ToggleTooltip);
        listeners.Add(controller.onAwardDataChanged, OnModelChanged);
        listeners.Add(Bg.C.boosters.onActiveInGameBoosterGameDataChanged, OnBoosterDataChanged);
        listeners.Add(Bg.C.game, nameof(GameController.onRollAnimationEnd), OnRollAnimationEnd);
        listeners.Add<object>(Bg.M.game, nameof(GameModel.onPlayerHitOpponent), OnUserHitOpponent);
        controller.DressForGame(Node);
        OnModelChanged();
    }

    /// <summary>Marks the points and checkers of which the record tells.</summary>
    protected virtual void CreateBoardIcons(Sprite icon)
    {
        DisposeBoardIcons();
        if (!IsLive || _awardModel is not { } award)
            return;
        if (award.goodsTrianglesPositions.Count > 0)
            _triangleIcons = new(award.goodsTrianglesPositions, CreateIcon);
        if (award.moveCheckersNotYetCollected.Count > 0)
            _moveCheckers = new(award.moveCheckersNotYetCollected, CreateIcon);

        InGameLandOnSpotIconView CreateIcon(Node parent)
        {
            var view = FindView("landOnSpotIcon").Create<InGameLandOnSpotIconView>(parent);
            view.Init(icon, hasBooster);
            return view;
        }
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        DisposeBoardIcons();
    }

    /// <summary>The game brings nothing any more.</summary>
    protected void Close()
    {
        StopRoutines();
        DisposeBoardIcons();
        SetPanelState(false);
    }

    private void DisposeBoardIcons()
    {
        _triangleIcons?.Dispose();
        _moveCheckers?.Dispose();
        (_triangleIcons, _moveCheckers) = (null, null);
    }

    private IEnumerator Deliver(IEnumerator icons)
    {
        yield return icons;
        PlayPumpAnimationAndUpdatePanel(0);
        // Some features mark other points then.
        _triangleIcons?.CreateIconsOnBoard(_awardModel?.goodsTrianglesPositions ?? []);
    }

    private void SetPanelState(bool value) =>
        TurnsView.Set(Node, _container, value, isUrgent: _awardModel?.awardedItemsAmount > 0);

    /// <summary>What the player's dice have brought shows itself when they have come to rest.</summary>
    private void OnRollAnimationEnd()
    {
        if (_awaited is not { } awaited || !isActiveInGame || !Bg.M.game.isPlayersTurn)
            return;
        var (first, second) = Bg.V.game!.dice.diceViews;
        var values = Bg.M.game.dices;
        if (awaited == GameController.IN_GAME_EVENT_ROLL_DOUBLE && values[0] != values[1])
            return;
        _awaited = null;
        if (awaited == GameController.IN_GAME_EVENT_SUM_DICE)
        {
            CreateDieSumView(first.Node, values[0] + values[1]);
            return;
        }
        var isLucky = awaited == GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY;
        if (!isLucky || values[0] == _awardModel!.luckyDieValue)
            Burst(first.Node);
        if (!isLucky || values[1] == _awardModel!.luckyDieValue)
            Burst(second.Node);
    }

    private void OnUserHitOpponent(object checker)
    {
        if (
            showOnBoardEventComets
            && isActiveInGame
            && tableConfig?.HasEvent(GameController.IN_GAME_EVENT_HIT_OPPONENT) == true
        )
            Burst(((Component)checker).Node);
    }

    private void Burst(Node from)
    {
        if (_mainIcon.Sprite is { } icon)
            new AwardItemComet(icon, FindView(hasBooster ? "awardItemBoosted" : "awardItem"))
                .ShowItemBurst([from.WorldCenter], COMET_ITEMS_AMOUNT)
                .Done();
    }

    private void CreateDieSumView(Node die, int diceSum)
    {
        var sum = Bg.assets.content.Template("diceSum")!.Create<DiceSumIndicatorView>(Bg.V.gameEffectsLayer);
        sum.Node.WorldPosition = die.WorldCenter;
        sum.InitIndicator($"+{diceSum}", _mainIcon.Sprite);
    }

    private Template FindView(string view) => FeaturePlaces.Find(Bg.assets.content, controller.name, view);

    private void UpdateProgress()
    {
        // The plan may have ended while something flew here.
        if (_awardModel == null || _isFull)
            return;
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

    private void TryUpdateCapView() => _capReached.Active = hasEventCap && isEventCapReached;

    private void UpdateProgressBars(int shown, bool animate) =>
        _progressUpdater.UpdateProgress(
            animate,
            (float)shown / cap,
            shown,
            cap,
            controller.baseFeature,
            FormatType.SHORT
        );

    /// <summary>Fills the bar as often as it was filled, and then as far as it is now.</summary>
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
