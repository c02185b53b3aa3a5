namespace Kestrune.Client.Comms;

/// <summary>Knows which command answers which code.</summary>
public abstract class CommandsManager
{
    protected readonly Dictionary<string, Command> m_commands = [];

    public IReadOnlyDictionary<string, Command> Commands => m_commands;

    /// <summary>Handles a message that has arrived.</summary>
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
