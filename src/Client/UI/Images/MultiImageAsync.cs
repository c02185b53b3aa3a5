namespace Kestrune.Client.UI;

/// <summary>
/// Lets a picture show one of a set, for callers that wait for it. A picture is only read when it is shown, so a large set costs
/// nothing.
/// </summary>
public sealed class MultiImageAsync : MultiImage
{
    /// <summary>Shows the picture with a key, and resolves with it; with null when there is none.</summary>
    public new IPromise<Sprite?> SetSprite(string? key)
    {
        base.SetSprite(key);
        return Promise.Resolved(ContainsSprite(key) ? image.Sprite : null);
    }
}
