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

    /// <summary>Whether an error has hidden the notice, so that it doesn't come back with the answer that follows the error.</summary>
    private bool _isPutOff;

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
            _button.Interactable = false;
            OnClick();
        });
        // The button would otherwise stay disabled when its request gets no answer.
        Listen(controller.onInteractableChange, isFree => _button.Interactable = isFree);
    }

    protected abstract void OnClick();

    /// <summary>Called each time the notice is shown, before its goods appear.</summary>
    protected virtual void OnShow() { }

    protected void Show(string sound, QuillmarGoodsList? goods = null, eGoodsPrize place = eGoodsPrize.tierCollection)
    {
        _container.Active = true;
        _button.Interactable = true;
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
    /// Lets errors hide the notice, which covers the lounge's close button. Otherwise the player couldn't leave while the server
    /// doesn't pay the prize.
    /// </summary>
    protected void HideOnErrors() =>
        Listen(
            controller.onErrorMessage,
            _ =>
            {
                _isPutOff |= isOn;
                Hide();
            }
        );

    /// <summary>
    /// Calls <paramref name="show"/> each time the lounge is ready, except for the first time after an error has hidden the notice.
    /// </summary>
    protected void ShowWhenReady(Action show) =>
        Listen(
            controller.onLoungeReady,
            () =>
            {
                if (!_isPutOff)
                    show();
                _isPutOff = false;
            }
        );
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
        if (isWaiting)
            Show();
        else
            Hide();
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
        ShowWhenReady(() => ShowPopup());
    }

    protected sealed override void OnClick() => Collect();

    /// <summary>Asks the server for the prize, and holds the lounge meanwhile.</summary>
    protected abstract void Collect();

    protected void Show() => Show(sound, goods, place);
}
