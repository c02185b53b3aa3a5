namespace Kestrune.Client.Features.Framework;

/// <summary>The main view of a feature.</summary>
public abstract class BaseLounge : BgViewBehaviour
{
    public abstract void Init(FeatureControllerBase controller);
}

/// <summary>
/// The main view of a feature, which hands the feature's controller to everything below it that is an
/// <see cref="ILoungeModuleReceiver{T}"/>.
/// </summary>
public abstract class BaseLounge<T> : BaseLounge
    where T : FeatureControllerBase
{
    protected T _controller { get; private set; } = null!;

    public sealed override void Init(FeatureControllerBase controller)
    {
        _controller = (T)controller;
        _controller.isInteractable = true;
        // The popup around it has parts of a lounge, too.
        var whole = Node.FindAbove<BgFeaturePopupBase>()?.Node ?? Node;
        ImageUtils.PopulateDynamicImages(whole, _controller.skin?.sprites);
        InjectRefrences(whole);
        OnNormalViewInjectReferencesFinish();
    }

    /// <summary>All views below know the controller now.</summary>
    protected virtual void OnNormalViewInjectReferencesFinish() { }

    /// <summary>Also for views that are made later.</summary>
    protected void InjectRefrences(Node view)
    {
        foreach (var module in view.FindAll<ILoungeModuleReceiver<T>>(includeInactive: true))
            module.SetModel(_controller);
    }
}

/// <summary>A part of a lounge that wants to know the feature's controller.</summary>
public interface ILoungeModuleReceiver<in T>
{
    void SetModel(T model);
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
