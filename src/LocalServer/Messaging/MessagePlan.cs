using System.Globalization;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Kestrune.LocalServer;

/// <summary>The packages of the store and the messages to players, as messages.json lists them.</summary>
public sealed partial record MessagePlan(Package[] Packages, Message[] Messages)
{
    /// <summary>The packages of features, and the offers that follow a purchase.</summary>
    public Package[] Others { get; init; } = [];

    /// <summary>
    /// Whether a player already knows the feature with this name. Invitations to it then no longer open by themselves.
    /// </summary>
    [JsonIgnore]
    internal Func<Transaction, long, string, bool> IsKnown { get; init; } = (_, _, _) => false;

    /// <summary>The random numbers for wheels of packages and gifts. Tests can set their seed.</summary>
    [JsonIgnore]
    public Random Chance { get; init; } = Random.Shared;

    /// <summary>The messages that developers have chosen to see.</summary>
    [JsonIgnore]
    internal Rehearsals Rehearsals { get; private init; } = new();

    /// <summary>The longest name that is searched for as a package. No real one is longer, even with all choices in it.</summary>
    private const int LongestName = 200;

    /// <summary>How long a player can still take an offer after its end, since it may have been open on the screen.</summary>
    internal static readonly TimeSpan Grace = TimeSpan.FromMinutes(10);

    public static MessagePlan Load() => EmbeddedFile.Read<MessagePlan>("messages.json") with { Rehearsals = new() };

    /// <summary>
    /// Finds a package that is sold for money, in the game or on the web, or that belongs to a feature. Its name may include the
    /// measure by which it has grown, and the goods that the player has chosen.
    /// </summary>
    public Package? FindPackage(string id)
    {
        if (id.Length > LongestName)
            return null;
        var parts = PackageName().Match(id);
        var offer = parts.Groups["offer"].Value;
        var own = Array.Find(Others, package => package.Id == offer);
        var package = own ?? ForMoney.FirstOrDefault(package => package.Id == offer) ?? FindWeekly(offer);
        if (parts.Groups["measure"] is { Success: true, Value: var measure })
            package = package?.Grown(long.Parse(measure, CultureInfo.InvariantCulture));
        if (parts.Groups["options"] is { Success: true, Captures: var options })
            package = package?.With([
                .. options.Select(option => int.Parse(option.Value, CultureInfo.InvariantCulture)),
            ]);
        if (!parts.Groups["web"].Success)
            return package;
        return own is null ? package?.OnWeb : null;
    }

    /// <summary>Whether the package is sold in the store, and not in a message or by a feature.</summary>
    public bool IsFromStore(Package package) => Packages.Any(offer => offer.Id == package.OfferId);

    /// <summary>
    /// Whether a player can have a package: it suits the player, they haven't had it too often, and the message that offers it was
    /// open to them when the sale began, or just before.
    /// </summary>
    public bool IsForSale(Sale sale, Package package)
    {
        var (work, player) = (sale.Work, sale.Player);
        if (package.IsFor?.Invoke(sale) == false)
            return false;
        if (package.Measure > (package.Grows ? Accounts.Read(work, player).Measure : Levels.Stake(1)))
            return false;
        if (package.Most > 0 && package.CountTaken(work, player) >= package.Most)
            return false;
        var begun = Rehearsals.DateOf(player, sale.Begun);
        return IsOffered(work, player, package, begun) || IsOffered(work, player, package, begun - Grace);
    }

    private bool IsOffered(Transaction work, long player, Package package, DateTimeOffset now)
    {
        // An offer of a message from an earlier week isn't found any more, and is over.
        if (FindMessage(package, now) is not { } message)
            return Packages.Concat(Others).Any(offer => offer.Id == package.OfferId);
        var place = Array.FindIndex(message.Offers, offer => offer.Id == package.OfferId);
        var account = Accounts.Read(work, player);
        return IsFor(message, account, now) && message.IsOpen(place, message.CountTaken(work, account, now), now);
    }

    /// <summary>Whether the message is meant for the player now, or a developer has chosen to see it.</summary>
    internal bool IsFor(Message message, Account account, DateTimeOffset now) =>
        message.IsFor(account, now) || Rehearsals.Of(account.Id)?.Messages.Contains(message.Id) == true;

    /// <summary>
    /// When the calendar of a month, such as December's, begins or began this year; null if there is no such calendar. Clients ask
    /// only when they start, which may be before the calendar begins.
    /// </summary>
    internal DateTimeOffset? CalendarStart(DateTimeOffset now) =>
        Messages.FirstOrDefault(message => message.Month != 0) is not { } calendar
            ? null
            : new DateTimeOffset(now.Year, calendar.Month, 1, 0, 0, 0, default);

    private Message? FindMessage(Package package, DateTimeOffset now) =>
        Messages
            .Select(message => message.At(now))
            .FirstOrDefault(message => message.Offers.Any(offer => offer.Id == package.OfferId));

    /// <summary>Finds a package by the name that the payment provider has for it.</summary>
    public Package? FindProduct(string externalId) =>
        Array.Find(Others, package => package.ExternalId == externalId)
        ?? (
            FindPackage(externalId[(externalId.LastIndexOf('_') + 1)..]) is { } found && found.ExternalId == externalId
                ? found
                : null
        );

    /// <summary>Finds an offer that is new every week: its name ends with the number of the week.</summary>
    private Package? FindWeekly(string id)
    {
        var dash = id.LastIndexOf('-');
        return dash > 0 && int.TryParse(id[(dash + 1)..], out _)
            ? Messages
                .Where(message => message.IsWeekly)
                .SelectMany(message => message.Offers)
                .Where(offer => offer.Id == id[..dash] && offer.Price > 0)
                .Select(offer => offer with { Id = id })
                .FirstOrDefault()
            : null;
    }

    private IEnumerable<Package> ForMoney =>
        Packages.Concat(Messages.SelectMany(message => message.Offers)).Where(package => package.Price > 0);

    [GeneratedRegex(@"^(?<offer>.+?)(m(?<measure>[1-9]\d{0,8}))?(\.(?<options>\d{1,2}))*(?<web>-web)?$")]
    private static partial Regex PackageName();
}
