using System.Collections;

namespace Kestrune.Client.UI;

/// <summary>Shows a series of pictures, which can be changed at any time.</summary>
public class DynamicAnimation : Component
{
    private IReadOnlyList<Sprite> _sprites = [];

    /// <summary>
    /// The text by which a skin's pictures for this animation are found, since all their names contain it; empty when no skin
    /// changes the animation.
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
