namespace Kestrune.Client.Core.EarlierEdition;

/// <summary>Reads the files in which an earlier edition of the game has stored its values. They are never changed.</summary>
public static class FlashSharedObjectUtils
{
    private const string Place = "com.kestrunegammon/Local Store/#SharedObjects/Zorvane.swf/";

    /// <summary>The largest size in bytes of a file that is read. The earlier edition writes a few kilobytes.</summary>
    private const int MostBytes = 1 << 20;

    public static Result<SharedObject> LoadSharedObject(string name)
    {
        if (FindPlace(name) is not { } path)
            return new IOException($"{name} has no place on this machine");
        try
        {
            var file = new FileInfo(path);
            if (!file.Exists || file.Length > MostBytes)
                return new FileNotFoundException($"{name} SharedObject No shared object file was found at path:{path}");
            var so = SharedObjectParser.Parse(File.ReadAllBytes(path));
            Bg.Report($"{name} SharedObject parsed. valueCount:{so.values.Count}");
            return so;
        }
        catch (Exception error)
        {
            return new InvalidDataException($"{name} SharedObject Parse error. {error.Message}", error);
        }
    }

    /// <summary>The path at which the earlier edition of the game keeps a file; null in a scene without folders.</summary>
    public static string? FindPlace(string name) =>
        Scene.Current.Single<Folders>()?.OtherPrograms is { } folder
            ? Path.Combine(folder, Place, name + ".sol")
            : null;

    public static bool GetStringProperty(SharedObject so, string name, out string? value)
    {
        var found = so.values.Find(entry => entry.key == name && entry.type == SOTypes.TYPE_STRING);
        value = found?.string_val;
        return found != null;
    }

    public static bool GetBoolProperty(SharedObject so, string name, out bool value)
    {
        var found = so.values.Find(entry =>
            entry.key == name && entry.type is SOTypes.TYPE_BOOL_FALSE or SOTypes.TYPE_BOOL_TRUE
        );
        value = found?.bool_val ?? false;
        return found != null;
    }
}
