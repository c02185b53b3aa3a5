using System.Collections;

namespace Kestrune.Client.Util;

/// <summary>Gives trails of comets access to the program.</summary>
public interface IEffectsController
{
    /// <summary>The layer in which comets fly.</summary>
    Node _container { get; }

    Routine StartRoutine(IEnumerator routine);

    void StopRoutine(Routine handle);

    /// <summary>Makes a copy of the trail's template; null when there is none with this name.</summary>
    CometTrail? GetTemplate(string name);
}
