namespace Kestrune.Client.Comms;

/// <summary>
/// Something was wrong with a request, or with the server. Whoever waits for the answer learns that none will come, and the
/// player why.
/// </summary>
/// <param name="code">Of the error.</param>
/// <param name="error">Its name, for the log.</param>
/// <param name="isOrdinary">It comes of two things that have crossed on their way, and is nothing to speak of.</param>
public abstract class ServerErrorCommand(string code, string error, bool isOrdinary = false) : CommandBase
{
    /// <summary>The code of the request that has failed. Some errors belong to none.</summary>
    public const int REQUEST_IDX = 0;

    public override string Code => code;

    public override void Execute(MMessage message)
    {
        var request = message.TryGetString(REQUEST_IDX);
        Bg.ReportError($"Error command from server: {error} {request}");
        // The reason comes first: whoever gives up now may look whether the player has been told.
        if (!isOrdinary)
            Tell(request);
        Bg.C.commander.Fail(request, new RejectedException(error));
    }

    protected virtual void Tell(string request)
    {
        if (Bg.C.commander.IsAwaited(request))
            Show(null);
    }

    protected static void Show(ErrorPopup.Config? words)
    {
        if (!Bg.C.popups.IsPopupInQueue<ErrorPopup>())
            Bg.C.popups.DisplayPopup(ErrorPopup.Create(words), PopupDisplayMode.ShowAndRemove);
    }
}

/// <summary>The server can't do its work, whatever the player wants. He is told what he can do.</summary>
public class ErrorCommand_E1() : ServerErrorCommand("E1", "INTERNAL_SERVER_ERROR")
{
    private static readonly ErrorPopup.Config Trouble = new(
        "server trouble title",
        true,
        "server trouble text",
        true,
        showSupportButton: false,
        Retry: () => Bg.C.comms.BeginReconnect()
    );

    protected override void Tell(string request)
    {
        if (request != "" && Bg.C.commander.IsSilentCommand(request))
            return;
        // The search itself was answered long ago; it is the opponent who can't come.
        Bg.C.popups.GetActivePopup<FindGamePopup>()?.GiveUp(new RejectedException("the server has trouble"));
        Show(Trouble);
    }
}

public class ErrorCommand_E2() : ServerErrorCommand("E2", "MESSAGE_FORMAT_ERROR");

public class ErrorCommand_E3() : ServerErrorCommand("E3", "BAD_PARAMS_ERROR");

public class ErrorCommand_E4() : ServerErrorCommand("E4", "UNKNOWN_COMMAND_ERROR");

public class ErrorCommand_E5() : ServerErrorCommand("E5", "NOT_LOGGED_IN_ERROR", isOrdinary: true);

public class ErrorCommand_E6() : ServerErrorCommand("E6", "BAD_FLOW_ERROR", isOrdinary: true);

public class ErrorCommand_E7() : ServerErrorCommand("E7", "SERVER_SHUTDOWN_ERROR");

public class ErrorCommand_E9() : ServerErrorCommand("E9", "S2S_ERROR");
