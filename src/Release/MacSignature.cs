using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Release;

/// <summary>
/// Signs programs and libraries for macOS without naming a maker. A signature is a directory with the hash of each page of the
/// file, and two parts that stay empty: requirements and a certificate.
/// </summary>
internal static class MacSignature
{
    private const uint Version = 0x20400;
    private const uint WithoutMaker = 2;

    /// <summary>Says that each hash has 32 bytes, is a SHA-256, and stands for 2^12 bytes of the file.</summary>
    private const uint HashKind = 0x2002000c;
    private const int PageLength = 1 << 12;
    private const int HashLength = SHA256.HashSizeInBytes;

    /// <summary>The length of what stands before the directory: where each part of the signature begins.</summary>
    private const int ContentsLength = 36;

    /// <summary>The length of the numbers that the directory begins with.</summary>
    private const int HeadLength = 88;

    private static readonly byte[] Requirements = Numbers(0xfade0c01, 12, 0);
    private static readonly byte[] Certificate = Numbers(0xfade0b01, 8);

    /// <summary>Writes a program or a library with a new signature.</summary>
    /// <param name="path">The path of the file, whose name becomes that of the program.</param>
    /// <param name="description">The Info.plist of the app bundle that the program starts; null for a library.</param>
    /// <param name="seal">The list of the other files in this bundle; null for a library.</param>
    /// <returns>The hash that stands for the signed file in lists like this.</returns>
    public static byte[] Sign(MacProgram program, string path, byte[]? description = null, byte[]? seal = null)
    {
        byte[] name = [.. Encoding.ASCII.GetBytes(Path.GetFileNameWithoutExtension(path)), 0];
        byte[] belongings = [.. HashOf(seal), .. HashOf(Requirements), .. HashOf(description)];
        var pages = (program.Length + PageLength - 1) / PageLength;
        var firstPage = HeadLength + name.Length + belongings.Length;
        var directoryLength = firstPage + pages * HashLength;
        var requirements = ContentsLength + directoryLength;
        var certificate = requirements + Requirements.Length;
        var length = certificate + Certificate.Length;
        // This changes the first page, so its hash can only be computed afterwards.
        program.Announce(length);

        var hashes = new byte[pages * HashLength];
        for (var page = 0; page < pages; page++)
        {
            var start = page * PageLength;
            var content = program.Content.Slice(start, Math.Min(PageLength, program.Length - start));
            SHA256.HashData(content, hashes.AsSpan(page * HashLength));
        }
        byte[] directory =
        [
            .. Numbers(0xfade0c02, directoryLength, Version, WithoutMaker, firstPage, HeadLength),
            .. Numbers(belongings.Length / HashLength, pages, program.Length, HashKind),
            .. Numbers(0, 0, 0, 0, 0, 0, 0, 0, 0, program.CodeLength, 0, program.IsLibrary ? 0 : 1),
            .. name,
            .. belongings,
            .. hashes,
        ];
        using var file = File.Create(path);
        file.Write(program.Content);
        file.Write(Numbers(0xfade0cc0, length, 3, 0, ContentsLength, 2, requirements, 0x10000, certificate));
        file.Write(directory);
        file.Write(Requirements);
        file.Write(Certificate);
        return SHA256.HashData(directory)[..20];
    }

    private static byte[] HashOf(byte[]? content) => content == null ? new byte[HashLength] : SHA256.HashData(content);

    private static byte[] Numbers(params ReadOnlySpan<long> numbers)
    {
        var bytes = new byte[numbers.Length * 4];
        for (var i = 0; i < numbers.Length; i++)
            BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(i * 4), (uint)numbers[i]);
        return bytes;
    }
}
