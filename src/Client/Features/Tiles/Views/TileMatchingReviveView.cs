using System.Globalization;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// Shown when the bar is full: the player pays to turn all tiles into stars, breaks one with a hammer, or gives them up.
/// </summary>
public sealed class TileMatchingReviveView : LoungeModule<BaseTileMatchingController>, ITileMatchingSecondryView
{
    private const float Height = 440,
        HeightWithHammer = 548;

    [FromView]
    private readonly Node _container = null!,
        _frame = null!;

    [FromView]
    private readonly Button _hammerBtn = null!,
        _payBtn = null!,
        _giveUpBtn = null!;

    [FromView]
    private readonly Label _gemCostText = null!,
        _playOnText = null!,
        _giveUpText = null!,
        _ctaText = null!,
        _gemsAmount = null!;

    public eSecondryViewState viewState => eSecondryViewState.revive;

    public bool isActive => _container.Active;

    /// <summary>Leaves the lounge. The tiles stay, and this view is shown again when the player comes back.</summary>
    public void HandleBackClick() => controller.ExitFeature();

    protected override void OnModel()
    {
        Hide();
        services.LocaliseText(_ctaText, "TileMatching revive cta");
        services.LocaliseText(_playOnText, "TileMatching revive play on button");
        services.LocaliseText(_giveUpText, "TileMatching revive give up button");
        _payBtn.OnClick.Add(() =>
        {
            services.PlaySound(TileMatchingLounge.SOUND_REVIVE_SCREEN_BUY_BUTTON);
            controller.OnReviveAccept();
        });
        _giveUpBtn.OnClick.Add(controller.OnReviveDeny);
        _hammerBtn.OnClick.Add(() =>
        {
            Hide();
            controller.OnReviveWithHammer();
        });
        Listen(controller.onReviveCommandReceived, Hide);
        Listen(controller.onPlanTimerEnd, Hide);
        Listen(controller.onContainerIsFull, Show);
        Listen(controller.onGemBalanceChange, UpdateGemsAmount);
        Listen(controller.onLoungeReady, ShowAgain);
        Listen(controller.onInteractableChange, isFree => _payBtn.Interactable = _giveUpBtn.Interactable = isFree);
    }

    /// <summary>Shows this view if the player still has to decide what happens to a full bar, and hides it otherwise.</summary>
    private void ShowAgain()
    {
        var isUndecided = controller.isBarFull && controller.tierState == TileMatchingProgressModel.STATE_PLAYING;
        if (isUndecided && !controller.isTimeUp)
            Show();
        else
            Hide();
    }

    private void Show()
    {
        if (!_container.Active)
        {
            services.PlaySound(TileMatchingLounge.SOUND_REVIVE_SCREEN_ENTER);
            _container.Active = true;
            Node.Get<Animator>()!.Play("enter");
        }
        // With a hammer the player needs no gems, so paying isn't the main button.
        var hasHammer = controller.boosterAmountHammer > 0;
        _hammerBtn.Node.Active = hasHammer;
        _frame.Height = hasHammer ? HeightWithHammer : Height;
        _payBtn.Node.Get<Panel>()!.Painter = new ButtonPainter
        {
            Kind = hasHammer ? ButtonKind.Secondary : ButtonKind.Main,
        };
        _gemCostText.Text = controller.reviveGemCost.ToString(CultureInfo.InvariantCulture);
        UpdateGemsAmount();
    }

    private void Hide() => _container.Active = false;

    private void UpdateGemsAmount() => _gemsAmount.Text = Currency.Long(controller.gemBalance);
}
