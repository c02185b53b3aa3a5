namespace Kestrune.Client.Social;

/// <summary>Crash reports and analytics of phones. A desktop has no such service, so nothing is sent.</summary>
public class FirebaseManager : Component
{
    /// <summary>Null while the service is still being asked.</summary>
    public bool? isAvailable => false;

    /// <summary>The service has answered whether it is there.</summary>
    public Action<bool>? onInitComplete { get; set; }

    public void LogEvent(string name, string parameterName, string parameterValue) { }

    public void LogEvent(string name, IReadOnlyDictionary<string, string> eventParams) { }

    public void TrackError(string errorLog) { }

    public void TrackEvent(string msg) { }

    public void SetUserId(string id) { }

    public void SetCustomKey(string key, string value) { }
}
