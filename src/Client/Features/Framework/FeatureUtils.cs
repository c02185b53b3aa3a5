namespace Kestrune.Client.Features.Framework;

/// <summary>Lifts things out of a view while the player shall see nothing else.</summary>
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
}
