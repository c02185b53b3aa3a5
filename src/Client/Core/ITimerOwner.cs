namespace Kestrune.Client.Core;

/// <summary>Something with timers that rest while the connection is lost.</summary>
public interface ITimerOwner
{
    void OnTimeStateChange(bool isRunning);
}
