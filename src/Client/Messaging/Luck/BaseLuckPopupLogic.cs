using System.Collections;
using System.Globalization;

namespace Kestrune.Client.Messaging;

/// <summary>
/// A game of luck on a view from a bundle: shows the prizes and sells a try. When it is paid, the server has already drawn the
/// prize; each kind of game reveals it in its own way, and then the player collects it.
/// </summary>
public abstract class BaseLuckPopupLogic : Component
{
    protected IMarketingAdapter _adapter = null!;
    protected LuckPopupConfigModel _config = null!;
    protected IMSInteractionZone _iZone = null!;
    protected PromoViewReferences _viewRefs = null!;
    protected QuillmarGoodsList _goods = new();

    /// <summary>The seconds between the end of the game and the button that collects the prize.</summary>
    protected float _waitBeforeCollect = 1.2f;

    private readonly GoodsOnShow _won = new();
    private Animator? _mainAnimator;
    private Timer? _timer;
    private bool _hasPurchased;

    /// <summary>Raised when the popup should close.</summary>
    public Signal onCloseRequest { get; } = new();

    public abstract string type { get; }

    /// <summary>Whether the player has won a prize and hasn't collected it yet.</summary>
    public bool hasPrize => _won.isPending;

    /// <summary>The goods of each prize, in the order of the places in the view.</summary>
    protected List<QuillmarGoodsList> allGoodsList { get; private set; } = [];

    /// <summary>Fills the view with a message's prizes and offer.</summary>
    /// <returns>Whether the view can be shown.</returns>
    public bool Init(Node obj, IMSInteractionZone iZone, LuckPopupConfigModel config, IMarketingAdapter adapter)
    {
        (_iZone, _config, _adapter) = (iZone, config, adapter);
        obj.Add(this);
        if (!ParseView())
            return false;
        CacheConfigParams();
        return PopulateView();
    }

    /// <summary>Called when a try is paid: starts the game.</summary>
    /// <param name="goods">The goods that the try has won.</param>
    /// <param name="raffleWinnigIndex">The index of the prize that was won.</param>
    public void OnPurchaseComplete(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        (_goods, _hasPurchased) = (goods, true);
        _won.Add(goods);
        PlayRoot("purchased");
        _viewRefs.mainActionButton?.Node.Active = false;
        SetCloseButtons(false);
        Reveal(raffleWinnigIndex);
    }

    /// <summary>Called when the game needn't wait for a purchase any more, mostly because the player has cancelled it.</summary>
    public void OnPurchaseCancelled()
    {
        _hasPurchased = false;
        StartTimer();
    }

    /// <summary>Stops the game, as its view has gone. Goods that weren't collected are added to the balances.</summary>
    public void Release()
    {
        Timer.Dispose(ref _timer);
        _won.End();
    }

    protected abstract void CacheConfigParams();

    /// <summary>Shows how the prize is won, and in the end calls <see cref="OpenCollectScreen"/>.</summary>
    protected abstract void Reveal(int raffleWinnigIndex);

    protected virtual void PopulatePrize(int index, LuckPrizeViewReferences prize)
    {
        _adapter.PopulateGoods(prize.containerGoods, allGoodsList[index], prize.goodsContainerType);
        ViewReferencesTools.SetTextPrizes(allGoodsList[index], prize.textPrize, prize.textPrizeLong);
    }

    /// <summary>Opens the winning prize while the others step back, and then lets the player collect it.</summary>
    protected IEnumerator OpenPrize(int index)
    {
        PlayRoot("open");
        for (var i = 0; i < _viewRefs.luckPrizes.Count; i++)
            if (i != index)
                Play(i, "unchosen");
        if (AnimatorOf(index) is { } animator)
            yield return animator.PlaySingleState("open");
        yield return Wait.Seconds(_waitBeforeCollect);
        OpenCollectScreen();
    }

    protected void Play(int prize, string state) => AnimatorOf(prize)?.Play(state);

    protected void ParseIntFromOptions(string name, ref int field)
    {
        if (_config.options.TryGetValue(name, out var text))
            _ = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out field);
    }

    protected void ParseFloatFromOptions(string name, ref float field)
    {
        if (_config.options.TryGetValue(name, out var text))
            _ = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out field);
    }

    protected override void OnDestroy() => Release();

    /// <summary>
    /// Reads the prizes, and finds the parts of the view. False when they don't fit together, or no button collects the prize.
    /// </summary>
    private bool ParseView()
    {
        try
        {
            allGoodsList = _adapter.ParseGoodsLists(_iZone);
            _mainAnimator = ViewReferencesTools.FindMainAnimator(Node);
            _viewRefs = new PromoViewReferences(Node);
            ViewReferencesTools.HandleSounds(_viewRefs);
            if (allGoodsList.Count == _viewRefs.luckPrizes.Count && allGoodsList.Count > 0)
                return _viewRefs.actionButtons is [{ buttonAction: not null }, ..];
            _adapter.LogError(
                $"BaseLuckPopupLogic_Picker - model amount ({allGoodsList.Count}) != view amount ({_viewRefs.luckPrizes.Count})"
            );
        }
        catch (Exception error)
        {
            _adapter.LogError($"BaseLuckPopupLogic_Picker - ParseView failed - ex: {error.Message}");
        }
        return false;
    }

    private bool PopulateView()
    {
        if (!ViewReferencesTools.SetupCloseButtons(_viewRefs, onCloseRequest.Raise) || _viewRefs.offers.Count == 0)
            return false;
        StartTimer();
        ViewReferencesTools.SetLegend(_viewRefs, allGoodsList, _adapter.PopulateGoods);
        ViewReferencesTools.SetupOfferByIZone(0, _viewRefs.offers[0], _iZone, _adapter);
        _viewRefs.offers[0].buttonAction?.OnClick.Add(() => _hasPurchased = true);
        _viewRefs.actionButtons[0].container.Active = false;
        for (var i = 0; i < allGoodsList.Count; i++)
            PopulatePrize(i, _viewRefs.luckPrizes[i]);
        return true;
    }

    private void OpenCollectScreen()
    {
        var screen = _viewRefs.actionButtons[0];
        screen.container.Active = true;
        _adapter.PopulateGoods(screen.containerGoods, _goods, screen.goodsContainerType);
        ViewReferencesTools.SetTextPrizes(_goods, screen.textPrize, screen.textPrizeLong);
        screen.buttonAction!.Interactable = true;
        screen.buttonAction.OnClick.RemoveAll();
        screen.buttonAction.OnClick.Add(() => Run(Collect(screen)));
    }

    private IEnumerator Collect(ActionButtonViewReferences screen)
    {
        screen.buttonAction!.Interactable = false;
        yield return _won.Deliver(screen.containerGoods, _goods);
        onCloseRequest.Raise();
    }

    private void StartTimer()
    {
        Timer.Dispose(ref _timer);
        _timer = ViewReferencesTools.SetupTimer(_viewRefs, _iZone, OnTimerComplete);
    }

    /// <summary>Closes the game when its time is over, unless the player pays or has paid.</summary>
    private void OnTimerComplete()
    {
        if (!_hasPurchased)
            onCloseRequest.Raise();
    }

    private void SetCloseButtons(bool areShown)
    {
        foreach (var button in _viewRefs.closeButtons)
            button.Node.Active = areShown;
    }

    private void PlayRoot(string state)
    {
        if (_mainAnimator?.Has(state) == true)
            _mainAnimator.Play(state);
    }

    private Animator? AnimatorOf(int prize) =>
        _viewRefs.luckPrizes.ElementAtOrDefault(prize)?.container.Find<Animator>();
}
