/*
 * Keeps two buttons and a pack count in step with the album controller. OnModel wires the clicks
 * once and hands UpdateView to the controller's events, then calls it for the first display.
 * UpdateView derives everything afresh from the controller, so the order of the events doesn't
 * matter.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The button to the packs, which shows how many wait there.</summary>
public sealed class AlbumPacksButtonView : BaseAlbumView
{
    private const int MAX_INDICATOR_NUMBER = 99;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _indicatorText = null!;

    [FromView]
    private readonly Button _btn = null!,
        _noneBtn = null!;

    /// <summary>The button, at which the introduction points.</summary>
    public Button button => _btn;

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnModel()
    {
        Anim.KeepsState = true;
        _btn.OnClick.Add(controller.OpenMainViewPacksInventoryView);
        _noneBtn.OnClick.Add(controller.TellOfNoPacks);
        ShowOn(
            UpdateView,
            controller.onPacksInventoryChanged,
            controller.onPackOpenStart,
            controller.onPackOpenEnd,
            controller.onPlanTimerEnd,
            controller.onJokerConversionEnd,
            controller.onJokerSelectionStateChange,
            controller.onViewChange
        );
        UpdateView();
    }

    private void UpdateView()
    {
        var isActive = controller.currentAlbumIsActiveAndNotReactivated;
        var hasPacks = isActive && controller.totalPacks > 0;
        _btn.Interactable = isActive;
        // Neither button looks at the pack count: in an active album with 0 packs, _btn stays
        // interactable too, and only isOn changes.
        _noneBtn.Interactable = isActive && !controller.isAlbumCompleteOrAwarded;
        _container.Active = !isChoosingCard;
        Anim.Set("isOn", hasPacks);
        // Without packs the label keeps its last number.
        if (hasPacks)
            _indicatorText.Text = Currency.FormatNumber_Max(controller.totalPacks, MAX_INDICATOR_NUMBER);
    }
}
