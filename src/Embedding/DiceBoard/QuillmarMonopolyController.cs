namespace Kestrune.Embedding;

/// <summary>
/// The dice board inside another program, its host: requests go over HTTP, and the host shows the lounge, delivers goods, and
/// handles adverts and messages to the player.
/// </summary>
public class QuillmarMonopolyController : BaseMonopolyController
{
    private const string BANNER_MONOPOLY_PRISON_VIDEO_BUTTON = BgIMSConsts.BANNER_MONOPOLY_PRISON_VIDEO_BUTTON;

    protected const string ALREADY_INITIALIZED_ERROR =
        "The Quillmar Monopoly controller has already been initialized, and cannot be initialized again.";

    private readonly HostAdapters _host;
    private readonly HostedLounge<MonopolyContentContainer> _lounge;
    private readonly HostedMessages _messages;

    /// <param name="host">The program in which the dice board runs.</param>
    /// <param name="imsHost">The address of the message service.</param>
    /// <param name="restClientHost">The address of the board's commands.</param>
    public QuillmarMonopolyController(HostAdapters host, string imsHost, string restClientHost)
    {
        (_host, _messages) = (host, new(host.ims, imsHost));
        loungeHost = _lounge = new(host, this, needsShared: true);
        QuillmarRestClient.LoginToken = (GameAdapter.Instance ?? host.general).GetLoginToken();
        comms = new MonopolyRestComms(restClientHost, this);
    }

    public override bool isPrisonAdAvailable =>
        _host.ads?.IsRewardedVideoAdAvailable(BANNER_MONOPOLY_PRISON_VIDEO_BUTTON) == true;

    /// <summary>Starts the dice board; a host calls this once.</summary>
    /// <inheritdoc cref="QuillmarMonopolyController(HostAdapters, string, string)"/>
    public static void Initialize(
        IGeneralGameAdapter generalGameAdapter,
        ICommsGameAdapter commsGameAdapter,
        IGoodsGameAdapter goodsGameAdapter,
        ISoundsGameAdapter soundsGameAdapter,
        IIMSGameAdapter imsGameAdapter,
        IPopupGameAdapter popupGameAdapter,
        IContentContainerGameAdapter contentContainerGameAdapter,
        IAdsGameAdapter adsGameAdapter,
        string imsHost,
        string restClientHost
    ) =>
        HostAdapters.Initialize<BaseMonopolyController>(
            () =>
                new QuillmarMonopolyController(
                    new(
                        generalGameAdapter,
                        commsGameAdapter,
                        goodsGameAdapter,
                        soundsGameAdapter,
                        imsGameAdapter,
                        popupGameAdapter,
                        contentContainerGameAdapter,
                        adsGameAdapter
                    ),
                    imsHost,
                    restClientHost
                ),
            ALREADY_INITIALIZED_ERROR
        );

    public void OpenPopup(QuillmarPopupAddMode addMode) => _lounge.Open(addMode);

    /// <summary>Called by the host when it has given the player goods, which may include rolls of the dice.</summary>
    public void TryUpdateDicesAmountFromGoods(QuillmarGoodsList goods)
    {
        if (!_dontUpdateRolls && goods.GetQuantityOfType<GoodMonopolyRoll>() is not 0 and var rolls)
            AddRolls(rolls);
    }

    public override void WatchPrisonAd() =>
        _host.ads?.PlayRewardedVideoAd(BANNER_MONOPOLY_PRISON_VIDEO_BUTTON, null, null);

    /// <summary>Gives no picture: the host draws the player's face itself, see <see cref="SetUserAvatar"/>.</summary>
    public override bool GetUserImage(Action<Sprite?> callback)
    {
        callback(null);
        return false;
    }

    public override void SetUserAvatar(Node parent)
    {
        if ((_lounge.views?.AvatarView ?? _lounge.sharedViews?.AvatarView) is { } face)
            _host.general.InitializePlayerAvatar(face.Create(parent));
    }

    /// <summary>Explains the dice board at a chosen place among the host's popups, if its lounge is open.</summary>
    public void OpenInfoPopup(QuillmarPopupAddMode addMode)
    {
        if (isLoungeOpen)
            _lounge.OpenInfo(addMode);
    }

    protected override void OpenInfo(bool showImmediate) =>
        OpenInfoPopup(QuillmarPopupAddMode.ShowImmediatelyOverCurrent);

    public override void CheckImsMonopolyRolls() =>
        _messages.Request($"{IMS_TRIGGER_INSUFFICIANT_MONOPOLY_ROLLS}", 0).DoneQuietly();

    public override void CheckImsMonopolyGems()
    {
        if (gemBalance < prisonGemCost)
            _messages.Request($"{IMS_TRIGGER_INSUFFICIANT_MONOPOLY_GEMS}", prisonGemCost - gemBalance).DoneQuietly();
    }

    protected override void TriggerIms(int trigger) =>
        _host.ims.TriggerIMSEvent($"{trigger}", deleteAfterTriggering: false);
}
