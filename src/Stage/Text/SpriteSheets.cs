namespace Kestrune.Stage;

/// <summary>Small pictures that stand in texts, found by name or number.</summary>
public interface ISpriteSheet
{
    Sprite? Find(string name);

    Sprite? Find(int index);
}

/// <summary>
/// The sheets that every text can use by name. Each resolver is asked in turn, the newest first, so that a feature
/// brings its own pictures and the others keep theirs.
/// </summary>
public static class SpriteSheets
{
    private static readonly List<Func<string, ISpriteSheet?>> Resolvers = [];

    /// <summary>Serves texts that name no sheet and have none.</summary>
    public static ISpriteSheet? Default { get; set; }

    public static void Add(Func<string, ISpriteSheet?> resolver)
    {
        lock (Resolvers)
            Resolvers.Add(resolver);
    }

    public static void Remove(Func<string, ISpriteSheet?> resolver)
    {
        lock (Resolvers)
            Resolvers.Remove(resolver);
    }

    public static ISpriteSheet? Find(string name)
    {
        lock (Resolvers)
            for (var i = Resolvers.Count - 1; i >= 0; i--)
                if (Resolvers[i](name) is { } sheet)
                    return sheet;
        return null;
    }
}
