namespace Kestrune.Client.Core;

/// <summary>An object whose timers stop while the connection is lost.</summary>
public interface ITimerOwner
{
    void OnTimeStateChange(bool isRunning);
}
