namespace Kestrune.LocalServer;

/// <summary>Two dice as they fell.</summary>
public readonly record struct Roll(int First, int Second)
{
    /// <summary>The 21 different rolls, each with the larger die first.</summary>
    public static readonly IReadOnlyList<Roll> All =
    [
        .. from high in Enumerable.Range(1, 6) from low in Enumerable.Range(1, high) select new Roll(high, low),
    ];

    public int High => Math.Max(First, Second);

    public int Low => Math.Min(First, Second);

    public int Sum => First + Second;

    public bool IsDouble => First == Second;

    public Roll ToDoubleOfHigher() => new(High, High);

    /// <summary>How many of the 36 throws of two dice give this roll.</summary>
    public int Ways => IsDouble ? 1 : 2;
}
