namespace Kestrune.Client.Core;

/// <summary>Gives access to the models, views and controllers of the client that runs in the current scene.</summary>
public class Bg
{
    private BgModel? _M;
    private BgView? _V;
    private BgController? _C;
    private BgAssets? _assets;
    private BgErrorController? _errorController;
    private BgInitParams? _initParams;

    public static Bg instance => Scene.Current.Single(() => new Bg());

    public static BgModel M => instance._M!;

    public static BgView V => instance._V!;

    public static BgController C => instance._C!;

    public static BgAssetsCollection assets => instance._assets!.assets;

    public static BgErrorController error => instance._errorController!;

    public static BgConsts consts { get; } = new();

    public static BgInitParams initParams => instance._initParams!;

    /// <summary>Whether the window is minimised, or the machine sleeps.</summary>
    public static bool isSleeping => C?.background?.isInBackground ?? false;

    public static bool isActive => !isSleeping;

    public static string remoteBundlePath => M.view.remoteBundleFolderPath;

    /// <summary>Creates the client and starts it.</summary>
    public static void Init(BgInitParams initParams)
    {
        Create(initParams);
        C.start = new BgInit();
        C.start.Execute();
    }

    /// <summary>Creates the models, views and controllers, but starts nothing.</summary>
    public static void Create(BgInitParams initParams)
    {
        var bg = instance;
        if (bg._initParams != null)
            throw new InvalidOperationException("Double Bg Init attempt");
        bg._initParams = initParams;
        bg._errorController = new BgErrorController();
        bg._assets = new Node(nameof(BgAssets), initParams.controllersRoot).Add<BgAssets>();
        var preInit = new BgPreInit();
        preInit.Execute();
        bg._M = new BgModel();
        bg._M.player.country = preInit.country;
        bg._V = new BgView();
        bg._C = new BgController();
    }

    /// <summary>Adds a line to the client's log.</summary>
    public static void Report(string msg) => LoggerController.Instance?.Log(msg);

    public static void ReportError(string msg) => LoggerController.Instance?.LogError(msg);

    /// <summary>Reports an event to the log, the server or trackers, depending on the event.</summary>
    /// <returns>Whether the event was passed on at all.</returns>
    public static bool ReportEvent(
        BgTrackedEvent eventId,
        string eventData = "",
        IReadOnlyDictionary<string, object?>? properties = null
    ) => C?.logger?.ReportEvent(eventId, eventData, properties) ?? false;

    /// <summary>Reports an error that nobody else deals with; the client goes on.</summary>
    public static void HandleError(string description, Exception? e)
    {
        BgLoggerController.PrintError($"{description} error:{e}");
        error.HandleError(description, e);
    }
}
