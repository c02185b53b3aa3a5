using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Helps introductions to lift a view above the darkened lounge, and to wait for a click.</summary>
public static class FeatureUtils
{
    /// <summary>A sorting order above everything in the window but the messages of lounges and the waiting sign.</summary>
    public const int MAX_LAYER_MINUS_ONE = 32766;

    /// <returns>An action that restores the view's sorting order; it may be called more than once.</returns>
    public static Action PullUIForFtue(this Node view, int sortingOrder = MAX_LAYER_MINUS_ONE)
    {
        var before = view.SortingOrder;
        view.SortingOrder = sortingOrder;
        return () =>
        {
            if (!view.IsDestroyed)
                view.SortingOrder = before;
        };
    }

    /// <summary>
    /// Lifts a view above the others until its button is clicked, or the returned action is called. The button keeps its usual
    /// effect.
    /// </summary>
    public static Action PullUIForFtueAndRegisterBtnAction(
        this Node view,
        Button? button,
        Action onClick,
        int sortingOrder = MAX_LAYER_MINUS_ONE
    )
    {
        var putBack = view.PullUIForFtue(sortingOrder);
        button?.OnClick.Add(Click);
        return Undo;

        void Undo()
        {
            putBack();
            button?.OnClick.Remove(Click);
        }

        void Click()
        {
            Undo();
            onClick();
        }
    }

    /// <summary>Waits until the player clicks anywhere, a condition holds, or a number of seconds has passed.</summary>
    public static IEnumerator WaitForClick(double most = double.PositiveInfinity, Func<bool>? orUntil = null)
    {
        var clicks = Scene.Current.System<Pointer>().Clicked;
        var isClicked = false;
        clicks.Add(OnClick);
        try
        {
            yield return Wait.Until(() => isClicked || orUntil?.Invoke() == true, most);
        }
        finally
        {
            clicks.Remove(OnClick);
        }

        void OnClick(PointerEvent e) => isClicked = true;
    }
}
