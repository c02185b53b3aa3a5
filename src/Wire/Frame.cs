using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Wire;

/// <summary>How messages are told apart in a stream: each is preceded by its length, two bytes with the high one first.</summary>
public static class Frame
{
    public const int HeaderLength = 2;
    public const int MaxPayload = ushort.MaxValue;

    /// <summary>
    /// Puts the length in front of a payload; false when the payload is too long for the two bytes of the length.
    /// </summary>
    public static bool TryPack(ReadOnlySpan<byte> payload, [NotNullWhen(true)] out byte[]? frame)
    {
        frame = null;
        if (payload.Length > MaxPayload)
            return false;
        frame = new byte[HeaderLength + payload.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)payload.Length);
        payload.CopyTo(frame.AsSpan(HeaderLength));
        return true;
    }
}
