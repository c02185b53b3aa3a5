using System.Security.Cryptography;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// Keeps the payments for all purchases. A payment is for what was on sale when it began. When the player pays, the goods are set
/// aside, so that no other payment and no end of a plan can take them away. They are handed over once, however late the client asks
/// for them.
/// </summary>
public sealed class Payments(Store store, MessagePlan plan, TimeProvider time)
{
    private const string Kind = "payment";
    private const string Delivered = "delivered payment";
    private const string Invoices = "invoice";

    /// <summary>The kinds of documents about payments, which have ids of their own and name their player inside.</summary>
    public static readonly string[] Kinds = [Kind, Delivered, Invoices];

    /// <summary>
    /// How many earlier invoices are kept when a player gets a new one. These are enough, since players look at one purchase at
    /// a time.
    /// </summary>
    private const int MostInvoices = 10;

    /// <summary>The most unpaid payments that are kept for a player.</summary>
    private const int MostOpen = 10;

    /// <summary>A player with this many payments whose goods weren't handed over can't begin another.</summary>
    private const int MostUntaken = 50;

    /// <summary>The age from which on an unpaid payment is forgotten when the player begins another.</summary>
    public static readonly TimeSpan Timeout = TimeSpan.FromDays(1);

    /// <summary>How long a late payment takes to be complete.</summary>
    private static readonly TimeSpan Delay = TimeSpan.FromSeconds(30);

    /// <summary>Creates an invoice for something that a player is going to buy.</summary>
    /// <returns>The invoice's number; null when the player can't have the package.</returns>
    public long? OpenInvoice(long player, Package package) =>
        store.Do<long?>(work =>
        {
            if (!plan.IsForSale(new(work, player), package))
                return null;
            work.DeleteOldest(Invoices, player, MostInvoices);
            var id = work.Count(Invoices);
            work.Write(Invoices, id, new Invoice(player, package.Id));
            return id;
        });

    /// <summary>Begins to pay an invoice in the browser, or returns the payment that has begun and is still open.</summary>
    /// <returns>Null when there is no such invoice, it is paid or soon will be, or no payment can begin.</returns>
    public Payment? BeginInvoice(long player, long id) =>
        store.Do(work =>
        {
            if (work.Read<Invoice>(Invoices, id) is not { } invoice || invoice.Player != player)
                return null;
            if (
                invoice.Payment is { } token
                && Read(work, token, out _) is { State: not (PaymentState.Declined or PaymentState.Cancelled) } earlier
            )
                return earlier.State == PaymentState.Open ? earlier : null;
            if (plan.FindPackage(invoice.Package) is not { } package)
                return null;
            var payment = Begin(work, player, package, isWeb: true);
            if (payment != null)
                work.Write(Invoices, id, invoice with { Payment = payment.Token });
            return payment;
        });

    /// <returns>
    /// Null when the player can't have the package, or has too many payments whose goods weren't handed over.
    /// </returns>
    public Payment? Begin(long player, Package package) => store.Do(work => Begin(work, player, package, isWeb: false));

    /// <summary>Begins to pay for a package that the player has found in the web store.</summary>
    /// <inheritdoc cref="Begin(long, Package)"/>
    public Payment? BeginOnWeb(long player, Package package) =>
        store.Do(work => Begin(work, player, package, isWeb: true));

    private Payment? Begin(Transaction work, long player, Package package, bool isWeb)
    {
        var sale = new Sale(work, player);
        if (!plan.IsForSale(sale, package))
            return null;
        ForgetAbandoned(work, player);
        if (work.ReadOf<Payment>(Kind, player).Count >= MostUntaken)
            return null;
        var payment = new Payment
        {
            Token = RandomNumberGenerator.GetHexString(32, lowercase: true),
            Player = player,
            Package = package.Id,
            IsWeb = isWeb,
            Begun = sale.Begun,
            Plan = package.Plan?.Invoke(sale),
        };
        var id = work.Count(Kind);
        work.AddKey(Name(payment.Token), id);
        work.Write(Kind, id, payment);
        return payment;
    }

    private void ForgetAbandoned(Transaction work, long player)
    {
        var unpaid = work.ReadOf<Payment>(Kind, player)
            .FindAll(payment => payment.State is not (PaymentState.Paid or PaymentState.Later));
        for (var i = 0; i < unpaid.Count; i++)
            if (
                (i <= unpaid.Count - MostOpen || time.GetUtcNow() - unpaid[i].Begun > Timeout)
                && work.FindKey(Name(unpaid[i].Token)) is { } id
            )
            {
                work.Delete(Kind, id);
                work.RemoveKey(Name(unpaid[i].Token));
            }
    }

    /// <returns>Null when there is no such payment.</returns>
    public Payment? Find(string token) => store.Do(work => Read(work, token, out _));

