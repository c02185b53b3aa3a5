namespace Kestrune.LocalServer;

/// <summary>The doubling cube; while nobody owns it, either side may turn it.</summary>
public readonly record struct Cube(int Value, Side? Owner)
{
    public static readonly Cube Centred = new(1, null);

    public bool IsOpenTo(Side side) => Owner is null || Owner == side;
}

/// <summary>An offered double: who offers it, and what the cube would show.</summary>
public readonly record struct Offer(Side By, int Value);

/// <summary>The answers to a double, numbered as clients know them.</summary>
public enum DoubleAnswer
{
    Accept = 1,
    AcceptAndRedouble = 2,
    Decline = 3,
}
