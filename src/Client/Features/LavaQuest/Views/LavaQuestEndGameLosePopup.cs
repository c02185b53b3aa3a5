namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// Shown after a lost game that counts for the lava quest. The player pays to stay in the quest, or gives up. Gems can be bought
/// over the popup.
/// </summary>
public sealed class LavaQuestEndGameLosePopup
    : BgPopupBase,
        IExchangeAfterGame,
        IOpenPopupInsideFeature,
        IPurchasePopup,
        IExchangePopup
{
    [FromView]
    private readonly LavaEndGameLoseView _loseView = null!;

    [FromView]
    private readonly FeaturePurchaseSuccessfullView _purchase = null!;

    /// <summary>The lava quest; null while a developer looks at the view alone.</summary>
    private BaseLavaQuestController? _controller;
    private bool _isClosedByPlayer;

    public LavaQuestEndGameLosePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public LavaEndGameLoseView loseView => _loseView;

    public static LavaQuestEndGameLosePopup Create(BaseLavaQuestController controller)
    {
        var popup = Bg.assets.templates.lavaQuestEndGameLosePopup.Instantiate<LavaQuestEndGameLosePopup>();
        popup._controller = controller;
        // There is nothing in this popup to which goods could fly.
        popup._purchase.updateGoodsInsteadOfDelivery = true;
        popup._loseView.Init(controller, popup.Close);
        return popup;
    }

    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex) => TryExchange(goods);

    public bool TryExchange(QuillmarGoodsList goods)
    {
        if (_controller == null)
            return false;
        foreach (var offer in Node.FindAll<BgPopupBase>().FindAll(popup => popup != this))
            offer.DestroyPopup();
        _purchase.OnPurchaseSuccessful(goods, _controller.baseFeature, null);
        return true;
    }

    public override void OnCloseClick()
    {
        _isClosedByPlayer = true;
        base.OnCloseClick();
    }

    /// <summary>Does nothing, since only a click on the button may give up what the player has won in the quest.</summary>
    public override void OnBackButtonClick() { }

    /// <summary>
    /// Called when the popup has closed. A player who closes it without paying gives up, unless the answer to a payment is
    /// still awaited. If something else has closed it, the lobby asks again.
    /// </summary>
    protected override void OnLeft()
    {
        base.OnLeft();
        if (_loseView.isPurchased || _controller == null)
            return;
        if (!_isClosedByPlayer)
            _controller.InterruptRevive();
        else if (_controller.isInteractable)
            _controller.EndGameUserGaveUp();
    }
}

/// <summary>
/// The content of the popup that asks after a lost game whether the player pays to stay in the lava quest, or gives up.
/// </summary>
public sealed class LavaEndGameLoseView : BgViewBehaviour, ILavaQuestEndGameView
{
    [FromView]
    private readonly LavaFigure _userImage = null!;

    [FromView]
    private readonly Label _loseGameScreenBody = null!,
        _gemCost = null!,
        _gemBalance = null!;

    [FromView]
    private readonly Button _giveUpButton = null!,
        _payButton = null!,
        _purchaseGemsButton = null!;

    private BaseLavaQuestController _iLava = null!;
    private Action _onCloseCallback = null!;

    public bool isPurchased { get; private set; }

    public void Init(BaseLavaQuestController controller, Action onCloseCallback)
    {
        (_iLava, _onCloseCallback) = (controller, onCloseCallback);
        _gemCost.Text = $"{controller.gemsReviveCost}";
        controller.GetUserImage(_userImage.Show);
    }

    public void OnRevive()
    {
        isPurchased = true;
        _onCloseCallback();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // There is no quest while a developer looks at the view alone.
        if (_iLava == null)
            return;
        listeners.Add(_giveUpButton.OnClick, PlayClick);
        listeners.Add(_payButton.OnClick, PlayClick);
        listeners.Add(_payButton.OnClick, _iLava.PurchaseRevive);
        listeners.Add(_purchaseGemsButton.OnClick, PlayClick);
        listeners.Add(_purchaseGemsButton.OnClick, _iLava.OpenPurchaseGemsView);
        listeners.Add(_iLava.onGemBalanceChange, ShowBalance);
        listeners.Add(_iLava.onInteractableChange, SetUsable);
        listeners.Add(_iLava.onPlanChanged, CloseWithQuest);
        listeners.Add(
            _iLava.onReviveFailed,
            () => _iLava.baseFeature.LocaliseText(_loseGameScreenBody, "feature error text")
        );
        ShowBalance();
        SetUsable(_iLava.isInteractable);
    }

    /// <summary>Closes the question when the quest has ended, since there is nothing left to pay for.</summary>
    private void CloseWithQuest()
    {
        if (!_iLava.isLavaQuestActive)
            _onCloseCallback();
    }

    private void PlayClick() => _iLava.baseFeature.PlaySound(LavaQuestLounge.SOUND_BUTTON_CLICK);

    private void ShowBalance() => _gemBalance.Text = Currency.Short(_iLava.gemBalance);

    private void SetUsable(bool isFree) =>
        _giveUpButton.Interactable = _payButton.Interactable = _purchaseGemsButton.Interactable = isFree;
}
