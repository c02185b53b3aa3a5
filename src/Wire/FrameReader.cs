using System.Buffers.Binary;

namespace Kestrune.Wire;

/// <summary>Reads the payloads of messages from a stream, however its bytes are split up on the way.</summary>
public sealed class FrameReader(Stream stream, int maxPayload = Frame.MaxPayload)
{
    private byte[] _buffer = new byte[1024];
    private int _start;
    private int _end;

    /// <summary>
    /// Reads the next payload; null when the stream ended between two payloads. Only the decoder checks whether the payload is a
    /// message, so a malformed one doesn't affect those after it.
    /// </summary>
    /// <exception cref="InvalidDataException">
    /// The next payload is longer than allowed, and the stream should be closed.
    /// </exception>
    /// <exception cref="EndOfStreamException">The stream ended within a payload.</exception>
    public async ValueTask<byte[]?> ReadAsync(CancellationToken cancel = default)
    {
        if (!await FillAsync(Frame.HeaderLength, cancel))
            return null;
        int length = BinaryPrimitives.ReadUInt16BigEndian(_buffer.AsSpan(_start));
        if (length > maxPayload)
            throw new InvalidDataException($"A message of {length} bytes is not possible.");

        await FillAsync(Frame.HeaderLength + length, cancel);
        var payload = _buffer.AsSpan(_start + Frame.HeaderLength, length).ToArray();
        _start += Frame.HeaderLength + length;
        return payload;
    }

    private async ValueTask<bool> FillAsync(int count, CancellationToken cancel)
    {
        while (_end - _start < count)
        {
            MakeRoom(count);
            var read = await stream.ReadAsync(_buffer.AsMemory(_end), cancel);
            if (read == 0)
                return _end == _start ? false : throw new EndOfStreamException("The stream ended within a message.");
            _end += read;
        }
        return true;
    }

    private void MakeRoom(int count)
    {
        if (_start + count <= _buffer.Length)
            return;
        var target = count <= _buffer.Length ? _buffer : new byte[count];
        _buffer.AsSpan(_start.._end).CopyTo(target);
        (_buffer, _end, _start) = (target, _end - _start, 0);
    }
}
