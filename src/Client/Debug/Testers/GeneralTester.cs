namespace Kestrune.Client.Debug;

/// <summary>Cheats for the connection, the clock, the log, and other things that belong to no feature.</summary>
[CheatClass("General")]
public static class GeneralTester
{
    private const int DeviceIdLength = 18;
    private const int NoticeDelay = 60;

    /// <summary>Loses the connection, which then comes back by itself.</summary>
    [CheatMethod]
    public static void SimulateDisconnectReconnect() => Bg.C.comms.SimulateDisconnectReconnect();

    /// <summary>Loses the connection, which doesn't come back by itself.</summary>
    [CheatMethod]
    public static void Disconnect() => Bg.C.comms.SimulateDisconnect();

    [CheatMethod]
    public static void Reconnect() => Bg.C.comms.BeginReconnect();

    /// <summary>Logs the times at which a lost connection would be tried again, without losing it.</summary>
    [CheatMethod]
    public static void SimulateReconnectSeq() => CommsController.reconnectParams.SimulateReconnectSeq();

    /// <summary>Sets whether the session ends when the pointer hasn't moved for one or two minutes.</summary>
    [CheatMethod]
    public static void WatchInactivity(bool isWatched)
    {
        Bg.Report($"BgDebugView FastInactivty {isWatched}");
        Bg.initParams.debug.fastInactivty = isWatched;
        Bg.C.background.SetInactivtyMonitor(isWatched);
    }

    /// <summary>Chooses one of the environments in the settings' <c>qaOverrides</c>, by its index.</summary>
    [CheatMethod]
    public static void SetQaIndex(string indexString)
    {
        if (!int.TryParse(indexString, out var index))
        {
            Bg.ReportError($"Bad qa indeX, cant be parsed to int:{indexString}");
            return;
        }
        Bg.M.localData.SaveInt(Property.QaURLConfigIndexPref, index);
        Bg.Report($"BgDebugView SetQaIndex:{Bg.M.localData.LoadInt(Property.QaURLConfigIndexPref)}");
        Bg.V.rootCanvas.Find<DevModePanel>(includeInactive: true)?.OnQAEnvChanged(index);
    }

    [CheatMethod]
    public static void LogConnection() =>
        Bg.Report(
            $"Comms:{Bg.C.comms}\nurlConfigName:{Bg.M.comms.url.name} urls:{Bg.M.comms.url}\nsettings:{Reflections.ToString(CommsController.connectionParams)}"
                + $"\nversion:{FormatUtils.VersionCodeToVersion(Bg.consts.version.code)}"
        );

    /// <summary>Sets how important a line of the features has to be to be logged, also after the next start.</summary>
    [CheatMethod]
    public static void SetLogLevel(LoggingLevel level)
    {
        QuillmarLogger.SetMinLoggingLevel(level);
        QuillmarLoggerPersistence.SetPersistentLoggingLevel(level);
    }

    [CheatMethod]
    public static void GetServerIp() => GetServerIpCommand.SendMessage();

    /// <summary>Signs the player out of the social network. The next start still knows who was signed in.</summary>
    [CheatMethod]
    public static void FbSoftLogout()
    {
        Bg.Report("CachedFbId QA TEST Soft Logout");
        Bg.C.facebook.LogOut(keepsUser: true);
    }

    /// <summary>Lets the next attempt to sign in to the social network fail.</summary>
    [CheatMethod]
    public static void ForceFacebookLoginFailure()
    {
        var store = Scene.Current.Single<Preferences>()!;
        store.Set(BgFacebookController.FailKey, 1);
        Bg.Report(
            $"FbTest BgDebugView Setting ForceFacebookLoginFailure {store.GetInt(BgFacebookController.FailKey) == 1}"
        );
    }

    /// <summary>
    /// Schedules a notice in a minute, if the player wants any. It only appears while the window isn't in front.
    /// </summary>
    [CheatMethod]
    public static void TestLocalNotification()
    {
        Bg.C.notifications.SendTestLocalNotification(NoticeDelay);
        Bg.Report("TestLocalNotification");
    }

    /// <summary>Forgets whether the player has allowed reports, so that the next start can ask again.</summary>
    [CheatMethod]
    public static void ClearPrivacyData()
    {
        Bg.Report("Debug ClearPrivacyData");
        Bg.C.sourcePoint.ClearData();
    }

