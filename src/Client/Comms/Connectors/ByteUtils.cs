using System.Buffers.Binary;
using System.Text;

namespace Kestrune.Client.Comms;

/// <summary>Bytes put together and taken apart; lengths have two, the high one first.</summary>
public static class ByteUtils
{
    private const int LengthBytes = 2;

    public static byte[] EncodeToBytes(string text) => Encoding.Unicode.GetBytes(text);

    public static string GetString(byte[] bytes) => Encoding.Unicode.GetString(bytes);

    public static byte[] Combine(byte[] a, byte[] b) => [.. a, .. b];

    public static byte[] SubByteArray(byte[] data, int start, int length) => data[start..(start + length)];

    /// <summary>A length too long for its two bytes loses its high ones.</summary>
    public static byte[] AddLength(byte[] data)
    {
        var length = new byte[LengthBytes];
        BinaryPrimitives.WriteUInt16BigEndian(length, unchecked((ushort)data.Length));
        return Combine(length, data);
    }

    /// <summary>0 when nothing follows it.</summary>
    public static ushort GetLength(byte[] data) =>
        data.Length > LengthBytes ? BinaryPrimitives.ReadUInt16BigEndian(data) : (ushort)0;

    /// <summary>The largest number when nothing follows it yet; the stream stays where it is then.</summary>
    public static ushort ReadLength(Stream stream)
    {
        if (stream.Length - stream.Position <= LengthBytes)
            return ushort.MaxValue;
        var length = new byte[LengthBytes];
        stream.ReadExactly(length);
        return BinaryPrimitives.ReadUInt16BigEndian(length);
    }
}
