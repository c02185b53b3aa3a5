namespace Kestrune.Client.Messaging;

/// <summary>Fills the parts that many views of messages have.</summary>
public static class ViewReferencesTools
{
    /// <summary>The seconds within which a second click on a button does nothing.</summary>
    private const float ClickPause = 2;

    private const string Coin = "<sprite=0> ";

    /// <summary>Finds the animator of a whole view, on the view itself or directly below it.</summary>
    public static Animator? FindMainAnimator(Node view) =>
        view.Get<Animator>() ?? view.Children<Animator>().FirstOrDefault();

    /// <summary>Turns a view's music and effects on or off, as the player has chosen for the game.</summary>
    public static void HandleSounds(PromoViewReferences view)
    {
        foreach (var source in view.root.FindAll<AudioSource>(includeInactive: true))
        {
            source.isMusic = source == view.musicContainer;
            source.Enabled = source.isMusic ? Bg.C.sound.bgMusicOn : Bg.C.sound.fxSoundOn;
        }
    }

    /// <summary>Shows an offer of a message on a card. Without an offer, the card is hidden.</summary>
    public static void SetupOfferByIZone(
        int offerIndex,
        OfferViewReferences offer,
        IMSInteractionZone iZone,
        IMarketingAdapter adapter
    )
    {
        offer.container.Active = offerIndex >= 0 && offerIndex < iZone.Content.Count;
        if (offer.container.Active)
            SetupOffer(iZone, offer, adapter.ParseCashierItem(iZone, offerIndex), offerIndex, adapter);
    }

    public static void SetupOffer(
        IMSInteractionZone iZone,
        OfferViewReferences offer,
        CashierItem item,
        int offerIndex,
        IMarketingAdapter adapter
    )
    {
        Write(offer.textPrice, adapter.GetPriceText(item));
        SetTextPrizes(item.GoodsList, offer.textPrize, offer.textPrizeLong);
        Write(offer.textCrossedCoins, Coin + Currency.Long(item.CrossedQuantity), item.CrossedQuantity > 0);
        Write(offer.textCrossedPrice, $"${item.CrossedPrice}", item.CrossedPrice is not ("" or "0"));
        Write(offer.textDiscount, $"{offer.discountWords}{item.CostDiscount}%", item.CostDiscount > 0);
        Write(offer.textPercentage, $"+{item.Percent}%", item.Percent > 0);
        offer.containerMoreCoinsBadge?.Active = item.Percent > 0;
        offer.containerBest?.Active = item.Best_value;
        offer.containerPopular?.Active = item.Most_popular;
        offer.containerWheel?.Active = item.GoodsList.MGAP;
        foreach (var draft in offer.drafts)
            draft.Active = false;
        adapter.PopulateGoods(offer.containerGoods, TakeBadges(offer, item.GoodsList), offer.goodsContainerType);
        offer.isOpen = true;
        if (offer.buttonAction is not { } button)
            return;
        button.OnClick.RemoveAll();
        button.OnClick.Add(() =>
        {
            button.Interactable = false;
            Timer.Delay(ClickPause, () => button.Interactable = offer.isOpen, () => button.IsDestroyed);
            adapter.ExecuteOffer(iZone, offerIndex);
        });
    }

    /// <summary>Shows the badges that a card has for certain goods, such as stamps.</summary>
    /// <returns>The goods that have no badge, and still have to be shown.</returns>
    private static QuillmarGoodsList TakeBadges(OfferViewReferences offer, QuillmarGoodsList goods)
    {
        offer.containerStamper?.Active = goods.GetGood<GoodStamp>() != null;
        offer.containerNoAds?.Active = goods.GetGood<GoodAdsRemoval>() != null;
        return new(
            goods.Goods.Where(good =>
                !(good is GoodStamp && offer.containerStamper != null)
                && !(good is GoodAdsRemoval && offer.containerNoAds != null)
            )
        );
    }

    /// <summary>Merges lists of goods: each good once, with the largest amount that any list has.</summary>
    public static QuillmarGoodsList CoalesceGoods(IEnumerable<QuillmarGoodsList> lists)
    {
        var most = new OrderedDictionary<string, QuillmarGood>();
        foreach (var good in lists.SelectMany(list => list.Goods))
        {
            var key = good is GoodVoucher voucher ? $"{good.GoodName}{voucher.EntryCost}" : good.GoodName;
            if (!most.TryGetValue(key, out var known) || known.Quantity < good.Quantity)
                most[key] = good;
        }
        return new(most.Values);
    }

