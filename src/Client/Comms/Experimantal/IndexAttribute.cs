namespace Kestrune.Client.Comms.Experimantal;

/// <summary>Tells where in a message the value of a member is.</summary>
/// <param name="index">The index in the message, or in the group from which the record is made.</param>
/// <param name="remap">The code of the messages for which the index holds; null for all others.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true)]
public sealed class IndexAttribute(int index, string? remap = null) : Attribute
{
    public int index { get; } = index;

    public string? remap { get; } =
        remap == null || !string.IsNullOrWhiteSpace(remap)
            ? remap
            : throw new ArgumentException("remap value cant be empty");
}

/// <summary>Marks a record or an enumeration that messages can contain.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum)]
public sealed class RootAttribute : Attribute;
