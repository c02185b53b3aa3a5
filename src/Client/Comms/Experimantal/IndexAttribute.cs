namespace Kestrune.Client.Comms.Experimantal;

/// <summary>Says where in a message the value of a member stands.</summary>
/// <param name="index">Its position in the message, or in the group that the record is made of.</param>
/// <param name="remap">The code of the messages for which this holds; without one it holds for all others.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true)]
public sealed class IndexAttribute(int index, string? remap = null) : Attribute
{
    public int index { get; } = index;

    public string? remap { get; } =
        remap == null || !string.IsNullOrWhiteSpace(remap)
            ? remap
            : throw new ArgumentException("remap value cant be empty");
}

/// <summary>Marks a record or an enumeration that stands in messages.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum)]
public sealed class RootAttribute : Attribute;
