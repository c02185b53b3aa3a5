namespace Kestrune.Client.Debug;

/// <summary>The connection, the clock, the log and whatever else belongs to no feature.</summary>
[CheatClass("General")]
public static class GeneralTester
{
    private const int DeviceIdLength = 18;

    /// <summary>Loses the connection; the client finds its way back by itself.</summary>
    [CheatMethod]
    public static void SimulateDisconnectReconnect() => Bg.C.comms.Disconnect();

    [CheatMethod]
    public static void Reconnect() => Bg.C.comms.BeginReconnect();

    [CheatMethod]
    public static void LogConnection() => RuntimeConsole.Log($"Comms:{Bg.C.comms}\nurls:{Bg.M.comms.url}");

    [CheatMethod]
    public static void GetServerIp() => GetServerIpCommand.SendMessage();

    [CheatMethod]
    public static void SendLog() => BgErrorController.ShowSendLogView();

    /// <summary>Everything in the scene runs so many times as fast; 0 holds it.</summary>
    [CheatMethod]
    public static void SetTimeScale(float timeScale) => Scene.Current.Clock.Scale = Math.Max(0, timeScale);

    /// <summary>Frames what each drawing changes, or stops doing so.</summary>
    [CheatMethod]
    public static void OutlineChanges() => Scene.Current.OutlinesChanges = !Scene.Current.OutlinesChanges;

    /// <summary>Begins anew, as somebody who has never played.</summary>
    [CheatMethod]
    public static void CreateNewUser()
    {
        Bg.Report("DebugView create new user");
        var id = DeviceController.GenerateRandomId(DeviceIdLength);
        Bg.M.device.SetDeviceId(id);
        Bg.M.localData.SaveString(Property.DeviceID, id);
        Bg.C.lobby.LoginRequest(true).Done();
    }
}
