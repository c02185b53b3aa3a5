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
/// routine: <c>Show(button, "…"); yield return WaitForClick();</c>. The view is a <c>lounge-guide</c>; a text called
/// <c>continueText</c> in it says how to go on.
/// </summary>
public abstract class LoungeGuideView<T> : LoungeModule<T>, ILoungeGuide
    where T : FeatureControllerBase
{
    private const int InLight = 1;
    private const int OverLight = 2;
    private const double FadeTime = 0.4;

    [FromView]
    private readonly Node _container = null!,
        _darkness = null!;

    [FromView(Optional = true)]
    private readonly Node? _continueText = null;

    private Routine? _routine;
    private Action _putBack = () => { };
    private bool _isAskedForClick;

    public bool isActive => _container.IsActiveInTree;

    public bool TryGoOn()
    {
        if (!isActive || !_isAskedForClick)
            return false;
        _isAskedForClick = false;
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
        Clear();
        _container.Active = false;
    }

    /// <summary>
    /// Lifts a node out of the dark and explains it. The hand points at the node's middle, or at its child <c>hint</c>.
    /// </summary>
    protected void Show(Node target, string textKey, params object?[] arguments)
    {
        Darken();
        _putBack = target.PullUIForFtue(InLight);
        if (controller.GetSubView<FeatureGuideView>() is not { } hand)
            return;
        _putBack += hand.Node.PullUIForFtue(OverLight);
        _putBack += hand.Hide;
        hand.Point(target.Child("hint") ?? target, textKey, arguments);
    }

    /// <summary>Waits until the player clicks anywhere, or presses Escape.</summary>
    protected IEnumerator WaitForClick()
    {
        AskForClick(true);
        yield return FeatureUtils.WaitForClick(orUntil: () => !_isAskedForClick);
        AskForClick(false);
    }

    /// <summary>Shows a button, and waits until the player has pressed it or <paramref name="orUntil"/> is true.</summary>
    protected static IEnumerator WaitForClick(Button button, Func<bool>? orUntil = null)
    {
        var isClicked = false;
        button.OnClick.Add(GoOn);
        button.Node.Active = true;
        try
        {
            yield return Wait.Until(() => isClicked || orUntil?.Invoke() == true);
        }
        finally
        {
            button.OnClick.Remove(GoOn);
            button.Node.Active = false;
        }

        void GoOn() => isClicked = true;
    }

    /// <summary>Darkens the whole lounge, and hides the hand.</summary>
    protected void Darken()
    {
        _putBack();
        _putBack = () => { };
        if (_darkness.Active)
            return;
        _container.Active = _darkness.Active = true;
        _darkness.Tween().Fade(1, FadeTime, from: 0);
    }

    /// <summary>Makes the whole lounge bright again, and hides the hand.</summary>
    protected void Clear()
    {
        _putBack();
        _putBack = () => { };
        _darkness.Active = false;
    }

    private void AskForClick(bool isAsked)
    {
        _isAskedForClick = isAsked;
        _continueText?.Active = isAsked;
    }
}
