namespace Kestrune.Client.Comms;

/// <summary>The data that has arrived from a stream, and how much of it was read.</summary>
public sealed class StateObject
{
    public const int BUFFER_SIZE = 1024;

    public byte[] Buffer { get; } = new byte[BUFFER_SIZE];

    public MemoryStream DataStream { get; } = new();

    /// <summary>The length of the payload that is awaited; 0 when it isn't known yet.</summary>
    public ushort MsgLength { get; set; }

    /// <summary>The position in the data up to which lengths and payloads were read.</summary>
    public long LengthFieldEndPos { get; set; }

    /// <summary>Adds the first bytes of the buffer to the data, and returns the payloads that are complete now.</summary>
    public List<byte[]> Take(int count)
    {
        DataStream.Seek(0, SeekOrigin.End);
        DataStream.Write(Buffer, 0, count);
        DataStream.Position = LengthFieldEndPos;
        var payloads = new List<byte[]>();
        while (HasLength() && DataStream.Length - LengthFieldEndPos >= MsgLength)
        {
            var payload = new byte[MsgLength];
            DataStream.ReadExactly(payload);
            payloads.Add(payload);
            (MsgLength, LengthFieldEndPos) = (0, DataStream.Position);
        }
        return payloads;
    }

    private bool HasLength()
    {
        if (MsgLength > 0)
            return true;
        var length = ByteUtils.ReadLength(DataStream);
        if (length == ushort.MaxValue)
            return false;
        (MsgLength, LengthFieldEndPos) = (length, DataStream.Position);
        return true;
    }
}
