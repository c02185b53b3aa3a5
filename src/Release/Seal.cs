using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;

namespace Kestrune.Release;

/// <summary>
/// Seals an app bundle: lists the hashes of its files, and signs the program together with this list. Without a seal, macOS
/// calls a downloaded program damaged.
/// </summary>
/// <param name="contents">The bundle's folder "Contents".</param>
internal sealed class Seal(string contents)
{
    /// <summary>Signs everything in the bundle, which must be complete otherwise.</summary>
    /// <param name="path">The path of the program that the bundle starts.</param>
    /// <param name="template">The list of the bundle's files, with places for their hashes.</param>
    public void Close(string path, string template)
    {
        var program = new MacProgram(path);
        var resources = FilesIn("Resources").Select(file => (Path: file, Content: File.ReadAllBytes(file))).ToArray();
        var old = resources.Select(file => Entry(file.Path, Data(SHA1.HashData(file.Content))));
        var hashes = resources.Select(file =>
            Entry(file.Path, new("dict", new XElement("key", "hash2"), Data(SHA256.HashData(file.Content))))
        );
        var libraries = FilesIn("MacOS")
            .Where(file => file != path)
            .Select(file => Entry(file, Sign(file, program.Processor)));
        var list = template
            .Replace("OLD-HASHES", string.Concat(old))
            .Replace("NEW-HASHES", string.Concat(hashes.Concat(libraries)));

        var folder = Directory.CreateDirectory(Path.Combine(contents, "_CodeSignature")).FullName;
        File.WriteAllText(Path.Combine(folder, "CodeResources"), list);
        var description = File.ReadAllBytes(Path.Combine(contents, "Info.plist"));
        MacSignature.Sign(program, path, description, Encoding.UTF8.GetBytes(list));
    }

    private IEnumerable<string> FilesIn(string folder) =>
        Directory
            .EnumerateFiles(Path.Combine(contents, folder), "*", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal);

    private string Entry(string file, XElement value) =>
        $"\n{new XElement("key", Path.GetRelativePath(contents, file).Replace('\\', '/'))}{value}";

    /// <summary>Signs a library, by whose signature the list knows it.</summary>
    private static XElement Sign(string library, int processor)
    {
        var hash = MacSignature.Sign(new(library, processor), library);
        return new(
            "dict",
            new XElement("key", "cdhash"),
            Data(hash),
            new XElement("key", "requirement"),
            new XElement("string", $"cdhash H\"{Convert.ToHexStringLower(hash)}\"")
        );
    }

    private static XElement Data(byte[] data) => new("data", Convert.ToBase64String(data));
}
