/*
 * Formats log lines and prints them to the console, and passes tracked events to the logger,
 * server, Firebase and MixPanel channels. The Log and LogError overloads end in the two that take
 * a single text, which run it through Bg.error.Report and print what that returns. Events enter at
 * ReportEvent, which guards ReportBgEvent against exceptions; there eventInfo tells which channels
 * an event is meant for and whether their filters let it through.
 */
namespace Kestrune.Client.Tracking;

/// <summary>Writes the client's log, and reports each event to the channels that are meant for it.</summary>
public class BgLoggerController : LoggerController
{
    private const int ChunkSize = 1023;

    public BgTrackedEventInfo eventInfo { get; } = new();

    public static void Print(string msg) => RuntimeConsole.Log(msg);

    public static void PrintError(string msg) => RuntimeConsole.Error(msg);

    /// <summary>Prints a long text in pieces, since some consoles cut long lines.</summary>
    public static void PrintChunks(string msg, Action<string> printer)
    {
        if (msg.Length <= ChunkSize)
        {
            printer(msg);
            return;
        }
        // Made into an array because the number of pieces is printed before the pieces themselves.
        // The first and last lines let a reader of the log find where the text begins and ends.
        var pieces = msg.Divide(ChunkSize).ToArray();
        printer($"Long {pieces.Length} part Message Log start:");
        foreach (var piece in pieces)
            printer(piece);
        printer($"Long {pieces.Length} part Message Log end");
    }

    public override void Log(string message) => Print(Bg.error.Report(message));

    public override void LogError(string message) => PrintError(Bg.error.Report($"[ERROR]{message}"));

    public override void Log(Module module, string message) => Log($"{module} {message}");

    public override void LogError(Module module, string message) => LogError($"{module} {message}");

    /// <summary>
    /// The format goes through string.Format, so a literal brace in it must be doubled, even when
    /// there are no arguments; otherwise a FormatException is thrown.
    /// </summary>
    public override void LogFormat(Module module, string format, params object?[] args) =>
        Log(module, string.Format(format, args));

    public override void LogFormat(string format, params object?[] args) => Log(string.Format(format, args));

    public override void LogErrorFormat(Module module, string format, params object?[] args) =>
        LogError(module, string.Format(format, args));

    public override void LogExceptionFormat(Exception exception) => LogError($"{exception}");

    public override void SendLogDataToServer(string logType, string send_data_reason) =>
        Bg.error.HandleError($"{logType} {send_data_reason}", null);

    /// <returns>Whether the event was passed to at least one channel; false after an error.</returns>
    public bool ReportEvent(BgTrackedEvent eventId, string? msg, IReadOnlyDictionary<string, object?>? properties)
    {
        try
        {
            return ReportBgEvent(eventId, msg, properties);
        }
        catch (Exception error)
        {
            // Channels are served in turn, so those before the failing one have already had the
            // event, although the result is false; those after it are skipped.
            Bg.ReportError($"Error sending bg event:{eventId} error:{error}");
            return false;
        }
    }

    private bool ReportBgEvent(BgTrackedEvent eventId, string? msg, IReadOnlyDictionary<string, object?>? properties)
    {
        // An id that was never registered gives the default value, which is treated like None: an
        // error is printed and nothing is sent.
        var channels = eventInfo.eventInfo.GetValueOrDefault((int)eventId);
        if (channels == ReportChannel.None)
        {
            PrintError($"Unregistered event:{eventId}");
            return false;
        }
        // Both parts begin with a space and are empty when there is nothing to say, so they can be
        // joined directly: " msg:hi props:a:1;b:2".
        var message = string.IsNullOrEmpty(msg) ? "" : $" msg:{msg}";
        var props = properties is { Count: > 0 }
            ? $" props:{string.Join(';', properties.Select(entry => $"{entry.Key}:{entry.Value}"))}"
            : "";
        var reached = new List<ReportChannel>();

        Send(ReportChannel.Logger, () => Instance?.Log($"BgEvent :{eventId} id:{eventId}{message}{props}"));
        // Without a connection, or when the source point forbids it, the server is left out for
        // this event; it isn't kept for later.
        if (Bg.C is { comms: { isConnected: true } comms, sourcePoint.mayReport: true })
            Send(
                ReportChannel.Server,
                () => comms.Send(BgMessages.CreateSendEvent((int)eventId, eventId + message + props))
            );
        Send(ReportChannel.Firebase, () => Bg.error.TrackEvent($"{eventId} id:{eventId}{message}{props}"));
        // MixPanel gets the properties as a dictionary, where the other channels get them as text.
        Send(ReportChannel.MixPanel, () => Bg.C?.tracker?.TrackMixPanel(eventId, message, properties));

        // Uses Print and not Log, so this line doesn't pass through Bg.error.Report.
        Print(
            reached.Count > 0
                ? $"reported BgEvent {eventId} to:{string.Join(',', reached)}"
                : $"reported NONON BgEvent {eventId}"
        );
        return reached.Count > 0;

        // Runs the send if the event is registered for the channel and the channel's filters
        // agree. EndGame, for example, is registered for Firebase and MixPanel, so its Logger and
        // Server calls return at once.
        void Send(ReportChannel channel, Action send)
        {
            if (!channels.HasFlag(channel) || !eventInfo.ShouldReport(channel, eventId))
                return;
            // Noted before sending, so the list tells which channels were chosen, not which
            // delivered.
            reached.Add(channel);
            send();
        }
    }
}
