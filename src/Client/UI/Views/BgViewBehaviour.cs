namespace Kestrune.Client.UI;

/// <summary>
/// The base of screens, popups and most of their parts. <see cref="Init"/> runs once, <see cref="OnAdded"/> and <see
/// cref="OnRemoved"/> run each time that the view is shown and hidden. All subscriptions in <see cref="listeners"/> end when it
/// is hidden.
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

    /// <summary>
    /// Frees the images that haven't been drawn for long. Views that end in the same frame cause only one run.
    /// </summary>
    public static void Clean() => UnusedAssets.Current.Unload();

    protected virtual void Init() { }

    protected virtual void OnAdded() { }

    protected virtual void OnRemoved() => RemoveListeners();

    protected virtual void RemoveListeners() => _listeners.Remove();

    /// <summary>
    /// Called when the back key was pressed: for the foremost popup, or for all views that are shown when there is no popup. A
    /// press that has closed an <see cref="ILaidOver"/> ends there.
    /// </summary>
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
