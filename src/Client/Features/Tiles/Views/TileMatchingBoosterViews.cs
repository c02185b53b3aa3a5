/*
 * Covers three parts of the booster display: the overlay shown while the hammer is in use, the
 * picture that flies a booster to its button, and the bar that booster tiles fill. When the bar is
 * full, FillComplete fills it on screen, has the delivery view carry the booster from the bar's
 * icon to the matching button, and then redraws the bar from the controller. The views hold no
 * balances of their own: they read them from the controller or get them as arguments, and find
 * each other through its GetSubView.
 */
using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// Shown while the player chooses a tile for the hammer. A click on the darkness around the tiles puts the hammer away.
/// </summary>
public sealed class TileMatchingActiveHammerBoosterView
    : LoungeModule<BaseTileMatchingController>,
        IActiveHammerBoosterView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _darkness = null!;

    [FromView]
    private readonly Label _boosterNameText = null!,
        _ctaText = null!;

    public eSecondryViewState viewState => eSecondryViewState.activeHammer;

    /// <summary>
    /// The container's own active flag is the only record of whether the overlay is open, so Show
    /// and Hide have no second flag to keep in step.
    /// </summary>
    public bool isActive => _container.Active;

    public void Show() => _container.Active = true;

    public void Hide() => _container.Active = false;

    public void HandleBackClick() => controller.DisableHammerView();

    protected override void OnModel()
    {
        Hide();
        services.LocaliseText(_boosterNameText, "TileMatching hammer active view name");
        services.LocaliseText(_ctaText, "TileMatching hammer active view cta");
        _darkness.OnClick.Add(() =>
        {
            // Clicks on the darkness are ignored while the controller isn't interactable;
            // HandleBackClick has no such condition.
            if (controller.isInteractable)
                controller.DisableHammerView();
        });
    }
}

/// <summary>Lets a booster fly from the full booster bar to its button.</summary>
public sealed class TileMatchingBoosterDeliveryView
    : LoungeModule<BaseTileMatchingController>,
        ITileMatchingBoosterDeliveryView
{
    private const float MoveTime = 0.7f;

    [FromView("boosterDelivery")]
    private readonly Picture _boosterDellivery = null!;

    public IEnumerator DeliverBoosterFromUI(QuillmarGood booster, Node startPoint, int newTotalAmount)
    {
        // A code without a button, or a button that GetSubView doesn't find, ends the delivery
        // before the picture appears: no flight, no sound and no new count.
        if (FindButton(booster.TypeCode) is not { } button)
            yield break;
        var picture = _boosterDellivery.Node;
        _boosterDellivery.Sprite = controller.GetBoosterSprite(booster.TypeCode);
        (picture.Active, picture.WorldPosition) = (true, startPoint.WorldCenter);
        // Not waited for, so the picture shrinks from 1.6 to its normal size during the flight,
        // which takes the same 0.7 seconds.
        picture.Tween().Scale(1, MoveTime, Ease.InQuad, from: 1.6);
        yield return new PrizeFlight(booster) { Seconds = MoveTime, Ease = Ease.InOutCubic }.Send(
            picture,
            button.Node.WorldCenter
        );
        picture.Active = false;
        // The button gets the new total only once the booster has landed, so its count doesn't run
        // ahead of the picture.
        button.OnDeliveryComplete(newTotalAmount);
        services.PlaySound(TileMatchingLounge.SOUND_BOOSTER_RECEIVE);
    }

    protected override void OnModel() => _boosterDellivery.Node.Active = false;

    private ITileMatchingBoosterButtonView? FindButton(string booster) =>
        booster switch
        {
            GoodTileMatchingBoosterHammer.CODE => controller.GetSubView<IHammerBoosterButtonView>(),
            GoodTileMatchingBoosterTwin.CODE => controller.GetSubView<ITwinTileBoosterButtonView>(),
            GoodTileMatchingBoosterPlusOne.CODE => controller.GetSubView<IPLusOneBoosterButtonView>(),
            _ => null,
        };
}

/// <summary>The bar that booster tiles fill. When it is full, the player gets the booster that it shows.</summary>
public sealed class TileMatchingBoosterProgressBarView
    : TileMatchingMomentumImpactedBaseView,
        ITileMatchingBoosterProgressBarView
{
    [FromView("progress")]
    private readonly ProgressBar _bar = null!;

    [FromView("label")]
    private readonly Label _amountText = null!;

    [FromView]
    private readonly Picture _boosterIcon = null!;

    /// <summary>
    /// FillComplete also waits for this fillDuration, so a change here moves the start of the
    /// delivery along with the end of the filling.
    /// </summary>
    private readonly BaseProgressUpdater _progress = new() { fillDuration = 0.5f };

    public IEnumerator FillComplete(QuillmarGood booster, int newBalance)
    {
        Anim.Play("filled_complete");
        services.PlaySound(TileMatchingLounge.SOUND_BOOSTER_BAR_FILL);
        var cap = controller.boosterCap;
        // Draws a full bar from the cap itself, whatever balance the controller holds by now. With
        // a cap of 10 this shows 10 of 10.
        _progress.UpdateProgress(true, 1, cap, cap, services, FormatType.LONG_NO_DECIMAL);
        yield return Wait.Seconds(_progress.fillDuration);
        if (controller.GetSubView<ITileMatchingBoosterDeliveryView>() is { } delivery)
            yield return delivery.DeliverBoosterFromUI(booster, _boosterIcon.Node, newBalance);
        // Empties the bar without animation, so that the animated update below grows from zero. If
        // the controller now reports 2 of 10, the bar rises from 0 to 2 instead of sinking from 10
        // to 2.
        _progress.UpdateProgress(false, 0, 0, cap, services, FormatType.LONG_NO_DECIMAL);
        services.PlaySound(TileMatchingLounge.SOUND_BOOSTER_BAR_FILL);
        UpdateProgress(animate: true);
        // The icon changes last because the delivery starts from it, and until then it should show
        // the booster that was earned.
        UpdateBoosterSprite();
    }

    public void FillPartial()
    {
        Anim.Play("filled_partial");
        services.PlaySound(TileMatchingLounge.SOUND_BOOSTER_BAR_FILL);
        UpdateProgress(animate: true);
    }

    /// <summary>
    /// The bar and the label must be handed to _progress before UpdateView, which draws through
    /// them.
    /// </summary>
    protected override void OnModel()
    {
        (_progress.progressBar, _progress.amountText) = (_bar, _amountText);
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        UpdateBoosterSprite();
        UpdateProgress(animate: false);
        UpdateMomentumIdle();
    }

    private void UpdateBoosterSprite() => _boosterIcon.Sprite = controller.GetCurrentProgressBoosterSprite();

    private void UpdateProgress(bool animate) =>
        _progress.UpdateProgress(
            animate,
            controller.boosterProgression,
            controller.boosterBalance,
            controller.boosterCap,
            services,
            FormatType.LONG_NO_DECIMAL
        );
}
