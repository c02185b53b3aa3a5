using Kestrune.Embedding;

namespace Kestrune.Gallery;

/// <summary>
/// A host without a game: it has popups, counts coins and gems, plays sounds, and runs bingo, dice board, picker and race, which ask
/// the server over HTTP.
/// </summary>
public sealed class PlainHost : GameAdapter
{
    private const double FlightTime = 0.4;
    private const int OnTop = 1000;

    private Uri _server = null!;
    private HostLogin _login = null!;

    /// <summary>Raised when the player has got goods, or paid gems on the dice board.</summary>
    public Signal onBalanceChange { get; } = new();

    public string Name => _login.Name;

    public long Coins { get; private set; }

    public long Gems { get; private set; }

    /// <summary>Creates a client that has this host, and nothing of the game but what features build upon.</summary>
    /// <param name="settings">The client's settings, which hold the salt that signs its requests.</param>
    /// <param name="enter">Logs a player in by the id of the device.</param>
    public static PlainHost Open(Scene scene, Uri server, InitParams settings, Func<string, HostLogin> enter)
    {
        Clients.Open(scene, settings: settings, createControllers: CreateControllers);
        Bg.C.device.Init().Done();
        var host = new PlainHost { _server = server, _login = enter(Bg.M.device.deviceId) };
        (host.Coins, host.Gems) = (host._login.Coins, host._login.Gems);
        new Node("host", scene.Root).Add(host);
        QuillmarLocalizationController.Instance = new QuillmarBgLocalization();
        host.Initialize();
        return host;
    }

    public override string GetLoginToken() => _login.Token;

    public override string GetCdnBasePath() => _server.AbsoluteUri;

    public override QuillmarFeatureUserData GetUserData() => new() { ID = _login.Player, Nickname = Name };

    public override void InitializePlayerAvatar(Node playerAvatarObject) =>
        playerAvatarObject.GetOrAdd<Picture>().Sprite = Bg.assets.content.Sprite("fox");

    /// <summary>Does nothing, since nobody evaluates here what players do.</summary>
    public override void ReportEvent(
        string eventName,
        IReadOnlyDictionary<string, object?> eventData,
        int? eventId = null
    ) { }

    public override void OnCommsError(string command) => Console.Error.WriteLine(command);

    /// <summary>Does nothing, since there are no other messages that would have to wait.</summary>
    public override void LockCommandQueue(QueueTypes queueType) { }

    public override void UnlockCommandQueue(QueueTypes queueType) { }

    public override void PopulateGoods(
        QuillmarGoodsList goods,
        Node container,
        Action<List<Node>?>? callback,
        string location
    )
    {
        var (look, format) =
            Feature<QuillmarPickerController>().isLoungeOpen && Enum.TryParse<eGoodsPrize>(location, out var place)
                ? PickerBaseFeature.LookAt(place)
                : (new PromotionGoodsTemplates_OneSizeWithCoins(), CurrencyFormat.SHORT_GROUP);
        Bg.C.goods.PopulateGoods(container, goods, look, format);
        callback?.Invoke([.. container.Children]);
    }

    /// <summary>Adds coins and gems to those of the host, and hands balls, rolls and boosters to the bingo and the dice board.</summary>
    public override void OnGoodsClaimed(QuillmarGoodsList goods, Node? parent, Action? callback, bool playAnimation)
    {
        Coins += goods.GetGoodsOfType<GoodCoins>().Sum(good => good.Quantity);
        Gems += goods.GetGoodsOfType<GoodGem>().Sum(good => good.Quantity);
        onBalanceChange.Raise();
        var bingo = Feature<QuillmarBingoController>();
        bingo.TryUpdateBoosterFromGoods(goods);
        bingo.AddBingoItems((int)goods.GetGoodsOfType<GoodBingoItem>().Sum(good => good.Quantity));
        var board = Feature<QuillmarMonopolyController>();
        board.TryUpdateDicesAmountFromGoods(goods);
        if (bingo.progress is { } cards)
            cards.gemsBalance = (int)Gems;
        if (board.progress is { } tiles)
            tiles.gemBalance = (int)Gems;
        bingo.onGemBalanceChange.Raise();
        board.onGemBalanceChange.Raise();
        if (parent == null || !playAnimation)
            callback?.Invoke();
        else
            parent
                .Tween()
                .Fade(0, FlightTime)
                .OnDone(() =>
                {
                    Bg.C.goods.PopulateGoods(parent, new QuillmarGoodsList());
                    parent.Alpha = 1;
                    callback?.Invoke();
                });
    }

    public override void PlayAudioClip(Sound audioClip, bool loop)
    {
        if (loop && audioClip.IsSeamless)
            Bg.C.sound.PlayBackgroundSound(audioClip);
        else
            Bg.C.sound.PlaySfxClip(audioClip, loop ? int.MaxValue : 0);
    }

    public override void StopAudioClip(Sound audioClip) => Bg.C.sound.StopFXSound(audioClip.Name);

    public override IPromise<IQuillmarPopupRef?> ShowPopup(Node content, QuillmarPopupAddMode addMode) =>
        ShowOverlay(content, addMode);

