using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>The introduction to a feature: leads a new player through the lounge, step by step.</summary>
public interface ILoungeGuide
{
    /// <summary>Goes on to the next step, as if the player had clicked.</summary>
    /// <returns>Whether the introduction has gone on.</returns>
    bool TryGoOn() => false;

    /// <summary>Ends the introduction at once, because what it explains can't be done any more.</summary>
    void GiveWay();
}

/// <summary>
/// Base of introductions: the lounge is darkened except for one thing, at which a hand points. The steps are written as a
/// routine: <c>Show(button, "…"); yield return WaitForClick();</c>. While the player can't see that thing, because it is hidden or
/// something lies over it, the introduction is out of sight, too. The view is a <c>lounge-guide</c>; a text called
/// <c>continueText</c> in it says how to go on.
/// </summary>
public abstract class LoungeGuideView<T> : LoungeModule<T>, ILoungeGuide
    where T : FeatureControllerBase
{
    /// <summary>The sorting order of what lies above the dark.</summary>
    protected const int InLight = 1;

    private const int OverLight = 2;
    private const double FadeTime = 0.4;

    [FromView]
    private readonly Node _container = null!,
        _darkness = null!;

    [FromView(Optional = true)]
    private readonly Node? _continueText = null;

    private Routine? _routine;

    /// <summary>What the introduction shows; null between its steps, and while it shows a view of its own.</summary>
    private Node? _target;

    private Action _putBack = () => { };

    /// <summary>Whether the step ends as soon as the player presses Escape.</summary>
    private bool _isWaiting;

    /// <summary>Whether the introduction is under way, even if it is out of sight.</summary>
    public bool isActive { get; private set; }

    protected override bool Idle => _target == null || _container.Active == hand.isActive;

    private FeatureGuideView hand =>
        field ??= Node.FindAbove<BgFeaturePopupBase>()!.Node.Find<FeatureGuideView>(includeInactive: true)!;

    public bool TryGoOn()
    {
        if (!_container.Active || !_isWaiting)
            return false;
        _isWaiting = false;
        return true;
    }

    public void GiveWay() => End();

    protected override void OnModel()
    {
        _container.Active = _darkness.Active = false;
        AskForClick(false);
    }

    protected void Begin(IEnumerator steps)
    {
        _routine?.Stop();
        _routine = services.StartRoutine(steps);
    }

    protected void End()
    {
        _routine?.Stop();
        isActive = false;
        Clear();
    }

    /// <summary>
    /// Lifts a node out of the dark and explains it. The hand points at the node's middle, or at its child <c>hint</c>.
    /// </summary>
    protected void Show(Node target, string textKey, params object?[] arguments)
    {
        Darken();
        hand.Point(target.Child("hint") ?? target, textKey, arguments);
        _target = target;
        Lift(target);
    }

    /// <summary>Waits until the player clicks anywhere or presses Escape, or <paramref name="orUntil"/> is true.</summary>
    protected IEnumerator WaitForClick(Func<bool>? orUntil = null)
    {
        var clicks = Scene.System<Pointer>().Clicked;
        AskForClick(true);
        clicks.Add(OnClick);
        try
        {
            yield return Wait.Until(() => !_isWaiting || orUntil?.Invoke() == true);
        }
        finally
        {
            clicks.Remove(OnClick);
            AskForClick(false);
        }

        void OnClick(PointerEvent e)
        {
            // A double click would otherwise end two steps.
            if (e.Clicks != 2)
                TryGoOn();
        }
    }

    /// <summary>
    /// Waits like <see cref="WaitForClick"/>, and keeps the click from what the hand shows, which it would otherwise also press.
    /// </summary>
    protected IEnumerator WaitForClickAlone()
    {
        var shown = _target!;
        shown.Hittable = false;
        try
        {
            yield return WaitForClick();
        }
        finally
        {
            shown.Hittable = true;
        }
    }

    /// <summary>Waits until the player has done what the hand shows, or presses Escape.</summary>
    protected IEnumerator WaitFor(Func<bool> isDone)
    {
        _isWaiting = true;
        try
        {
            yield return Wait.Until(() => !_isWaiting || isDone());
        }
        finally
        {
            _isWaiting = false;
        }
    }

    /// <summary>Darkens the whole lounge, and hides the hand.</summary>
    protected void Darken()
    {
        isActive = true;
        PutBack();
        if (!_darkness.Active)
            FadeIn();
    }

    /// <summary>Makes the whole lounge bright again, and hides the hand.</summary>
    protected void Clear()
    {
        PutBack();
        _darkness.Active = false;
    }

    protected override void OnUpdate()
    {
        if (Idle)
            return;
        _container.Active = hand.isActive;
        if (_container.Active)
        {
            FadeIn();
            Lift(_target!);
        }
        else
            _putBack();
    }

    private void FadeIn()
    {
        _darkness.Active = true;
        _darkness.Tween().Fade(1, FadeTime, from: 0);
    }

    private void Lift(Node target)
    {
        _putBack = target.PullUIForFtue(InLight);
        _putBack += hand.Node.PullUIForFtue(OverLight);
    }

    private void PutBack()
    {
        _putBack();
        _target = null;
        hand.Hide();
        _container.Active = isActive;
    }

    private void AskForClick(bool isAsked)
    {
        _isWaiting = isAsked;
        _continueText?.Active = isAsked;
    }
}
