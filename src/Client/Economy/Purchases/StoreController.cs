namespace Kestrune.Client.Economy;

/// <summary>Sells packages of goods for money: one at a time, and each is handed over once.</summary>
public partial class StoreController
{
    private Action? _onPurchaseCancelled;

    /// <summary>A purchase has ended because somebody gave it up.</summary>
    public event Action OnPurchaseCancelled
    {
        add => _onPurchaseCancelled += value;
        remove => _onPurchaseCancelled -= value;
    }

    /// <summary>Something has come that was paid for before the program started. Who sells more than goods asks how things stand.</summary>
    public event Action? OnPurchaseRecovered;

    /// <summary>The player has read that his payment has failed. Told the package.</summary>
    public Signal<string> onFailureRead { get; } = new();

    /// <summary>Takes the goods of the next purchase, instead of the popup that would show them.</summary>
    public Action<string, QuillmarGoodsList>? PurchaseCompleted { get; set; }

    public BgCommManager bgCommManager { get; } =
        new Node(nameof(BgCommManager), Bg.initParams.controllersRoot).Add<BgCommManager>();

    /// <summary>A purchase is under way.</summary>
    public bool isSelling => currentPurchase != null;

    /// <summary>The store of the platform.</summary>
    public PurchaseController purchases { get; }

    public StoreController()
    {
        var platform = Scene.Current.Single<IPlatformStore>() ?? new TestStore(new TestPayments(bgCommManager));
        purchases = new(platform, bgCommManager) { OnPurchaseCompletedCallback = OnPurchaseComplete };
    }

    /// <summary>Gets ready to sell. Purchases that an earlier run left unfinished come now.</summary>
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

    /// <summary>The messages have brought offers, which can be bought from now on.</summary>
    public void OnProductsRetreviedComplete() => purchases.UpdatePurchaser();

    /// <summary>Says what is missing, and what would make up for it.</summary>
    public void OpenInsufficiantFundsPopup(long buyInAmount, bool fifo)
    {
        var package = FindPackageFor(buyInAmount);
        Bg.C.popups.ShowPopup(InsufficientFundsPopup.Create(package, buyInAmount), true, fifo);
    }

    /// <summary>The smallest package of the store with which the player could pay so much.</summary>
    public static CashierItem? FindPackageFor(long buyInAmount) =>
        Bg.M.cashier.Cashier_packages.FindLast(package =>
            package.External_id != "" && buyInAmount <= Bg.M.player.balance + package.GoodsList.GetGoodsCoinsValue()
        );

    /// <summary>Leads into the web store, where the player is known.</summary>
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

    /// <summary>What was bought in the web store while the game didn't wait for it. It counts from now on.</summary>
    public IPromise<QuillmarGoodsList> GetExternalStoreGoods()
    {
        if (Bg.M.player.token == "" || Bg.C.appCharge.IsProcessingPurchase())
            return Promise.Resolved(new QuillmarGoodsList());
        return bgCommManager
            .GetFeatures()
            .Then(goods =>
            {
                if (goods.Goods.Count == 0)
                    return goods;
                // The album asks for its packs after the login, too, and may have these already.
                Bg.C.goods.UpdateGoods(goods, GoodsType.Pack);
                if (goods.GetGood<GoodCollectiblePack>() != null)
                    Bg.C.album.UpdateAlbumInventoryFromServer();
                return goods;
            });
    }

    /// <summary>Lets something be bought that neither the store page nor a message offers.</summary>
    public void Offer(string packageId, string externalId)
    {
        if (purchases.ExternalPackageExists(packageId, externalId))
            return;
        purchases.AddExternalPackage(packageId, externalId);
        purchases.UpdatePurchaser();
    }
}
