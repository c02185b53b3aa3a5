using Kestrune.Client.Features.RestEdition;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The dice board in a host of its own: requests go over HTTP, and the host shows the lounge, delivers goods, and has the
/// messages and adverts.
/// </summary>
public class QuillmarMonopolyController : BaseMonopolyController
{
    private const string BANNER_MONOPOLY_PRISON_VIDEO_BUTTON = BgIMSConsts.BANNER_MONOPOLY_PRISON_VIDEO_BUTTON;

    private readonly GameAdapter _host;
    private readonly HostedLounge _lounge;

    /// <param name="host">What runs the dice board.</param>
    /// <param name="imsHost">The address of the messages.</param>
    /// <param name="restClientHost">That of the board's commands.</param>
    public QuillmarMonopolyController(GameAdapter host, string imsHost, string restClientHost)
    {
        (_host, _lounge) = (host, new(host, imsHost, this));
        QuillmarRestClient.LoginToken = host.GetLoginToken();
        comms = new MonopolyRestComms(restClientHost, this);
    }

    public override bool isPrisonAdAvailable => _host.IsRewardedVideoAdAvailable(BANNER_MONOPOLY_PRISON_VIDEO_BUTTON);

    public void OpenPopup(QuillmarPopupAddMode addMode)
    {
        _lounge.popupAddMode = addMode;
        OpenPopup();
    }

    /// <summary>The host has given the player something.</summary>
    public void TryUpdateDicesAmountFromGoods(QuillmarGoodsList goods)
    {
        if (!_dontUpdateRolls && goods.GetQuantityOfType<GoodMonopolyRoll>() is not 0 and var rolls)
            AddRolls(rolls);
    }

    public override void WatchPrisonAd() => _host.PlayRewardedVideoAd(BANNER_MONOPOLY_PRISON_VIDEO_BUTTON, null, null);

    /// <summary>The host draws the whole face.</summary>
    public override bool GetUserImage(Action<Sprite?> callback)
    {
        callback(null);
        return false;
    }

    public override void SetUserAvatar(Node parent) =>
        _host
            .GetContentContainer<SharedContentContainer>()
            .Then(container =>
            {
                if (container != null && !parent.IsDestroyed)
                    _host.InitializePlayerAvatar(container.AvatarView.Create(parent));
            })
            .DoneQuietly();

    public override void CheckImsMonopolyRolls() =>
        _lounge.RequestMessage($"{IMS_TRIGGER_INSUFFICIANT_MONOPOLY_ROLLS}", 0).DoneQuietly();

    public override void CheckImsMonopolyGems()
    {
        if (gemBalance < prisonGemCost)
            _lounge
                .RequestMessage($"{IMS_TRIGGER_INSUFFICIANT_MONOPOLY_GEMS}", prisonGemCost - gemBalance)
                .DoneQuietly();
    }

    protected override void TriggerIms(int trigger) =>
        _host.TriggerIMSEvent($"{trigger}", deleteAfterTriggering: false);

    protected override IBaseFeature CreateBaseFeature() => _lounge.CreateServices();

    protected override IPromise<FeatureSkin> LoadAssets(string address) => _lounge.LoadSkin(assetPaths?.loungePath);

    protected override void SetLoading(bool isLoading) => _lounge.SetLoading(isLoading);

    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo) => _lounge.Present(lounge);

    protected override void Dismiss(BgFeaturePopupBase lounge)
    {
        _lounge.Dismiss();
        OnLoungeLeft();
    }
}
