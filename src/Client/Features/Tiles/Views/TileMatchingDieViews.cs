/*
 * Shows the lucky die and lets the player change it. The button displays the controller's current
 * die and asks the controller to open the selection. While that is open, TileMatchingSelectDieView
 * keeps the marked die in its own field and tells each item whether it is the marked one. Only the
 * confirm button passes that choice to the controller; closing drops it. One zero-based index
 * serves as position among the items, key for the icon and value given to the controller.
 */
namespace Kestrune.Client.Features.Tiles;

/// <summary>The button that shows the player's lucky die, and lets the player choose another one.</summary>
public sealed class TileMatchingSelectDieButtonView
    : LoungeModule<BaseTileMatchingController>,
        ITileMatchingDieSelectButtonView
{
    [FromView]
    private readonly Picture _dieIcon = null!;

    protected override void OnModel()
    {
        Node.Get<Button>()!.OnClick.Add(controller.OpenSelectDieView);
        Listen(controller.onDieSelectionChanged, UpdateSprite);
        Listen(controller.onPlanChanged, UpdateSprite);
        UpdateSprite();
    }

    private void UpdateSprite() =>
        _dieIcon.Sprite = controller.GetDieSelectionIconSprite(controller.currentSelectedDieIndex);
}

/// <summary>One of the dice from which the player chooses the lucky one.</summary>
public sealed class TileMatchingSelectDieItemView : Component
{
    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Button _btn = null!;

    private bool _isSelected;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(Sprite? icon, Action onClick)
    {
        _icon.Sprite = icon;
        _btn.OnClick.Add(onClick);
        Anim.KeepStateOnDisable(true);
    }

    public void UpdateView(bool isSelected, bool initialize)
    {
        // Only an item whose state really changes plays a transition. When the mark moves from die
        // 2 to die 4, those two animate and the others stay in their idle state.
        var isChanged = _isSelected != isSelected && !initialize;
        _isSelected = isSelected;
        // The animator needs states with all four combined names, such as
        // "transition_to_selected_on" and "selected_idle_off".
        Anim.Play((isChanged ? "transition_to_selected_" : "selected_idle_") + (isSelected ? "on" : "off"));
    }
}

/// <summary>Lets the player choose the lucky die, which brings draws in games.</summary>
public sealed class TileMatchingSelectDieView : LoungeModule<BaseTileMatchingController>, ITileMatchingDieSelectionView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _getCurrencyWhenYourDieText = null!;

    [FromView]
    private readonly TileMatchingSelectDieItemView[] _dieSelectionItemViews = null!;

    [FromView]
    private readonly Button _confirmBtn = null!,
        _closeBtn = null!;

    /// <summary>
    /// The die marked on screen, which can differ from the controller's until the player confirms.
    /// </summary>
    private int _currentSelectedIndex;

    public eSecondryViewState viewState => eSecondryViewState.dieSelection;

    public bool isActive => _container.Active;

    public void Open()
    {
        _container.Active = true;
        // Starts from the controller's die, since an earlier visit may have been closed with
        // another one marked. Initializing skips the transitions.
        Select(controller.currentSelectedDieIndex, initialize: true);
        Node.Get<Animator>()!.Play("enter");
    }

    /// <summary>Closes the view, and leaves the lucky die as it was.</summary>
    public void HandleBackClick() => _container.Active = false;

    protected override void OnModel()
    {
        _container.Active = false;
        services.LocaliseText(
            _getCurrencyWhenYourDieText,
            "TileMatching die selection get currency when die is rolled",
            controller.iconTag
        );
        for (var i = 0; i < _dieSelectionItemViews.Length; i++)
        {
            // Each click handler needs its own copy: a for loop has a single i, which would equal
            // the array's length by the time of a click.
            var index = i;
            _dieSelectionItemViews[i].Init(controller.GetDieSelectionIconSprite(i), () => OnDieSelectionClick(index));
        }
        _closeBtn.OnClick.Add(HandleBackClick);
        _confirmBtn.OnClick.Add(() =>
        {
            controller.ChangeSelectedDieIndex(_currentSelectedIndex);
            _container.Active = false;
        });
    }

    private void OnDieSelectionClick(int index)
    {
        // A click on the die that is already marked makes no sound and restarts no animation.
        if (index == _currentSelectedIndex)
            return;
        services.PlaySound(TileMatchingLounge.SOUND_LUCKY_DIE_CLICK);
        Select(index, initialize: false);
    }

    private void Select(int index, bool initialize)
    {
        _currentSelectedIndex = index;
        for (var i = 0; i < _dieSelectionItemViews.Length; i++)
            _dieSelectionItemViews[i].UpdateView(i == index, initialize);
    }
}
