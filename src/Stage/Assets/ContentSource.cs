using System.IO.Compression;

namespace Kestrune.Stage;

/// <summary>The files of a folder or an archive, by their relative names.</summary>
public abstract class ContentSource : IDisposable
{
    /// <summary>
    /// The largest size in bytes that a file of an archive may have, so that a hostile archive can't fill the memory.
    /// </summary>
    private const long MostBytes = 64 * 1024 * 1024;

    public static ContentSource Open(string path) =>
        Directory.Exists(path) ? new FolderSource(path) : new ArchiveSource(path);

    /// <summary>Reads a whole file; null when there is none of that name.</summary>
    public abstract byte[]? Read(string name);

    /// <summary>The names of all files below a folder, with forward slashes.</summary>
    public abstract IEnumerable<string> List(string folder);

    /// <summary>
    /// The files of an archive that are ignored, since an earlier file defines a view, part or picture of the same name.
    /// </summary>
    public List<string> Doubles { get; } = [];

    /// <summary>
    /// Called for a file that defines a view, part or picture whose name is already taken. In a folder this is an error that has
    /// to be fixed; an archive ignores the file.
    /// </summary>
    internal virtual void LeaveOut(string file, string name, string first) =>
        throw new ContentException(file, 0, $"'{name}' is also the name of {first}");

    public virtual void Dispose() => GC.SuppressFinalize(this);

    private sealed class FolderSource(string root) : ContentSource
    {
        public override byte[]? Read(string name) =>
            Folders.Inside(root, name) is { } path && File.Exists(path) ? File.ReadAllBytes(path) : null;

        public override IEnumerable<string> List(string folder)
        {
            if (Folders.Inside(root, folder) is not { } path || !Directory.Exists(path))
                return [];
            return Directory
                .EnumerateFiles(path, "*", SearchOption.AllDirectories)
                .Select(f => Path.GetRelativePath(root, f).Replace('\\', '/'))
                .Order(StringComparer.Ordinal);
        }
    }

    private sealed class ArchiveSource(string path) : ContentSource
    {
        private readonly ZipArchive _archive = Open(path);

        public override byte[]? Read(string name)
        {
            lock (_archive)
            {
                if (_archive.GetEntry(name) is not { } entry)
                    return null;
                if (entry.Length > MostBytes)
                    throw new ContentException($"{path}/{name}", 0, "the file is too large");
                try
                {
                    using var stream = entry.Open();
                    var bytes = new byte[entry.Length];
                    stream.ReadExactly(bytes);
                    return bytes;
                }
                catch (Exception error) when (error is InvalidDataException or EndOfStreamException)
                {
                    throw new ContentException($"{path}/{name}", 0, "the archive is damaged", error);
                }
            }
        }

        public override IEnumerable<string> List(string folder) =>
            _archive
                .Entries.Select(e => e.FullName)
                .Where(n => n.StartsWith(folder + "/", StringComparison.Ordinal) && !n.EndsWith('/'))
                .Order(StringComparer.Ordinal);

        internal override void LeaveOut(string file, string name, string first) => Doubles.Add(file);

        public override void Dispose()
        {
            _archive.Dispose();
            base.Dispose();
        }

        private static new ZipArchive Open(string path)
        {
            try
            {
                return ZipFile.OpenRead(path);
            }
            catch (InvalidDataException error)
            {
                throw new ContentException(path, 0, "this is no archive, or a damaged one", error);
            }
        }
    }
}
