namespace Kestrune.Client.Comms;

/// <summary>Holds the commands that handle the server's messages, by message code.</summary>
public abstract class CommandsManager
{
    protected readonly Dictionary<string, Command> m_commands = [];

    public IReadOnlyDictionary<string, Command> Commands => m_commands;

    /// <summary>Passes a received message to its command, at once or when the message's turn has come.</summary>
    public abstract void ExecuteCommand(MMessage message);

    /// <exception cref="ArgumentException">The code has a command already.</exception>
    public virtual void RegisterCommand(string code, Command command) => m_commands.Add(code, command);

    public void OverrideCommand(string code, Command command)
    {
        if (!m_commands.Remove(code))
            Bg.Report("tried to override unregistered command. registering instead.");
        RegisterCommand(code, command);
    }
}
