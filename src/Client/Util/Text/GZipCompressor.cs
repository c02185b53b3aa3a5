using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Makes long texts short. What comes out is Base64.</summary>
public static class GZipCompressor
{
    public static string CompressString(string text) => Convert.ToBase64String(Pack(Encoding.UTF8.GetBytes(text)));

    /// <summary>The same with the text's length in bytes before it, so that whoever unpacks it knows how much room it needs.</summary>
    public static string CompressStringWithLen(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var length = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, bytes.Length);
        return Convert.ToBase64String([.. length, .. Pack(bytes)]);
    }

    /// <exception cref="FormatException">It isn't such a text.</exception>
    public static string DecompressStringWithLen(string base64)
    {
        var packed = Convert.FromBase64String(base64);
        if (packed.Length < sizeof(int) || BinaryPrimitives.ReadInt32LittleEndian(packed) is not (>= 0 and var length))
            throw new FormatException("The text doesn't say how long it is.");
        using var gzip = new GZipStream(new MemoryStream(packed[sizeof(int)..]), CompressionMode.Decompress);
        var bytes = new byte[length];
        return Encoding.UTF8.GetString(bytes, 0, gzip.ReadAtLeast(bytes, length, throwOnEndOfStream: false));
    }

    private static byte[] Pack(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(bytes);
        return packed.ToArray();
    }
}
