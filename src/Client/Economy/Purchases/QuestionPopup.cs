namespace Kestrune.Client.Economy;

/// <summary>A popup that asks the player something during a purchase, such as how to pay.</summary>
public abstract class QuestionPopup<T> : BgPopupBase
{
    private const int Order = 110;

    private readonly Promise<T> _answer = new();
    private T _value;

    /// <param name="noAnswer">The answer when the question closes without one.</param>
    protected QuestionPopup(T noAnswer)
    {
        _value = noAnswer;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Shows the question, and resolves with the player's answer.</summary>
    public IPromise<T> Ask()
    {
        if (Bg.C.popups.activePopup is { isLeaving: false } below)
        {
            Bg.C.popups.OpenPopupOnTop(this, below.Node, Order, addCanvas: true);
            if (Node.Find<CloseButton>() is { } close)
            {
                close.button.OnClick.RemoveAll();
                close.button.OnClick.Add(OnCloseClick);
            }
            Node.Tween().Scale(1, 0.25, Ease.OutQuad, 0.85);
        }
        else
            Bg.C.popups.ShowPopup(this, false, false);
        return _answer;
    }

    public override void OnBackButtonClick() => Close();

    protected void Answer(T value)
    {
        _value = value;
        Close();
        Settle();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Settle();
    }

    private void Settle()
    {
        if (_answer.State == PromiseState.Pending)
            _answer.Resolve(_value);
    }
}
