/*
 * Converts plain values to parameters by their type and appends them in the order given. The
 * Create overloads start from a code, given directly or taken from a command, and those with
 * values go through AddParamsToMessage. Group does the same conversion for a nested group, which
 * can then be passed as a value.
 */
namespace Kestrune.Wire;

/// <summary>Builds messages from a code and plain values.</summary>
public static class QuillmarMessages
{
    public static MMessage Create(string code) => new(code);

    /// <summary>
    /// An array of strings passed as the only value is taken as the list of values itself and
    /// spreads over several positions, while an array of int stays one value and becomes a group.
    /// </summary>
    public static MMessage Create(string code, params object?[] values) => AddParamsToMessage(Create(code), values);

    public static MMessage Create<T>(T command)
        where T : ICommand => Create(command.Code);

    public static MMessage Create<T>(T command, params object?[] values)
        where T : ICommand => Create(command.Code, values);

    public static MMessage AddParamsToMessage(MMessage message, params object?[] values)
    {
        // The index in an error counts these values from 0, leaving out parameters that the
        // message already had.
        message.Params.AddRange(values.Select(ToParam));
        return message;
    }

    /// <summary>A composite of the given values, for a nested group.</summary>
    public static CompositeParam Group(params object?[] values) => new() { Params = [.. values.Select(ToParam)] };

    // A value that the wire can't carry is an error: leaving it out would shift all later positions.
    private static Param ToParam(object? value, int index) =>
        value switch
        {
            null => throw new NotSupportedException($"null params are invalid. index:{index}"),
            Param param => param,
            string text => MessageWriteExtension.Convert(text),
            int number => MessageWriteExtension.Convert(number),
            float number => MessageWriteExtension.Convert(number),
            long number => MessageWriteExtension.Convert(number),
            double number => MessageWriteExtension.Convert(number),
            bool flag => MessageWriteExtension.Convert(flag ? 1 : 0),
            IEnumerable<string?> texts => new CompositeParam { Params = MessageWriteExtension.Convert(texts) },
            IEnumerable<int> numbers => new CompositeParam { Params = MessageWriteExtension.Convert(numbers) },
            IEnumerable<Param> group => new CompositeParam { Params = [.. group] },
            _ => throw new NotSupportedException($"{value.GetType().Name} params are invalid. index:{index}"),
        };
}
