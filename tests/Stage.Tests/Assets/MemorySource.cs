/*
 * Keeps the UTF-8 bytes of each file under its path, so tests can build packages without a disk.
 */
using System.Text;

namespace Kestrune.Stage.Tests;

/// <summary>A content package whose files are written in a test.</summary>
internal sealed class MemorySource : ContentSource
{
    private readonly SortedDictionary<string, byte[]> _files = new(StringComparer.Ordinal);

    public string this[string name]
    {
        set => _files[name] = Encoding.UTF8.GetBytes(value);
    }

    public override byte[]? Read(string name) => _files.GetValueOrDefault(name);

    /// <summary>
    /// The slash keeps 'view' from listing 'views/a.xml'; deeper files are listed too.
    /// </summary>
    public override IEnumerable<string> List(string folder) =>
        _files.Keys.Where(n => n.StartsWith(folder + "/", StringComparison.Ordinal));
}
