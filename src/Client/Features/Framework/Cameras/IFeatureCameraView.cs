using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>The camera of a feature's own scene.</summary>
public interface IFeatureCameraView
{
    Camera MainCamera { get; }

    IEnumerator DoShake(float force, float sustainTime);
}
