using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The main view of a feature, called its lounge: hands the feature's controller to every <see cref="ILoungeModule"/> in the
/// popup.
/// </summary>
public class BaseLounge : BgViewBehaviour
{
    private FeatureControllerBase _feature = null!;

    protected FeatureControllerBase feature => _feature;

    public virtual void Init(FeatureControllerBase controller)
    {
        _feature = controller;
        _feature.Free();
        // Some parts of the lounge lie outside it, in the popup.
        var whole = Node.FindAbove<BgFeaturePopupBase>()?.Node ?? Node;
        ImageUtils.PopulateDynamicImages(whole, _feature.skin?.sprites);
        InjectRefrences(whole);
        OnNormalViewInjectReferencesFinish();
    }

    /// <summary>
    /// Called when all parts of the lounge know the controller. By default, lets the parts enter, now and whenever the plan has
    /// changed.
    /// </summary>
    protected virtual void OnNormalViewInjectReferencesFinish()
    {
        _feature.loungeListeners.Add(_feature.onPlanChanged, EnterViews);
        EnterViews();
    }

    /// <summary>Hands the controller to all parts of the lounge below a view, also to hidden ones.</summary>
    protected void InjectRefrences(Node view)
    {
        foreach (var module in view.FindAll<ILoungeModule>(includeInactive: true))
            module.SetFeature(_feature);
    }

    private void EnterViews() => _feature.baseFeature.StartRoutine(Enter());

    private IEnumerator Enter()
    {
        var curtain = Node.Find<TransitionScreenView>();
        // Clicks go through the curtain, and would meet what the player can't see yet.
        using (curtain is { isInside: true } ? _feature.Hold("the curtain") : null)
        {
            yield return _feature.WaitUntilShown();
            if (curtain != null)
                yield return curtain.TransitionToIdleOff();
        }
        _feature.onLoungeReady.Raise();
    }
}

/// <summary>Base of lounges that need the members of their own feature's controller.</summary>
public abstract class BaseLounge<T> : BaseLounge
    where T : FeatureControllerBase
{
    protected T _controller => (T)feature;
}

/// <summary>A part of a lounge, which gets the feature's controller when the lounge opens.</summary>
public interface ILoungeModule
{
    void SetFeature(FeatureControllerBase feature);
}

/// <summary>A part of a lounge that needs the members of its own feature's controller.</summary>
public interface ILoungeModuleReceiver<in T> : ILoungeModule
    where T : FeatureControllerBase
{
    void SetModel(T model);

    void ILoungeModule.SetFeature(FeatureControllerBase feature) => SetModel((T)feature);
}

/// <summary>Base of the parts of a lounge. Its listeners are removed when the lounge closes.</summary>
public abstract class LoungeModule<T> : Component, ILoungeModuleReceiver<T>
    where T : FeatureControllerBase
{
    protected T controller { get; private set; } = null!;

    protected IBaseFeature services => controller.baseFeature;

    public void SetModel(T model)
    {
        controller = model;
        OnModel();
    }

    /// <summary>Called when the controller is known, to listen to its signals and to show the present state.</summary>
    protected abstract void OnModel();

    protected void Listen(Signal signal, Action listener) =>
        controller.loungeListeners.Add(
            signal,
            () =>
            {
                if (!IsDestroyed)
                    listener();
            }
        );

    protected void Listen<TValue>(Signal<TValue> signal, Action<TValue> listener) =>
        controller.loungeListeners.Add(
            signal,
            value =>
            {
                if (!IsDestroyed)
                    listener(value);
            }
        );
}
