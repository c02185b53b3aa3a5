namespace Kestrune.Client.Tracking;

/// <summary>Whoever counts what players do, and learns what goes wrong.</summary>
public interface IAnalytics
{
    void LogEvent(string name, IReadOnlyDictionary<string, string> parameters);

    /// <summary>Something went wrong and the game went on.</summary>
    void LogError(string text);

    /// <summary>A line that is sent along with the next error.</summary>
    void Log(string text);

    /// <summary>Who the player is, and what is known of him from now on.</summary>
    void Identify(string user, IReadOnlyDictionary<string, string> properties);
}

/// <summary>
/// The one way to those who count. Nobody does on a desktop; whoever is put here hears only of players who allow it, and can't
/// hurt the game.
/// </summary>
public class FirebaseManager : Component
{
    /// <summary>Null for nobody.</summary>
    public IAnalytics? service { get; set; }

    public bool isAvailable => service != null && Bg.C.sourcePoint.analyticsConsent;

    public void LogEvent(string name, string parameterName, string parameterValue) =>
        LogEvent(name, new Dictionary<string, string> { [parameterName] = parameterValue });

    public void LogEvent(string name, IReadOnlyDictionary<string, string> eventParams) =>
        Tell(service => service.LogEvent(name, eventParams));

    public void TrackError(string errorLog) => Tell(service => service.LogError(errorLog));

    public void TrackEvent(string msg) => Tell(service => service.Log(msg));

    public void Identify(string user, IReadOnlyDictionary<string, string> properties) =>
        Tell(service => service.Identify(user, properties));

    private void Tell(Action<IAnalytics> tell)
    {
        if (!isAvailable)
            return;
        try
        {
            tell(service!);
        }
        catch (Exception error)
        {
            // Not by way of the events, which would come back here.
            Bg.ReportError($"Analytics ERROR! {error.Message}");
        }
    }
}
