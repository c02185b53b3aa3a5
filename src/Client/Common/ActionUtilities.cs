/*
 * Runs the listeners of a delegate one by one, so that an exception in one is logged and the rest
 * still get their call; the overloads differ just in the arguments they bind before handing over
 * to Each.
 */
namespace Kestrune.Client.Common;

/// <summary>Calls all callbacks of an event, even if one of them fails.</summary>
public static class ActionUtilities
{
    public static void SafeInvoke(this Action? action) => Each(action, a => a());

    public static void SafeInvoke<T>(this Action<T>? action, T arg) => Each(action, a => a(arg));

    public static void SafeInvoke<T1, T2>(this Action<T1, T2>? action, T1 arg1, T2 arg2) =>
        Each(action, a => a(arg1, arg2));

    public static void SafeInvoke<T1, T2, T3>(this Action<T1, T2, T3>? action, T1 arg1, T2 arg2, T3 arg3) =>
        Each(action, a => a(arg1, arg2, arg3));

    private static void Each<TAction>(TAction? action, Action<TAction> call)
        where TAction : Delegate
    {
        // A null action yields an empty list, so an event without listeners does nothing.
        foreach (var listener in Delegate.EnumerateInvocationList(action))
            try
            {
                call(listener);
            }
            catch (Exception error)
            {
                QuillmarLogger.Error($"Exception when invoking Action. Exception: {error}");
            }
    }
}
