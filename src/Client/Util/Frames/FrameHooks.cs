using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>Gives code without a component access to frames: callbacks in each frame or a later one, and routines.</summary>
public static class FrameHooks
{
    public static event Action onFrame
    {
        add => Ticker.instance.onFrame.Add(value);
        remove => Ticker.instance.onFrame.Remove(value);
    }

    /// <summary>Raised late in every frame, after all updates and before the drawing.</summary>
    public static event Action onLateFrame
    {
        add => Ticker.instance.onLateFrame.Add(value);
        remove => Ticker.instance.onLateFrame.Remove(value);
    }

    /// <summary>Calls back in the next frame.</summary>
    public static void OnEnterFrame(Action callback) => OnEnterFrame(1, callback);

    public static void OnEnterFrame(int numFrames, Action callback) =>
        Ticker.instance.AddEnterFrameCallback(numFrames, callback);

    public static IPromise OnEnterFrame(int numFrames = 1)
    {
        var promise = new Promise();
        OnEnterFrame(numFrames, promise.Resolve);
        return promise;
    }

    /// <summary>Calls back late in the next frame.</summary>
    public static void OnEndOfFrame(Action callback) => OnEndOfFrame(1, callback);

    public static void OnEndOfFrame(int numFrames, Action callback) =>
        Ticker.instance.AddEndOfFrameCallback(numFrames, callback);

    public static IPromise OnEndOfFrame(int numFrames = 1)
    {
        var promise = new Promise();
        OnEndOfFrame(numFrames, promise.Resolve);
        return promise;
    }

    /// <summary>Calls back in the next frame in which the condition is false.</summary>
    public static void WaitWhile(Func<bool> predicate, Action callback) =>
        OnEnterFrame(() =>
        {
            if (predicate())
                WaitWhile(predicate, callback);
            else
                callback();
        });

    /// <summary>Starts a routine that doesn't end with any view.</summary>
    public static Routine StartRoutine(IEnumerator steps) => Scene.Current.Routines.Start(steps);

    public static void StopRoutine(Routine? routine) => routine?.Stop();
}
