namespace Kestrune.Client.Core;

/// <summary>An object that is told when the connection is lost or back, mostly to stop its timers meanwhile.</summary>
public interface ITimerOwner
{
    void OnTimeStateChange(bool isRunning);
}
