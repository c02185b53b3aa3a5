using Kestrune.Client.Features.RestEdition;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The bingo in a host of its own: requests go over HTTP, and the host shows the lounge, delivers goods and has the messages.
/// </summary>
public sealed class QuillmarBingoController : BaseBingoController
{
    private readonly GameAdapter _host;
    private readonly HostedLounge _lounge;

    /// <param name="host">What runs the bingo.</param>
    /// <param name="imsHost">The address of the messages.</param>
    /// <param name="restClientHost">That of the bingo's commands.</param>
    public QuillmarBingoController(GameAdapter host, string imsHost, string restClientHost)
    {
        (_host, _lounge) = (host, new(host, imsHost, this));
        QuillmarRestClient.LoginToken = host.GetLoginToken();
        comms = new BingoRestComms(restClientHost, this);
    }

    protected override string BANNER_FEATURE_BINGO_BOOSTER_FAN => "B1";

    protected override string BANNER_FEATURE_BINGO_BOOSTER_MAGNET => "B2";

    protected override string BANNER_FEATURE_BINGO_BOOSTER_JOKER => "B3";

    protected override string BANNER_FEATURE_BINGO_ITEMS => "B4";

    public void OpenPopup(QuillmarPopupAddMode addMode)
    {
        _lounge.popupAddMode = addMode;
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
        _lounge
            .RequestMessage(eventID, missingGems)
            .Then(() => _host.TriggerIMSEvent(eventID, deleteAfterTriggering))
            .DoneQuietly();

    protected override IBaseFeature CreateBaseFeature() => _lounge.CreateServices();

    protected override void ExecuteIMSActionByLocation(string location) => _host.ExecuteActionByLocation(location);

    protected override void TriggerExchangeGemsEvent(int triggerId) =>
        _host.TriggerIMSEvent($"{triggerId}", deleteAfterTriggering: false);

    protected override IPromise<FeatureSkin> LoadAssets(string address) => _lounge.LoadSkin(assetPaths?.loungePath);

    protected override void SetLoading(bool isLoading) => _lounge.SetLoading(isLoading);

    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo) => _lounge.Present(lounge);

    protected override void Dismiss(BgFeaturePopupBase lounge)
    {
        _lounge.Dismiss();
        OnLoungeLeft();
    }
}
