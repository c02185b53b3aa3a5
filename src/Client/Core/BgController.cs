/*
 * Builds the client's controllers in two stages and keeps them in one list beside their
 * properties. The constructor makes the basic ones, such as the log, the connection and the store,
 * and then subscribes to their events; CreateGameControllers makes those of the game, and by
 * reflection the features that are still missing. Both stages pass what they create through Add,
 * and the list it fills is what GetFeatures and BgObjectsOfType search, for instance when timers
 * are stopped. The properties that the second stage sets are null until it has run.
 */
namespace Kestrune.Client.Core;

/// <summary>Creates and holds the client's controllers.</summary>
public partial class BgController
{
    /// <summary>
    /// The types of all feature controllers that can be created without parameters. Features without a property in this class
    /// are created from this list.
    /// </summary>
    private static readonly Type[] OtherFeatures =
    [
        .. typeof(BgController)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(FeatureControllerBase)) && !type.IsAbstract)
            .Where(type => type.GetConstructor(Type.EmptyTypes) != null),
    ];

    /// <summary>
    /// Holds the controllers in the order in which they were added, which is also the order in
    /// which SetTimers reaches the timer owners among them. Searches go by runtime type, so a
    /// controller is found by its base class or interface without being registered for it.
    /// </summary>
    private readonly List<object> _controllers = [];

    /// <summary>
    /// Bg.Create stores the new object only after this constructor returns, so Bg.C is still null
    /// while the controllers below are created. Their constructors can use Bg.initParams, Bg.M and
    /// Bg.V, which are set before, and Bg.ReportEvent just returns false during this time.
    /// </summary>
    public BgController()
    {
        // The three components under this node are not passed to Add, so BgObjectsOfType doesn't
        // find them and they get no OnTimeStateChange from SetTimers.
        var adapters = new Node("DummyAdapters", Bg.initParams.controllersRoot);
        // The cast gives null if the present instance is missing or of another class, and
        // ResolveController then creates a component of the wanted class. The same holds for the
        // other casts below.
        ResolveController(LocalDataController.Instance as BgLocalDataController, adapters).AppVersion = Bg.consts
            .version
            .code;
        ResolveController(StateController.Instance, adapters);
        ResolveController(SoundsController.Instance as BgSoundsController, adapters);
        logger = Add(ResolveController(LoggerController.Instance as BgLoggerController));
        // Without an argument there is no component to reuse, so this call creates a new one under
        // controllersRoot, as do those for web and firebase.
        external = Add(ResolveController<BgExternalParamsController>());
        config = Add(new ConfigController());
        web = Add(ResolveController<WebExternalController>());
        device = Add(new DeviceController());
        backButton = Add(ResolveController(AndroidBackButtonListener.Instance));
        // A newly created BgBackgroundController reads its session timeout from Bg.initParams in
        // its constructor, so Bg.Create must have stored the parameters before.
        background = Add(ResolveController(BackgroundController.Instance as BgBackgroundController));
        tracker = Add(new BgTrackingController());
        ims = Add(new BgIMSController());
        comms = Add(new CommsController());
        notifications = Add(new BgNotificationsController());
        facebook = Add(new BgFacebookController());
        apple = Add(new AppleController());
        loader = Add(new BgRemoteAssetController());
        videoAds = Add(new AppLovinController());
        store = Add(new StoreController());
        dynamicAssets = Add(new DynamicAssetsController());
        assetBundles = Add(new AssetBundleController());
        quillmarLocalization = Add(new QuillmarBgLocalization());
        sourcePoint = Add(new SourcePointController());
        appCharge = Add(new AppChargeController());
        firebase = Add(ResolveController<FirebaseManager>());
        // Must follow the assignments of comms, background and backButton, because it subscribes
        // to their events. From here on an event can arrive before the controllers of the second
        // stage exist, which is why OnConnected, for example, reads popups with a null check.
        Listen();
    }

    /// <summary>Runs the commands for the server's messages.</summary>
    public BgCommander commander => comms.commander;

    /// <summary>
    /// Bg.ReportEvent goes through this property, whereas Bg.Report and Bg.ReportError use
    /// LoggerController.Instance and so work before Bg.C is set.
    /// </summary>
    public BgLoggerController logger { get; set; }

    public BgExternalParamsController external { get; set; }

    public ConfigController config { get; set; }

    public WebExternalController web { get; set; }

    public DeviceController device { get; set; }

    public AndroidBackButtonListener backButton { get; set; }

    /// <summary>
    /// Bg.isSleeping reads its isInBackground, and counts as false while this is null.
    /// </summary>
    public BgBackgroundController background { get; set; }

    public BgTrackingController tracker { get; set; }

    public BgIMSController ims { get; set; }

    public CommsController comms { get; set; }

    public BgNotificationsController notifications { get; set; }

    public BgFacebookController facebook { get; set; }

    public AppleController apple { get; set; }

    public BgRemoteAssetController loader { get; set; }

    public AppLovinController videoAds { get; set; }

    /// <summary>
    /// While its isSelling is true, a return after a long absence resumes the connection and leaves
    /// the lobby queue and popups alone.
    /// </summary>
    public StoreController store { get; set; }

    public DynamicAssetsController dynamicAssets { get; set; }

    public AssetBundleController assetBundles { get; set; }

    public QuillmarBgLocalization quillmarLocalization { get; set; }

    public SourcePointController sourcePoint { get; set; }

    public AppChargeController appCharge { get; set; }

    public FirebaseManager firebase { get; set; }

    /// <summary>
    /// Null until CreateGameControllers has run, like the properties below; the null! only quiets
    /// the compiler and gives no protection at run time.
    /// </summary>
    public BgPopupManager popups { get; set; } = null!;

    public RulesValidator rules { get; set; } = null!;

    public LobbyController lobby { get; set; } = null!;

    /// <summary>
    /// SwapGameController can replace this object, so read the property anew instead of keeping a
    /// reference. Setting it directly would leave the old controller in the list and the new one
    /// out of it.
    /// </summary>
    public GameController game { get; set; } = null!;

    public TablesController tables { get; set; } = null!;

    public SoundController sound { get; set; } = null!;

    public ChatController chat { get; set; } = null!;

    public DoubleController doubler { get; set; } = null!;

    public RematchController rematch { get; set; } = null!;

    public MissionsController missions { get; set; } = null!;

    public HintPointsController hintPoints { get; set; } = null!;

    public LeaderboardController leaderboard { get; set; } = null!;

    public PlayWithFriendsController playWithFriends { get; set; } = null!;

    public GiftsController gifts { get; set; } = null!;

    public BonusController bonus { get; set; } = null!;

    public TournamentController tournament { get; set; } = null!;

    public TooltipController tooltip { get; set; } = null!;

    public RateusController rateus { get; set; } = null!;

    public PiggyController piggy { get; set; } = null!;

    public DiceQuestController quest { get; set; } = null!;

    public ABTestController abtest { get; set; } = null!;

    public VersionController versionController { get; set; } = null!;

    public BgAlbumController album { get; set; } = null!;

    public BgCometEffectsController cometEffects { get; set; } = null!;

    public BgSideGamesController sideGames { get; set; } = null!;

    public NewContentController newContent { get; set; } = null!;

    public TrophiesController trophies { get; set; } = null!;

    public SocialController social { get; set; } = null!;

    public MiniGamesController miniGames { get; set; } = null!;

    public GoodsController goods { get; set; } = null!;

    public BgTopicalController topical { get; set; } = null!;

    public TooltipBaseController tooltipBase { get; set; } = null!;

    public PoolingController pooling { get; set; } = null!;

    public BgPickerController picker { get; set; } = null!;

    public BgPiggyEvolutionController piggyEvolution { get; set; } = null!;

    public BgMonopolyController monopoly { get; set; } = null!;

    public BgBingoController bingo { get; set; } = null!;

    public BgRaceEvolutionController raceEvolution { get; set; } = null!;

    public BgSnLController snl { get; set; } = null!;

    public BgCraftingController crafting { get; set; } = null!;

    public BGIMSFeaturesController imsFeatures { get; set; } = null!;

    public BgAchievementsController achievements { get; set; } = null!;

    public BgLavaQuestController lavaQuest { get; set; } = null!;

    /// <summary>
    /// OnConnected asks it whether a tutorial is active before it turns the music on again after a
    /// shutdown.
    /// </summary>
    public SchoolingController schooling { get; set; } = null!;

    public BgBattlepassController battlepass { get; set; } = null!;

    public BgPuzzleController puzzle { get; set; } = null!;

    public BgSpecialStickersController specialStickers { get; set; } = null!;

    public BgBoosterController boosters { get; set; } = null!;

    public BgPromotionViewFeatureBridgeController promotionBridgeController { get; set; } = null!;

    public BgTileMatchingController tileMatching { get; set; } = null!;

    public BgFormulaController formula { get; set; } = null!;

    public BgLeaguesController leagues { get; set; } = null!;

    public BgMilestoneController milestone { get; set; } = null!;

    /// <summary>Creates the controllers of the game and the features.</summary>
    public void CreateGameControllers()
    {
        // Call this method once: a second call would add a second set while the first stays in the
        // list. The order matters to a constructor that reads other controllers through Bg.C,
        // since it finds only those assigned above its own line.
        popups = Add(new BgPopupManager());
        rules = Add(new RulesValidator());
        lobby = Add(new LobbyController());
        game = Add(new GameController());
        tables = Add(new TablesController());
        sound = Add(new SoundController());
        chat = Add(new ChatController());
        doubler = Add(new DoubleController());
        rematch = Add(new RematchController());
        missions = Add(new MissionsController());
        hintPoints = Add(new HintPointsController());
        leaderboard = Add(new LeaderboardController());
        playWithFriends = Add(new PlayWithFriendsController());
        gifts = Add(new GiftsController());
        bonus = Add(new BonusController());
        tournament = Add(new TournamentController());
        tooltip = Add(new TooltipController());
        rateus = Add(new RateusController());
        piggy = Add(new PiggyController());
        quest = Add(new DiceQuestController());
        abtest = Add(new ABTestController());
        versionController = Add(new VersionController());
        album = Add(new BgAlbumController());
        cometEffects = Add(new BgCometEffectsController());
        sideGames = Add(new BgSideGamesController());
        newContent = Add(new NewContentController());
        trophies = Add(new TrophiesController());
        social = Add(new SocialController());
        miniGames = Add(new MiniGamesController());
        goods = Add(new GoodsController());
        topical = Add(new BgTopicalController());
        tooltipBase = Add(new TooltipBaseController());
        pooling = Add(new PoolingController());
        picker = Add(new BgPickerController());
        piggyEvolution = Add(new BgPiggyEvolutionController());
        monopoly = Add(new BgMonopolyController());
        bingo = Add(new BgBingoController());
        raceEvolution = Add(new BgRaceEvolutionController());
        snl = Add(new BgSnLController());
        crafting = Add(new BgCraftingController());
        imsFeatures = Add(new BGIMSFeaturesController());
        achievements = Add(new BgAchievementsController());
        lavaQuest = Add(new BgLavaQuestController());
        schooling = Add(new SchoolingController());
        battlepass = Add(new BgBattlepassController());
        puzzle = Add(new BgPuzzleController());
        specialStickers = Add(new BgSpecialStickersController());
        boosters = Add(new BgBoosterController());
        promotionBridgeController = Add(new BgPromotionViewFeatureBridgeController());
        tileMatching = Add(new BgTileMatchingController());
        formula = Add(new BgFormulaController());
        leagues = Add(new BgLeaguesController());
        milestone = Add(new BgMilestoneController());
        // A type is skipped if the list already holds an instance of it or of a subclass. The
        // filter is evaluated lazily, type by type, so it also sees what this loop has just added:
        // with concrete classes A and B, where B derives from A, A is skipped if B comes first,
        // but both are created if A comes first. An exception in a constructor arrives wrapped in
        // a TargetInvocationException.
        foreach (var type in OtherFeatures.Where(type => !_controllers.Exists(type.IsInstanceOfType)))
            Add(Activator.CreateInstance(type)!);
    }

    /// <summary>
    /// The result is a live query over the list, not a copy. Adding or swapping a controller while
    /// a caller loops over it makes the loop throw, so copy it first if the loop body may do that;
    /// BgObjectsOfType returns a copy.
    /// </summary>
    public IEnumerable<FeatureControllerBase> GetFeatures() => _controllers.OfType<FeatureControllerBase>();

    /// <summary>The features for which games at a table bring something now.</summary>
    public IEnumerable<FeatureControllerBase> GetFeaturesAt(TableModel table) =>
        GetFeatures().Where(feature => feature.doGamesCount && feature.GetTableConfig(table) is { itemsFactor: > 0 });

    /// <summary>
    /// Returns the first match in the order of creation, and throws for an unknown name instead of
    /// returning null, so callers need no null check.
    /// </summary>
    public FeatureControllerBase GetFeature(string name) =>
        GetFeatures().FirstOrDefault(feature => feature.name == name)
        ?? throw new ArgumentException($"there is no feature '{name}'");

    /// <summary>
    /// Returns its argument with its own type, so that one expression can both register a
    /// controller and set its property. Duplicates aren't checked: an object added twice would be
    /// told twice of each timer change.
    /// </summary>
    public T Add<T>(T controller)
        where T : class
    {
        _controllers.Add(controller);
        return controller;
    }

    /// <summary>Replaces the controller of the game, and ends the old one.</summary>
    public void SwapGameController(GameController newController)
    {
        // The old controller leaves the list before it is destroyed, so that searches made
        // meanwhile no longer find it, although the game property still refers to it until the
        // last step. Without a game yet, removing null does nothing.
        _controllers.Remove(game);
        game?.DestroyController();
        // The new controller goes to the end of the list and not to the old one's place, so
        // SetTimers now reaches it after the others.
        game = Add(newController);
    }

    /// <summary>Returns the given component if it still exists; otherwise adds a new one.</summary>
    public static T ResolveController<T>(T? instance = null, Node? parent = null)
        where T : Component, new() =>
        instance is { IsDestroyed: false }
            ? instance
            : new Node(typeof(T).Name, parent ?? Bg.initParams.controllersRoot).Add<T>();
}
