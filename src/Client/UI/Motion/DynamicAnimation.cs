using System.Collections;

namespace Kestrune.Client.UI;

/// <summary>Shows a series of pictures again and again.</summary>
public class DynamicAnimation : Component
{
    private IReadOnlyList<Sprite> _sprites = [];

    /// <summary>
    /// A skin's pictures replace those of the animation if their names contain this text; empty if no skin changes the animation.
    /// </summary>
    public string key { get; set; } = "";

    public float frameDuration { get; set; } = 0.05f;

    public void SetImages(IReadOnlyList<Sprite> sprites) => _sprites = sprites;

    protected override void OnStart() => Run(Flip());

    private IEnumerator Flip()
    {
        var picture = Node.Get<Picture>()!;
        for (var i = 0; ; i++)
        {
            if (_sprites.Count > 0)
                picture.Sprite = _sprites[i %= _sprites.Count];
            yield return Wait.Seconds(frameDuration);
        }
    }
}
