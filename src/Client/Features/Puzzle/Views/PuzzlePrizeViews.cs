using System.Collections;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>Shows the prize for finishing the picture on the main screen, or a mark when it is finished.</summary>
public sealed class PuzzleTierPrizeView : LoungeModule<BasePuzzleController>, IPuzzleTierPrizeView
{
    public const string ANIMATION_TRANSITION_TO_COMPLETE_RIBBON = "tier_prize_win_tier";
    public const string ANIMATION_IDLE_COMPLETE = "idle_completed";
    public const string ANIMATION_IDLE_NORMAL = "idle_normal";

    private const float CoinsWidth = 160;
    private const float Gap = 8;

    [FromView]
    private readonly Label _headerText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!;

    [FromView]
    private readonly Picture _tierPrizeFrame = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator PlayTierPrizeViewCompleteAnimation() =>
        Anim.PlaySingleState(ANIMATION_TRANSITION_TO_COMPLETE_RIBBON);

    protected override void OnModel()
    {
        services.LocaliseText(_headerText, "puzzle tier prize title");
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onMainViewOpen, UpdateView);
        Listen(controller.onPlanCollectRoutineStart, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        _tierPrizeFrame.Sprite = controller.GetTierPrizeFrame();
        if (controller.GetTierPrizes() is { } goods)
        {
            // Other goods stand beside the coins. Coins or goods alone get all the room.
            var coins = goods.Goods.Count(good => good is GoodCoins);
            var width = _goodsContainer.Width;
            var start = coins == 0 ? 0 : CoinsWidth + Gap;
            _coins.At(0, 0, coins == goods.Goods.Count ? width : CoinsWidth, _coins.Height);
            _otherGoods.At(start, 0, width - start, _otherGoods.Height);
            services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.tier}");
        }
        Anim.Play(controller.isInCompletedView ? ANIMATION_IDLE_COMPLETE : ANIMATION_IDLE_NORMAL);
    }
}

/// <summary>Shows the prize for finishing all pictures, and how many are finished.</summary>
public sealed class PuzzlePlanPrizeView : LoungeModule<BasePuzzleController>, IProgressRequester
{
    private const string GOODS_LOCATION_PLAN_VIEW = "plan view goods location";
    private const float CupBesideGoods = 72;

    [FromView]
    private readonly Label _puzzlesCompletedText = null!;

    [FromView]
    private readonly Node _planPrizeContainer = null!,
        _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!,
        _cup = null!,
        _done = null!;

    [FromView]
    private readonly Picture _planPrizeFrameImage = null!;

    [FromView("progress")]
    private readonly ProgressBar _bar = null!;

    [FromView("label")]
    private readonly Label _amountText = null!;

    private readonly BaseProgressUpdater _progressUpdater = new();
    private int _shownTiers = -1;

    public float progression => controller.GetCurrentProgression();

    public int balance => controller.GetCompletedTiers();

    public int cap => controller.totalTiers;

    public IBaseFeature baseFeature => services;

    protected override void OnModel()
    {
        (_progressUpdater.progressBar, _progressUpdater.amountText) = (_bar, _amountText);
        services.LocaliseText(_puzzlesCompletedText, "puzzle plan prize completed puzzles title");
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPuzzlePieceUnlocked, UpdateBar);
        Listen(controller.onPlanCollectRoutineStart, UpdateView);
        UpdateView();
    }

    /// <summary>Moves the bar when another picture is finished, and sets it at once when the lounge opens.</summary>
    private void UpdateBar()
    {
        if (_shownTiers != balance)
            _progressUpdater.UpdateProgress(_shownTiers >= 0, this, FormatType.SHORT, "", "");
        _shownTiers = balance;
    }

    private void UpdateView()
    {
        UpdateBar();
        _planPrizeFrameImage.Sprite = controller.GetPlanPrizeFrame();
        // The prize for all pictures is paid only once in a plan.
        var goods = controller.isPlanComplete ? null : controller.GetPlanPrizes();
        _done.Active = goods == null;
        _planPrizeContainer.Active = goods != null;
        _cup.Position = new(goods == null ? Node.Width / 2 : CupBesideGoods, _cup.Position.Y);
        if (goods != null)
            services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, GOODS_LOCATION_PLAN_VIEW);
    }
}

/// <summary>Base of the notices that show a prize of the puzzle until the player takes it.</summary>
public abstract class PuzzleCompleteView : LoungeNotice<BasePuzzleController>
{
    private QuillmarGoodsList _goods = new();

    public void Show(QuillmarGoodsList goods)
    {
        _goods = goods;
        Show("puzzle_tier_plan_completed_appear", goods);
    }

    public new void Hide() => base.Hide();

    protected override void OnClick()
    {
        services.PlaySound("puzzle_claim_button");
        services.StartRoutine(Collect());
    }

    /// <summary>Called when the player has taken the prize.</summary>
    protected abstract void GoOn();

    private IEnumerator Collect()
    {
        MakeRoom();
        yield return controller.DeliverPrize(goodsContainer, _goods);
        // The notice may have been closed while the prize was delivered.
        if (!isOn)
            yield break;
        Hide();
        GoOn();
    }
}

/// <summary>Shows the prize for a finished picture, with the picture in its frame.</summary>
public sealed class PuzzleTierCompleteView : PuzzleCompleteView, ITierCompletedView
{
    [FromView]
    private readonly Picture _finishedPicture = null!,
        _goldenFrame = null!;

    /// <summary>How many pictures are finished, as "4/5"; empty when the prize for all of them was already paid.</summary>
    protected override string nearer =>
        controller.isInReactivation ? "" : Steps(controller.currentTierOrderId, controller.totalTiers);

    protected override void OnShow()
    {
        _finishedPicture.Sprite = controller.GetCurrentPuzzleImage(controller.currentTierOrderId);
        _goldenFrame.Sprite = controller.GetGalleryFrameSprite();
    }

    protected override void GoOn() => controller.OnTierCollected();
}

/// <summary>Shows the prize for finishing all pictures.</summary>
public sealed class PuzzlePlanCompleteView : PuzzleCompleteView, IPlanCompletedView
{
    protected override void GoOn() => controller.OnPlanPrizesCollected();
}
