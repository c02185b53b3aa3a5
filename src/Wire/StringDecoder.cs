namespace Kestrune.Wire;

/// <summary>A decoder for wire text that is already a string.</summary>
public class StringDecoder : Decoder
{
    public MMessage Decode(string text) =>
        TryDecode(text, out var message, out var error) ? message : throw new FormatException(error);
}
