using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Looks at a feature's own scene.</summary>
public interface IFeatureCameraView
{
    Camera MainCamera { get; }

    IEnumerator DoShake(float force, float sustainTime);
}
