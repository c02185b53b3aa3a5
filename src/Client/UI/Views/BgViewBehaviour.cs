namespace Kestrune.Client.UI;

/// <summary>
/// The base of screens, popups and most of their parts. <see cref="Init"/> runs once, <see cref="OnAdded"/> and <see
/// cref="OnRemoved"/> run each time that the view is shown and hidden. All subscriptions in <see cref="listeners"/> end
/// when the view is hidden.
/// </summary>
public abstract class BgViewBehaviour : Component, IBackButtonHandler
{
    private readonly Listeners _listeners = new();

    private bool _isInitialized;

    public bool isAddedToHierarchy { get; private set; }

    /// <summary>Whether the view is on the screen for the first time.</summary>
    public bool isFirstTimeAdded { get; private set; }

    public bool isDestroyed => IsDestroyed;

    /// <summary>Whether the view and everything above it is active.</summary>
    public bool isDisplayed => !IsDestroyed && Node.IsActiveInTree;

    /// <summary>The view's subscriptions, which end each time that the view is hidden.</summary>
    protected Listeners listeners => _listeners;

    /// <summary>Frees images that haven't been drawn for long. Several calls in one frame free them only once.</summary>
    public static void Clean() => UnusedAssets.Current.Unload();

    protected virtual void Init() { }

    protected virtual void OnAdded() { }

    protected virtual void OnRemoved() => RemoveListeners();

    protected virtual void RemoveListeners() => _listeners.Remove();

    /// <summary>Lets the view react to the back key. While a popup is open, this is called only for the foremost one.</summary>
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
