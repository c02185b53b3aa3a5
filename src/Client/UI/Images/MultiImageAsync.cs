namespace Kestrune.Client.UI;

/// <summary>A <see cref="MultiImage"/> for callers that wait until the picture is shown.</summary>
public sealed class MultiImageAsync : MultiImage
{
    /// <summary>Shows the set's picture for a key. Resolves with that picture, or with null for an unknown key.</summary>
    public new IPromise<Sprite?> SetSprite(string? key)
    {
        base.SetSprite(key);
        return Promise.Resolved(ContainsSprite(key) ? image.Sprite : null);
    }
}
