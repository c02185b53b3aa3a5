namespace Kestrune.Stage;

/// <summary>A set of small pictures for use in texts, found by name or number.</summary>
public interface ISpriteSheet
{
    Sprite? Find(string name);

    Sprite? Find(int index);
}

/// <summary>The sprite sheet that all texts use.</summary>
public static class SpriteSheets
{
    /// <summary>The sprite sheet for texts that have none of their own.</summary>
    public static ISpriteSheet? Default { get; set; }
}
