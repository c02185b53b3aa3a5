/*
 * Keeps the gift button in step with the album: its star count, its cooldown timer and its
 * animation. Signals lead to UpdateView, which sets what is visible and starts ShowBalance for the
 * number. ShowBalance compares the balance with the last one shown, so that it counts up only for
 * a real change. Apart from that, a tooltip about the kept stars is shown when the controller asks
 * for it after a reactivation.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>The button to the gift boxes. It shows the player's stars and the time until the next gift.</summary>
public sealed class AlbumGiftButtonView : BaseAlbumView
{
    private const float CountNumberDuration = 1.5f;
    private const float JokerConversionDelay = 1;
    private const float PreShowTooltipDelay = 1;
    /// <summary>
    /// The longest time for the tooltip, which goes sooner if the player leaves the album page.
    /// </summary>
    private const float TooltipShownDuration = 7;

    [FromView]
    private readonly Node _container = null!,
        _progressContainer = null!,
        _reactivationTooltipContainer = null!;

    [FromView]
    private readonly Label _progressText = null!,
        _timerText = null!;

    [FromView]
    private readonly Button _btn = null!;

    /// <summary>
    /// The balance last handed to the label. It is the starting number of the next count and tells
    /// repeated reports apart from new ones.
    /// </summary>
    private int _lastOpenGiftBalance;

    /// <summary>The place of the gift button in the scene, to which double cards fly.</summary>
    public SKPoint position => _btn.Node.WorldCenter;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>Shows how the stars of a converted joker arrive in the gift box.</summary>
    public IEnumerator JokerGiftConversionRoutine()
    {
        Anim.Play("gift_joker_conversion", 1);
        yield return Wait.Seconds(JokerConversionDelay);
        yield return ShowBalance(animate: true);
    }

    protected override void OnModel()
    {
        Anim.KeepsState = true;
        _reactivationTooltipContainer.Active = false;
        _btn.OnClick.Add(controller.OpenMainViewGiftView);
        ShowOn(
            () => UpdateView(animate: false),
            controller.onProgressAlbumChanged,
            controller.onJokerSelectionStateChange,
            controller.onViewChange,
            controller.onOpenGiftCooldownTimerEnd,
            controller.onPlanTimerEnd
        );
        // These two signals can bring new stars, so the number is counted up, while the signals
        // above set it directly.
        Listen(controller.onPackOpenEnd, () => UpdateView(animate: true));
        Listen(controller.onOpenGiftBalanceChanged, () => UpdateView(animate: true));
        Listen(controller.onOpenGiftCooldownTimerUpdate, ShowTime);
        // Checked on opening and again on progress, as another album may begin while the lounge is
        // open. The controller's flag decides whether anything is shown.
        Listen(controller.onLoungeReady, TryShowReactivationFtue);
        Listen(controller.onProgressAlbumChanged, TryShowReactivationFtue);
        // Also records the present balance, so that the first animated count starts there and not
        // at 0.
        UpdateView(animate: false);
    }

    private void UpdateView(bool animate)
    {
        var isActive = controller.currentAlbumIsActiveAndNotReactivated;
        var isCooling = isActive && controller.openGiftCooldownRemainingSeconds > 0;
        _btn.Interactable = isActive;
        _container.Active = !isChoosingCard;
        _progressContainer.Active = isActive;
        _timerText.Node.Active = isCooling;
        Anim.Set("isOn", isActive && controller.canOpenGift);
        if (isCooling)
            ShowTime(controller.openGiftCooldownRemainingSeconds);
        // For an inactive album the number is hidden, and the recorded balance stays as it was.
        if (isActive)
            services.StartRoutine(ShowBalance(animate));
    }

    private IEnumerator ShowBalance(bool animate)
    {
        var balance = controller.openGiftBalance;
        // Several replies may report the same balance, which must be counted up only once.
        if (animate && balance == _lastOpenGiftBalance)
            yield break;
        var before = _lastOpenGiftBalance;
        // Stored before the wait below, so that a report arriving during the count finds it. If
        // the balance goes from 40 to 55, the first report counts up and a second report of 55
        // ends at the test above.
        _lastOpenGiftBalance = balance;
        if (!animate)
        {
            _progressText.Text = $"{balance}";
            yield break;
        }
        Anim.Play("stars_arrive", 1);
        services.CountNumbers(_progressText, before, balance, CountNumberDuration, "", "");
        // Holds the caller until the number has arrived, which lets JokerGiftConversionRoutine end
        // together with the count.
        yield return Wait.Seconds(CountNumberDuration);
    }

    private void ShowTime(int seconds) =>
        _timerText.Text = DateUtils.TimespanToDetailedLetters(TimeSpan.FromSeconds(seconds));

    /// <summary>Explains once that the stars are still there after another album has begun.</summary>
    private void TryShowReactivationFtue()
    {
        if (!controller.needToShowReactivationFtue)
            return;
        // Marked before the balance is checked, so a player without stars uses up the hint as
        // well, though no tooltip appears.
        controller.MarkReactivationFtueShown();
        if (controller.openGiftBalance > 0)
            services.StartRoutine(ShowReactivationTooltip());
    }

    private IEnumerator ShowReactivationTooltip()
    {
        yield return Wait.Seconds(PreShowTooltipDelay);
        _reactivationTooltipContainer.Active = true;
        Anim.Play("gift_reactivate", 1);
        // Other pages would cut the tooltip off.
        yield return Wait.Until(() => controller.currentViewState != eViewState.album, TooltipShownDuration);
        _reactivationTooltipContainer.Active = false;
    }
}
