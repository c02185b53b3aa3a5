using System.Globalization;
using System.Text;

namespace Kestrune.Client.Comms;

/// <summary>How often the client tries to restore a lost connection, and how the pauses between the attempts grow.</summary>
public sealed record ReconnectProfile
{
    public int maxReconnectAttempts { get; init; } = 20;

    public float reconnectMinDelaySeconds { get; init; } = 0.5f;

    public float reconnectMaxDelaySeconds { get; init; } = 10;

    /// <summary>
    /// How the pause grows from the shortest (0) to the longest (1), by the share of the attempts that were made (0 to 1).
    /// </summary>
    public List<CurveKey> reconnectCurve { get; init; } = [new(0, 0), new(1, 1)];

    public Result Validate() =>
        reconnectMinDelaySeconds > reconnectMaxDelaySeconds
            ? new Exception("reconnectMaxDelaySeconds <= reconnectMinDelaySeconds")
        : reconnectCurve.Count < 2 ? new Exception("reconnectCurve == null || reconnectCurve.keys.Length < 2")
        : Result.Success();

    public bool IsValid() => Validate().isSuccess;

    /// <summary>The seconds from the start of one attempt to the next, after a number of attempts.</summary>
    public float GetDelay(int attempts)
    {
        var least = attempts == 0 ? 0 : reconnectMinDelaySeconds;
        var share = Math.Clamp(new Curve(reconnectCurve).At((float)attempts / maxReconnectAttempts), 0, 1);
        return least + share * (reconnectMaxDelaySeconds - least);
    }

    /// <summary>Logs the times of all attempts, for developers.</summary>
    public void SimulateReconnectSeq()
    {
        var (text, time) = (new StringBuilder(), 0f);
        for (var attempt = 1; attempt <= maxReconnectAttempts; attempt++)
        {
            var delay = GetDelay(attempt - 1);
            text.Append(CultureInfo.InvariantCulture, $"#{attempt} after delay:{delay} at time:{time += delay}\n");
        }
        Bg.Report(text.ToString());
    }

    public override string ToString() =>
        $"maxAttempts:{maxReconnectAttempts} minDelay:{reconnectMinDelaySeconds} maxDelay:{reconnectMaxDelaySeconds}";
}
