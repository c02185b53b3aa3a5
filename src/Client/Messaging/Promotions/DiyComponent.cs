namespace Kestrune.Client.Messaging;

/// <summary>A bundle that the player puts together: what he chooses fills the slots, and when they are full he can buy it.</summary>
public sealed class DiyComponent : BgViewBehaviour, IPromotionComponent
{
    [FromView]
    private readonly Node _options = null!,
        _slots = null!;

    [FromView]
    private readonly Template _option = null!,
        _slot = null!;

    [FromView]
    private readonly Button _buyButton = null!;

    [FromView]
    private readonly TextField _picksRemaining = null!;

    private readonly List<DiyChoiceView> _optionViews = [],
        _slotViews = [];

    private BundlePromotionPopup _popup = null!;
    private DiyOfferData _offer = null!;

    /// <summary>The chosen options by their slots.</summary>
    private DiyOption?[] _chosen = [];

    /// <summary>Another bundle may come with a newer message, so everything begins anew.</summary>
    public void Show(BundlePromotionPopup popup)
    {
        _popup = popup;
        _offer = BgModelParser.ParseDiyOfferData(popup.iZone, 0);
        _chosen = new DiyOption?[_offer.NumOptionsToChoose];
        Fill(_optionViews, _offer.Options.Count, _options, _option, index => Toggle(_offer.Options[index]));
        Fill(_slotViews, _chosen.Length, _slots, _slot, index => Toggle(_chosen[index]));
        for (var i = 0; i < _offer.Options.Count; i++)
            _optionViews[i].Show(_offer.Options[i].Goods);
        _buyButton.SetText(IMSModelParser.ParseCashierItem(popup.iZone, 0).GetPriceText());
        Refresh();
    }

    /// <summary>Bought goods are shown as everywhere else.</summary>
    public bool TryCollect(QuillmarGoodsList goods) => false;

    public void OnPurchaseCancelled() => Refresh();

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_buyButton.OnClick, Buy);
    }

    /// <summary>Puts an option into the first free slot, or takes it out again.</summary>
    private void Toggle(DiyOption? option)
    {
        var slot = Array.IndexOf(_chosen, option);
        if (option == null)
            return;
        if (slot >= 0)
            _chosen[slot] = null;
        else if (Array.IndexOf(_chosen, null) is var free and >= 0)
            _chosen[free] = option;
        Refresh();
    }

    private void Refresh()
    {
        var left = _chosen.Count(option => option == null);
        for (var i = 0; i < _offer.Options.Count; i++)
        {
            var isChosen = _chosen.Contains(_offer.Options[i]);
            _optionViews[i].SetState(isChosen, isUsable: isChosen || left > 0);
        }
        for (var i = 0; i < _chosen.Length; i++)
        {
            _slotViews[i].Show(_chosen[i]?.Goods);
            _slotViews[i].SetState(isChosen: false, isUsable: _chosen[i] != null);
        }
        _buyButton.Interactable = left == 0 && _chosen.Length > 0;
        _picksRemaining.SetTextMapping(left > 0 ? "choice remaining txt" : "choice complete txt", left);
    }

    private void Buy()
    {
        _buyButton.Interactable = false;
        Bg.C.store.bgCommManager.GetDiyOffer(
                _popup.iZone.Metadata,
                _chosen.OfType<DiyOption>().Select(option => option.OptionId)
            )
            .Done(
                package =>
                {
                    var purchases = Bg.C.store.purchases;
                    if (!purchases.ExternalPackageExists(package.Value, package.ExternalPackageId))
                    {
                        purchases.AddExternalPackage(package.Value, package.ExternalPackageId);
                        purchases.UpdatePurchaser();
                    }
                    Bg.C.store.BuyPackage(
                        _popup.iZone.OpeningEventId,
                        package.Value,
                        new PurchaseTrackingData(_popup.iZone.Metadata, imsActionValue: package),
                        PurchaseMethod.UserChoice
                    );
                },
                error =>
                {
                    Bg.ReportError($"[DIY] Buy failed: {error.Message}");
                    if (!IsDestroyed)
                        Refresh();
                }
            );
    }

    private static void Fill(List<DiyChoiceView> views, int count, Node place, Template template, Action<int> onClick)
    {
        while (views.Count < count)
        {
            var (view, index) = (template.Create<DiyChoiceView>(place), views.Count);
            view.onClick.Add(() => onClick(index));
            views.Add(view);
        }
        for (var i = 0; i < views.Count; i++)
            views[i].Node.Active = i < count;
    }
}
