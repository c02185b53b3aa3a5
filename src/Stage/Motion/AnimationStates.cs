namespace Kestrune.Stage;

/// <summary>The animation states of a view, shared by all its copies.</summary>
public sealed class AnimationStates(IReadOnlyList<AnimationState> states)
{
    private readonly HashSet<string> _reported = [];

    public IReadOnlyList<AnimationState> All => states;

    /// <param name="layer">The layer on which to look; null for all layers.</param>
    public AnimationState? Find(string name, int? layer = null)
    {
        foreach (var state in states)
            if (state.Name == name && (layer == null || state.Layer == layer))
                return state;
        return null;
    }

    /// <summary>Reports a mistake in the view, only once for all its copies.</summary>
    internal void Report(Animator animator, Exception fault)
    {
        if (_reported.Add(fault.Message))
            Scene.Current.Report(fault, animator);
    }
}
