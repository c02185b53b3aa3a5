using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// The stages of a quest as targets. For each prize that waits, the player has a ball for the cannon; a hit brings the prize.
/// The last target is the great prize.
/// </summary>
public sealed class QuestCannonStagesView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FlightTime = 0.5f;
    private const float BreakTime = 1;
    private const float DeliveryTime = 3;

    /// <summary>
    /// Where the ball's path bends first, measured from its start: a share of the horizontal distance to the target, and a height.
    /// </summary>
    private static readonly SKPoint _bezierPoint1 = new(0.26f, -28);

    /// <summary>
    /// Where the ball's path bends last, measured from the target: a share of the horizontal distance, and a height.
    /// </summary>
    private static readonly SKPoint _bezierPoint2 = new(-0.33f, -126);

    private static readonly Ease _ease = Ease.OutSine;

    /// <summary>The distance before the middle of a target at which the dots that run to it disappear.</summary>
    private const float _sizeOfTarget = 66;
    private const float _sizeOfGreatPrize = 130;

    [FromView]
    private readonly AnimatedStageView[] _stages = null!;

    [FromView]
    private readonly Node _cannon = null!,
        _cannonBall = null!,
        _cannonBallStart = null!;

    [FromView]
    private readonly QuestAimView _aim = null!;

    [FromView]
    private readonly Button _collectBtn = null!;

    [FromView]
    private readonly TextField _ballsTxt = null!;

    private readonly Queue<QuestStageModel> _completedStages = [];
    private readonly GoodsOnShow _paid = new();
    private int?[] _shown = [];
    private QuestModel _model = null!;
    private bool _isShooting;

    private DynamicQuestPopup Popup => Node.FindAbove<DynamicQuestPopup>()!;

    public void SetModel(QuestModel model)
    {
        _model = model;
        // While a shot is shown, the view waits for its end and then loads the stages itself.
        if (isDisplayed && !_isShooting)
            Load();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _cannonBall.Active = _isShooting = false;
        listeners.Add(_collectBtn.OnClick, Collect);
        Load();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _paid.End();
        Popup.closeButton?.button.Interactable = true;
    }

    private void Load()
    {
        _completedStages.Clear();
        foreach (var stage in _model.questStages.Where(stage => stage.state == QuestStageModel.COLLECTABLE))
            _completedStages.Enqueue(stage);
        ShowStages();
        UpdateCollectButton();
    }

    /// <summary>Lays out the targets so that the next one is among them.</summary>
    private void ShowStages()
    {
        var stages = _model.questStages;
        var next = _completedStages.TryPeek(out var target) ? stages.IndexOf(target) : _model.currentStageIndex;
        _shown = QuestPlaces.Lay(_stages.Length, stages.Count, next);
        foreach (var (place, stage) in _stages.Zip(_shown))
        {
            place.Node.Active = stage != null;
            if (stage is { } index)
                place.Init(QuestRoadView.StateOf(_model, index), stages[index]);
        }
    }

    private void UpdateCollectButton()
    {
        _collectBtn.Interactable = _completedStages.Count > 0;
        _ballsTxt.text = _completedStages.Count > 1 ? $"x{_completedStages.Count}" : "";
        Aim();
    }

    /// <summary>Marks the next target, and lets dots run to it from the cannon.</summary>
    private void Aim()
    {
        var next = _completedStages.TryPeek(out var stage) ? TargetOf(stage) : null;
        foreach (var target in _stages)
            target.Aim(target == next);
        _aim.Show(next == null ? null : WayTo(next), next == _stages[^1] ? _sizeOfGreatPrize : _sizeOfTarget);
    }

    private AnimatedStageView? TargetOf(QuestStageModel stage) =>
        Array.Find(_stages, place => place.Node.Active && place.stageModel.stageId == stage.stageId);

    private MotionPath WayTo(AnimatedStageView target)
    {
        var (from, to) = (_cannonBallStart.Position, target.Node.Position);
        return MotionPath.Bezier(from, Bend(from, _bezierPoint1), Bend(to, _bezierPoint2), to);

        SKPoint Bend(SKPoint end, SKPoint by) => new(end.X + by.X * (to.X - from.X), end.Y + by.Y);
    }

    /// <summary>
    /// Asks for the prize of the next stage. The stage stays in the queue until the prize is paid, so that another click can
    /// ask again.
    /// </summary>
    private void Collect()
    {
        _collectBtn.Interactable = false;
        var stage = _completedStages.Peek();
        Bg.C.quest.SendClaimStageReward(stage.questId, stage.stageId, goods => OnCollected(stage, goods));
    }

    private void OnCollected(QuestStageModel stage, QuillmarGoodsList? goods)
    {
        if (goods == null)
        {
            if (isDisplayed)
                _collectBtn.Interactable = true;
        }
        else if (isDisplayed && TargetOf(stage) is { } target)
        {
            _paid.Add(goods);
            Run(BreakStage(target, goods));
        }
        else
            Bg.C.goods.UpdateGoods(goods);
    }

    private IEnumerator BreakStage(AnimatedStageView target, QuillmarGoodsList goods)
    {
        var isFinal = target == _stages[^1];
        _isShooting = true;
        Popup.closeButton?.button.Interactable = false;
        _cannon.Get<Animator>()!.Play("shoot");
        Bg.C.sound.PlaySfx("QUEST_CANNON");
        _aim.Show(null);
        var way = WayTo(target);
        _cannonBall.Active = true;
        yield return _cannonBall
            .Tween()
            .Number(0, 1, FlightTime, part => _cannonBall.Position = way.At((float)part), _ease);
        _cannonBall.Active = false;
        target.Break();
        yield return Wait.Seconds(BreakTime);
        if (!_paid.HandOver(goods))
        {
            // After another login, the player's balance contains the prize already.
            Popup.OnCloseClick();
            yield break;
        }
        if (isFinal)
        {
            Popup.ShowCompleted(goods);
            yield break;
        }
        QuestPrizes.Deliver(goods, target.goodsContainer!.prizes);
        yield return Wait.Seconds(DeliveryTime);
        Popup.closeButton?.button.Interactable = true;
        _isShooting = false;
        Load();
    }
}
