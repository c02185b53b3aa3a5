namespace Kestrune.Client.UI;

/// <summary>
/// Base of everything that is shown. <see cref="Init"/> runs once; <see cref="OnAdded"/> and <see cref="OnRemoved"/> each
/// time the view comes and goes. What it listens to through <see cref="listeners"/> ends whenever it goes.
/// </summary>
public abstract class BgViewBehaviour : Component, IBackButtonHandler
{
    private readonly Listeners _listeners = new();

    private bool _isInitialized;

    public bool isAddedToHierarchy { get; private set; }

    /// <summary>True during the first <see cref="OnAdded"/> only.</summary>
    public bool isFirstTimeAdded { get; private set; }

    public bool isDestroyed => IsDestroyed;

    /// <summary>On screen: active, and so is all above it.</summary>
    public bool isDisplayed => !IsDestroyed && Node.IsActiveInTree;

    /// <summary>Subscriptions that end each time the view goes.</summary>
    protected Listeners listeners => _listeners;

    /// <summary>Lets go of pictures that nobody shows any more, once for all views that ended lately.</summary>
    public static void Clean() => UnusedAssets.Current.Unload();

    protected virtual void Init() { }

    protected virtual void OnAdded() { }

    protected virtual void OnRemoved() => RemoveListeners();

    protected virtual void RemoveListeners() => _listeners.Remove();

    /// <summary>The key that leads back was pressed while this is the foremost thing.</summary>
    public virtual void OnBackButtonClick() { }

    protected sealed override void OnStart()
    {
        _isInitialized = true;
        Init();
        isAddedToHierarchy = true;
        isFirstTimeAdded = true;
        OnAdded();
    }

    protected sealed override void OnEnable()
    {
        if (!_isInitialized)
            return;
        isAddedToHierarchy = true;
        isFirstTimeAdded = false;
        OnAdded();
    }

    protected sealed override void OnDisable()
    {
        if (!isAddedToHierarchy)
            return;
        isAddedToHierarchy = false;
        OnRemoved();
    }

    protected override void OnDestroy() => Clean();
}
