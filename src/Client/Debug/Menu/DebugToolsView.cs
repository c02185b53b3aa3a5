using System.Globalization;

namespace Kestrune.Client.Debug;

/// <summary>The first page of the debug menu, with cheats for the clock, the connection, the player's account and more.</summary>
public sealed class DebugToolsView : BaseCheatsView
{
    private Timer? _timer;

    protected override void Init()
    {
        var setTimeScale = AddButton("ButtonSetTimeScale");
        var timeScale = AddInput("_timeScaleText");
        timeScale.Text = Scene.Clock.Scale.ToString(CultureInfo.InvariantCulture);
        FloatCheatCommand(setTimeScale, timeScale, GeneralTester.SetTimeScale);
        IntCheatCommand(AddButton("ApplySafeZone"), AddInput("pixels"), GeneralTester.ApplySafeZone);
        AddButton("OnStatsToggle", GeneralTester.ToggleStats);
        AddButton("SimulateDisconnectReconnect", GeneralTester.SimulateDisconnectReconnect);
        AddButton("Disconnect", GeneralTester.Disconnect);
        AddButton("Reconnect", GeneralTester.Reconnect);
        AddButton("LogConnection", GeneralTester.LogConnection);
        AddButton("GetServerIp", GeneralTester.GetServerIp);
        StringCheatCommand(AddButton("SetQaIndex"), AddInput("index"), GeneralTester.SetQaIndex);
        AddButton("SendLog", GeneralTester.SendLog);
        AddButton("OpenExternalStore", PaymentSuccessfulTesting.OpenWebStore);
        AddButton("FbSoftLogout", GeneralTester.FbSoftLogout);
        AddButton("ForceFacebookLoginFailure", GeneralTester.ForceFacebookLoginFailure);
        AddButton("CreateNewUser", GeneralTester.CreateNewUser);
        AddButton("DeleteStoredPrefs", GeneralTester.DeleteStoredPrefs);
        AddButton("ClearPrivacyData", GeneralTester.ClearPrivacyData);
        AddButton("LogFlashDeviceId", LogFlashDeviceId);
        AddButton("TestLocalNotification", GeneralTester.TestLocalNotification);
        StringCheatCommand(AddButton("OpenDiceQuestPopup"), AddInput("skin"), OpenDiceQuestPopup);
        FloatCheatCommand(AddButton("StartTimer"), AddInput("_timerInterval"), StartTimer);
        AddButton("StopTimer", OnStopTimer);
    }

    /// <summary>Changes the kind and the skin of the present quest.</summary>
    /// <param name="value">The letter of the quest's kind and the number of the skin, such as D3.</param>
    private static void OpenDiceQuestPopup(string value)
    {
        if (Bg.C.quest.ResolveCurrentQuest() is not { } quest)
            return;
        try
        {
            quest.skinId = value[1..].ToInt();
            quest.questType = Enumeration.FromDisplayName<QuestType>(value[..1]);
            Bg.Report($"Changed current Quest to id:{quest.id} type:{quest.questType}");
        }
        catch (Exception error) when (error is FormatException or ArgumentException or OverflowException)
        {
            Bg.ReportError($"Debug OpenDiceQuestPopup error:{error.Message}");
        }
    }

    /// <summary>
    /// Logs the last characters of the device id that the earlier edition of the game has stored. The whole id would give
    /// access to the player's account.
    /// </summary>
    private static void LogFlashDeviceId() =>
        Bg.Report($"LogFlashDeviceId:{EarlierEditionTester.EndOf(DeviceController.ResolveLegacyFlashData().deviceId)}");

    private void StartTimer(float interval)
    {
        StopTimer();
        if (interval <= 0)
        {
            Bg.ReportError($"_timerInterval must be > 0. got:{interval}");
            return;
        }
        Bg.Report($"Starting Timer with interval:{interval}");
        _timer = new Timer(interval, 0);
        _timer.onRepeat += () => Bg.Report($"Test TImer interval. {_timer}");
        _timer.Start();
    }

    private void OnStopTimer()
    {
        Bg.Report("Stop Timer");
        StopTimer();
    }

    /// <summary>Stops the test timer, which otherwise runs on while the tester looks at other pages.</summary>
    internal void StopTimer()
    {
        _timer?.Clear();
        _timer = null;
    }
}
