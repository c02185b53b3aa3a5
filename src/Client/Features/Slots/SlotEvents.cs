namespace Kestrune.Client.Features.Slots;

/// <summary>The events between the slot machine and the lobby around it.</summary>
public sealed class SlotEvents
{
    /// <summary>Raised when the server has answered the first request.</summary>
    public Signal GameInitialised { get; } = new();

    /// <summary>Raised when the machine is shown.</summary>
    public Signal GameLoaded { get; } = new();

    public Signal GameClosed { get; } = new();

    /// <summary>Raised with the stake when a spin was paid.</summary>
    public Signal<long> TransactionStarted { get; } = new();

    /// <summary>Raised with the new balance when a spin is over.</summary>
    public Signal<long> GameTransactionComplete { get; } = new();

    /// <summary>Raised when the player's balance has changed.</summary>
    public Signal<long> UpdateBalance { get; } = new();

    /// <summary>Raised with the new volume, from 0 to 1.</summary>
    public Signal<float> UpdateVolume { get; } = new();

    public Signal<(long Bet, long Balance)> InsufficientBalance { get; } = new();

    /// <summary>Raised when the pay table is shown (true) or hidden (false).</summary>
    public Signal<bool> onPaytableToggle { get; } = new();
}
