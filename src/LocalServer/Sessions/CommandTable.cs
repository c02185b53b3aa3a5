using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Which code is answered by whom. The messages of one connection are handled one after the other.</summary>
public sealed class CommandTable(Action<string> log)
{
    private readonly Dictionary<string, Command> _commands = [];

    public void Add(string code, Action<Session, MMessage> answer, bool beforeLogin = false) =>
        _commands.Add(code, new Command(answer, beforeLogin));

    public void Execute(Session session, MMessage message)
    {
        if (session.IsClosed)
            return;
        if (!_commands.TryGetValue(message.Code, out var command))
            session.Send(ServerError.UnknownCommand);
        else if (!session.IsLoggedIn && !command.BeforeLogin)
            session.Send(ServerError.NotLoggedIn);
        else
            Answer(session, message, command);
    }

    private void Answer(Session session, MMessage message, Command command)
    {
        try
        {
            command.Answer(session, message);
        }
        catch (Exception error)
            when (error is FormatException or OverflowException or InvalidCastException or ArgumentOutOfRangeException)
        {
            log($"{message.Code}: {error.Message}");
            session.Send(ServerError.BadParams);
        }
        catch (Exception error)
        {
            log($"{message.Code}: {error}");
            session.Send(ServerError.Internal);
        }
    }

    private sealed record Command(Action<Session, MMessage> Answer, bool BeforeLogin);
}
