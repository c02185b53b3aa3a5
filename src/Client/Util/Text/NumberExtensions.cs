namespace Kestrune.Client.Util;

/// <summary>Converts between numbers, flags and enums, and compares numbers with limits.</summary>
public static class NumberExtensions
{
    public static int ToInt(this bool value) => value ? 1 : 0;

    /// <summary>Converts a number to a whole one by dropping its decimals.</summary>
    public static int ToInt(this float value) => (int)value;

    public static int ToInt<TEnum>(this TEnum value)
        where TEnum : struct, Enum => Convert.ToInt32(value);

    public static bool ToBool(this int value) => value != 0;

    public static bool ToBool(this long value) => value != 0;

    public static uint ToUint(this int value) => (uint)Math.Max(value, 0);

    public static string ToHex(this int value) => $"0x{value:X}";

    /// <summary>Whether a number is at least <c>min</c> and at most <c>max</c>.</summary>
    public static bool Clamped(this int value, int min, int max) => value >= min && value <= max;

    public static bool Clamped(this float value, float min, float max) => value >= min && value <= max;
}
