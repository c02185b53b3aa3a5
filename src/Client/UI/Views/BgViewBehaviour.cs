namespace Kestrune.Client.UI;

/// <summary>
/// The base of everything that is shown. <see cref="Init"/> runs once, <see cref="OnAdded"/> and <see cref="OnRemoved"/> each
/// time the view comes and goes. All subscriptions in <see cref="listeners"/> end when it goes.
/// </summary>
public abstract class BgViewBehaviour : Component, IBackButtonHandler
{
    private readonly Listeners _listeners = new();

    private bool _isInitialized;

    public bool isAddedToHierarchy { get; private set; }

    /// <summary>Whether this is the first <see cref="OnAdded"/>.</summary>
    public bool isFirstTimeAdded { get; private set; }

    public bool isDestroyed => IsDestroyed;

    /// <summary>Whether the view and everything above it is active.</summary>
    public bool isDisplayed => !IsDestroyed && Node.IsActiveInTree;

    /// <summary>The view's subscriptions, which end each time it goes.</summary>
    protected Listeners listeners => _listeners;

    /// <summary>Frees the pictures that no view shows any more, once for all views that have ended lately.</summary>
    public static void Clean() => UnusedAssets.Current.Unload();

    protected virtual void Init() { }

    protected virtual void OnAdded() { }

    protected virtual void OnRemoved() => RemoveListeners();

    protected virtual void RemoveListeners() => _listeners.Remove();

    /// <summary>Called when the back key was pressed, while this is the foremost view.</summary>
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
