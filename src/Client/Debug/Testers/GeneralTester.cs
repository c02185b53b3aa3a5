namespace Kestrune.Client.Debug;

/// <summary>The connection, the clock, the log and whatever else belongs to no feature.</summary>
[CheatClass("General")]
public static class GeneralTester
{
    private const int DeviceIdLength = 18;
    private const int NoticeDelay = 60;

    /// <summary>Loses the connection; the client finds its way back by itself.</summary>
    [CheatMethod]
    public static void SimulateDisconnectReconnect() => Bg.C.comms.SimulateDisconnectReconnect();

    /// <summary>Loses it until <see cref="Reconnect"/>.</summary>
    [CheatMethod]
    public static void Disconnect() => Bg.C.comms.SimulateDisconnect();

    [CheatMethod]
    public static void Reconnect() => Bg.C.comms.BeginReconnect();

    /// <summary>Writes how a lost connection would be tried again, without losing it.</summary>
    [CheatMethod]
    public static void SimulateReconnectSeq() => CommsController.reconnectParams.SimulateReconnectSeq();

    /// <summary>Whether a minute without any motion of the pointer ends the session, as a longer one does in a browser.</summary>
    [CheatMethod]
    public static void WatchInactivity(bool isWatched)
    {
        Bg.initParams.debug.fastInactivty = isWatched;
        Bg.C.background.SetInactivtyMonitor(isWatched);
    }

    /// <summary>The next start goes to another set of the settings' <c>qaOverrides</c>.</summary>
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
            $"Comms:{Bg.C.comms}\nurls:{Bg.M.comms.url}\nsettings:{Reflections.ToString(CommsController.connectionParams)}"
                + $"\nversion:{FormatUtils.VersionCodeToVersion(Bg.consts.version.code)}"
        );

    [CheatMethod]
    public static void GetServerIp() => GetServerIpCommand.SendMessage();

    /// <summary>Signs out, and the next start of the program still knows who was signed in.</summary>
    [CheatMethod]
    public static void FbSoftLogout()
    {
        Bg.Report("CachedFbId QA TEST Soft Logout");
        Bg.C.facebook.LogOut(keepsUser: true);
    }

    /// <summary>The next time that somebody signs in he fails.</summary>
    [CheatMethod]
    public static void ForceFacebookLoginFailure()
    {
        var store = Scene.Current.Single<Preferences>()!;
        store.Set(BgFacebookController.FailKey, 1);
        Bg.Report(
            $"FbTest BgDebugView Setting ForceFacebookLoginFailure {store.GetInt(BgFacebookController.FailKey) == 1}"
        );
    }

    /// <summary>Minimise the window, or look at another one, to see it.</summary>
    [CheatMethod]
    public static void TestLocalNotification() => Bg.C.notifications.SendTestLocalNotification(NoticeDelay);

    [CheatMethod]
    public static void SendLog() => BgErrorController.ShowSendLogView();

    /// <summary>Copies what a report says, packed, so that it fits into a message to somebody who can help.</summary>
    [CheatMethod]
    public static void CopyReport() =>
        Scene.Current.System<Clipboard>().Text = GZipCompressor.CompressStringWithLen(
            Bg.error.Compose(BgErrorController.LogSource.UserRequest, "copied", null)
        );

    /// <summary>Writes to the terminal such a report, once it has been copied from the message.</summary>
    [CheatMethod]
    public static void ReadReport() =>
        BgLoggerController.PrintChunks(
            GZipCompressor.DecompressStringWithLen(Scene.Current.System<Clipboard>().Text),
            BgLoggerController.Print
        );

    /// <summary>Everything in the scene runs so many times as fast; 0 holds it.</summary>
    [CheatMethod]
    public static void SetTimeScale(float timeScale) => Scene.Current.Clock.Scale = Math.Max(0, timeScale);

    /// <summary>Shows at the edge what the program costs, or stops doing so.</summary>
    [CheatMethod]
    public static void ToggleStats() => StatsView.Toggle();

    /// <summary>How loud music and effects are, in percent; 60 is usual.</summary>
    [CheatMethod]
    public static void SetVolumes(int music, int effects)
    {
        var wishes = StateController.Instance!;
        wishes.SaveSettings(music, effects, wishes.GetNotificationSetting().ToInt());
        SoundsController.Instance!.AdjustMusicAndSFX();
    }

    /// <summary>Frames what each drawing changes, or stops doing so.</summary>
    [CheatMethod]
    public static void OutlineChanges() => Scene.Current.OutlinesChanges = !Scene.Current.OutlinesChanges;

    /// <summary>What a link brings that the running program is opened with; <c>bc=ABC</c> is a bonus code.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenLaunchLink(string parameters)
    {
        // Each link is taken once, so this one is unlike any other.
        Scene.Current.SetSingle(new LaunchAddress($"game://play?{parameters}&at={Scene.Current.Clock.Frame}"));
        Bg.C.external.UpdateExternalParams();
    }

    /// <summary>The next start is like the very first one: a new player, who gets all hints.</summary>
    [CheatMethod]
    public static void DeleteStoredPrefs() => Scene.Current.Single<Preferences>()?.DeleteAll();

    /// <summary>Begins anew, as somebody who has never played.</summary>
    [CheatMethod]
    public static void CreateNewUser()
    {
        Bg.Report("DebugView create new user");
        Bg.C.facebook.Forget();
        var id = DeviceController.GenerateRandomId(DeviceIdLength);
        Bg.M.device.SetDeviceId(id);
        Bg.M.localData.SaveString(Property.DeviceID, id);
        Bg.C.lobby.LoginRequest(true).DoneQuietly();
    }
}
