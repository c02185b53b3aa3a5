using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The village is a flat picture: all that its camera can do is shake.</summary>
public sealed class CraftingFeatureCameraView : Component
{
    public IEnumerator DoShake(float force, float sustainTime)
    {
        yield return Node.Tween().Shake(force, sustainTime);
    }
}
