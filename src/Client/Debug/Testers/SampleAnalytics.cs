namespace Kestrune.Client.Debug;

/// <summary>Statistics for developers: prints what the game would report to an analytics service.</summary>
public sealed class SampleAnalytics : IAnalytics
{
    public void LogEvent(string name, IReadOnlyDictionary<string, string> parameters) =>
        Print($"event {name} {Join(parameters)}");

    public void LogError(string text) => Print($"error {text}");

    /// <summary>Does nothing, since these lines are in the game's own log.</summary>
    public void Log(string text) { }

    public void Identify(string user, IReadOnlyDictionary<string, string> properties) =>
        Print($"player {user} {Join(properties)}");

    public void Reset() => Print("another player");

    private static void Print(string text) => BgLoggerController.Print($"Analytics: {text}");

    private static string Join(IReadOnlyDictionary<string, string> values) =>
        string.Join(' ', values.Select(value => $"{value.Key}={value.Value}"));
}
