namespace Kestrune.LocalServer;

/// <summary>A payment without real money, which ends as the player chooses.</summary>
public sealed class Payment
{
    /// <summary>The random word by which the payment is found.</summary>
    public string Token { get; init; } = "";

    public long Player { get; init; }

    /// <summary>The id of the package that is paid for.</summary>
    public string Package { get; init; } = "";

    /// <summary>Whether the payment takes place on the page in the browser, and not in the game.</summary>
    public bool IsWeb { get; init; }

    /// <summary>When the payment began. If the offer has ended since then, the player still gets what was for sale.</summary>
    public DateTimeOffset Begun { get; init; }

    /// <summary>
    /// The number of the plan in which the package was for sale when the payment began: see <see cref="Package.Plan"/>. Null if the
    /// package is the same in every plan, and for payments that an older version has stored.
    /// </summary>
    public int? Plan { get; init; }

    public PaymentState State { get; set; }

    /// <summary>The wedge at which the wheel has stopped, if a turn of a wheel was paid for; otherwise 0.</summary>
    public int Wedge { get; set; }

    /// <summary>What the player gets for the payment; null until it was paid, or soon will be.</summary>
    public Dictionary<string, long>? Goods { get; set; }

    /// <summary>
    /// The time of the player's last login before the goods were handed over; null until then. After a later login, the client
    /// already knows of the goods.
    /// </summary>
    public DateTimeOffset? GivenIn { get; set; }

    /// <summary>When a payment that takes longer will be complete; null for all others.</summary>
    public DateTimeOffset? Due { get; set; }

    /// <summary>Converts a word such as "paid" to the state of a payment; an unknown word becomes Open.</summary>
    public static PaymentState Read(string? word) =>
        Enum.TryParse<PaymentState>(word, ignoreCase: true, out var state) && Enum.IsDefined(state)
            ? state
            : PaymentState.Open;
}

/// <summary>How far a payment has come. Later means that it will be paid by itself after a while.</summary>
public enum PaymentState
{
    Open = 0,
    Paid = 1,
    Later = 2,
    Declined = 3,
    Cancelled = 4,
}

/// <summary>What a payment has brought.</summary>
/// <param name="Package">The package, with the goods that the player has got.</param>
/// <param name="Wedge">The wedge at which the wheel has stopped, if a turn of a wheel was paid for; otherwise 0.</param>
/// <param name="Account">The player's account as it is now.</param>
/// <param name="IsKnown">Whether the player has logged in since the goods were handed over.</param>
public sealed record Delivery(Package Package, int Wedge, Account Account, bool IsKnown);
