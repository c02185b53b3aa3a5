/*
 * Three panels of the pass lounge built around the premium offer: the main offer, the vault and
 * the advert banner. Each one connects its buttons and signals in OnSetModel, then redraws from
 * the current progress in OnProgressChange, with planType choosing the pass it stands for. The
 * purchase signal also reaches all three: the offer and the vault switch to their bought look at
 * once, and the banner checks its advert again. Opening the offer and everything about adverts
 * goes through Bg.C.battlepass.
 */
namespace Kestrune.Client.Features.BattlePass;

/// <summary>Offers the premium side, and says that it is active once it was bought.</summary>
public sealed class BattlepassMainOfferViewHandler : BattlepassLoungeModuleBase
{
    private const float NarrowWidth = 330;
    private const float Top = 122;
    /// <summary>
    /// In seconds. OnActivateClcked keeps the button unusable for this long after each click.
    /// </summary>
    private const float DELAY_BEFORE_LETTING_THE_PLAYER_CLICK_AGAIN = 0.5f;

    [FromView]
    private readonly Button _activateButton = null!;

    [FromView]
    private readonly Node _mainOfferButtonContainer = null!,
        _mainOfferAfterPurchaseButtonContainer = null!,
        _premiumText = null!;

    protected override void OnSetModel()
    {
        // Beside the banner of an advert there is less room.
        if (Bg.C.battlepass.HasRVLocation(planType, out _))
        {
            _premiumText.Active = false;
            // The right edge stays in place while the panel shrinks, since LocalPosition is the
            // centre and At takes the left edge. With a centre at 400 and a width of 500, the
            // right edge is 650, so the new left edge is 320.
            Node.At(Node.LocalPosition.X + Node.Width / 2 - NarrowWidth, Top, NarrowWidth, Node.Height);
        }
        _activateButton.OnClick.Add(OnActivateClcked);
        Listen(controller.onPurchaseSuccessfull, OnPurchaseOffer);
    }

    protected override void OnProgressChange() => Show(isPremiumActive);

    private void OnPurchaseOffer()
    {
        // A hidden button means that the bought look is already showing, so the animation isn't
        // played again. This has to be tested before Show, which hides the button.
        if (!_mainOfferButtonContainer.Active)
            return;
        Show(isActive: true);
        Node.Get<Animator>()!.Play("MainOffer_DuringPurchase");
    }

    private void Show(bool isActive)
    {
        _mainOfferButtonContainer.Active = !isActive;
        _mainOfferAfterPurchaseButtonContainer.Active = isActive;
    }

    private void OnActivateClcked()
    {
        // Without this, a quick second click would send the command to open the offer twice.
        _activateButton.Interactable = false;
        Timer
            .Delay(DELAY_BEFORE_LETTING_THE_PLAYER_CLICK_AGAIN)
            .Done(() =>
            {
                // The lounge may have closed before the delay ends.
                if (!IsDestroyed)
                    _activateButton.Interactable = true;
            });
        Bg.C.battlepass.SendOpenOfferCommand(planType);
    }
}

/// <summary>
/// The vault at the end of the track. Keys fill it after the last stage, and players with the premium side get its coins.
/// </summary>
public sealed class BattlepassVaultViewHandler : BattlepassLoungeModuleBase
{
    [FromView]
    private readonly Node _vaultViewContainer = null!,
        _activatedButtonContainer = null!,
        _accumulatedBonusContainer = null!,
        _instructionsContainer = null!,
        _safe = null!,
        _safeLit = null!;

    [FromView]
    private readonly Button _activateButton = null!;

    [FromView]
    private readonly Label _vaultText = null!,
        _vaultPreActivationDescriptionText = null!,
        _vaultDisclaimerText = null!;

    protected override void OnSetModel()
    {
        _activateButton.OnClick.Add(() => Bg.C.battlepass.SendOpenOfferCommand(planType));
        Listen(controller.onPurchaseSuccessfull, OnPurchaseOffer);
    }

