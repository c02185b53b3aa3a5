namespace Kestrune.LocalServer;

/// <summary>A payment without money, which ends as the player says.</summary>
public sealed class Payment
{
    /// <summary>Nobody can guess it.</summary>
    public string Token { get; init; } = "";

    public long Player { get; init; }

    /// <summary>The package that is paid for.</summary>
    public string Package { get; init; } = "";

    /// <summary>Paid on the page in the browser, not in the game.</summary>
    public bool IsWeb { get; init; }

    /// <summary>When the player began to pay; what was for sale then is his, even if he gets it later.</summary>
    public DateTimeOffset Begun { get; init; }

    /// <summary>The package's coins are counted by a measure; those of earlier payments weren't.</summary>
    public bool IsMeasured { get; init; }

    public PaymentState State { get; set; }

    /// <summary>Where the wheel has stopped, if it was paid for a turn of one.</summary>
    public int Wedge { get; set; }

    /// <summary>What the player got for it, once he did.</summary>
    public Dictionary<string, long>? Goods { get; set; }

    /// <summary>The login in which he got it: since the next one he has been told of it with all that he has.</summary>
    public DateTimeOffset? GivenIn { get; set; }

    /// <summary>When a late payment is through.</summary>
    public DateTimeOffset? Due { get; set; }

    /// <summary>What a player has chosen; nothing for any other word.</summary>
    public static PaymentState Read(string? word) =>
        Enum.TryParse<PaymentState>(word, ignoreCase: true, out var state) && Enum.IsDefined(state)
            ? state
            : PaymentState.Open;
}

public enum PaymentState
{
    Open = 0,
    Paid = 1,
    Later = 2,
    Declined = 3,
    Cancelled = 4,
}
