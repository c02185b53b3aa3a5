namespace Kestrune.Stage;

/// <summary>
/// Finds the views, parts, pictures and tables of a package. What belongs to one feature lies in <c>features/NAME</c> and mostly
/// has the feature in its name: <c>features/picker/views/info.xml</c> is the view <c>picker/info</c>,
/// <c>features/picker/art/dome.svg</c> the picture <c>picker-dome</c>. A view directly in the feature's folder, such as
/// <c>features/picker/picker.xml</c>, has only its own name.
/// </summary>
internal static class PackageFiles
{
    private const string Features = "features/";

    /// <summary>The XML files in a feature's folder that are tables and not views.</summary>
    private static readonly string[] Tables = ["styles", "sounds", "texts"];

    /// <summary>The feature to which a file belongs; null for a file that all features share.</summary>
    public static string? FeatureOf(string file) =>
        file.StartsWith(Features, StringComparison.Ordinal) && file.Split('/') is [_, var feature, _, ..]
            ? feature
            : null;

    public static Dictionary<string, string> Views(ContentSource source) =>
        Collect(
            source,
            source
                .List("views")
                .Where(file => !file.StartsWith("views/parts/", StringComparison.Ordinal))
                .Select(file => (NameIn("views", file), file))
                .Concat(OfFeatures(source, "views", '/'))
                .Concat(
                    source
                        .List("features")
                        .Where(file => file.Split('/') is [_, _, var view] && !Tables.Contains(NameIn("", view)))
                        .Select(file => (Path.GetFileNameWithoutExtension(file), file))
                )
                .Where(view => view.Item2.EndsWith(".xml", StringComparison.Ordinal))
        );

    public static Dictionary<string, string> Parts(ContentSource source) =>
        Collect(
            source,
            source
                .List("views/parts")
                .Concat(source.List("features").Where(file => file.Split('/') is [_, _, "parts", _]))
                .Select(file => (Path.GetFileNameWithoutExtension(file), file))
        );

    public static Dictionary<string, string> Art(ContentSource source) =>
        Collect(
            source,
            source
                .List("art")
                .Select(file => (Path.GetFileNameWithoutExtension(file), file))
                .Concat(OfFeatures(source, "art", '-'))
        );

    /// <summary>Reads all tables of one kind: the package's own, and those of the features.</summary>
    /// <returns>For each table its feature's prefix for names ("" for none), its file, and the file's bytes.</returns>
    public static IEnumerable<(string Start, string File, byte[] Bytes)> Read(ContentSource source, string table) =>
        source.Read(table) is { } bytes
            ? ReadOfFeatures(source, table).Prepend(("", table, bytes))
            : ReadOfFeatures(source, table);

    /// <summary>Reads the tables of one kind that the features have, without the package's own.</summary>
    /// <returns>For each table its feature's prefix for names, its file, and the file's bytes.</returns>
    public static IEnumerable<(string Start, string File, byte[] Bytes)> ReadOfFeatures(
        ContentSource source,
        string table
    ) =>
        source
            .List("features")
            .Where(file => file.Split('/') is [_, _, var name] && name == table)
            .Select(file => ($"{FeatureOf(file)}-", file, source.Read(file)!));

    private static IEnumerable<(string Name, string File)> OfFeatures(
        ContentSource source,
        string folder,
        char joint
    ) =>
        source
            .List("features")
            .Where(file => file.Split('/') is [_, _, var kind, _, ..] && kind == folder)
            .Select(file => ($"{FeatureOf(file)}{joint}{NameIn($"{Features}{FeatureOf(file)}/{folder}", file)}", file));

    /// <summary>The path of a file below a folder, without the extension.</summary>
    private static string NameIn(string folder, string file) =>
        Path.ChangeExtension(folder == "" ? file : file[(folder.Length + 1)..], null);

    private static Dictionary<string, string> Collect(
        ContentSource source,
        IEnumerable<(string Name, string File)> files
    )
    {
        var all = new Dictionary<string, string>();
        foreach (var (name, file) in files)
            if (!all.TryAdd(name, file))
                source.LeaveOut(file, name, all[name]);
        return all;
    }
}
