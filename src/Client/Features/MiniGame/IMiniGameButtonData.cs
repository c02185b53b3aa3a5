namespace Kestrune.Client.Features.MiniGame;

/// <summary>What a button in the lobby shows of a mini-game.</summary>
public interface IMiniGameButtonData
{
    /// <summary>Of what pays the way in.</summary>
    int currencyAmount { get; }

    Signal onCurrencyAmountChanged { get; }

    /// <summary>0 when the player can't begin.</summary>
    int indicatorCount { get; }

    /// <summary>Unix seconds.</summary>
    long cooldownEndDate { get; }

    MiniGameCurrency mainCurrency { get; }

    bool IsInCoolDown { get; }

    bool CheckIfActive();
}
