using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Shakes the village in an attack.</summary>
public sealed class CraftingFeatureCameraView : Component
{
    public IEnumerator DoShake(float force, float sustainTime)
    {
        yield return Node.Tween().Shake(force, sustainTime);
    }
}
