namespace Kestrune.Client.Core.EarlierEdition;

/// <summary>The named values in a file of the earlier edition.</summary>
public sealed class SharedObject
{
    /// <summary>The values, in the order of the file.</summary>
    public List<SOValue> values { get; } = [];

    /// <summary>The first value with a name, or an empty one.</summary>
    public SOValue Get(string keyword) => values.Find(value => value.key == keyword) ?? new SOValue("", default);
}

/// <summary>A value in a file of the earlier edition. Only the property for its type is set.</summary>
public sealed record SOValue(string? key, SOTypes type)
{
    public string? string_val { get; init; }

    public bool bool_val { get; init; }

    public int int_val { get; init; }

    public double double_val { get; init; }
}

/// <summary>The types of values, as the files of the earlier edition number them.</summary>
public enum SOTypes : byte
{
    TYPE_UNDEFINED = 0,
    TYPE_NULL = 1,
    TYPE_BOOL_FALSE = 2,
    TYPE_BOOL_TRUE = 3,
    TYPE_INT = 4,
    TYPE_DOUBLE = 5,
    TYPE_STRING = 6,
}
