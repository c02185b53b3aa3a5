namespace Kestrune.Client.Debug;

/// <summary>
/// Base of a feature's table of cheats: a line each for what the server can be asked to change. The answer says only
/// whether it did.
/// </summary>
/// <param name="code">Two characters; the number of the cheat stands first in the message.</param>
public abstract class FeatureDebugCommand(string code) : Command
{
    private const int STATUS = 0;

    public override string Code => code;

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message) => Bg.Report($"{GetType().Name}: status: {message.GetInt(STATUS)}");

    /// <summary>Lets every feature's cheats be answered.</summary>
    internal static void RegisterAll()
    {
        foreach (var type in typeof(FeatureDebugCommand).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(FeatureDebugCommand)) && !type.IsAbstract)
                Bg.C.commander.Create((Command)Activator.CreateInstance(type)!);
    }
}
