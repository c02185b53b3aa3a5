using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Small things that first steps need: the player sees one thing only, and leads on by himself.</summary>
public static class FeatureUtils
{
    /// <summary>Above everything else in the window.</summary>
    public const int MAX_LAYER_MINUS_ONE = 32766;

    /// <returns>Puts it back; more than once does no harm.</returns>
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

    /// <summary>The same until a button of it is clicked, which also does what it always does.</summary>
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

    /// <summary>Ends with the next click, wherever it goes, after so many seconds, or once something else is the case.</summary>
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
