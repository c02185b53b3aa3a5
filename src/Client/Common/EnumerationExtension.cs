namespace Kestrune.Client.Common;

public static class EnumerationExtension
{
    /// <summary>One that looks the same, but isn't among the instances of its class.</summary>
    public static T Clone<T>(this T value)
        where T : Enumeration => Reflections.DeepCopy(value);
}