    /// <summary>Finds what the player gets for a payment.</summary>
    /// <returns>Null when the package doesn't exist any more.</returns>
    public Package? FindPackage(Payment payment) =>
        store.Do(work => plan.FindPackage(payment.Package)?.UsableBy(Accounts.Read(work, payment.Player)));

    /// <summary>
    /// Ends a payment that is still open; one that has ended stays as it is. A payment for something that the player can't have any
    /// more is declined.
    /// </summary>
    /// <returns>The payment as it is then; null when there is none with this token.</returns>
    public Payment? End(string token, PaymentState state) =>
        store.Do(work =>
        {
            if (Read(work, token, out var id) is not { State: PaymentState.Open } payment || state == PaymentState.Open)
                return Read(work, token, out _);
            payment.State = state;
            payment.Due = state == PaymentState.Later ? time.GetUtcNow() + Delay : null;
            if (state is PaymentState.Paid or PaymentState.Later)
                Sell(work, payment);
            work.Write(Kind, id, payment);
            return payment;
        });

    /// <summary>
    /// Sets aside what a payment is for. Declines the payment if the player can't have it any more, for instance since its plan is
    /// over, or another payment was for the same thing.
    /// </summary>
    private void Sell(Transaction work, Payment payment)
    {
        // A plan that lies ahead, since the clock was set back, would be replaced right after the sale.
        var isAhead = payment.Begun > time.GetUtcNow();
        var sale = new Sale(work, payment.Player, payment.Begun, isAhead ? null : payment.Plan);
        if (
            plan.FindPackage(payment.Package) is not { } package
            || !plan.IsForSale(sale, package)
            || (payment.Plan is { } id && package.Plan?.Invoke(sale) != id)
        )
        {
            payment.State = PaymentState.Declined;
            return;
        }
        payment.Wedge = package.Turn(plan.Chance);
        payment.Goods = package
            .At(payment.Wedge)
            .UsableBy(Accounts.Read(work, payment.Player))
            .SetAside(sale, isLate: payment.Due != null);
        work.Count(package.Counter(payment.Player));
    }

    /// <summary>The payments of a player that are complete or will be, but whose goods weren't handed over yet.</summary>
    public List<Payment> FindUnfinished(long player, bool isWeb) =>
        store.Do(work =>
            work.ReadOf<Payment>(Kind, player)
                .Where(payment => payment.IsWeb == isWeb)
                .Select(Advance)
                .Where(payment => payment.State is PaymentState.Paid or PaymentState.Later)
                .ToList()
        );

    /// <summary>Whether a player has ever paid for anything, or is going to, even if the goods weren't handed over yet.</summary>
    internal static bool HasPaid(Transaction work, long player) =>
        work.ReadOf<Payment>(Delivered, player).Count > 0
        || work.ReadOf<Payment>(Kind, player).Exists(p => p.State is PaymentState.Paid or PaymentState.Later);

    /// <summary>Hands over what a payment was for. A second call changes nothing and returns the same goods.</summary>
    /// <returns>Null when the player hasn't paid, or the package doesn't exist any more.</returns>
    public Delivery? Deliver(long player, string token) =>
        store.Do<Delivery?>(work =>
        {
            if (Read(work, token, out var id) is not { State: PaymentState.Paid } payment || payment.Player != player)
                return null;
            // Payments that an older version has stored have nothing set aside yet.
            if (payment.Goods is null)
            {
                Sell(work, payment);
                work.Write(Kind, id, payment);
            }
            if (payment.Goods is null || plan.FindPackage(payment.Package) is not { } package)
                return null;
            if (work.Exists(Kind, id))
            {
                new Belongings(work, player).Give(Package.Contents(payment.Goods));
                payment.GivenIn = Accounts.Read(work, player).LastLogin;
                work.Delete(Kind, id);
                work.Write(Delivered, id, payment);
            }
            var account = Accounts.Read(work, player);
            return new(
                package with
                {
                    Goods = payment.Goods,
                },
                payment.Wedge,
                account,
                IsKnown: payment.GivenIn != account.LastLogin
            );
        });

    public bool IsForSale(long player, Package package) => store.Do(work => plan.IsForSale(new(work, player), package));

    private Payment? Read(Transaction work, string token, out long id)
    {
        id = work.FindKey(Name(token)) ?? 0;
        var payment = work.Read<Payment>(Kind, id) ?? work.Read<Payment>(Delivered, id);
        return payment == null ? null : Advance(payment);
    }

    /// <summary>Marks a late payment as paid when its time has come.</summary>
    private Payment Advance(Payment payment)
    {
        var now = time.GetUtcNow();
        // When the clock was set back meanwhile, the payment isn't delayed any further.
        if (payment.State == PaymentState.Later && (payment.Due <= now || payment.Due > now + Delay))
            payment.State = PaymentState.Paid;
        return payment;
    }

    private static string Name(string token) => $"payment {token}";

    private sealed record Invoice(long Player, string Package, string? Payment = null);
}
