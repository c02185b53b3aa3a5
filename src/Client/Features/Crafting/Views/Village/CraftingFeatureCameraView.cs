using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Shakes the village when a building is hit.</summary>
public sealed class CraftingFeatureCameraView : Component
{
    public IEnumerator DoShake(float force, float sustainTime)
    {
        yield return Node.Tween().Shake(force, sustainTime);
    }
}
