namespace Kestrune.Client.Comms;

/// <summary>
/// Received when the server can't carry out a request. The caller gets a failure, and the player is told if it matters to them.
/// </summary>
/// <param name="code">The code of the error.</param>
/// <param name="error">The name of the error, for the log.</param>
/// <param name="isOrdinary">Whether the error is normal, as when two messages have crossed, and the player needn't know.</param>
public abstract class ServerErrorCommand(string code, string error, bool isOrdinary = false) : CommandBase
{
    /// <summary>
    /// The index of the failed request's code in the message. The code is empty when the error belongs to no request.
    /// </summary>
    public const int REQUEST_IDX = 0;

    public override string Code => code;

    public override void Execute(MMessage message)
    {
        var request = message.TryGetString(REQUEST_IDX);
        Bg.ReportError($"Error command from server: {error} {request}");
        // The player is told first, since the caller may check whether that has happened.
        if (!isOrdinary)
            ShowError(request);
        Bg.C.commander.Fail(request, new RejectedException(error));
    }

    protected virtual void ShowError(string request)
    {
        if (Bg.C.commander.IsAwaited(request) && !Bg.C.popups.IsPopupInQueue<MessagePopup>())
            Bg.C.popups.DisplayPopup(
                MessagePopup.Create(Bg.M.text.GetText("Please try again later")),
                PopupDisplayMode.ShowAndKeep
            );
    }
}

/// <summary>
/// Received when the server has a problem of its own. The player is told what they can do, unless the request was a silent one.
/// </summary>
public class ErrorCommand_E1() : ServerErrorCommand("E1", "INTERNAL_SERVER_ERROR")
{
    protected override void ShowError(string request)
    {
        if (request != "" && Bg.C.commander.IsSilentCommand(request))
            return;
        // The search for an opponent was answered long ago, but now no opponent can come.
        Bg.C.popups.Find<FindGamePopup>()?.GiveUp(new RejectedException("the server has trouble"));
        // Only on their own machine can players make room on a full disk.
        var (title, text) = Bg.M.comms.isOnThisMachine
            ? ("server trouble title", "server trouble text")
            : ("error popup something wrong", "Please try again later");
        if (!Bg.C.popups.IsPopupInQueue<ErrorPopup>())
            Bg.C.popups.DisplayPopup(
                ErrorPopup.Create(
                    new(title, true, text, true, showSupportButton: false, Retry: () => Bg.C.comms.BeginReconnect())
                ),
                PopupDisplayMode.ShowAndRemove
            );
    }
}

/// <summary>Received when the server couldn't read a message.</summary>
public class ErrorCommand_E2() : ServerErrorCommand("E2", "MESSAGE_FORMAT_ERROR");

/// <summary>Received when a request had wrong values.</summary>
public class ErrorCommand_E3() : ServerErrorCommand("E3", "BAD_PARAMS_ERROR");

/// <summary>Received when the server doesn't know the code of a request.</summary>
public class ErrorCommand_E4() : ServerErrorCommand("E4", "UNKNOWN_COMMAND_ERROR");

/// <summary>Received when a request needs a player who is logged in.</summary>
public class ErrorCommand_E5() : ServerErrorCommand("E5", "NOT_LOGGED_IN_ERROR", isOrdinary: true);

/// <summary>Received when a request came at a time at which it isn't possible.</summary>
public class ErrorCommand_E6() : ServerErrorCommand("E6", "BAD_FLOW_ERROR", isOrdinary: true);

/// <summary>Received when the server is shutting down.</summary>
public class ErrorCommand_E7() : ServerErrorCommand("E7", "SERVER_SHUTDOWN_ERROR");

/// <summary>Received when another server, which is needed for the request, has failed.</summary>
public class ErrorCommand_E9() : ServerErrorCommand("E9", "S2S_ERROR");
