using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>What flying trails need of the program around them.</summary>
public interface IEffectsController
{
    /// <summary>The layer in which comets fly.</summary>
    Node _container { get; }

    Routine StartRoutine(IEnumerator routine);

    void StopRoutine(Routine handle);

    /// <summary>A new copy of the trail template of this name; null when there is none.</summary>
    CometTrail? GetTemplate(string name);
}
