namespace Kestrune.Wire;

/// <summary>One parameter of a message: a text, or a list of further parameters.</summary>
public abstract class Param
{
    public abstract string? Value { get; }
}
