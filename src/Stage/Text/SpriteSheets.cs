namespace Kestrune.Stage;

/// <summary>A set of small pictures for use in texts, found by name or number.</summary>
public interface ISpriteSheet
{
    Sprite? Find(string name);

    Sprite? Find(int index);
}

/// <summary>
/// The sheets that every text can use by name. Functions that find sheets can be added, and the newest one is asked first, so
/// that a feature can bring its own pictures.
/// </summary>
public static class SpriteSheets
{
    private static readonly List<Func<string, ISpriteSheet?>> Resolvers = [];

    /// <summary>The sheet for texts that neither name one nor have one of their own.</summary>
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
