namespace Kestrune.Client.UI;

/// <summary>
/// The same for callers that wait for the picture. None of the set is read before it is shown, so a large one costs
/// nothing.
/// </summary>
public sealed class MultiImageAsync : MultiImage
{
    /// <summary>Resolves with what is shown then, or with nothing when there is no such picture.</summary>
    public new IPromise<Sprite?> SetSprite(string? key)
    {
        base.SetSprite(key);
        return Promise.Resolved(ContainsSprite(key) ? image.Sprite : null);
    }
}
