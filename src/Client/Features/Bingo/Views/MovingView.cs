using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// Base of the bingo's cards and their tiles. Their motions go on while their page is turned away, and end when other cards are
/// laid out.
/// </summary>
public abstract class MovingView : Component
{
    private readonly List<Routine> _motions = [];

    protected abstract IBaseFeature services { get; }

    protected void Move(IEnumerator steps)
    {
        _motions.RemoveAll(motion => motion.IsDone);
        _motions.Add(services.StartRoutine(steps));
    }

    protected override void OnDestroy() => _motions.ForEach(motion => services.StopRoutine(motion));
}