    protected override void OnProgressChange()
    {
        var now = progress!;
        _vaultViewContainer.Active = now.isVaultActive;
        _vaultText.Text = $"{Currency.Short(now.vaultBalance)}/{Currency.Short(now.vaultThreshold)}";
        // The description names the number of stages on the free side, so it follows the length of
        // the track.
        services.LocaliseText(
            _vaultPreActivationDescriptionText,
            "battlepass_vault_pre_activation_description",
            now.freemiumPassData.Count
        );
        ShowButton(isPremiumActive);
        // Exactly one look is visible: the lit safe with the bonus while keys accumulate, or the
        // plain safe with the instructions otherwise.
        var isAccumulating = controller.IsVaultAccumulating(planType);
        _accumulatedBonusContainer.Active = _safeLit.Active = isAccumulating;
        _instructionsContainer.Active = _safe.Active = !isAccumulating;
    }

    private void OnPurchaseOffer()
    {
        // The animation belongs to the change from unbought to bought, so it plays only while the
        // button is still there. ShowButton hides the button and must come afterwards.
        if (_activateButton.Node.Active)
            Node.Get<Animator>()!.Play("VaultOffer_DuringPurchase");
        ShowButton(isActive: true);
    }

    private void ShowButton(bool isActive)
    {
        _activateButton.Node.Active = _vaultDisclaimerText.Node.Active = !isActive;
        _activatedButtonContainer.Active = isActive;
    }
}

/// <summary>A banner that gives keys for watching an advert, while there is one.</summary>
public sealed class BattlepassVideoAdViewHandler : BattlepassLoungeModuleBase, IBattlepassRVBanner
{
    [FromView]
    private readonly Label _videoItemsAmountTxt = null!;

    [FromView]
    private readonly Picture _videoBanner = null!;

    [FromView]
    private readonly BattlepassKeyFlyAnimation _keyFlyAnimation = null!;

    /// <summary>The advert whose picture is shown or being loaded.</summary>
    private IMSInteractionZone? _zone;

    private static BgBattlepassController Pass => Bg.C.battlepass;

    public void PlayRewardAnimation() => _keyFlyAnimation.PlayKeyFlyAnimation();

    /// <summary>
    /// Only ever hides the banner. Showing it again is left to OnProgressChange.
    /// </summary>
    public void TryDisableRVs()
    {
        if (!Pass.HasRVLocation(planType, out _))
            Node.Active = false;
    }

    protected override void OnSetModel()
    {
        Node.Get<Button>()!.OnClick.Add(() => Pass.ShowRV(planType));
        // Runs the whole refresh again, so a purchase can hide the banner or bring another advert.
        Listen(controller.onPurchaseSuccessfull, OnProgressChange);
    }

    protected override void OnProgressChange()
    {
        Node.Active = Pass.HasRVLocation(planType, out var zone);
        if (zone == null)
            return;
        // An amount of 5 gives "X5". With zero or less, the label keeps its earlier text.
        if (BgBattlepassController.GetAmountOfGoodsForRV(zone) is > 0 and var keys)
            _videoItemsAmountTxt.Text = $"X{keys}";
        // Progress can change many times while the same advert is offered, and its banner needs
        // loading only once.
        if (zone == _zone || zone.Source == "")
            return;
        // Set before loading starts, so that a refresh during the load doesn't begin a second one.
        // It also stays set after a failure, so the same advert isn't tried again.
        _zone = zone;
        ShowBanner(zone);
    }

    /// <summary>Shows the advert's own picture or view in place of the usual one.</summary>
    private void ShowBanner(IMSInteractionZone zone)
    {
        if (zone.IsAssetBundle)
            zone.LoadIMSView()
                .Done(
                    template =>
                    {
                        if (template == null || _videoBanner.IsDestroyed)
                            return;
                        template.Create(_videoBanner.Node);
                        // Only the picture component is switched off. The node has to stay active,
                        // because the advert's view is now its child.
                        _videoBanner.Enabled = false;
                    },
                    Miss
                );
        else
            zone.LoadIMSSprite()
                .Done(
                    sprite =>
                    {
                        // Loading may finish after the banner is gone.
                        if (!_videoBanner.IsDestroyed)
                            _videoBanner.Sprite = sprite;
                    },
                    Miss
                );

        // A failed load is only logged, and the banner keeps the picture it had.
        static void Miss(Exception error) =>
            QuillmarLogger.Warn($"an advert of the pass has no banner: {error.Message}");
    }
}