    /// <summary>Prints to the console what a service for notices would learn about the player.</summary>
    [CheatMethod]
    public static void RegisterForPush() => Bg.C.notifications.Init(new DummyPushNotificator()).Done();

    [CheatMethod]
    public static void UnRegisterPushNotification() => Bg.C.notifications.UnRegisterPushNotification();

    /// <summary>Plays a sound by its name, such as one that is rarely heard in the game.</summary>
    [CheatMethod]
    public static void PlaySound(string name) =>
        Bg
            .assets.GetAudioAsync(name)
            .Done(sound =>
            {
                if (sound != null)
                    Bg.C.sound.PlaySfxClip(sound);
            });

    [CheatMethod]
    public static void SendLog() => BgErrorController.ShowSendLogView(Bg.C.popups.activePopup?.Node);

    /// <summary>Copies a report with the program's state and log, compressed to fit into a message to a developer.</summary>
    [CheatMethod]
    public static void CopyReport() =>
        Scene.Current.System<Clipboard>().Text = GZipCompressor.CompressStringWithLen(
            Bg.error.Compose(BgErrorController.LogSource.UserRequest, "copied", null)
        );

    /// <summary>Prints the compressed report on the clipboard to the console.</summary>
    [CheatMethod]
    public static void ReadReport() =>
        BgLoggerController.PrintChunks(
            GZipCompressor.DecompressStringWithLen(Scene.Current.System<Clipboard>().Text),
            BgLoggerController.Print
        );

    /// <summary>Prints to the console what the game would report to an analytics service, if the player allows reports.</summary>
    [CheatMethod]
    public static void PrintAnalytics() => Bg.C.firebase.service = new SampleAnalytics();

    /// <summary>Changes the speed of everything in the scene; 0 stops it.</summary>
    [CheatMethod]
    public static void SetTimeScale(float timeScale)
    {
        Scene.Current.Clock.Scale = Math.Max(0, timeScale);
        Bg.Report(FormattableString.Invariant($"current time scale:{Scene.Current.Clock.Scale}"));
    }

    /// <summary>
    /// Tries the game on a notebook whose camera cuts this many pixels off the top of the screen, until the window's size changes.
    /// </summary>
    [CheatMethod]
    public static void ApplySafeZone(int pixels)
    {
        var window = Scene.Current.Pixels;
        Scene.Current.Resize(window, new(0, Math.Clamp(pixels, 0, window.Height / 2), window.Width, window.Height));
        Bg.Report($"SafeAreaLog ApplySafeZone window:{window} safeArea:{Scene.Current.SafeArea}");
    }

    /// <summary>Shows or hides how much time and memory the program needs.</summary>
    [CheatMethod]
    public static void ToggleStats() => StatsView.Toggle();

    /// <summary>Changes the volumes of music and effects, in percent; 60 is usual.</summary>
    [CheatMethod]
    public static void SetVolumes(int music, int effects)
    {
        var wishes = StateController.Instance!;
        wishes.SaveSettings(music, effects, wishes.GetNotificationSetting().ToInt());
        SoundsController.Instance!.AdjustMusicAndSFX();
    }

    /// <summary>Shows or hides a frame around everything that is drawn again.</summary>
    [CheatMethod]
    public static void OutlineChanges() => Scene.Current.OutlinesChanges = !Scene.Current.OutlinesChanges;

    /// <summary>
    /// Applies launch parameters, as if a link had been opened while the program runs; <c>bc=ABC</c> is a bonus code.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenLaunchLink(string parameters)
    {
        // Links are only used once, so this one gets a unique value.
        Scene.Current.SetSingle(new LaunchAddress($"game://play?{parameters}&at={Scene.Current.Clock.Frame}"));
        Bg.C.external.UpdateExternalParams();
    }

    /// <summary>Deletes all values that are stored on this device, such as its id and the settings.</summary>
    [CheatMethod]
    public static void DeleteStoredPrefs()
    {
        Bg.Report("BgDebugView Deleating StoredPrefs");
        Scene.Current.Single<Preferences>()?.DeleteAll();
    }

    /// <summary>Logs in again, as a new player.</summary>
    [CheatMethod]
    public static void CreateNewUser()
    {
        Bg.Report("DebugView create new user");
        var id = DeviceController.GenerateRandomId(DeviceIdLength);
        Bg.M.device.SetDeviceId(id);
        Bg.M.localData.SaveString(Property.DeviceID, id);
        Bg.C.facebook.LogOut();
    }
}
