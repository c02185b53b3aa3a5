namespace Kestrune.Client.Core;

/// <summary>
/// Starts the client, from the splash screen to a player who is logged in. Each step begins when the previous one is done, and
/// most add to the percentage on the splash screen. An exception in a step ends the start, which can then be tried again.
/// </summary>
public class BgInit
{
    /// <summary>The number of frames from the login event until the store gets its products.</summary>
    private const int FramesUntilProducts = 3;

    private Result _initProcessResult = new Exception("Pending");

    /// <summary>Whether all steps before the connection to the game server are done.</summary>
    private bool _isPrepared;

    private bool _hasGivenUp;

    public void Execute()
    {
        Bg.ReportEvent(BgTrackedEvent.InitStart, "BgInit Execute");
        Bg.C.CreateGameControllers();
        Bg.C.external.Init();
        Bg.V.Init();
        CheatViewInit.Create();
        Run();
    }

    /// <summary>Starts the client again if the last attempt has failed.</summary>
    public void TryAgain()
    {
        if (_hasGivenUp)
            Run();
    }

    private void Run()
    {
        _hasGivenUp = false;
        Start()
            .Done(
                () =>
                {
                    _initProcessResult = Result.Success();
                    ExecutePostInitActions();
                },
                error =>
                {
                    _hasGivenUp = true;
                    _initProcessResult = error;
                    Bg.ReportError($"Unexpected Bg InitError:{error}");
                    HandleInitError(error);
                }
            );
    }

    public void HandleInitError(Exception? error)
    {
        switch ((error as BgInitException)?.code)
        {
            case BgInitException.Code.NotConnectedToFacebook:
                Bg.ReportError("BgInit Abort - Not connected to facebook on web. refreshing browser.");
                Bg.C.web.RefreshBrowser();
                break;
            case BgInitException.Code.NoConfig:
                if (Bg.C.popups.GetActivePopup<NoConnectionPopup>() is { } present)
                {
                    present.RetryLater();
                    break;
                }
                Bg.C.popups.DisplayPopup(NoConnectionPopup.Create(), PopupDisplayMode.ShowAndRemove);
                Bg.HandleError("No config InitError", error);
                break;
            case BgInitException.Code.InMaintenance:
                break;
            default:
                if (!Bg.M.text.isLoaded)
                    Bg.M.text.SpeakEnglish();
                // The start ends here. A popup that is already shown tells the reason better than this one.
                if (Bg.C.popups.activePopup is null or { isLeaving: true })
                    Bg.C.popups.DisplayPopup(ErrorPopup.Create(), PopupDisplayMode.ShowAndRemove);
                Bg.HandleError("Unexpected Bg InitError", error);
                break;
        }
    }

    private async IPromise Start()
    {
        if (!_isPrepared)
            await Prepare();
        _isPrepared = true;
        await ConnectToServer();
        Bg.ReportEvent(BgTrackedEvent.FirstServerConnectEnd, "StartUp onConnected");

        ShowStep("IOS Apple Connect Start");
        await Bg.C.apple.SignInWithApple(signInRequest: false);

        // A desktop has nothing to set up here, but without this step the progress would end at 99 %.
        ShowStep("Facebook Init Start");
        ShowStep("Facebook Login Start");
        if (!await Bg.C.facebook.Login(BgConsts.IsWeb) && BgConsts.IsWeb)
            throw new BgInitException(BgInitException.Code.NotConnectedToFacebook);

        Bg.ReportEvent(BgTrackedEvent.LoginStart);
        ShowStep("LoginRequest Start");
        await Bg.C.lobby.LoginRequest(true);
        Bg.ReportEvent(BgTrackedEvent.LoginEnd);
        Bg.Report("Init Done");
    }

    private async IPromise Prepare()
    {
        await ApplyConfig(await Bg.C.config.DownloadConfig());

        ShowStep("Device Init Start");
        await Bg.C.device.Init();

        ShowStep("Load LobbyView Start");
        await Bg.V.Load();
        Bg.ReportEvent(BgTrackedEvent.LoadAssetsEnd);
        Bg.C.loader.Init();

        ShowStep("SourcePoint RequestConsent Start");
        await RequestConsent();

        ShowStep("Socket First Connect Start");
        Bg.C.comms.Init();
    }

    private async IPromise ApplyConfig(Result<string> download)
    {
        if (download.isFailure)
            throw new BgInitException(BgInitException.Code.NoConfig, $"{download.error}");
        // The question for the player's consent would otherwise wait behind this popup, and the connection behind the question.
        Bg.C.popups.ClosePopUp<NoConnectionPopup>();
        Bg.Report($"StartUpController , onloadConfigXml:{download}");
        Bg.ReportEvent(BgTrackedEvent.LoadXMLEnd);
        ShowStep("XML Config Load Complete");
        // The first XML document of a type takes a while to read, so another thread does it.
        var config = await Errand.Run(() => XMLTools.ParseXmlString<ConfigData.Config>(download.value!));
        Bg.C.config.ProcessConfig(config);
        (LocalDataController.Instance as BgLocalDataController)?.LoadSettings();
        StartAutoLogTimer();
        Bg.V.splash?.TryUpdateSplashRemote();
    }

    private static void ShowStep(string step) => Bg.V.splash?.UpdateStatusPercent(step);

    /// <summary>Asks for the player's consent to reports where the game has to, if they haven't answered yet.</summary>
    private static IPromise RequestConsent()
    {
        var consent = Bg.C.sourcePoint;
        if (!consent.asksFirst || !consent.isNeeded || consent.isAnswered)
            return Promise.Resolved();
        Bg.ReportEvent(BgTrackedEvent.PrivacyConsentRequest);
        return consent.RequestConsent();
    }

    /// <summary>Connects to the game server. Resolves when there is a connection.</summary>
    private static IPromise ConnectToServer() =>
        Promises.Try(() =>
        {
            Bg.ReportEvent(BgTrackedEvent.FirstServerConnectStart);
            if (Bg.C.comms.isConnected)
                return Promise.Resolved();
            var connected = Promises.ToPromise(Bg.C.comms, nameof(CommsController.onConnected));
            Bg.C.comms.BeginConnect();
            return connected;
        });

    /// <summary>Reports an error when the start takes too long. The start itself goes on.</summary>
    private void StartAutoLogTimer()
    {
        var seconds = Bg.M.lobby.splashAutoLogTime;
        if (seconds <= 0)
            return;
        Bg.Report($"BgInit Timeout Set Auto Log Timer for:{seconds}");
        Timer.Delay(
            seconds,
            () =>
            {
                if (_initProcessResult.isFailure)
                    Bg.HandleError($"BgInit Timeout {seconds} ERROR", _initProcessResult.error);
            }
        );
    }

    private static void ExecutePostInitActions()
    {
        Bg.C.tracker.Init();
        Bg.C.videoAds.Init();
        Bg.C.notifications.Init();
        Bg.C.background.SetInactivtyMonitor(true);
        Bg.C.goods.LoadCommonBundle().Catch(error => Bg.ReportError(error.Message));
        Bg.C.appCharge.Init(Bg.M.player.user_id);
        Bg.Report("BgInit IMS Init");
        Bg.C.ims.OnEventTriggered(
            BgIMSConsts.TRIGGER_LOGIN,
            _ => FrameHooks.OnEndOfFrame(FramesUntilProducts, Bg.C.store.OnProductsRetreviedComplete)
        );
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID)
            .Done(Bg.C.store.Init, _ => Bg.C.store.Init());
        Bg.ReportEvent(BgTrackedEvent.InitEnd);
    }
}
