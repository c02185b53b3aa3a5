using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Finds the handler of each message by its code. The messages of one connection are handled in turn.</summary>
public sealed class CommandTable(Action<string> log)
{
    private readonly Dictionary<string, List<Command>> _commands = [];
    private readonly Dictionary<string, Command> _otherwise = [];
    private string _owner = "";

    /// <summary>Adds the messages of one part of the server.</summary>
    public void Add(Capability owner)
    {
        _owner = owner.GetType().Name;
        owner.Register(this);
    }

    /// <summary>Adds the handler of a message.</summary>
    /// <param name="only">Chooses which messages the handler answers, when several handlers share the code; null for all.</param>
    public void Add(
        string code,
        Action<Session, MMessage> answer,
        bool beforeLogin = false,
        Func<MMessage, bool>? only = null
    )
    {
        if (!_commands.TryGetValue(code, out var commands))
            _commands.Add(code, commands = []);
        if (commands.Find(other => other.Only is null || only is null) is { } taken)
            throw new ArgumentException($"{_owner} can't answer {code}: {taken.Owner} does.");
        commands.Add(new Command(answer, beforeLogin, only, _owner));
    }

    /// <summary>Adds a handler that answers a message only if no other handler does.</summary>
    public void AddOtherwise(string code, Action<Session, MMessage> answer) =>
        _otherwise.Add(code, new Command(answer, BeforeLogin: false, Only: null, _owner));

    public void Execute(Session session, MMessage message)
    {
        if (session.IsClosed)
            return;
        using var _ = session.Gate.EnterScope();
        try
        {
            if (Find(message) is not { } command)
                session.Send(ServerError.UnknownCommand, message.Code);
            else if (!session.IsLoggedIn && !command.BeforeLogin)
                session.Send(ServerError.NotLoggedIn, message.Code);
            else
                command.Answer(session, message);
        }
        catch (Exception error)
            when (error is FormatException or OverflowException or InvalidCastException or ArgumentOutOfRangeException)
        {
            log($"{message.Code} of player {session.PlayerId}: {error.Message}");
            session.Send(ServerError.BadParams, message.Code);
        }
        catch (Exception error)
        {
            log($"{message.Code} of player {session.PlayerId}: {error}");
            session.Send(ServerError.Internal, message.Code);
        }
    }

    private Command? Find(MMessage message) =>
        _commands.GetValueOrDefault(message.Code)?.Find(command => command.Only?.Invoke(message) != false)
        ?? _otherwise.GetValueOrDefault(message.Code);

    private sealed record Command(
        Action<Session, MMessage> Answer,
        bool BeforeLogin,
        Func<MMessage, bool>? Only,
        string Owner
    );
}
