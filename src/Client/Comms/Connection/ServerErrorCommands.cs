namespace Kestrune.Client.Comms;

/// <summary>Something was wrong with a request, or with the server. There is nothing to do but to note it.</summary>
public abstract class ServerErrorCommand(string code, string error) : CommandBase
{
    public override string Code => code;

    public override void Execute(MMessage message) => Bg.ReportError($"Error command from server: {error}");
}

/// <summary>The server can't do its work. Where the player would wait for ever, he is told what he can do.</summary>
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

    public override void Execute(MMessage message)
    {
        base.Execute(message);
        var isWaiting = !Bg.M.lobby.isLobbyShown || Bg.V.HasGame() && !Bg.C.game.gameEnded;
        if (isWaiting && !Bg.C.popups.IsPopupInQueue<ErrorPopup>())
            Bg.C.popups.DisplayPopup(ErrorPopup.Create(Trouble), PopupDisplayMode.ShowAndRemove);
    }
}

public class ErrorCommand_E2() : ServerErrorCommand("E2", "MESSAGE_FORMAT_ERROR");

public class ErrorCommand_E3() : ServerErrorCommand("E3", "BAD_PARAMS_ERROR");

public class ErrorCommand_E4() : ServerErrorCommand("E4", "UNKNOWN_COMMAND_ERROR");

public class ErrorCommand_E5() : ServerErrorCommand("E5", "NOT_LOGGED_IN_ERROR");

public class ErrorCommand_E6() : ServerErrorCommand("E6", "BAD_FLOW_ERROR");

public class ErrorCommand_E7() : ServerErrorCommand("E7", "SERVER_SHUTDOWN_ERROR");

public class ErrorCommand_E9() : ServerErrorCommand("E9", "S2S_ERROR");
