using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Shows a prize that was won, and pays it.</summary>
public interface IGoodsCollector
{
    /// <returns>Whether one waits, and is shown now.</returns>
    bool ShowPopup();

    IEnumerator CollectionRoutine();
}

/// <summary>Pays the prize of a tier.</summary>
public interface ITierCollector : IGoodsCollector;

/// <summary>Pays the prize of the plan.</summary>
public interface IPlanCollector : IGoodsCollector;

/// <summary>Base of what is laid over a lounge until the player has answered it: its goods, and one button.</summary>
public abstract class LoungeNotice<T> : LoungeModule<T>
    where T : FeatureControllerBase
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _button = null!;

    public bool isOn => _container.Active;

    protected Node goodsContainer => _goodsContainer;

    /// <summary>How near the greater prize is now, as "4/5". Only a great moment shows it.</summary>
    protected virtual string nearer => "";

    /// <summary>None beyond the last step, where all begins anew.</summary>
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
        // A button that waits for an answer comes back when there is none.
        Listen(controller.onInteractableChange, isFree => _button.Interactable = isFree);
    }

    protected abstract void OnClick();

    /// <summary>It comes into sight.</summary>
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

    /// <summary>Of a great moment only the goods stay, which fly now.</summary>
    protected void MakeRoom() => Moment?.Leave();

    /// <summary>The goods fly to where they are counted, and all else makes room.</summary>
    protected IEnumerator Pay(QuillmarGoodsList goods)
    {
        MakeRoom();
        return services.PayGoods(_goodsContainer, goods);
    }

    protected void Hide() => _container.Active = false;
}

/// <summary>
/// A prize that was won: shown as soon as the lounge is ready, asked for by the button, and delivered when the server has paid
/// it. The view is a <c>prize-notice</c>, or a <c>feature-won</c> for what is great.
/// </summary>
public abstract class PrizeNotice<T> : LoungeNotice<T>, IGoodsCollector
    where T : FeatureControllerBase
{
    /// <summary>Won, and not collected yet.</summary>
    protected abstract bool isWaiting { get; }

    protected abstract QuillmarGoodsList goods { get; }

    /// <summary>The skin's sound for it.</summary>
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
        Listen(controller.onLoungeReady, () => ShowPopup());
    }

    protected sealed override void OnClick() => Collect();

    /// <summary>Asks the server for it, and holds the lounge.</summary>
    protected abstract void Collect();

    protected void Show() => Show(sound, goods, place);
}
