using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.RestEdition;

/// <summary>What the controller of a feature leaves to a host of its own: its lounge, its services and its messages.</summary>
/// <param name="host">What runs the feature.</param>
/// <param name="imsHost">The address of the messages.</param>
/// <param name="feature">The one that is shown.</param>
public sealed class HostedLounge(GameAdapter host, string imsHost, FeatureControllerBase feature)
{
    private readonly QuillmarRestClient _imsRestClient = new(imsHost);
    private readonly QuillmarRemoteAssetManager _remoteAssetManager = new(host.GetCdnBasePath() ?? "");

    private IQuillmarPopupRef? _popupRef;

    /// <summary>How the host puts the lounge among what it shows.</summary>
    public QuillmarPopupAddMode popupAddMode { get; set; } = QuillmarPopupAddMode.AddToQueueEnd;

    public IBaseFeature CreateServices() => new HostedServices(host, feature);

    /// <summary>What the host's content server doesn't have looks as usual.</summary>
    public IPromise<FeatureSkin> LoadSkin(string? path) =>
        _remoteAssetManager
            .LoadFeatureSkin(path ?? "")
            .Then(found => found ?? FeatureSkin.Find(BgAssetsCollection.shipped, feature.name)!);

    public void SetLoading(bool isLoading)
    {
        if (isLoading)
            host.ShowLoading(null);
        else
            host.CloseLoading();
    }

    public void Present(BgFeaturePopupBase lounge) =>
        host.ShowOverlay(lounge.Node, popupAddMode).Then(shown => _popupRef = shown).DoneQuietly();

    public void Dismiss()
    {
        _popupRef?.Close();
        _popupRef = null;
    }

    /// <summary>Explains the feature in what the host shows over everything, until it is closed there.</summary>
    public void OpenInfo() =>
        feature
            .LoadSkin()
            .Then(skin =>
            {
                if (!feature.hasInfo)
                    return;
                var info = skin.viewTemplates["info"].Create<BgPopupBase>(Scene.Current.Root);
                info.MarkDontRegisterCloseButton();
                ImageUtils.PopulateDynamicImages(info.Node, skin.sprites);
                host.ShowOverlay(info.Node, QuillmarPopupAddMode.AddToQueueEnd)
                    .Then(shown =>
                    {
                        var close = info.Node.Find<CloseButton>()!.button;
                        close.OnClick.RemoveAll();
                        close.OnClick.Add(() => shown?.Close());
                    })
                    .DoneQuietly();
            })
            .DoneQuietly();

    /// <summary>Asks the message service for what it has to say on an occasion; the host keeps it.</summary>
    /// <param name="missingGems">What the player would need more.</param>
    public IPromise RequestMessage(string eventID, int missingGems) =>
        _imsRestClient
            .SendRequest("ims", new JsonObject { ["eId"] = eventID, ["mSRv"] = $"{missingGems}" }, signRequest: true)
            .Then(response =>
            {
                if (response is not { Success: true } || response.JsonNode?["ims"] is not JsonObject message)
                    throw new KeyNotFoundException($"There is no message for {eventID}.");
                host.AddIMSEvent(message);
            });

    private sealed class HostedServices(GameAdapter host, FeatureControllerBase feature)
        : QuillmarBaseFeature(host, host, host, host)
    {
        protected override FeatureSkin FeatureSkin => feature.skin ?? new();

        /// <summary>The host shows its coins like all other goods.</summary>
        public override void PopulateGoodsCoinText(
            Node mainContainer,
            Node coinsContainer,
            Node otherGoodsContainer,
            QuillmarGoodsList goods,
            string location
        ) => PopulateGoods(otherGoodsContainer, goods, location);
    }
}
