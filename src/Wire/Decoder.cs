using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Kestrune.Wire;

/// <summary>Turns the bytes of a wire text into a message, or says why it can't.</summary>
public class Decoder(char open, char close, char separator)
{
    /// <summary>
    /// How deep groups may be nested: a message with more levels is refused, so that no text can exhaust the stack.
    /// </summary>
    public const int MaxDepth = 32;

    private const int CodeLength = 2;
    private const int TooDeep = -1;

    private static readonly SimpleParam Nothing = new("");
    private static readonly SimpleParam[] Ascii =
    [
        .. Enumerable.Range(0, 128).Select(c => new SimpleParam($"{(char)c}")),
    ];

    private readonly char m_startSeperator = open;
    private readonly char m_endSeperator = close;
    private readonly char m_paramSeperator = separator;

    public Decoder()
        : this(CodecDelimiter.BLOCK_START, CodecDelimiter.BLOCK_END, CodecDelimiter.PARAM) { }

    public MMessage Decode(ReadOnlySpan<byte> bytes) =>
        TryDecode(bytes, out var message, out var error) ? message : throw new FormatException(error);

    public bool TryDecode(
        ReadOnlySpan<byte> bytes,
        [NotNullWhen(true)] out MMessage? message,
        [NotNullWhen(false)] out string? error
    )
    {
        var buffer = ArrayPool<char>.Shared.Rent(bytes.Length);
        try
        {
            return TryDecode(buffer.AsSpan(0, Encoding.UTF8.GetChars(bytes, buffer)), out message, out error);
        }
        finally
        {
            ArrayPool<char>.Shared.Return(buffer);
        }
    }

    protected bool TryDecode(
        ReadOnlySpan<char> text,
        [NotNullWhen(true)] out MMessage? message,
        [NotNullWhen(false)] out string? error
    )
    {
        message = null;
        error = null;
        if (text.Length < CodeLength)
            error = "A message is shorter than its code.";
        else if (text.Length == CodeLength)
            message = new MMessage(text.ToString());
        else
        {
            var root = new CompositeParam();
            if (decodeBlock(root, text[CodeLength..], depth: 0) == TooDeep)
                error = "A message is nested too deeply.";
            else if (root.Count == 0 || root[0] is not CompositeParam group)
                error = "A message has something other than a group after its code.";
            else
                message = new MMessage(text[..CodeLength].ToString()) { Params = group.Params };
        }
        return message is not null;
    }

    /// <summary>
    /// Appends the parameters up to the end of the current group to the list. Returns the number of characters read, or -1 when
    /// groups are nested too deeply.
    /// </summary>
    protected virtual int decodeBlock(CompositeParam list, ReadOnlySpan<char> text, int depth)
    {
        if (depth > MaxDepth)
            return TooDeep;
        var start = 0;
        var afterGroup = false;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (c == m_paramSeperator || c == m_endSeperator)
            {
                if (!afterGroup)
                    list.AddParam(Simple(text[start..i]));
                if (c == m_endSeperator)
                    return i + 1;
                afterGroup = false;
                start = i + 1;
            }
            else if (c == m_startSeperator)
            {
                var group = new CompositeParam();
                list.AddParam(group);
                var used = decodeBlock(group, text[(i + 1)..], depth + 1);
                if (used == TooDeep)
                    return TooDeep;
                i += used;
                afterGroup = true;
            }
        }
        return text.Length;
    }

    // Most values are empty or a single character. Their parameters are shared, since a simple parameter never changes.
    private static SimpleParam Simple(ReadOnlySpan<char> value) =>
        value switch
        {
            [] => Nothing,
            [< (char)128] => Ascii[value[0]],
            _ => new SimpleParam(value.ToString()),
        };
}
