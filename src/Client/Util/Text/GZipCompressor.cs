using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Compresses and decompresses texts.</summary>
public static class GZipCompressor
{
    public static string CompressString(string text) => Convert.ToBase64String(Pack(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Compresses a text. The result begins with the length of the text in bytes, so that readers can reserve the memory.
    /// </summary>
    public static string CompressStringWithLen(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var length = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, bytes.Length);
        return Convert.ToBase64String([.. length, .. Pack(bytes)]);
    }

    /// <exception cref="FormatException">The text is no Base64, or doesn't begin with a length.</exception>
    public static string DecompressStringWithLen(string base64)
    {
        var packed = Convert.FromBase64String(base64);
        if (packed.Length < sizeof(int) || BinaryPrimitives.ReadInt32LittleEndian(packed) is not (>= 0 and var length))
            throw new FormatException("The text doesn't say how long it is.");
        using var gzip = new GZipStream(new MemoryStream(packed[sizeof(int)..]), CompressionMode.Decompress);
        var bytes = new byte[length];
        return Encoding.UTF8.GetString(bytes, 0, gzip.ReadAtLeast(bytes, length, throwOnEndOfStream: false));
    }

    public static bool IsGZipCompressedData(byte[] bytes) => bytes is [0x1f, 0x8b, ..];

    public static string DecompressBytes(byte[] bytes)
    {
        using var packed = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var reader = new StreamReader(packed, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private static byte[] Pack(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(bytes);
        return packed.ToArray();
    }
}
