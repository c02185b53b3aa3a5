namespace Kestrune.Stage;

/// <summary>A set of small pictures for use in texts, found by name or number.</summary>
public interface ISpriteSheet
{
    Sprite? Find(string name);

    Sprite? Find(int index);
}

/// <summary>
/// The sprite sheets that every text can use by name. A feature can add a function that finds its own sheets; the newest function
/// is asked first.
/// </summary>
public static class SpriteSheets
{
    private static readonly List<Func<string, ISpriteSheet?>> Resolvers = [];

    /// <summary>The sprite sheet for texts that neither name one nor have one of their own.</summary>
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
