using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>A view that shows a prize that was won, and lets its goods fly to where they are counted.</summary>
public interface IGoodsCollector
{
    /// <returns>Whether a prize waits, and is shown now.</returns>
    bool ShowPopup();

    IEnumerator CollectionRoutine();
}

/// <summary>A view that shows and pays the prize of a tier.</summary>
public interface ITierCollector : IGoodsCollector;

/// <summary>A view that shows and pays the prize of the plan.</summary>
public interface IPlanCollector : IGoodsCollector;

/// <summary>Base of notices over a lounge that the player has to answer: they have one button, and can show goods.</summary>
public abstract class LoungeNotice<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _button = null!;

    /// <summary>Whether the player has pressed the button since the notice has appeared.</summary>
    private bool _isAnswered;

    public bool isOn => _container.Active;

    protected Node goodsContainer => _goodsContainer;

    /// <summary>
    /// A text beside the prize, such as the progress "4/5" towards a greater one; empty for none. Only a
    /// <see cref="GreatMoment"/> shows it.
    /// </summary>
    protected virtual string nearer => "";

    /// <summary>
    /// Writes a progress such as "4/5"; an empty text when <paramref name="done"/> is greater than <paramref name="all"/>.
    /// </summary>
    protected static string Steps(int done, int all) => done <= all ? $"{done}/{all}" : "";

    private GreatMoment? Moment => _container.Get<GreatMoment>();

    protected override void OnModel()
    {
        Hide();
        _button.OnClick.Add(() =>
        {
            (_button.Interactable, _isAnswered) = (false, true);
            OnClick();
        });
        // The button would otherwise stay disabled when its request gets no answer.
        Listen(controller.onInteractableChange, isFree => _button.Interactable = isFree);
        Listen(controller.onErrorMessage, OnError);
    }

    protected abstract void OnClick();

    /// <summary>Called each time the notice is shown, before its goods appear.</summary>
    protected virtual void OnShow() { }

    protected void Show(string sound, QuillmarGoodsList? goods = null, eGoodsPrize place = eGoodsPrize.tierCollection)
    {
        _container.Active = _button.Interactable = true;
        _isAnswered = false;
        services.PlaySound(sound);
        OnShow();
        if (Moment is { } moment)
        {
            moment.Show(goods ?? new(), nearer);
            return;
        }
        if (goods != null)
            services.PopulateGoods(_goodsContainer, goods, place);
        Node.Get<Animator>()?.Play("enter");
    }

    /// <summary>Hides everything but the goods, if the notice is a <see cref="GreatMoment"/>.</summary>
    protected void MakeRoom() => Moment?.Leave();

    /// <summary>Lets the goods fly to where they are counted, and ends when they are there.</summary>
    protected IEnumerator Pay(QuillmarGoodsList goods)
    {
        MakeRoom();
        return services.PayGoods(_goodsContainer, goods);
    }

    protected void Hide() => _container.Active = false;

    /// <summary>
    /// Leads the player out of the lounge if the server doesn't pay the prize, since the notice covers the lounge's close button. The
    /// prize waits in the lounge when the player comes back.
    /// </summary>
    private void OnError((string Code, string Error) error)
    {
        if (isOn && _isAnswered)
            controller.ShowErrorMessage(error.Code, error.Error);
    }
}

/// <summary>
/// Shows a prize that the player has won, once the lounge is ready. The button asks the server for the prize, whose goods then
/// fly to where they are counted. The view is mostly a <c>feature-won</c>.
/// </summary>
public abstract class PrizeNotice<T> : LoungeNotice<T>, IGoodsCollector
    where T : FeatureControllerBase
{
    /// <summary>Whether the player can collect the prize now.</summary>
    protected abstract bool isWaiting { get; }

    protected abstract QuillmarGoodsList goods { get; }

    /// <summary>The name of the sound with which the notice appears.</summary>
    protected virtual string sound => "prize collection screen";

    protected virtual eGoodsPrize place => eGoodsPrize.tierCollection;

    public bool ShowPopup()
    {
        if (!isWaiting)
            Hide();
        else if (!isOn)
            Show();
        return isOn;
    }

    public IEnumerator CollectionRoutine()
    {
        yield return Pay(goods);
        Hide();
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, () => ShowPopup());
    }

    protected sealed override void OnClick() => Collect();

    /// <summary>Asks the server for the prize, and holds the lounge meanwhile.</summary>
    protected abstract void Collect();

    protected void Show() => Show(sound, goods, place);

    /// <summary>Shows the prize when the player has read the amounts of the last one, which would otherwise lie over it.</summary>
    protected void ShowNext() => services.StartRoutine(WaitAndShow());

    private IEnumerator WaitAndShow()
    {
        // The server would refuse anything but the request for the prize.
        using var show = controller.Hold("the next prize");
        yield return PrizeAmount.WaitUntilRead();
        ShowPopup();
    }
}
