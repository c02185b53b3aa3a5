namespace Kestrune.Client.Util;

/// <summary>Compares items by two functions: one says whether they are equal, the other gives their hash codes.</summary>
public sealed class LambdaComparer<T>(Func<T, T, bool> lambdaComparer, Func<T, int> lambdaHash) : IEqualityComparer<T>
{
    private readonly Func<T, T, bool> _lambdaComparer =
        lambdaComparer ?? throw new ArgumentNullException(nameof(lambdaComparer));

    private readonly Func<T, int> _lambdaHash = lambdaHash ?? throw new ArgumentNullException(nameof(lambdaHash));

    /// <summary>
    /// Makes a comparer without a hash function. A set then compares each new item with all others, which is fast enough for a few.
    /// </summary>
    public LambdaComparer(Func<T, T, bool> lambdaComparer)
        : this(lambdaComparer, _ => 0) { }

    public bool Equals(T? x, T? y) => _lambdaComparer(x!, y!);

    public int GetHashCode(T obj) => _lambdaHash(obj);
}
