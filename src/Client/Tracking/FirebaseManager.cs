namespace Kestrune.Client.Tracking;

/// <summary>A service that counts what players do, and receives errors.</summary>
public interface IAnalytics
{
    void LogEvent(string name, IReadOnlyDictionary<string, string> parameters);

    /// <summary>Reports an error that didn't end the game.</summary>
    void LogError(string text);

    /// <summary>Adds a line that is sent with the next error.</summary>
    void Log(string text);

    /// <summary>Sets the player to whom the following reports belong, and what is known of them.</summary>
    void Identify(string user, IReadOnlyDictionary<string, string> properties);

    /// <summary>Forgets the player, since another one takes over the device.</summary>
    void Reset();
}

/// <summary>
/// Passes events and errors on to the analytics service, if there is one and the player allows it. On a desktop there is no
/// such service. Errors of the service can't disturb the game.
/// </summary>
public class FirebaseManager : Component
{
    /// <summary>The analytics service; null without one.</summary>
    public IAnalytics? service { get; set; }

    public bool isAvailable => service != null && Bg.C.sourcePoint.analyticsConsent;

    public void LogEvent(string name, string parameterName, string parameterValue) =>
        LogEvent(name, new Dictionary<string, string> { [parameterName] = parameterValue });

    public void LogEvent(string name, IReadOnlyDictionary<string, string> eventParams) =>
        Send(service => service.LogEvent(name, eventParams));

    public void TrackError(string errorLog) => Send(service => service.LogError(errorLog));

    public void TrackEvent(string msg) => Send(service => service.Log(msg));

    public void Identify(string user, IReadOnlyDictionary<string, string> properties) =>
        Send(service => service.Identify(user, properties));

    public void Reset() => Send(service => service.Reset());

    private void Send(Action<IAnalytics> tell)
    {
        if (!isAvailable)
            return;
        try
        {
            tell(service!);
        }
        catch (Exception error)
        {
            // Reported as a plain log line, as an event would come back here.
            Bg.ReportError($"Analytics ERROR! {error.Message}");
        }
    }
}
