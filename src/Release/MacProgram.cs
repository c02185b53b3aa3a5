using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Kestrune.Release;

/// <summary>
/// A program or library for macOS without its signature, which is the last thing in such a file. The file begins with load
/// commands, which say where everything is.
/// </summary>
internal sealed class MacProgram
{
    private const uint ForSeveralProcessors = 0xcafebabe;
    private const uint ForOneProcessor = 0xfeedfacf;
    private const int Library = 6;
    private const int FirstCommand = 32;
    private const int Segment = 0x19;
    private const int Signature = 0x1d;
    private const int SignatureCommandLength = 16;

    /// <summary>The length of the largest pages of memory that a Mac has.</summary>
    private const int MemoryPage = 1 << 14;

    private readonly byte[] _content;

    /// <param name="processor">The processor for which a library is needed; null for any if the file is for one only.</param>
    public MacProgram(string path, int? processor = null)
    {
        _content = File.ReadAllBytes(path);
        if (ReadUInt32BigEndian(_content) == ForSeveralProcessors)
            _content = PartFor(processor);
        if (ReadUInt32LittleEndian(_content) != ForOneProcessor)
            throw new InvalidDataException($"{path} can't be signed: it's neither a program nor a library for macOS.");
        if (Find(Signature) == 0)
            AddSignatureCommand();
        Array.Resize(ref _content, Number(Find(Signature) + 8));
    }

    public ReadOnlySpan<byte> Content => _content;

    public int Length => _content.Length;

    public int Processor => Number(4);

    public bool IsLibrary => Number(12) == Library;

    /// <summary>The length of the segment with the code, which the file begins with.</summary>
    public int CodeLength => Number(Find(Segment, "__TEXT") + 48);

    /// <summary>Writes into the load commands how long the signature will be. It belongs to the last segment.</summary>
    public void Announce(int signatureLength)
    {
        Set(Find(Signature) + 12, signatureLength);
        var segment = Find(Segment, "__LINKEDIT");
        var length = Length + signatureLength - Number(segment + 40);
        Set(segment + 48, length);
        Set(segment + 32, (length + MemoryPage - 1) / MemoryPage * MemoryPage);
    }

    private byte[] PartFor(int? processor)
    {
        var entry = 8;
        while (ReadInt32BigEndian(_content.AsSpan(entry)) != processor)
            entry += 20;
        var start = ReadInt32BigEndian(_content.AsSpan(entry + 8));
        return _content[start..(start + ReadInt32BigEndian(_content.AsSpan(entry + 12)))];
    }

    private void AddSignatureCommand()
    {
        var end = FirstCommand + Number(20);
        if (_content.AsSpan(end, SignatureCommandLength).ContainsAnyExcept((byte)0))
            throw new InvalidDataException("The file has no room for a signature.");
        Set(end, Signature);
        Set(end + 4, SignatureCommandLength);
        Set(end + 8, (Length + 15) / 16 * 16);
        Set(16, Number(16) + 1);
        Set(20, Number(20) + SignatureCommandLength);
    }

    /// <summary>The place of a load command; 0 if there is none.</summary>
    private int Find(int kind, string name = "")
    {
        var command = FirstCommand;
        for (var left = Number(16); left > 0; left--)
        {
            if (Number(command) == kind && _content.AsSpan(command + 8).StartsWith(Encoding.ASCII.GetBytes(name)))
                return command;
            command += Number(command + 4);
        }
        return 0;
    }

    private int Number(int place) => ReadInt32LittleEndian(_content.AsSpan(place));

    private void Set(int place, int number) => WriteInt32LittleEndian(_content.AsSpan(place), number);
}
