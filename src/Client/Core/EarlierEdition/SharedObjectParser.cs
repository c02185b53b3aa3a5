namespace Kestrune.Client.Core.EarlierEdition;

/// <summary>
/// Reads a file in which the earlier edition kept a few named values: a header, then the name, the type and the content of each
/// value, and a zero byte. A text that has occurred before is only referred to.
/// </summary>
public static class SharedObjectParser
{
    /// <summary>The number of bytes at the start of a file that its length field doesn't count.</summary>
    private const int Uncounted = 6;

    /// <param name="data">The bytes of the whole file.</param>
    /// <param name="so">The object that receives the values; a new one by default.</param>
    public static SharedObject Parse(byte[] data, SharedObject? so = null)
    {
        so ??= new SharedObject();
        var reader = new SOReader(data);
        reader.Read16();
        var end = Uncounted + (long)reader.Read32();
        ReadHeader(reader);
        var texts = new List<string>();
        while (reader.pos < end)
        {
            so.values.Add(ReadValue(reader, ReadText(reader, texts), texts, end));
            if (reader.pos < end)
                reader.Read8();
        }
        return so;
    }

    /// <summary>Skips the header: signature, padding, the object's name and the version of the format.</summary>
    private static void ReadHeader(SOReader reader)
    {
        reader.Read32();
        reader.Read16();
        reader.Read32();
        reader.ReadString(reader.Read16());
        reader.Read32();
    }

    private static SOValue ReadValue(SOReader reader, string? key, List<string> texts, long end)
    {
        var value = new SOValue(key, (SOTypes)reader.Read8());
        switch (value.type)
        {
            case SOTypes.TYPE_NULL:
            case SOTypes.TYPE_BOOL_FALSE:
                return value;
            case SOTypes.TYPE_BOOL_TRUE:
                return value with { bool_val = true };
            case SOTypes.TYPE_INT:
                return value with { int_val = reader.ReadCompressedInt() };
            case SOTypes.TYPE_DOUBLE:
                return value with { double_val = reader.ReadDouble() };
            case SOTypes.TYPE_STRING:
                return value with { string_val = ReadText(reader, texts) };
            default:
                // Lists and objects are skipped, up to the next zero byte.
                while (reader.pos < end && !reader.IsAtZero)
                    reader.Read8();
                return value;
        }
    }

    /// <summary>Reads a text, or a reference to an earlier one; null when there is no such text.</summary>
    private static string? ReadText(SOReader reader, List<string> texts)
    {
        var header = reader.ReadCompressedInt();
        if (header % 2 == 0)
            return texts.ElementAtOrDefault(header / 2);
        var text = reader.ReadString(header / 2);
        if (text != "")
            texts.Add(text);
        return text;
    }
}
