using System.Buffers.Binary;
using System.Text;

namespace Kestrune.Client.Core.EarlierEdition;

/// <summary>Reads numbers and texts one after another from a file of the earlier edition. Past the end, it throws.</summary>
public sealed class SOReader(byte[] file_data)
{
    /// <summary>The position of the next byte to read.</summary>
    public int pos { get; private set; }

    /// <summary>Whether the next byte is 0.</summary>
    public bool IsAtZero => pos < file_data.Length && file_data[pos] == 0;

    public byte Read8() => Take(1)[0];

    public ushort Read16() => BinaryPrimitives.ReadUInt16BigEndian(Take(2));

    public uint Read32() => BinaryPrimitives.ReadUInt32BigEndian(Take(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleBigEndian(Take(8));

    public string ReadString(int length) => Encoding.UTF8.GetString(Take(length));

    /// <summary>
    /// Reads a number of one to four bytes. The fourth holds eight of its bits; the others hold seven, and their top bit says
    /// whether another byte follows.
    /// </summary>
    public int ReadCompressedInt()
    {
        var number = 0;
        for (var i = 0; i < 3; i++)
        {
            var next = Read8();
            number = number << 7 | next & 0x7f;
            if (next < 0x80)
                return number;
        }
        // The number has 29 bits, of which the first is the sign.
        return (number << 8 | Read8()) << 3 >> 3;
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length < 0 || length > file_data.Length - pos)
            throw new IndexOutOfRangeException($"{length} bytes at {pos} of {file_data.Length}");
        pos += length;
        return file_data.AsSpan(pos - length, length);
    }
}
