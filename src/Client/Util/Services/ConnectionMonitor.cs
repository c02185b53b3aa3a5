using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>Regularly loads a page that is always up, and calls back when the internet connection comes or goes.</summary>
public sealed class ConnectionMonitor : Component
{
    /// <summary>The monitor of the scene; null when there is none.</summary>
    public static ConnectionMonitor? Instance => Scene.CurrentOrNull?.Single<ConnectionMonitor>();

    public Action<bool>? ConnectionStateChangedDelegate { get; set; }

    public int monitorIntervalSec { get; set; } = 5;

    public string monitorUrl { get; set; } = "https://example.com/";

    /// <summary>Whether there is an internet connection, as far as the monitor knows.</summary>
    public bool connected { get; set; } = true;

    protected override void OnCreate()
    {
        if (Instance == null)
            Scene.SetSingle(this);
    }

    protected override void OnStart() => Run(Watch());

    protected override void OnDestroy()
    {
        if (Instance == this)
            Scene.SetSingle<ConnectionMonitor>(null);
    }

    private IEnumerator Watch()
    {
        LoggerController.Instance?.Log("Starting connection check...");
        while (true)
        {
            var answer = LoaderTools.LoadTextFile(monitorUrl).Then(_ => true).Catch(_ => false);
            yield return Wait.While(() => answer.State == PromiseState.Pending);
            Note(answer.Value);
            yield return Wait.Seconds(monitorIntervalSec);
        }
    }

    private void Note(bool isConnected)
    {
        if (isConnected == connected)
            return;
        connected = isConnected;
        LoggerController.Instance?.Log(isConnected ? "Connection resumed" : "Connection Lost");
        ConnectionStateChangedDelegate?.Invoke(isConnected);
    }
}
