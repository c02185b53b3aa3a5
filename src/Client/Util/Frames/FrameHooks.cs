using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>
/// Gives code without a component access to frames: callbacks in each frame or a later one, and routines. What is asked for when
/// the program ends is dropped.
/// </summary>
public static class FrameHooks
{
    public static event Action onFrame
    {
        add => ticker?.onFrame.Add(value);
        remove => ticker?.onFrame.Remove(value);
    }

    /// <summary>Raised late in every frame, after all updates and before the drawing.</summary>
    public static event Action onLateFrame
    {
        add => ticker?.onLateFrame.Add(value);
        remove => ticker?.onLateFrame.Remove(value);
    }

    private static Ticker? ticker => AppTools.isRunning ? Ticker.instance : null;

    /// <summary>Calls back in the next frame.</summary>
    public static void OnEnterFrame(Action callback) => OnEnterFrame(1, callback);

    public static void OnEnterFrame(int numFrames, Action callback) =>
        ticker?.AddEnterFrameCallback(numFrames, callback);

    public static IPromise OnEnterFrame(int numFrames = 1)
    {
        var promise = new Promise();
        OnEnterFrame(numFrames, promise.Resolve);
        return promise;
    }

    /// <summary>Calls back late in the next frame.</summary>
    public static void OnEndOfFrame(Action callback) => OnEndOfFrame(1, callback);

    public static void OnEndOfFrame(int numFrames, Action callback) =>
        ticker?.AddEndOfFrameCallback(numFrames, callback);

    public static IPromise OnEndOfFrame(int numFrames = 1)
    {
        var promise = new Promise();
        OnEndOfFrame(numFrames, promise.Resolve);
        return promise;
    }

    /// <summary>Calls back as soon as a frame finds the condition false, which may be the present one.</summary>
    public static void WaitWhile(Func<bool> predicate, Action callback) =>
        ticker?.AddWaitWhileCallback(predicate, callback);

    /// <summary>Starts a routine that doesn't end with any view.</summary>
    public static Routine StartRoutine(IEnumerator steps) =>
        AppTools.isRunning ? Scene.Current.Routines.Start(steps) : Routine.Ended;

    public static void StopRoutine(Routine? routine) => routine?.Stop();
}
