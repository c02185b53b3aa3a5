/*
 * Runs the page on which the player picks a gift box. A click stores the box's index and informs
 * the controller; StartOpenGiftRoutine then opens that box and reveals the others, and
 * CollectGiftRoutine delivers the goods. Between these two, _isInGiftCollection holds back the
 * updates that would close the boxes again. Outside a gift, Fill redraws the page from the
 * controller's state.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The page with the gift boxes. The player opens one of them, and then sees what the others held.</summary>
public sealed class AlbumMainViewGiftView : BaseAlbumView, IAlbumMainViewGiftView
{
    private const float OpenGiftWaitDuration = 1.5f;
    private const float DelayAfterCollect = 0.5f;

    [FromView]
    private readonly Node _container = null!,
        _winUpToGoods = null!;

    [FromView]
    private readonly Label _chooseGiftText = null!,
        _fillMeterText = null!,
        _cooldownTextTimer = null!;

    [FromView]
    private readonly Node _cooldownContainer = null!;

    [FromView]
    private readonly ProgressBar _openGiftProgression = null!;

    [FromView]
    private readonly AlbumGiftBoxView[] _giftBoxViews = null!;

    /// <summary>
    /// Set by OnGiftSelect and read by both routines and by the reveal, so it must not change until
    /// the gift is collected.
    /// </summary>
    private int _clickedGiftBoxIndex;

    /// <summary>
    /// Whether a gift is being opened or collected. The boxes aren't reset meanwhile, even if the wait for the next gift ends.
    /// </summary>
    private bool _isInGiftCollection;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator StartOpenGiftRoutine(QuillmarGoodsList received, List<QuillmarGoodsList> remaining)
    {
        _isInGiftCollection = true;
        // An index without a box is logged and replaced by 0, so that the player still gets to see
        // the gift and can collect it.
        if (_clickedGiftBoxIndex < 0 || _clickedGiftBoxIndex >= _giftBoxViews.Length)
        {
            QuillmarLogger.Error($"StartOpenGiftRoutine: there is no gift box {_clickedGiftBoxIndex}");
            _clickedGiftBoxIndex = 0;
        }
        var chosen = _giftBoxViews[_clickedGiftBoxIndex];
        services.PlaySound("album_gift_click");
        Anim.Play("fade_out");
        chosen.OpenGift(received);
        yield return Wait.Seconds(OpenGiftWaitDuration);
        // Not waited for, so the collect button appears while the other boxes are still being
        // revealed.
        services.StartRoutine(RevealRemainingGoods(remaining));
        yield return chosen.ShowCollectButton();
    }

    public IEnumerator CollectGiftRoutine()
    {
        // The level bar fills while the goods are delivered. Without that view the gift is
        // collected all the same.
        if (controller.GetSubView<AlbumGiftLevelProgressBarView>() is { } bar)
            services.StartRoutine(bar.OnCollectBarFillRoutine());
        yield return _giftBoxViews[_clickedGiftBoxIndex].CollectRoutine(controller.TakeGift());
        yield return Wait.Seconds(DelayAfterCollect);
        // Released only after the delivery and the pause, since an earlier update would clear the
        // goods from the box.
        _isInGiftCollection = false;
    }

    protected override void OnModel()
    {
        for (var i = 0; i < _giftBoxViews.Length; i++)
            _giftBoxViews[i].Init(controller, i, OnGiftSelect, OnCollect);
        // A change of view redraws the page even during a gift and ends the hold, unlike the
        // guarded handlers below.
        ShowOn(UpdateView, controller.onViewChange);
        Listen(controller.onOpenGiftBalanceChanged, ShowStars);
        Listen(
            controller.onProgressAlbumChanged,
            () =>
            {
                if (!_isInGiftCollection)
                    UpdateView();
            }
        );
        Listen(controller.onOpenGiftCooldownTimerUpdate, ShowTime);
        Listen(
            controller.onOpenGiftCooldownTimerEnd,
            () =>
            {
                if (!_isInGiftCollection)
                    Fill(isCooling: false);
            }
        );
        UpdateView();
    }

    private void UpdateView()
    {
        _isInGiftCollection = false;
        var isShown = controller.currentViewState == eViewState.gift;
        // Checked before the container is switched on, so the sound plays when the page appears
        // and not on each later update.
        if (isShown && !_container.Active)
            services.PlaySound("album_gift_intro");
        _container.Active = isShown;
        if (isShown)
            Fill(controller.isGiftInCooldown);
    }

    private void Fill(bool isCooling)
    {
        Anim.Play("idle");
        _cooldownContainer.Active = isCooling;
        // One of three messages is visible: the cooldown, the call to choose a box, or the hint to
        // fill the meter. The cooldown takes precedence over the others.
        _chooseGiftText.Node.Active = controller.canOpenGift && !isCooling;
        _fillMeterText.Node.Active = !controller.canOpenGift && !isCooling;
        if (isCooling)
            ShowTime(controller.openGiftCooldownRemainingSeconds);
        if (controller.giftBestPrizeGoods is { } best)
            services.PopulateGoods(_winUpToGoods, best, "album gift best possible prize");
        ShowStars();
        foreach (var box in _giftBoxViews)
            box.UpdateView();
    }

    private void ShowStars()
    {
        // A threshold of at least 1 keeps the division below valid. Stars above the threshold are
        // cut off: with a threshold of 50, a balance of 70 shows 50/50 and a full bar, and a
        // balance of 20 shows 20/50 and 0.4.
        var threshold = Math.Max(1, controller.openGiftThreshold);
        var stars = Math.Min(controller.openGiftBalance, threshold);
        _openGiftProgression.SetValueAnimated((float)stars / threshold, 0.4f);
        _openGiftProgression.SetText($"{stars}/{threshold}");
    }

    private void ShowTime(int seconds) =>
        _cooldownTextTimer.Text = DateUtils.TimespanToDetailedLetters(TimeSpan.FromSeconds(seconds));

    private void OnGiftSelect(int index)
    {
        if (!controller.isInteractable)
            return;
        // Stored before the controller is told, because the opening that follows relies on it.
        _clickedGiftBoxIndex = index;
        controller.OnGiftClicked();
    }

    private void OnCollect()
    {
        // Blocks a second collection while the first is under way. The next UpdateView of the
        // boxes enables the buttons again.
        foreach (var box in _giftBoxViews)
            box.SetCollectButtonInteractable(false);
        controller.OnGiftCollectClicked();
    }

    private IEnumerator RevealRemainingGoods(List<QuillmarGoodsList> remaining)
    {
        // The unchosen boxes keep their order and take the remaining goods in turn. If box 1 of
        // three was chosen, box 0 gets the first goods and box 2 the second.
        var others = _giftBoxViews.Where((_, index) => index != _clickedGiftBoxIndex).ToList();
        // With too few goods nothing is revealed, rather than leaving some boxes closed. Surplus
        // goods are ignored by Zip.
        if (remaining.Count < others.Count)
        {
            QuillmarLogger.Error("RevealRemainingGoods: the remaining goods are too few for the boxes");
            yield break;
        }
        // Each reveal is waited for, so the boxes open one after another.
        foreach (var (box, goods) in others.Zip(remaining))
            yield return box.RevealGoodsRoutine(goods);
    }
}
