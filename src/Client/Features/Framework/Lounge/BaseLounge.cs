using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The main view of a feature: hands the feature's controller to every <see cref="ILoungeModule"/> around it. When another plan or
/// tier was laid out, the curtain rises, and everything may enter.
/// </summary>
public class BaseLounge : BgViewBehaviour
{
    private FeatureControllerBase _feature = null!;

    protected FeatureControllerBase feature => _feature;

    public virtual void Init(FeatureControllerBase controller)
    {
        _feature = controller;
        _feature.Free();
        // The popup around it has parts of a lounge, too.
        var whole = Node.FindAbove<BgFeaturePopupBase>()?.Node ?? Node;
        ImageUtils.PopulateDynamicImages(whole, _feature.skin?.sprites);
        InjectRefrences(whole);
        OnNormalViewInjectReferencesFinish();
    }

    /// <summary>All views below know the controller now.</summary>
    protected virtual void OnNormalViewInjectReferencesFinish()
    {
        _feature.loungeListeners.Add(_feature.onPlanChanged, EnterViews);
        EnterViews();
    }

    /// <summary>Also for views that are made later.</summary>
    protected void InjectRefrences(Node view)
    {
        foreach (var module in view.FindAll<ILoungeModule>(includeInactive: true))
            module.SetFeature(_feature);
    }

    private void EnterViews() => _feature.baseFeature.StartRoutine(Enter());

    private IEnumerator Enter()
    {
        // The popup grows first.
        yield return null;
        if (Node.Find<TransitionScreenView>() is { } curtain)
            yield return curtain.TransitionToIdleOff();
        _feature.onLoungeReady.Raise();
    }
}

/// <summary>A lounge that does more than its parts.</summary>
public abstract class BaseLounge<T> : BaseLounge
    where T : FeatureControllerBase
{
    protected T _controller => (T)feature;
}

/// <summary>A part of a lounge, which gets to know the feature when the lounge opens.</summary>
public interface ILoungeModule
{
    void SetFeature(FeatureControllerBase feature);
}

/// <summary>A part of a lounge that wants to know the feature's own controller.</summary>
public interface ILoungeModuleReceiver<in T> : ILoungeModule
    where T : FeatureControllerBase
{
    void SetModel(T model);

    void ILoungeModule.SetFeature(FeatureControllerBase feature) => SetModel((T)feature);
}

/// <summary>Base of the parts of a lounge. What they listen to ends with the lounge.</summary>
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

    /// <summary>Listens to the controller, and shows how things stand.</summary>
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
