/*
 * Writes the code, then the parameters as one group, and turns the text into UTF-8. EncodeGroup
 * calls itself for nested groups and appends to the same StringBuilder, so the text grows in wire
 * order. The delimiters must match those of the decoder that reads the text.
 */
using System.Text;

namespace Kestrune.Wire;

/// <summary>Turns a message into the bytes of its wire text. Values go out as they stand: there is no escaping.</summary>
public class Encoder(char open, char close, char separator)
{
    private static readonly UTF8Encoding utf8 = new(encoderShouldEmitUTF8Identifier: false);

    private readonly char m_startSeperator = open;
    private readonly char m_endSeperator = close;
    private readonly char m_paramSeperator = separator;

    public Encoder()
        : this(CodecDelimiter.BLOCK_START, CodecDelimiter.BLOCK_END, CodecDelimiter.PARAM) { }

    public byte[] Encode(MMessage message)
    {
        var text = new StringBuilder(message.Code, 256);
        if (message.Count > 0)
            EncodeGroup(message.Params, text, depth: 1);
        return utf8.GetBytes(text.ToString());
    }

    private void EncodeGroup(List<Param> items, StringBuilder text, int depth)
    {
        // Levels are counted as in the decoder, with 1 for the outermost group: 32 pass on both
        // sides, and a 33rd is refused on both.
        if (depth > Decoder.MaxDepth)
            throw new InvalidOperationException("A message is nested too deeply, or a group holds itself.");
        text.Append(m_startSeperator);
        for (var i = 0; i < items.Count; i++)
        {
            if (i > 0)
                text.Append(m_paramSeperator);
            if (items[i] is CompositeParam group)
                EncodeGroup(group.Params, text, depth + 1);
            else
                text.Append(items[i].Value);
        }
        text.Append(m_endSeperator);
    }
}
