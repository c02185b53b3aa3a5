/*
 * Keeps the joker button in step with the album: events about inventory, progress, conversion,
 * selection and page changes all rerun UpdateView, which reads everything anew from the
 * controller. The timer has its own event and changes only the text, through the same ShowTime
 * that UpdateView uses.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The button to the jokers, with their number and the time until the first of them expires.</summary>
public sealed class AlbumJokerButtonView : BaseAlbumView
{
    private const int MAX_INDICATOR_NUMBER = 99;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _indicatorText = null!,
        _timerText = null!;

    [FromView]
    private readonly Button _btn = null!;

    /// <summary>The button, to which new jokers fly.</summary>
    public Button button => _btn;

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnModel()
    {
        Anim.KeepsState = true;
        _btn.OnClick.Add(controller.OpenMainViewJokerView);
        ShowOn(
            UpdateView,
            controller.onPacksInventoryChanged,
            controller.onProgressAlbumChanged,
            controller.onJokerConversionEnd,
            controller.onJokerSelectionStateChange,
            controller.onViewChange
        );
        Listen(controller.onNearestEndingJokerTimerUpdate, ShowTime);
        UpdateView();
    }

    private void UpdateView()
    {
        // An inactive album counts as having no jokers, whatever hasJoker says, and its button
        // can't be clicked.
        var isActive = controller.currentAlbumIsActiveAndNotReactivated;
        var hasJoker = isActive && controller.hasJoker;
        _btn.Interactable = isActive;
        _container.Active = !isChoosingCard;
        Anim.Set("isOn", hasJoker);
        // Without jokers the number and time keep their last texts, and only the animator's "isOn"
        // changes.
        if (!hasJoker)
            return;
        // Passes 99 as the maximum, so the formatter knows from which amount on the exact number
        // isn't needed.
        _indicatorText.Text = Currency.FormatNumber_Max(controller.jokerPacksAmount, MAX_INDICATOR_NUMBER);
        ShowTime(controller.nearestEndingJokerRemainingSeconds);
    }

    private void ShowTime(int seconds) =>
        _timerText.Text = DateUtils.TimespanToDetailedLetters(TimeSpan.FromSeconds(seconds));
}