    public override IPromise<IQuillmarPopupRef?> ShowOverlay(Node content, QuillmarPopupAddMode addMode)
    {
        var popup = content.Get<BgPopupBase>()!;
        switch (addMode)
        {
            case QuillmarPopupAddMode.ShowImmediatelyOverCurrent when Bg.C.popups.activePopup is { } current:
                Bg.C.popups.OpenPopupOnTop(popup, current.Node, OnTop, addCanvas: true);
                return Promise.Resolved<IQuillmarPopupRef?>(new HostPopup(popup, () => popup.DestroyPopup()));
            case QuillmarPopupAddMode.AddToQueueStart:
            case QuillmarPopupAddMode.AddToQueueEnd:
                Bg.C.popups.AddPopUp(popup, fifo: addMode == QuillmarPopupAddMode.AddToQueueEnd);
                break;
            case QuillmarPopupAddMode.ShowImmediatelyAndCloseAllOthers:
                Bg.C.popups.ClearAllPopups();
                goto default;
            default:
                var removesOther = addMode == QuillmarPopupAddMode.ShowImmediatelyAndRemoveOther;
                Bg.C.popups.ShowPopup(popup, removesOther, fifo: false);
                break;
        }
        return Promise.Resolved<IQuillmarPopupRef?>(new HostPopup(popup, () => Bg.C.popups.ClosePopUp(popup)));
    }

    public override void ShowLoading(Action<Action<float>>? onPopupCreated) => PreloaderBase.instance.Show();

    public override void CloseLoading() => PreloaderBase.instance.Hide();

    public override void ShowMessagePopup(string message) =>
        Bg.C.popups.ShowPopup(MessagePopup.Create(message), removeCurrent: false, fifo: false);

    /// <summary>Tells the player that nothing is sold here.</summary>
    public override void TriggerIMSEvent(string eventID, bool deleteAfterTriggering) => SayThatNothingIsSold();

    public override void ExecuteActionByLocation(string iZoneLocation) => SayThatNothingIsSold();

    public override void AddIMSEvent(System.Text.Json.Nodes.JsonObject imsJsonObject) { }

    public override bool HasEvent(string eventID) => false;

    public override bool IsRewardedVideoAdAvailable(string bannerLocation) => false;

    private static void CreateControllers()
    {
        Bg.C.popups = Bg.C.Add(new BgPopupManager());
        Bg.C.sound = Bg.C.Add(new SoundController());
        Bg.C.goods = Bg.C.Add(new GoodsController());
        // Popups ask this controller whether they may play music again.
        Bg.C.schooling = Bg.C.Add(new SchoolingController());
        // Lounges ask this controller whether there is a battle pass, which there never is here.
        Bg.C.battlepass = Bg.C.Add(new BgBattlepassController());
        Bg.C.goods.LoadCommonBundle();
    }

    private void Initialize()
    {
        var commands = new Uri(_server, "api").AbsoluteUri;
        contentContainers.AddRange([
            new SharedContentContainer(View("goods/coins"), View("hostFace"), View("emptyPopup"), View("emptyPopup")),
            new BingoContentContainer(View("bingo"), View("bingo/info")),
            new MonopolyContentContainer(View("diceboard"), View("diceboard/info")),
            new PickerContentContainer(View("picker"), View("picker/info")),
            new RaceContentContainer(View("race"), View("race/info")),
        ]);
        QuillmarBingoController.Initialize(this, this, this, this, this, this, this, this, commands, commands);
        QuillmarTestingMonopolyController.Initialize(new(this), commands, commands);
        QuillmarPickerController.Initialize(this, this, this, this, this, this, this, commands);
        QuillmarRaceController.Initialize(new(this), commands);
        Feature<QuillmarMonopolyController>().onGemBalanceChange.Add(TakeGems);
        Feature<QuillmarBingoController>().comms.SendGetBingoPlanCommand();
        Feature<QuillmarMonopolyController>().comms.SendGetMonopolyPlanCommand();
        Feature<QuillmarPickerController>().comms.SendGetPickerPlanCommand();
        Feature<QuillmarRaceController>().comms.SendGetRacePlanCommand();
    }

    /// <summary>Takes over the gems that are left after the player has paid to leave the dice board's prison.</summary>
    private void TakeGems()
    {
        if (Feature<QuillmarMonopolyController>().progress is not { } board || board.gemBalance == Gems)
            return;
        Gems = board.gemBalance;
        onBalanceChange.Raise();
    }

    private static T Feature<T>() => Bg.C.GetFeatures().OfType<T>().Single();

    private static Template View(string name) =>
        Views.Package.Template(name) ?? throw new FileNotFoundException($"There is no view '{name}'.");

    private void SayThatNothingIsSold() => ShowMessagePopup("Nothing is sold here. Games bring more of it.");

    private sealed class HostPopup(BgPopupBase popup, Action close) : IQuillmarPopupRef
    {
        public Node Content => popup.Node;

        public Node ViewObject => popup.Node;

        public void Close() => close();

        /// <summary>Does nothing, since the features' views have titles of their own.</summary>
        public void SetTitle(string titleText) { }

        public void SetCloseButtonState(bool state) => popup.Node.Find<CloseButton>()!.Node.Active = state;

        public void AddContent(Node content) => content.MoveTo(popup.Node);
    }
}
