/*
 * Prints a table row by row and remembers whether a figure has broken its limit. The constructor
 * prints the heads, and each Add judges one figure and prints it at once. IsGood never turns true
 * again after a miss, so it is to be read after the last Add.
 */
using System.Globalization;

namespace Kestrune.Benchmarks;

/// <summary>Prints each figure beside its limit as soon as it is known.</summary>
internal sealed class Table
{
    public Table()
    {
        Console.WriteLine($"{Environment.ProcessorCount} cores");
        Console.WriteLine();
        Print("", "measured", "limit", "");
        Print(new string('-', 42), new string('-', 14), new string('-', 12), "");
    }

    public bool IsGood { get; private set; } = true;

    public void Add(string what, double value, string unit, double? most = null, double? least = null)
    {
        // A comparison with null is false, so a limit that is left out can't fail a figure. A
        // value equal to its limit passes too.
        var isGood = !(value > most) && !(value < least);
        IsGood &= isGood;
        var limit =
            most != null ? $"< {Number(most.Value)} {unit}"
            : least != null ? $"> {Number(least.Value)} {unit}"
            : "";
        Print(what, $"{Number(value)} {unit}", limit, isGood ? "" : "too slow");
    }

    /// <summary>
    /// 0.456 becomes 0.46 and 123456.7 becomes 123,457, whatever the culture of the machine.
    /// </summary>
    private static string Number(double value) =>
        value.ToString(value < 100 ? "0.##" : "#,0", CultureInfo.InvariantCulture);

    private static void Print(string what, string value, string limit, string remark) =>
        Console.WriteLine($"{what, -42} {value, 14} {limit, 12}  {remark}".TrimEnd());
}
