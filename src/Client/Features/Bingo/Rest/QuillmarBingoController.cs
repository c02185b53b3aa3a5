using System.Text.Json.Nodes;
using Kestrune.Client.Features.RestEdition;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The bingo in a host of its own: requests go over HTTP, and the host shows the lounge, delivers goods and has the messages.
/// </summary>
public sealed class QuillmarBingoController : BaseBingoController
{
    private readonly GameAdapter _host;
    private readonly QuillmarRestClient _imsRestClient;
    private readonly QuillmarRemoteAssetManager _remoteAssetManager;

    private QuillmarPopupAddMode _popupAddMode = QuillmarPopupAddMode.AddToQueueEnd;
    private IQuillmarPopupRef? _popupRef;

    /// <param name="host">What runs the bingo.</param>
    /// <param name="imsHost">The address of the messages.</param>
    /// <param name="restClientHost">That of the bingo's commands.</param>
    public QuillmarBingoController(GameAdapter host, string imsHost, string restClientHost)
    {
        _host = host;
        _imsRestClient = new(imsHost);
        _remoteAssetManager = new(host.GetCdnBasePath() ?? "");
        QuillmarRestClient.LoginToken = host.GetLoginToken();
        comms = new BingoRestComms(restClientHost, this);
    }

    protected override string BANNER_FEATURE_BINGO_BOOSTER_FAN => "B1";

    protected override string BANNER_FEATURE_BINGO_BOOSTER_MAGNET => "B2";

    protected override string BANNER_FEATURE_BINGO_BOOSTER_JOKER => "B3";

    protected override string BANNER_FEATURE_BINGO_ITEMS => "B4";

    public void OpenPopup(QuillmarPopupAddMode addMode)
    {
        _popupAddMode = addMode;
        OpenPopup();
    }

    /// <summary>The host has given the player something.</summary>
    public void TryUpdateBoosterFromGoods(QuillmarGoodsList goods)
    {
        if (progress == null)
            return;
        foreach (var booster in goods.GetGoodsOfType<GoodBingoBooster>())
            if (booster.ResolveBooster() is { Length: > 0 } key)
                AddBoosterItemInventory(key, (int)booster.Quantity);
    }

    /// <summary>Asks the message service for what it has to say on an occasion, and says it.</summary>
    public void SendDynamicIMSTrigger(string eventID, int missingGems, bool deleteAfterTriggering) =>
        _imsRestClient
            .SendRequest("ims", new JsonObject { ["eId"] = eventID, ["mSRv"] = $"{missingGems}" }, signRequest: true)
            .Then(response =>
            {
                if (!response.Success || response.JsonNode?["ims"] is not JsonObject message)
                    return;
                _host.AddIMSEvent(message);
                _host.TriggerIMSEvent(eventID, deleteAfterTriggering);
            })
            .DoneQuietly();

    protected override IBaseFeature CreateBaseFeature() => new QuillmarBingoFeature(_host, this);

    protected override void ExecuteIMSActionByLocation(string location) => _host.ExecuteActionByLocation(location);

    protected override void TriggerExchangeGemsEvent(int triggerId) =>
        _host.TriggerIMSEvent($"{triggerId}", deleteAfterTriggering: false);

    /// <summary>What the host's content server doesn't have looks as usual.</summary>
    protected override IPromise<FeatureSkin> LoadAssets(string address) =>
        _remoteAssetManager
            .LoadFeatureSkin(assetPaths?.loungePath ?? "")
            .Then(found => found ?? FeatureSkin.Find(BgAssetsCollection.shipped, name)!);

    protected override void SetLoading(bool isLoading)
    {
        if (isLoading)
            _host.ShowLoading(null);
        else
            _host.CloseLoading();
    }

    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo) =>
        _host.ShowOverlay(lounge.Node, _popupAddMode).Then(shown => _popupRef = shown).DoneQuietly();

    protected override void Dismiss(BgFeaturePopupBase lounge)
    {
        _popupRef?.Close();
        _popupRef = null;
        OnLoungeLeft();
    }

    private sealed class QuillmarBingoFeature(GameAdapter host, QuillmarBingoController bingo)
        : QuillmarBaseFeature(host, host, host, host)
    {
        protected override FeatureSkin FeatureSkin => bingo.skin ?? new();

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
