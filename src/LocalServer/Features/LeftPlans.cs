namespace Kestrune.LocalServer.Features;

/// <summary>
/// A player's progress in the last plans that the player has left, by the plans' numbers. A changed clock may lead back to one.
/// </summary>
/// <typeparam name="T">The progress in one plan.</typeparam>
public sealed class LeftPlans<T> : OrderedDictionary<int, T>
    where T : class
{
    private const int Remembered = 5;

    /// <summary>Puts the progress in one plan away and takes out that in another.</summary>
    /// <returns>Null if the player hasn't been in the other plan, or too many plans ago.</returns>
    public T? Exchange(int left, T progress, int entered)
    {
        Remove(entered, out var other);
        this[left] = progress;
        if (Count > Remembered)
            RemoveAt(0);
        return other;
    }
}
