using System.Buffers.Binary;
using System.Text;

namespace Kestrune.Client.Comms;

/// <summary>Writes and reads the length before a payload. A length has two bytes, the high one first.</summary>
public static class ByteUtils
{
    private const int LengthBytes = 2;

    public static byte[] EncodeToBytes(string text) => Encoding.Unicode.GetBytes(text);

    public static string GetString(byte[] bytes) => Encoding.Unicode.GetString(bytes);

    public static byte[] Combine(byte[] a, byte[] b) => [.. a, .. b];

    public static byte[] SubByteArray(byte[] data, int start, int length) => data[start..(start + length)];

    /// <summary>Puts the length before a payload. From 64 KB on, the length is wrong.</summary>
    public static byte[] AddLength(byte[] data)
    {
        var length = new byte[LengthBytes];
        BinaryPrimitives.WriteUInt16BigEndian(length, unchecked((ushort)data.Length));
        return Combine(length, data);
    }

    /// <summary>Reads the length at the start of some bytes; 0 when no payload follows it.</summary>
    public static ushort GetLength(byte[] data) =>
        data.Length > LengthBytes ? BinaryPrimitives.ReadUInt16BigEndian(data) : (ushort)0;

    /// <summary>
    /// Reads a length from a stream. When no payload follows, returns the largest number and leaves the stream where it was.
    /// </summary>
    public static ushort ReadLength(Stream stream)
    {
        if (stream.Length - stream.Position <= LengthBytes)
            return ushort.MaxValue;
        var length = new byte[LengthBytes];
        stream.ReadExactly(length);
        return BinaryPrimitives.ReadUInt16BigEndian(length);
    }
}
