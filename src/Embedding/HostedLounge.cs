namespace Kestrune.Embedding;

/// <summary>What the controller of a feature leaves to a host of its own: its lounge, its services and its messages.</summary>
/// <typeparam name="T">The views that the host has for it.</typeparam>
/// <param name="host">What runs the feature.</param>
/// <param name="feature">The one that is shown.</param>
public sealed class HostedLounge<T>(HostAdapters host, FeatureControllerBase feature)
    where T : LoungeContentContainer
{
    /// <summary>Seconds that a host has for finding its views.</summary>
    private const float Patience = 15;

    private readonly QuillmarRemoteAssetManager _remoteAssetManager = new(
        host.general.GetCdnBasePath() ?? "",
        below: BgAssetsCollection.shipped
    );

    /// <summary>What the host shows around the lounge, or will show: a host may take its time.</summary>
    private IPromise<IQuillmarPopupRef?>? _popupRef;

    /// <summary>How the host puts the lounge among what it shows, the next time that it opens.</summary>
    public QuillmarPopupAddMode popupAddMode { get; set; } = QuillmarPopupAddMode.AddToQueueEnd;

    /// <summary>None until the lounge was opened.</summary>
    public T? views { get; private set; }

    /// <summary>The same of all features. Only some need them.</summary>
    public SharedContentContainer? sharedViews { get; private set; }

    public IBaseFeature CreateServices() => new HostedServices(host, feature);

    /// <summary>Brings the host's views, of which the lounge is made.</summary>
    public async IPromise LoadViews(bool needsShared = true)
    {
        if (needsShared)
            sharedViews ??= await GetContentContainer<SharedContentContainer>();
        views ??= await GetContentContainer<T>();
    }

    /// <summary>A skin that can't be had looks as usual.</summary>
    public async IPromise<FeatureSkin> LoadSkin(string? skin) =>
        await _remoteAssetManager.LoadShippedOrRemoteSkin(skin ?? "")
        ?? FeatureSkin.Find(BgAssetsCollection.shipped, feature.name)!;

    public BgFeaturePopupBase CreateLounge() =>
        views?.Popup.Create<BgFeaturePopupBase>(SceneObjectRef.Loose)
        ?? throw new InvalidOperationException($"The host has no views for {feature.name}.");

    public void SetLoading(bool isLoading)
    {
        if (isLoading)
            host.popups.ShowLoading(null);
        else
            host.popups.CloseLoading();
    }

    /// <summary>A lounge that the host doesn't show ends, so that it can be opened again.</summary>
    public void Present(BgFeaturePopupBase lounge)
    {
        var mode = popupAddMode;
        popupAddMode = QuillmarPopupAddMode.AddToQueueEnd;
        _popupRef = host.popups.ShowOverlay(lounge.Node, mode);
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
            QuillmarLogger.Error($"The host has refused the lounge of {feature.name}: {reason}");
            lounge.DestroyPopup();
            SayThatItFailed();
        }
    }

    public void Dismiss()
    {
        // What the host couldn't show needn't be closed.
        _popupRef?.Then(shown => shown?.Close()).DoneQuietly();
        _popupRef = null;
    }

    public void SayThatItFailed() => host.popups.ShowMessagePopup(Bg.M.text.GetText("feature error text"));

    /// <summary>Explains the feature in what the host shows over everything, until it is closed there.</summary>
    public void OpenInfo(QuillmarPopupAddMode addMode) =>
        CreateInfo()
            .Then(info =>
            {
                info.MarkDontRegisterCloseButton();
                host.popups.ShowOverlay(info.Node, addMode)
                    .Then(shown =>
                    {
                        var close = info.Node.Find<CloseButton>()!.button;
                        close.OnClick.RemoveAll();
                        close.OnClick.Add(() => shown?.Close());
                    })
                    .DoneQuietly();
            })
            .DoneQuietly();

    /// <summary>Explains it on the open lounge, without the host.</summary>
    public void OpenInfoOnTop(int sortingOrder) =>
        CreateInfo()
            .Then(info => Bg.C.popups.OpenPopupOnTop(info, feature.popup!.Node, sortingOrder, addCanvas: true))
            .DoneQuietly();

    private async IPromise<BgPopupBase> CreateInfo()
    {
        var skin = await feature.LoadSkin();
        var info = views!.InfoPopup.Create<BgPopupBase>(SceneObjectRef.Loose);
        ImageUtils.PopulateDynamicImages(info.Node, skin.sprites);
        return info;
    }

    private async IPromise<TViews> GetContentContainer<TViews>()
        where TViews : QuillmarContentContainerBase
    {
        if (await host.containers.GetContentContainer<TViews>().SetTimeout(Patience) is { } found)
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

        /// <summary>The host shows all but the coins.</summary>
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
