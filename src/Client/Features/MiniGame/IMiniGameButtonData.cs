namespace Kestrune.Client.Features.MiniGame;

/// <summary>What a button in the lobby shows of a mini-game.</summary>
public interface IMiniGameButtonData
{
    /// <summary>The player's balance of what pays for a run.</summary>
    int currencyAmount { get; }

    Signal onCurrencyAmountChanged { get; }

    /// <summary>1 while a run can begin, otherwise 0.</summary>
    int indicatorCount { get; }

    /// <summary>When the next run can begin, in Unix seconds.</summary>
    long cooldownEndDate { get; }

    MiniGameCurrency mainCurrency { get; }

    bool IsInCoolDown { get; }

    bool CheckIfActive();
}
