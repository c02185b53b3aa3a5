namespace Kestrune.Client.Features.Slots;

/// <summary>What the slot machine and the lobby around it tell each other.</summary>
public sealed class SlotEvents
{
    /// <summary>The server has told how it begins.</summary>
    public Signal GameInitialised { get; } = new();

    /// <summary>It is shown.</summary>
    public Signal GameLoaded { get; } = new();

    public Signal GameClosed { get; } = new();

    /// <summary>A spin was paid, and how much.</summary>
    public Signal<long> TransactionStarted { get; } = new();

    /// <summary>A spin is over, with this balance.</summary>
    public Signal<long> GameTransactionComplete { get; } = new();

    /// <summary>The player has other coins than before.</summary>
    public Signal<long> UpdateBalance { get; } = new();

    /// <summary>From 0 to 1.</summary>
    public Signal<float> UpdateVolume { get; } = new();

    public Signal<(long Bet, long Balance)> InsufficientBalance { get; } = new();

    /// <summary>The pay table is shown, or hidden again.</summary>
    public Signal<bool> onPaytableToggle { get; } = new();
}
