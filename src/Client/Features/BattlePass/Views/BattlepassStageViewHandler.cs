using System.Collections;
using static Kestrune.Client.Features.BattlePass.BattlepassStageData;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>The card with a stage's reward on one side of the track, where the player claims it.</summary>
public sealed class BattlepassStageViewHandler : Component
{
    [FromView]
    private readonly Node _blackOverlay = null!,
        _levelCompletedCheckmark = null!,
        _lockContainer = null!,
        _claimLight = null!,
        _ready = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly Button _claimBtn = null!,
        _tooltipBtn = null!;

    [FromView]
    private readonly Label _amountText = null!,
        _readyText = null!;

    private BgBattlepassController _controller = null!;
    private QuillmarGoodsList _currentGoods = new();
    private string _state = "";
    private Node? _copy;
    private int _planType;
    private int _index;
    private bool _isPremium;
    private bool _isPremiumActive;

    /// <summary>Whether the claimed reward is flying. It would take new goods on the card with it.</summary>
    private bool _isFlying;

    /// <summary>Raised when a claimed reward was paid, and the card shows it as claimed.</summary>
    public Signal onClaimed { get; } = new();

    public Signal onTooltipButtonClicked { get; } = new();

    public Button ClaimBtn => _claimBtn;

    public bool IsClaimable => _claimBtn.Node.Active;

    public string GetState() => _state;

    /// <summary>Tells the card which reward it shows, and connects its buttons. Called once for each card.</summary>
    public void SubscribeButtons(BgBattlepassController controller, int planType, int index, bool isPremium)
    {
        (_controller, _planType, _index, _isPremium) = (controller, planType, index, isPremium);
        _claimBtn.OnClick.Add(OnClaimedClicked);
        _tooltipBtn.OnClick.Add(OnTooltipButtonClicked);
    }

    /// <param name="state">One of the letters of <see cref="BattlepassStageData"/>.</param>
    /// <param name="isPremiumActive">Whether the premium side is shown unlocked; otherwise its rewards can't be claimed.</param>
    public void SetState(string state, bool isPremiumActive)
    {
        (_state, _isPremiumActive) = (state, isPremiumActive);
        var isOpen = !_isPremium || isPremiumActive;
        if (
            state is not (STAGE_STATE_IN_PROGRESS or STAGE_STATE_COMPLETED or STAGE_STATE_AWARDED or STAGE_STATE_LOCKED)
        )
            Bg.ReportError($"Unknown stage state {state}");
        var isClaimable = isOpen && state == STAGE_STATE_COMPLETED;
        _claimBtn.Node.Active = _claimLight.Active = isClaimable;
        _claimBtn.Node.Scale = new(1, 1);
        _claimLight.Alpha = 1;
        _amountText.Node.Active = !isClaimable;
        _ready.Active = isClaimable && _readyText.Text != "";
        _blackOverlay.Active = _levelCompletedCheckmark.Active = isOpen && state == STAGE_STATE_AWARDED;
        _lockContainer.Active = !isOpen;
    }

    public void PopulateGoods(QuillmarGoodsList? goods)
    {
        if (_isFlying)
            return;
        Node.Active = goods is { Goods.Count: > 0 };
        _copy?.Destroy();
        _copy = null;
        if (!Node.Active)
            return;
        _currentGoods = goods!;
        _amountText.Text = _readyText.Text = LayOut(_goodsContainer);
        _ready.Active = IsClaimable && _readyText.Text != "";
    }

    /// <summary>Shows that the reward can be claimed from now on.</summary>
    public void PlayShowClaim() => Node.Get<Animator>()!.Play("ShowClaim");

    /// <summary>Called when a claim was refused or got no answer: the button can be used again.</summary>
    public void OnAwardFailed() => _claimBtn.Interactable = true;

    public IEnumerator UnlockLock()
    {
        if (!_lockContainer.Active)
            yield break;
        yield return Node.Get<Animator>()!.PlayOnce("UnLocked");
        _lockContainer.Active = false;
    }

