namespace Kestrune.Wire;

/// <summary>The three characters that give a message its structure.</summary>
public static class CodecDelimiter
{
    public const char BLOCK_START = '{';
    public const char BLOCK_END = '}';
    public const char PARAM = ',';
}
