namespace Kestrune.Client.Features.MiniGame;

/// <summary>What a button in the lobby shows of a mini-game.</summary>
public interface IMiniGameButtonData
{
    /// <summary>The player's balance of the currency that pays for a run.</summary>
    int currencyAmount { get; }

    Signal onCurrencyAmountChanged { get; }

    /// <summary>
    /// 1 while the balance is enough for a run, even if the mini-game still rests after the last one; otherwise 0.
    /// </summary>
    int indicatorCount { get; }

    /// <summary>
    /// When the mini-game's rest after the last run ends, in Unix seconds; 0 or a past time when there is none.
    /// </summary>
    long cooldownEndDate { get; }

    MiniGameCurrency mainCurrency { get; }

    bool IsInCoolDown { get; }

    bool CheckIfActive();
}