    /// <summary>Called when the server has paid the reward. It is counted even if the lounge closes.</summary>
    public void OnStageAwarded(QuillmarGoodsList goods) => FrameHooks.StartRoutine(DeliverGoods(goods));

    /// <returns>The amount that the card writes; empty when there are several goods, which write their own.</returns>
    private string LayOut(Node container)
    {
        _controller.baseFeature.PopulateGoods(container, _currentGoods, eGoodsPrize.tier);
        return _currentGoods.Goods is [var only] ? AmountOf(only, container) : "";
    }

    /// <summary>The text for the amount of a good. For goods that last for a time, it is taken from their own label.</summary>
    private static string AmountOf(QuillmarGood good, Node container)
    {
        var own = container.FindAll<Label>().Find(label => label.Node.Name is "amountText" or "durationText");
        if (good is not (GoodBooster or GoodInGameBooster or GoodAdsRemoval) || own == null)
            return Currency.Short(good.Quantity);
        own.Node.Active = false;
        return own.Text;
    }

    private void OnClaimedClicked()
    {
        // Rewards that weren't claimed before the plan's end are paid together afterwards.
        if (!_controller.isInteractable || _controller.remainingSeconds == 0)
            return;
        _claimBtn.Interactable = false;
        var answer = _controller.SendGetStageAwardCommand(_planType, _index, _isPremium);
        if (HasChest(_currentGoods))
            _controller.Hold("a chest", answer);
    }

    private IEnumerator DeliverGoods(QuillmarGoodsList goods)
    {
        using var chest = HasChest(goods) ? _controller.Hold("a chest") : null;
        ShowCopy();
        _ready.Active = false;
        _controller.baseFeature.PlaySound("claim");
        var delivery = FrameHooks.StartRoutine(Fly(goods));
        yield return Node.Get<Animator>()!.PlayOnce("Claim");
        if (chest != null)
            yield return delivery;
        chest?.Dispose();
        if (IsDestroyed)
            yield break;
        SetState(STAGE_STATE_AWARDED, _isPremiumActive);
        _claimBtn.Interactable = true;
        onClaimed.Raise();
    }

    private IEnumerator Fly(QuillmarGoodsList goods)
    {
        _isFlying = true;
        yield return _controller.Deliver(_goodsContainer, goods);
        _isFlying = false;
    }

    /// <summary>Puts a copy of the goods on the card, since the goods themselves fly away.</summary>
    private void ShowCopy()
    {
        _copy = new Node("copy", _goodsContainer.Parent);
        var (place, size) = (_goodsContainer.LocalPosition, _goodsContainer.Size);
        _copy.At(place.X - size.Width / 2, place.Y - size.Height / 2, size.Width, size.Height);
        _copy.Add(new StackLayout { Align = .5f });
        _copy.Index = _goodsContainer.Index;
        LayOut(_copy);
    }

    /// <summary>
    /// Whether a reward contains a chest. The lounge waits while a chest is opened, but not while other goods fly.
    /// </summary>
    private static bool HasChest(QuillmarGoodsList goods) => goods.GetGood<GoodBag>() != null;

    /// <summary>
    /// Explains why the reward can't be claimed. While the premium side is locked, its first reward leads to the offer instead.
    /// </summary>
    private void OnTooltipButtonClicked()
    {
        onTooltipButtonClicked.Raise();
        var isLocked = _isPremium && !_isPremiumActive;
        if (isLocked && _index == 0)
        {
            _controller.SendOpenOfferCommand(_planType);
            return;
        }
        var key = _state switch
        {
            STAGE_STATE_IN_PROGRESS or STAGE_STATE_LOCKED => isLocked
                ? "battlepass_tooltip_locked_premium"
                : "battlepass_tooltip_not_enough_keys",
            STAGE_STATE_AWARDED => "battlepass_tooltip_claimed_level",
            // The stage is reached, but the premium side wasn't bought.
            STAGE_STATE_COMPLETED when isLocked => "battlepass_tooltip_locked_premium",
            _ => null,
        };
        if (key != null)
            _controller.GetBattlepassTooltip()?.ShowTooltip(key, Node);
    }
}
