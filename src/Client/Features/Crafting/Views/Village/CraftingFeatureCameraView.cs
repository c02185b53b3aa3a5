using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Lets the village shake. It is a flat picture, and needs no real camera.</summary>
public sealed class CraftingFeatureCameraView : Component
{
    public IEnumerator DoShake(float force, float sustainTime)
    {
        yield return Node.Tween().Shake(force, sustainTime);
    }
}
