using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>What a <see cref="CometEffectsController"/> needs from the program: a layer, routines and templates.</summary>
public interface IEffectsController
{
    /// <summary>The layer in which comets fly.</summary>
    Node _container { get; }

    Routine StartRoutine(IEnumerator routine);

    void StopRoutine(Routine handle);

    /// <summary>Makes a new instance of a template; null when there is none with this name.</summary>
    CometTrail? GetTemplate(string name);
}
