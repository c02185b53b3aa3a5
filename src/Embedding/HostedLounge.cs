namespace Kestrune.Embedding;

/// <summary>Shows the lounge of a feature inside another program, its host.</summary>
/// <typeparam name="T">The type that holds the host's views for this feature.</typeparam>
/// <param name="host">The program that shows the lounge.</param>
/// <param name="feature">The feature to which the lounge belongs.</param>
/// <param name="needsShared">Whether the lounge also needs the views that all features share.</param>
public sealed class HostedLounge<T>(HostAdapters host, FeatureControllerBase feature, bool needsShared = false)
    : LoungeHost(feature)
    where T : LoungeContentContainer
{
    /// <summary>The seconds that a host has to provide its views.</summary>
    private const float Timeout = 15;

    private readonly QuillmarRemoteAssetManager _remoteAssetManager = new(
        host.general.GetCdnBasePath() ?? "",
        below: BgAssetsCollection.shipped
    );

    /// <summary>The popup that the host shows around the lounge; pending while the host prepares it.</summary>
    private IPromise<IQuillmarPopupRef?>? _popupRef;

    private bool _isLoading;

    /// <summary>How the host fits the lounge in among its other popups.</summary>
    public QuillmarPopupAddMode popupAddMode { get; private set; } = QuillmarPopupAddMode.AddToQueueEnd;

    /// <summary>The host's views for this feature; null until the host has provided them.</summary>
    public T? views { get; private set; }

    /// <summary>
    /// The host's views that all features share; null for a lounge that doesn't need them, and until the host has provided them.
    /// </summary>
    public SharedContentContainer? sharedViews { get; private set; }

    public override IBaseFeature CreateServices() => new HostedServices(host, Feature);

    public override async IPromise LoadViews()
    {
        if (needsShared)
            sharedViews ??= await GetContentContainer<SharedContentContainer>();
        views ??= await GetContentContainer<T>();
    }

    /// <summary>Loads the feature's skin. If that isn't possible, the shipped skin takes its place.</summary>
    public override async IPromise<FeatureSkin> LoadAssets(string address) =>
        await _remoteAssetManager.LoadShippedOrRemoteSkin(Feature.loungePath ?? "")
        ?? FeatureSkin.Find(BgAssetsCollection.shipped, Feature.name)!;

    public override BgFeaturePopupBase CreateLounge() =>
        views?.Popup.Create<BgFeaturePopupBase>(SceneObjectRef.Loose)
        ?? throw new InvalidOperationException($"The host has no views for {Feature.name}.");

    /// <summary>Opens the lounge at a chosen place among the host's popups.</summary>
    public void Open(QuillmarPopupAddMode addMode)
    {
        popupAddMode = addMode;
        Feature.OpenPopup();
        if (!_isLoading)
            popupAddMode = QuillmarPopupAddMode.AddToQueueEnd;
    }

    /// <summary>
    /// Shows or hides the host's loading popup. After loading, the next lounge goes to the end of the host's queue of popups
    /// again.
    /// </summary>
    public override void SetLoading(bool isLoading)
    {
        _isLoading = isLoading;
        if (isLoading)
        {
            host.popups.ShowLoading(null);
            return;
        }
        host.popups.CloseLoading();
        popupAddMode = QuillmarPopupAddMode.AddToQueueEnd;
    }

    /// <summary>
    /// Hands the lounge to the host. If the host doesn't show it, the lounge is destroyed, so that it can be opened again.
    /// </summary>
    public override void Present(BgFeaturePopupBase lounge, bool show, bool fifo)
    {
        _popupRef = host.popups.ShowOverlay(lounge.Node, popupAddMode);
        _popupRef.Done(
            shown =>
            {
                if (shown == null)
                    GiveUp("it shows none");
            },
            error => GiveUp(error.Message)
        );

        void GiveUp(string reason)
        {
            if (lounge.IsDestroyed)
                return;
            QuillmarLogger.Error($"The host has refused the lounge of {Feature.name}: {reason}");
            lounge.DestroyPopup();
            SayThatItFailed();
        }
    }

    public override void Dismiss(BgFeaturePopupBase lounge)
    {
        // If the host couldn't show the lounge, there is nothing to close.
        _popupRef?.Then(shown => shown?.Close()).DoneQuietly();
        _popupRef = null;
        // A host that closes the lounge at once has already reported that.
        if (Feature.popup == lounge)
            Feature.OnLoungeLeft();
    }

    public override string GetUserName() => host.general.GetUserData().Nickname ?? "";

    public override void SetUserAvatar(AvatarView face)
    {
        host.general.InitializePlayerAvatar(face.image.Node);
        // The view would otherwise show the usual picture again as soon as it is on the screen.
        face.defaultProfilePicture = face.image.Sprite ?? face.defaultProfilePicture;
    }

    public override void SayThatItFailed() => host.popups.ShowMessagePopup(Bg.M.text.GetText("feature error text"));

    /// <summary>
    /// Lets the host show the popup that explains the feature. If the host refuses that, the popup is destroyed.
    /// </summary>
    public void OpenInfo(QuillmarPopupAddMode addMode) =>
        CreateInfo()
            .Then(info =>
            {
                info.MarkDontRegisterCloseButton();
                host.popups.ShowOverlay(info.Node, addMode)
                    .Done(
                        shown =>
                        {
                            if (shown == null)
                            {
                                info.DestroyPopup();
                                return;
                            }
                            var close = info.Node.Find<CloseButton>()!.button;
                            close.OnClick.RemoveAll();
                            close.OnClick.Add(shown.Close);
                        },
                        _ => info.DestroyPopup()
                    );
            })
            .DoneQuietly();

    /// <summary>Explains the feature on top of its open lounge, without the host.</summary>
    public void OpenInfoOnTop(int sortingOrder) =>
        CreateInfo()
            .Then(info => Bg.C.popups.OpenPopupOnTop(info, Feature.popup!.Node, sortingOrder, addCanvas: true))
            .DoneQuietly();

    /// <summary>Creates the popup that explains the feature. While its parts load, the host shows its loading popup.</summary>
    private async IPromise<BgPopupBase> CreateInfo()
    {
        var loading = Feature.LoadSkin();
        if (loading.State == PromiseState.Pending)
        {
            host.popups.ShowLoading(null);
            loading = loading.Finally(host.popups.CloseLoading);
        }
        var skin = await loading.Catch<FeatureSkin>(error =>
        {
            SayThatItFailed();
            throw error;
        });
        var info = views!.InfoPopup.Create<BgPopupBase>(SceneObjectRef.Loose);
        ImageUtils.PopulateDynamicImages(info.Node, skin.sprites);
        return info;
    }

    private async IPromise<TViews> GetContentContainer<TViews>()
        where TViews : QuillmarContentContainerBase
    {
        if (await host.containers.GetContentContainer<TViews>().SetTimeout(Timeout) is { } found)
            return found;
        QuillmarLogger.Error(
            $"Unable to get {typeof(TViews).Name}. Make sure your {nameof(IContentContainerGameAdapter)} implementation can "
                + "provide it."
        );
        throw new InvalidOperationException($"The host has no {typeof(TViews).Name}.");
    }

    private sealed class HostedServices(HostAdapters host, FeatureControllerBase feature)
        : QuillmarBaseFeature(host.goods, host.sounds, host.general, host.comms)
    {
        protected override FeatureSkin FeatureSkin => feature.skin ?? new();

        public override void LocaliseText(Label text, string key) => text.AddTextFieldAndLocalise(key);

        public override void LocaliseText(Label text, string key, params object?[] arguments) =>
            text.AddTextFieldAndLocalise(key, arguments);

        /// <summary>Writes the amount of coins, and lets the host show all other goods.</summary>
        public override void PopulateGoodsCoinText(
            Node mainContainer,
            Node coinsContainer,
            Node otherGoodsContainer,
            QuillmarGoodsList goods,
            string location
        )
        {
            var coins = goods.GetGoodsCoinsValue();
            coinsContainer.Active = coins > 0;
            coinsContainer.Find<Label>(includeInactive: true)!.Text = FormatUtilsExtension.FormatAmount(coins);
            PopulateGoods(otherGoodsContainer, new(goods.Goods.Where(good => good is not GoodCoins)), location);
        }
    }
}
