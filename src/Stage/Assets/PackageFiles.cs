namespace Kestrune.Stage;

/// <summary>
/// The names by which a package knows its files. What belongs to one feature lies together in <c>features/NAME</c>, and mostly
/// bears its name: <c>features/picker/views/box.xml</c> is the view <c>picker/box</c>, <c>features/picker/art/jar.svg</c> the
/// picture <c>picker-jar</c>. A view beside these folders, such as <c>features/picker/picker.xml</c>, has only its own name.
/// </summary>
internal static class PackageFiles
{
    private const string Features = "features/";

    /// <summary>Tables that may stand beside a feature's views.</summary>
    private static readonly string[] Tables = ["styles", "sounds", "texts"];

    /// <summary>The feature to which a file belongs; none for what all share.</summary>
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

    /// <summary>The tables of one kind: the package's own, and those of the features.</summary>
    /// <returns>What stands before the names in it, the file, and what is in that.</returns>
    public static IEnumerable<(string Start, string File, byte[] Bytes)> Read(ContentSource source, string table) =>
        source.Read(table) is { } bytes
            ? ReadOfFeatures(source, table).Prepend(("", table, bytes))
            : ReadOfFeatures(source, table);

    /// <inheritdoc cref="Read"/>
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

    /// <summary>The path below a folder, without the ending.</summary>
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
