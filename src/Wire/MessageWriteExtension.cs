/*
 * Builds the parameter lists that the encoder writes. The methods for messages and composites
 * forward to the bare list, where Convert turns a value into a parameter and Append puts it at the
 * end. The order of calls is therefore the order on the wire, and a value without content still
 * needs AddEmpty or AddEmptyComp to hold its position. Numbers are written in the invariant
 * culture, as the read extensions parse them.
 */
using System.Globalization;

namespace Kestrune.Wire;

/// <summary>Converts values to parameters, and appends them to a message, a composite or a bare list.</summary>
public static class MessageWriteExtension
{
    public static readonly string empty = "";

    /// <summary>An empty group that messages share: never add children to it.</summary>
    public static readonly CompositeParam emptyComp = new();

    /// <summary>
    /// Null and an empty text go out alike, so a reader can't tell them apart.
    /// </summary>
    public static SimpleParam Convert(string? text) => new(text ?? empty);

    public static SimpleParam Convert(int number) => new(number);

    public static SimpleParam Convert(long number) => new(number);

    /// <summary>
    /// The invariant culture keeps the decimal point: 1.5 goes out as "1.5" under any system
    /// language, where a comma would make ToFloat throw.
    /// </summary>
    public static SimpleParam Convert(float number) => new(number.ToString(CultureInfo.InvariantCulture));

    public static SimpleParam Convert(double number) => new(number.ToString(CultureInfo.InvariantCulture));

    public static List<Param> Convert(IEnumerable<string?> texts) => [.. texts.Select(text => Convert(text))];

    public static List<Param> Convert(IEnumerable<int> numbers) => [.. numbers.Select(number => Convert(number))];

    public static List<Param> Convert(IEnumerable<IEnumerable<int>> rows) => [.. rows.Select(Composite)];

    public static Param Add(this MMessage message, Param param) => message.Params.Append(param);

    public static SimpleParam Add(this MMessage message, string? text) => message.Params.Add(text);

    public static SimpleParam Add(this MMessage message, int number) => message.Params.Add(number);

    public static SimpleParam Add(this MMessage message, long number) => message.Params.Add(number);

    public static SimpleParam Add(this MMessage message, float number) => message.Params.Add(number);

    /// <summary>
    /// The check comes first because unboxing to int works only for an enumeration based on int;
    /// one based on byte or long gets an ArgumentException that names its type. The value goes out
    /// as its number, not its name.
    /// </summary>
    public static SimpleParam Add<E>(this MMessage message, E value)
        where E : struct, Enum =>
        Enum.GetUnderlyingType(typeof(E)) == typeof(int)
            ? message.Params.Add((int)(object)value)
            : throw new ArgumentException(
                $"{typeof(E).Name} must be an enumeration of int32, got:{Enum.GetUnderlyingType(typeof(E)).Name}"
            );

    public static SimpleParam Add(this CompositeParam composite, string? text) => composite.Params.Add(text);

    public static SimpleParam Add(this List<Param> list, string? text) => list.Append(Convert(text));

    public static SimpleParam Add(this List<Param> list, int number) => list.Append(Convert(number));

    public static SimpleParam Add(this List<Param> list, long number) => list.Append(Convert(number));

    public static SimpleParam Add(this List<Param> list, float number) => list.Append(Convert(number));

    public static CompositeParam AddComp(this MMessage message, CompositeParam comp) => message.Params.AddComp(comp);

    public static CompositeParam AddComp(this MMessage message, IEnumerable<string?> texts) =>
        message.Params.AddComp(texts);

    public static CompositeParam AddComp(this MMessage message, IEnumerable<int> numbers) =>
        message.Params.AddComp(numbers);

    public static CompositeParam AddComp(this CompositeParam composite, CompositeParam comp) =>
        composite.Params.AddComp(comp);

    public static CompositeParam AddComp(this CompositeParam composite, IEnumerable<string?> texts) =>
        composite.Params.AddComp(texts);

    public static CompositeParam AddComp(this CompositeParam composite, IEnumerable<int> numbers) =>
        composite.Params.AddComp(numbers);

    /// <summary>
    /// Appends the given group itself, not a copy, so children added to it later show up in the
    /// message, too.
    /// </summary>
    public static CompositeParam AddComp(this List<Param> list, CompositeParam comp) => list.Append(comp);

    public static CompositeParam AddComp(this List<Param> list, IEnumerable<string?> texts) =>
        list.Append(new CompositeParam { Params = Convert(texts) });

    public static CompositeParam AddComp(this List<Param> list, IEnumerable<int> numbers) =>
        list.Append(Composite(numbers));

    /// <summary>
    /// Rows {1, 2} and {3} become one group of two groups. An empty row still takes a place, though
    /// ToIntMatrix drops it when reading.
    /// </summary>
    public static CompositeParam AddMatrix(this List<Param> list, IEnumerable<IEnumerable<int>> rows) =>
        list.Append(new CompositeParam { Params = Convert(rows) });

    public static void AddEmptyComp(this MMessage message) => message.Params.AddEmptyComp();

    public static void AddEmptyComp(this CompositeParam composite) => composite.Params.AddEmptyComp();

    /// <summary>
    /// Unlike AddComp, this returns nothing to add children to. For a group that is filled later,
    /// pass a new CompositeParam to AddComp.
    /// </summary>
    public static void AddEmptyComp(this List<Param> list) => list.Append(emptyComp);

    public static void AddEmpty(this MMessage message) => message.Params.AddEmpty();

    public static void AddEmpty(this CompositeParam composite) => composite.Params.AddEmpty();

    public static void AddEmpty(this List<Param> list) => list.Append(Convert(empty));

    private static CompositeParam Composite(IEnumerable<int> numbers) => new() { Params = Convert(numbers) };

    /// <summary>
    /// Changes the list, unlike LINQ's Append, which returns a new sequence. The type parameter
    /// gives callers a SimpleParam or CompositeParam back without a cast.
    /// </summary>
    private static T Append<T>(this List<Param> list, T param)
        where T : Param
    {
        list.Add(param);
        return param;
    }
}
