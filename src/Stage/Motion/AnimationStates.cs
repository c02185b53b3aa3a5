namespace Kestrune.Stage;

/// <summary>The animation states of a view, shared by all its copies.</summary>
public sealed class AnimationStates(IReadOnlyList<AnimationState> states)
{
    private readonly HashSet<string> _reported = [];

    public IReadOnlyList<AnimationState> All => states;

    /// <param name="layer">Null looks on all of them.</param>
    public AnimationState? Find(string name, int? layer = null)
    {
        foreach (var state in states)
            if (state.Name == name && (layer == null || state.Layer == layer))
                return state;
        return null;
    }

    /// <summary>Reports a fault of the view once, however many copies of it there are.</summary>
    internal void Report(Animator animator, Exception fault)
    {
        if (_reported.Add(fault.Message))
            Scene.Current.Report(fault, animator);
    }
}
