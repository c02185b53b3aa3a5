namespace Kestrune.Client.Comms;

/// <summary>
/// Handles one message of each queue at a time. The next one waits until the queue is enabled again. Messages without a queue
/// don't wait.
/// </summary>
public sealed class QueuedCommands : CommandsManager
{
    private readonly Dictionary<QueueTypes, Queue<MMessage>> m_commands_queue = Enum.GetValues<QueueTypes>()
        .ToDictionary(type => type, _ => new Queue<MMessage>());

    /// <summary>The queues that are ready to handle their next message.</summary>
    private readonly HashSet<QueueTypes> m_process_commands = [.. Enum.GetValues<QueueTypes>()];

    public override void ExecuteCommand(MMessage message)
    {
        if (!m_commands.TryGetValue(message.Code, out var command))
            LoggerController.Instance?.LogError($"Unknown command for Code: {message.Code}");
        else if (m_process_commands.Remove(command.QueueType) || command.QueueType == QueueTypes.None)
            command.Execute(message);
        else
            m_commands_queue[command.QueueType].Enqueue(message);
    }

    public void EnableCommandsQueue(QueueTypes queueType)
    {
        m_process_commands.Add(queueType);
        if (m_commands_queue[queueType].TryDequeue(out var message))
            ExecuteCommand(message);
    }

    public void ClearCommandsQueues()
    {
        foreach (var (type, queue) in m_commands_queue)
        {
            queue.Clear();
            m_process_commands.Add(type);
        }
    }
}
