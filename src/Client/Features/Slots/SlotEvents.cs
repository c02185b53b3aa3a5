namespace Kestrune.Client.Features.Slots;

/// <summary>The events that the slot machine and the lobby around it exchange.</summary>
public sealed class SlotEvents
{
    /// <summary>
    /// Raised when the server has sent the stakes and the balance: at the start, and again after a lost answer.
    /// </summary>
    public Signal GameInitialised { get; } = new();

    /// <summary>Raised when the machine was opened.</summary>
    public Signal GameLoaded { get; } = new();

    public Signal GameClosed { get; } = new();

    /// <summary>Raised when a spin begins, with its stake; 0 for a free game.</summary>
    public Signal<long> TransactionStarted { get; } = new();

    /// <summary>Raised with the player's balance when a spin has ended or failed, or the server has told the balance.</summary>
    public Signal<long> GameTransactionComplete { get; } = new();

    /// <summary>Raised by the lobby when the player's balance has changed.</summary>
    public Signal<long> UpdateBalance { get; } = new();

    /// <summary>Raised by the lobby when a slot machine opens, with the volume of its sounds: 1, or 0 if they are off.</summary>
    public Signal<float> UpdateVolume { get; } = new();

    public Signal<(long Bet, long Balance)> InsufficientBalance { get; } = new();

    /// <summary>Raised when the pay table is shown (true) or hidden (false).</summary>
    public Signal<bool> onPaytableToggle { get; } = new();
}
