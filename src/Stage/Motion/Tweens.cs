namespace Kestrune.Stage;

/// <summary>Runs the tweens of a scene.</summary>
public sealed class Tweens : SceneSystem
{
    private readonly List<Tween> _running = [];

    /// <summary>Whether any tween is moving, apart from those that repeat forever.</summary>
    internal bool HaveWayToGo => _running.Exists(tween => !tween.IsEndless && WaitOf(tween) == 0);

    internal IEnumerable<string> Restless =>
        _running
            .Where(tween => IsWanted(tween) && WaitOf(tween) == 0)
            .Select(tween => $"{tween.GetType().Name} of {tween.Owner}");

    public override double? NextWake
    {
        get
        {
            double? next = null;
            foreach (var tween in _running)
                if (IsWanted(tween) && WaitOf(tween) is { } wait && (next == null || wait < next))
                    next = wait;
            return next == null ? null : Scene.Clock.SteppedAt + next;
        }
    }

    /// <summary>
    /// Ends all tweens of this node or with this id, at their current state or, with <paramref name="complete"/>, at their end.
    /// </summary>
    public void Kill(object targetOrId, bool complete = false) => ForEach(t => t.KillWhere(targetOrId, complete));

    public void Pause(object targetOrId) => ForEach(t => t.PauseWhere(targetOrId, true));

    public void Resume(object targetOrId) => ForEach(t => t.PauseWhere(targetOrId, false));

    /// <summary>Pauses all present tweens of the nodes below another one, but not those that are created later.</summary>
    public void PauseBelow(Node root) =>
        ForEach(t =>
        {
            if (t.Target is Node node && node.IsBelow(root))
                t.Pause();
        });

    public void ResumeAll() => ForEach(t => t.Resume());

    protected internal override void Step()
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
            Step(_running[i]);
        _running.RemoveAll(static t => t.IsDone || t.IsNested);
    }

    internal T Add<T>(T tween)
        where T : Tween
    {
        tween.Enter(Scene);
        _running.Add(tween);
        return tween;
    }

    private void Step(Tween tween)
    {
        if (tween.IsDone || tween.IsNested)
            return;
        if (tween.Owner is Node { IsDestroyed: true } or Component { IsDestroyed: true })
        {
            tween.Kill();
            return;
        }
        if (tween.IsPaused || tween.IsPutAside || (Scene.StandsStill && tween.IsEndless))
            return;
        try
        {
            tween.Step(Scene.Clock);
        }
        catch (Exception error)
        {
            Scene.Report(error, tween.Owner);
            tween.Kill();
        }
    }

    private void ForEach(Action<Tween> act)
    {
        for (var i = _running.Count - 1; i >= 0; i--)
            if (_running[i] is { IsDone: false, IsNested: false } tween)
                act(tween);
    }

    private bool IsWanted(Tween tween) => Scene.IsWatched || !tween.IsEndless;

    /// <summary>
    /// The real seconds from the last frame to the next one that the tween needs: 0 while it moves, null when it can't
    /// continue by itself.
    /// </summary>
    private double? WaitOf(Tween tween)
    {
        if (tween.IsDone || tween.IsNested || tween.IsPaused || tween.IsPutAside)
            return null;
        if (tween.IsReal)
            return tween.SecondsUntilMotion;
        return Scene.Clock.Scale > 0 ? tween.SecondsUntilMotion / Scene.Clock.Scale : null;
    }
}
