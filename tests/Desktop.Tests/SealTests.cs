/*
 * Signs a small app folder, made by hand, with Seal and reads the result back to check the chain
 * of hashes. Program writes just enough of a Mach-O file to be signed, Read takes a signed file
 * apart, and HashOf recomputes the hashes that must be in it. The list of resources has to name
 * the resource and the library's signature, and the program's signature has to cover that list,
 * Info.plist and the program's own bytes.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Kestrune.Release;

namespace Kestrune.Desktop.Tests;

/// <summary>Tests the seal of the release for macOS, which a Mac checks before it opens the game.</summary>
public sealed class SealTests : IDisposable
{
    /// <summary>
    /// More than one page of 4096 bytes, so that the signature needs a second hash, for a page that
    /// isn't full.
    /// </summary>
    private const int Code = 6000;
    private const int Rest = 100;
    private const string Template = "<files>OLD-HASHES</files><files2>NEW-HASHES</files2>";

    private readonly string _contents = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_contents, recursive: true);

    [Fact]
    public void The_programs_signature_vouches_for_every_file()
    {
        var program = Write("MacOS/game", Program(type: 2));
        var library = Write("MacOS/library.dylib", Program(type: 6));
        var resource = Write("Resources/a & b.txt", [1, 2, 3]);
        var description = Write("Info.plist", [4, 5, 6]);

        // A signature that is there already is replaced.
        for (var times = 0; times < 2; times++)
        {
            new Seal(_contents).Close(program, Template);

            var seal = Path.Combine(_contents, "_CodeSignature", "CodeResources");
            var list = File.ReadAllText(seal);
            Assert.Contains("<key>Resources/a &amp; b.txt</key>", list);
            Assert.Contains(Convert.ToBase64String(HashOf(File.ReadAllBytes(resource))), list);
            // Close was given only the program, yet the library must be signed by now, too, or
            // Read fails. A cdhash is the first 20 bytes of the directory's SHA-256.
            var (_, directory) = Read(library);
            Assert.Contains($"cdhash H\"{Convert.ToHexStringLower(HashOf(directory)[..20])}\"", list);

            var (content, signature) = Read(program);
            byte[][] vouched =
            [
                File.ReadAllBytes(seal),
                File.ReadAllBytes(description),
                content[..4096],
                content[4096..],
            ];
            Assert.All(vouched, part => Assert.True(signature.AsSpan().IndexOf(HashOf(part)) > 0));
        }
    }

    private string Write(string name, byte[] content)
    {
        var path = Path.Combine(_contents, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content);
        return path;
    }

    /// <summary>A file with two segments, and no signature yet.</summary>
    private static byte[] Program(int type)
    {
        var file = new byte[Code + Rest];
        // The 64-bit header: magic number, two zeros for the processor, file type, two commands
        // and their 144 bytes.
        Put(0, 0xfeedfacf, 0, 0, type, 2, 2 * 72);
        Put(32, 0x19, 72);
        Encoding.ASCII.GetBytes("__TEXT", file.AsSpan(40));
        Put(32 + 48, Code);
        Put(104, 0x19, 72);
        Encoding.ASCII.GetBytes("__LINKEDIT", file.AsSpan(112));
        // Offset 6000 and size 100, with the offset's upper half between them, so the segment ends
        // with the file at 6100.
        Put(104 + 40, Code, 0, Rest);
        return file;

        void Put(int place, params ReadOnlySpan<long> numbers)
        {
            for (var i = 0; i < numbers.Length; i++)
                BinaryPrimitives.WriteUInt32LittleEndian(file.AsSpan(place + i * 4), (uint)numbers[i]);
        }
    }

    /// <summary>Reads what comes before a file's signature, and the directory in the signature.</summary>
    private static (byte[] Content, byte[] Directory) Read(string path)
    {
        var file = File.ReadAllBytes(path);
        // The signature's command follows the two segments, at 32 + 144 = 176.
        var command = file.AsSpan(32 + 2 * 72);
        var start = BinaryPrimitives.ReadInt32LittleEndian(command[8..]);
        // The signature must end the file, so one left over from the first round would show here.
        Assert.Equal(file.Length, start + BinaryPrimitives.ReadInt32LittleEndian(command[12..]));
        // Numbers inside the signature are big-endian, unlike those in the commands, and offsets
        // count from its start.
        var directory = start + BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(start + 16));
        var length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(directory + 4));
        return (file[..start], file[directory..(directory + length)]);
    }

    private static byte[] HashOf(byte[] content) => SHA256.HashData(content);
}