    /// <summary>
    /// Fills the view's legend with all that can be won: together in one place, or in a place for each prize.
    /// </summary>
    public static void SetLegend(
        PromoViewReferences viewRefs,
        IReadOnlyList<QuillmarGoodsList> lists,
        Action<Node, QuillmarGoodsList, string> populate
    )
    {
        if (viewRefs.legend is not { goodsContainer: { } place } legend)
            return;
        if (legend.legendType == "variety")
            populate(place, CoalesceGoods(lists), "variety");
        if (legend.legendType is not ("classic" or "list"))
            return;
        var places = lists.Select((_, i) => i == 0 ? place : place.CreateAnother(place.Parent!)).ToArray();
        foreach (var (container, goods) in places.Zip(lists))
            populate(container, goods, legend.goodsType);
    }

    /// <summary>Starts the countdown to the end of a message.</summary>
    /// <returns>The running timer; null when the message has no end or has ended, and when the view has no clock.</returns>
    public static Timer? SetupTimer(
        PromoViewReferences viewRefs,
        IMSInteractionZone iZone,
        Action onComplete,
        Dates.TimerTextMode mode = Dates.TimerTextMode.DDHHMMSS_DetailedLetters
    )
    {
        if (iZone.ViewLimit is { Expires: > 0 } limit)
            return SetupTimer(viewRefs, limit.Expires - Now.Seconds, onComplete, mode);
        viewRefs.timerContainer?.Active = false;
        return null;
    }

    /// <summary>
    /// Starts a countdown of some seconds, or calls back at once when none are left. Does nothing when the view has no clock.
    /// </summary>
    public static Timer? SetupTimer(
        PromoViewReferences viewRefs,
        long secondsLeft,
        Action onComplete,
        Dates.TimerTextMode mode = Dates.TimerTextMode.DDHHMMSS_DetailedLetters
    )
    {
        if (viewRefs.timerContainer is not { } container || viewRefs.timerTxt is not { } text)
            return null;
        container.Active = secondsLeft >= 1;
        if (secondsLeft < 1)
        {
            onComplete();
            return null;
        }
        var timer = new Timer(1, (int)Math.Min(secondsLeft, int.MaxValue));
        timer.onRepeat += Show;
        timer.onComplete += () =>
        {
            if (!text.IsDestroyed)
                text.ShowTimeUp();
            onComplete();
        };
        Show();
        return timer.Start();

        void Show() => text.text = Dates.Convert(timer.remainingCount, mode);
    }

    /// <summary>Starts a countdown to a date. If the date has passed, hides the clock without calling back.</summary>
    public static Timer? SetupTimerByEndDate(PromoViewReferences viewRefs, long endDate, Action onComplete)
    {
        if (endDate > Now.Seconds)
            return SetupTimer(viewRefs, endDate - Now.Seconds, onComplete, Dates.TimerTextMode.DDHHMMSS_Short);
        viewRefs.timerContainer?.Active = false;
        return null;
    }

    /// <returns>Whether the view has a close button. Without one, it must not be shown.</returns>
    public static bool SetupCloseButtons(PromoViewReferences viewRefs, Action onCloseRequest)
    {
        if (viewRefs.closeButtons.Count == 0)
        {
            QuillmarLogger.Error("There is no close button for IMS popup. Not opening it.");
            return false;
        }
        foreach (var button in viewRefs.closeButtons)
        {
            // The back key looks for a button with this component.
            button.Node.GetOrAdd<CloseButton>();
            button.OnClick.Add(onCloseRequest);
        }
        return true;
    }

    public static void SetTextPrizes(QuillmarGoodsList goods, TextField? textPrize, TextField? textPrizeLong)
    {
        var coins = goods.GetGoodsCoinsValue();
        Write(textPrize, Coin + Currency.Short(coins), coins > 0);
        Write(textPrizeLong, Coin + Currency.Long(coins), coins > 0);
    }

    public static void SetFullscreenContainers(IEnumerable<Node> nodes)
    {
        foreach (var node in nodes)
            node.GetOrAdd<FeatureFullScreenRectTransform>();
    }

    /// <summary>Disables a button for two seconds after a click.</summary>
    public static void Pause(Button button) => button.LockFor(ClickPause);

    private static void Write(TextField? field, string text, bool isShown = true)
    {
        field?.text = text;
        field?.Node.Active = isShown;
    }
}
