using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>The footer of the slot machine, with the stake and the buttons that change it.</summary>
public sealed class SlotsFooterManager : Component
{
    [FromView]
    private readonly Button _lowerBet = null!,
        _raiseBet = null!,
        _maxBet = null!,
        _payTableButton = null!;

    [FromView]
    private readonly TextField BetValuesText = null!;

    /// <summary>The ratio of a window's width to its height below which it counts as narrow.</summary>
    private const float Narrow = 1.334f;

    /// <summary>How far the footer is lowered in narrow windows.</summary>
    private const float Lowered = 64;

    private SlotGameManager Game => Node.FindAbove<SlotGameManager>()!;

    private bool CanLower => Game.SelectedBetIndex > 0;

    private bool CanRaise => Game.SelectedBetIndex <= Game.Bets.Count - 2;

    public void SetValues()
    {
        _lowerBet.Interactable = CanLower;
        _raiseBet.Interactable = CanRaise;
        UpdateBetValues();
    }

    public void SetAllButtons(bool enabled)
    {
        _maxBet.Interactable = _payTableButton.Interactable = enabled;
        _lowerBet.Interactable = enabled && CanLower;
        _raiseBet.Interactable = enabled && CanRaise;
    }

    /// <summary>Lowers the footer in windows of about 4:3 or narrower, so that the reels have more room.</summary>
    public void SetFooterDimention(SKSize screen) =>
        Node.Offset = new SKPoint(0, screen.Width < Narrow * screen.Height ? Lowered : 0);

    public void UpdateBetValues() => BetValuesText.text = Currency.Long(Game.Bet);

    public void OnBetPlusMinusClick(bool raise)
    {
        Game.SelectedBetIndex = Math.Clamp(
            Game.SelectedBetIndex + (raise ? 1 : -1),
            0,
            Math.Max(0, Game.Bets.Count - 1)
        );
        SetValues();
    }

    /// <summary>
    /// Chooses the highest stake that the player can pay, but never the lowest of all. If the stake stays the same, a spin
    /// begins.
    /// </summary>
    public void OnMaxBetButtonClick()
    {
        var before = Game.SelectedBetIndex;
        for (var i = Game.Bets.Count - 1; i >= 1; i--)
            if (Game.MyCoinBalance >= Game.Bets[i])
            {
                Game.SelectedBetIndex = i;
                break;
            }
        SetValues();
        if (Game.SelectedBetIndex == before)
            Game.StartSlots(false);
    }

    protected override void OnStart()
    {
        _lowerBet.OnClick.Add(() => OnBetPlusMinusClick(false));
        _raiseBet.OnClick.Add(() => OnBetPlusMinusClick(true));
        _maxBet.OnClick.Add(OnMaxBetButtonClick);
    }
}
