namespace Kestrune.Client.Economy;

/// <summary>Sells packages of goods for money: one at a time, and each is handed over once.</summary>
public partial class StoreController
{
    /// <summary>Raised when nothing has to wait for a purchase any longer, mostly since the player has given up.</summary>
    public event Action? OnPurchaseCancelled;

    /// <summary>
    /// Raised when the goods of a purchase have come late, for instance those of an earlier run. Features can then ask the
    /// server for their state.
    /// </summary>
    public event Action? OnPurchaseRecovered;

    /// <summary>Raised with the package's id when the notice of a failed purchase has closed.</summary>
    public Signal<string> onFailureRead { get; } = new();

    /// <summary>
    /// Called with the name of the next bought product or package and with the goods, unless a popup shows them; null when
    /// nothing waits for a purchase.
    /// </summary>
    public Action<string, QuillmarGoodsList>? PurchaseCompleted { get; set; }

    public BgCommManager bgCommManager { get; } =
        new Node(nameof(BgCommManager), Bg.initParams.controllersRoot).Add<BgCommManager>();

    /// <summary>Whether a purchase is under way.</summary>
    public bool isSelling => currentPurchase != null;

    /// <summary>Whether a purchase is under way that the player pays in the browser.</summary>
    public bool isSellingOnWeb => currentPurchase is { isExternal: true, InvoiceId: > 0 };

    /// <summary>Buys packages in the platform's store, as opposed to the web store.</summary>
    public PurchaseController purchases { get; }

    public StoreController()
    {
        var platform = Scene.Current.Single<IPlatformStore>() ?? new TestStore(new TestPayments(bgCommManager));
        purchases = new(platform, bgCommManager, () => currentPurchase)
        {
            OnPurchaseCompletedCallback = OnPurchaseComplete,
        };
    }

    /// <summary>Gets ready to sell. Purchases that an earlier run left unfinished are delivered now.</summary>
    public void Init()
    {
        purchases.InitPurchaser();
        Bg.C.ims.imsHandler.IMSEventDataChanged += purchases.UpdatePurchaser;
        Bg.C.background.OnBackFromBackground += OnBackFromBackground;
        Bg.C.popups.onPopupAdded += OnPopupAdded;
        Bg.M.piggy.onPiggyModelUpdate += OnPiggyUpdate;
        OnPiggyUpdate();
        Bg.C.piggyEvolution.onPlanChanged.Add(OnPiggyEvolutionUpdate);
        OnPiggyEvolutionUpdate();
    }

    /// <summary>Called when messages have brought offers, which can be bought from now on.</summary>
    public void OnProductsRetreviedComplete() => purchases.UpdatePurchaser();

    /// <summary>
    /// Tells the player how many coins are missing for a game, and how to get them. The result of a game comes back afterwards;
    /// any other popup closes.
    /// </summary>
    public void OpenInsufficiantFundsPopup(long buyInAmount, bool fifo)
    {
        var popup = InsufficientFundsPopup.Create(FindPackageFor(buyInAmount), buyInAmount);
        if (Bg.C.popups.activePopup is SummaryPopupBase { isLeaving: false })
            Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndKeep);
        else
            Bg.C.popups.ShowPopup(popup, removeCurrent: true, fifo);
    }

    /// <summary>The smallest package with which the player could pay this buy-in; null when none is enough.</summary>
    public static CashierItem? FindPackageFor(long buyInAmount) =>
        Bg.M.cashier.Cashier_packages.FindLast(package =>
            package.External_id != ""
            && buyInAmount <= Bg.M.player.totalBalance + package.GoodsList.GetGoodsCoinsValue()
        );

    /// <summary>Opens the web store in the browser, with the player logged in.</summary>
    public void OpenExternalStore() =>
        bgCommManager
            .GetExternalStoreOtp()
            .Done(
                Bg.C.web.OpenUrl,
                error =>
                {
                    Bg.ReportError($"StoreController Open External Store failed: {error.Message}");
                    Bg.C.popups.DisplayPopup(
                        MessagePopup.Create(Bg.M.text.GetText("Please try again later")),
                        PopupDisplayMode.ShowAndKeep
                    );
                }
            );

    /// <summary>
    /// Fetches the goods that the player has paid for in the browser but not received, and adds them to the player's
    /// amounts. Finds none while other requests may bring them.
    /// </summary>
    public IPromise<QuillmarGoodsList> GetExternalStoreGoods()
    {
        if (Bg.M.player.token == "" || isSellingOnWeb || _fetches > 0)
            return Promise.Resolved(new QuillmarGoodsList());
        return Fetch(bgCommManager.GetFeatures())
            .Then(bought =>
            {
                // Packs aren't added here: the album also asks for them after a login, and may already include them.
                if (bought is { AreKnown: false, Goods.Goods.Count: > 0 })
                    Bg.C.goods.UpdateGoods(bought.Goods, GoodsType.Pack);
                if (bought.Goods.GetGood<GoodCollectiblePack>() != null)
                    Bg.C.album.UpdateAlbumInventoryFromServer();
                return bought.Goods;
            });
    }

    private IPromise<T> Fetch<T>(IPromise<T> goods)
    {
        _fetches++;
        return goods.Finally(() => _fetches--);
    }

    /// <summary>Lets the player buy a package that is listed neither on the store page nor in a message.</summary>
    public void Offer(string packageId, string externalId)
    {
        if (purchases.ExternalPackageExists(packageId, externalId))
            return;
        purchases.AddExternalPackage(packageId, externalId);
        purchases.UpdatePurchaser();
    }
}
