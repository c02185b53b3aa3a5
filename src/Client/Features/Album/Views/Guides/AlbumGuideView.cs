using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>Base of the first steps: the album lies in the dark, but for the one thing at which a hand points.</summary>
public abstract class AlbumGuideView : BaseAlbumView
{
    private const int InLight = 1;
    private const int OverLight = 2;
    private const double FadeTime = 0.4;

    [FromView]
    private readonly Node _container = null!,
        _darkness = null!;

    private Routine? _routine;
    private Node? _lifted;

    public bool isActive => _container.IsActiveInTree;

    private FeatureGuideView? Hand => controller.GetSubView<FeatureGuideView>();

    protected override void OnModel() => _container.Active = _darkness.Active = false;

    protected void Begin(IEnumerator steps)
    {
        _routine?.Stop();
        _routine = services.StartRoutine(steps);
    }

    protected void End()
    {
        _routine?.Stop();
        LeaveInDark();
        _container.Active = _darkness.Active = false;
    }

    /// <summary>Lifts something out of the dark, and says why. The hand points at its middle, or at what is called <c>hint</c> in it.</summary>
    protected void Show(Node target, string textKey)
    {
        LeaveInDark();
        if (!_darkness.Active)
        {
            _container.Active = _darkness.Active = true;
            _darkness.Tween().Fade(1, FadeTime, from: 0);
        }
        (_lifted, target.SortingOrder) = (target, InLight);
        if (Hand is not { } hand)
            return;
        hand.Node.SortingOrder = OverLight;
        hand.Point(target.Child("hint") ?? target, textKey);
    }

    /// <summary>Nothing is pointed at, and all may be seen.</summary>
    protected void Clear()
    {
        LeaveInDark();
        _darkness.Active = false;
    }

    private void LeaveInDark()
    {
        if (_lifted is { IsDestroyed: false })
            _lifted.SortingOrder = null;
        _lifted = null;
        if (Hand is not { } hand)
            return;
        hand.Hide();
        hand.Node.SortingOrder = null;
    }
}
