namespace Kestrune.Client.Common;

/// <summary>The connection to the game server, as features use it.</summary>
public interface ICommsGameAdapter
{
    void RegisterCommand(string code, ExecuteDelegate executeDelegate, QueueTypes queueType);

    void RegisterCommand(string code, Command command);

    void SendMessage(MMessage message);

    void LockCommandQueue(QueueTypes queueType);

    void UnlockCommandQueue(QueueTypes queueType);

    void OnCommsError(string command);
}
