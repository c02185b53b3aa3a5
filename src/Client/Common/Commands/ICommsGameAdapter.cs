namespace Kestrune.Client.Common;

/// <summary>What a feature asks of the connection to the game server.</summary>
public interface ICommsGameAdapter
{
    void RegisterCommand(string code, ExecuteDelegate executeDelegate, QueueTypes queueType);

    void RegisterCommand(string code, Command command);

    void SendMessage(MMessage message);

    void LockCommandQueue(QueueTypes queueType);

    void UnlockCommandQueue(QueueTypes queueType);

    void OnCommsError(string command);
}
