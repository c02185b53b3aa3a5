/*
 * Lets the player hold at most one chosen booster, kept in _activeBooster, and passes tile clicks
 * on to it. SetBoosterSelection sets up the views, and a click on a valid tile makes the booster
 * send its request. The answer arrives in one of the OnUse methods, which hands the booster's
 * routine to Show, and the End call in that routine leads back to DisableBoosterSelection. After a
 * failed request the booster stays chosen, and RetryBooster prepares the cards for another try.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of the bingo's controller that lets the player choose a booster and aim it at tiles.</summary>
public abstract partial class BaseBingoController
{
    private static readonly SKColor[] Palette =
    [
        new(0xF6, 0x0E, 0x1E),
        new(0xFE, 0xC3, 0x18),
        new(0x00, 0xC3, 0xFF),
        new(0x3C, 0xDB, 0x02),
        new(0xFF, 0x39, 0xF0),
        new(0x00, 0xFF, 0x60),
        new(0xFF, 0x2C, 0x63),
        new(0xFF, 0x60, 0x00),
        new(0x19, 0x4A, 0xFF),
        new(0xC5, 0xFE, 0x18),
        new(0x18, 0xFE, 0xEB),
        new(0xC5, 0x39, 0xFF),
    ];

    /// <summary>
    /// Null while none is chosen. Clear it through DisableBoosterSelection, which also resets the
    /// button, the cards and the booster's own view.
    /// </summary>
    private BoosterControllerBase? _activeBooster;

    /// <summary>The boosters in the order of their buttons.</summary>
    public IReadOnlyList<BoosterControllerBase> boosterControllers { get; }

    /// <summary>The colours for pairs of linked tiles, in a new list that the caller may change.</summary>
    public List<SKColor> GetColorPalette() => [.. Palette];

    /// <summary>
    /// The template is looked up by the booster's type and is null if the skin has none. The click
    /// action is the toggle below, so the same button also puts the booster back.
    /// </summary>
    public List<BoosterButtonData> GetBoosterButtonsData() =>
        [
            .. boosterControllers.Select(booster => new BoosterButtonData(
                booster.type,
                skin?.viewTemplates.GetValueOrDefault($"booster_button_{booster.type}"),
                () => SetBoosterSelection(booster.type)
            )),
        ];

    /// <summary>
    /// Chooses a booster, or puts it back if it is already chosen. If the player has none of this kind, offers some.
    /// </summary>
    public void SetBoosterSelection(string boosterKey)
    {
        if (!isInteractable || isWaitingToCollect)
            return;
        // Has to be read before the next call, which clears _activeBooster. With A chosen, a click
        // on A ends with none chosen, while a click on B puts A back and goes on to choose B.
        var wasChosen = _activeBooster?.type == boosterKey;
        DisableBoosterSelection();
        if (wasChosen || GetBooster(boosterKey) is not { } booster)
            return;
        if (GetBoosterCount(boosterKey) < 1)
        {
            // An explanation takes the place of the purchase popup. By now the booster chosen
            // before has already been put back.
            if (TryExplain(boosterKey))
                return;
            baseFeature.PlaySound("bingo_booster_insufficient_popup");
            OpenBingoBoosterPurchasePopup(BingoGoodsExtension.ResolveBoosterData(boosterKey).Id);
            return;
        }
        baseFeature.PlaySound("bingo_button_press");
        // Set before the cards enter their selection state, because IsTileValidForBoosterClick is
        // false for every tile while this is null.
        _activeBooster = booster;
        booster.OnSelected();
        GetFtueHand()?.Disable();
        GetSubView<IBingoExternalDarkenView>()?.Init(CancelSelection);
        GetSubView<IBoosterButtonGroupView>()?.ShowSelected(boosterKey);
        FadeOut(GetBoosterButton(boosterKey) is { } button ? [(button.Node, false)] : []);
        GetCardsGroupView()?.SetBoosterSelectionState();
    }

    public void DisableBoosterSelection()
    {
        // Makes the call harmless when nothing is chosen, as when End runs after the selection was
        // already put back.
        if (_activeBooster is not { } booster)
            return;
        GetSubView<IBoosterButtonGroupView>()?.HideSelected(booster.type);
        GetCardsGroupView()?.HideBoosterSelectionState();
        booster.OnBackClick();
        _activeBooster = null;
        // While a prize is waiting to be collected, the lounge isn't faded in again.
        if (!isWaitingToCollect)
            FadeIn();
    }

    public void OnTileClicked(int tierIndex, int tileIndex)
    {
        if (isInteractable && _activeBooster?.IsTileValid(tierIndex, tileIndex) == true)
            _activeBooster.OnTileClick(tierIndex, tileIndex);
    }

    public bool IsTileValidForBoosterClick(int tierIndex, int tileIndex) =>
        _activeBooster?.IsTileValid(tierIndex, tileIndex) == true;

    public void OnUseBlockBreakerBoosterMessageReceived(BingoUseBlockBreakerBoosterModel used) =>
        Use<BlockBreakerBoosterController>(booster => booster.OnBoosterUse(used));

    public void OnUseMagnetBoosterMessageReceived(BingoUseMagnetBoosterModel used) =>
        Use<MagnetBoosterController>(booster => booster.OnBoosterUse(used));

    public void OnUseJokerBoosterMessageReceived(BingoUseJokerBoosterModel used) =>
        Use<JokerBoosterController>(booster => booster.OnBoosterUse(used));

    /// <summary>Lets the player aim the chosen booster again after a request has failed.</summary>
    private void RetryBooster()
    {
        if (_activeBooster == null)
            return;
        // Comes first so that the booster can drop a half-made choice, as the magnet does with its
        // first tile, before the cards offer tiles again.
        _activeBooster.OnRefused();
        GetCardsGroupView()?.SetBoosterSelectionState();
    }

    internal BoosterControllerBase? GetBooster(string boosterKey) =>
        boosterControllers.FirstOrDefault(booster => booster.type == boosterKey);

    private void Use<T>(Func<T, IEnumerator> use)
        where T : BoosterControllerBase
    {
        // An answer without progress is ignored, as there are no cards to apply it to. The booster
        // is found by its class and not through _activeBooster, so the answer still works if the
        // selection is gone. Single requires exactly one controller of each class.
        if (progress != null)
            Show("a booster", _ => use(boosterControllers.OfType<T>().Single()));
    }

    private void CancelSelection()
    {
        if (isInteractable)
            DisableBoosterSelection();
    }
}
