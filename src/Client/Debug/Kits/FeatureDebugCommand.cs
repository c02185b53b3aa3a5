namespace Kestrune.Client.Debug;

/// <summary>The base of the commands for cheats that the server carries out. The status of the answer is logged.</summary>
/// <param name="code">The code of the messages, two characters. Their first value is the number of the cheat.</param>
public abstract class FeatureDebugCommand(string code) : Command
{
    private const int STATUS = 0;

    public override string Code => code;

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message) => Bg.Report($"{GetType().Name}: status: {message.GetInt(STATUS)}");

    /// <summary>Registers the commands of all features.</summary>
    internal static void RegisterAll()
    {
        foreach (var type in typeof(FeatureDebugCommand).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(FeatureDebugCommand)) && !type.IsAbstract)
                Bg.C.commander.Create((Command)Activator.CreateInstance(type)!);
    }
}
