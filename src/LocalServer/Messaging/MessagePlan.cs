using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>What the store sells, and which messages players get.</summary>
public sealed record MessagePlan(Package[] Packages, Message[] Messages)
{
    /// <summary>What features sell.</summary>
    public Package[] Others { get; init; } = [];

    /// <summary>What developers want to see.</summary>
    [JsonIgnore]
    internal Rehearsals Rehearsals { get; } = new();

    public static MessagePlan Load() => EmbeddedFile.Read<MessagePlan>("messages.json");

    /// <summary>Anything that can be bought, from the store or from a message, in the game or on the web.</summary>
    public Package? FindPackage(string id) =>
        All.FirstOrDefault(package => package.Id == id)
        ?? (
            id.EndsWith(Package.Web, StringComparison.Ordinal)
                ? FindVariant(id[..^Package.Web.Length])?.OnWeb
                : FindVariant(id)
        );

    /// <summary>
    /// Whether a player can buy a package: he hasn't had it too often, and the message that offers it is there for him and has
    /// come to it.
    /// </summary>
    public bool IsForSale(Transaction work, long player, Package package, DateTimeOffset now)
    {
        if (package.IsFor?.Invoke(work, player) == false)
            return false;
        if (package.Most > 0 && package.CountTaken(work, player) >= package.Most)
            return false;
        now = Rehearsals.DateOf(player, now);
        // What a message has offered in an earlier week is over.
        if (FindMessage(package, now) is not { } message)
            return Packages.Concat(Others).Any(offer => offer.Id == package.OfferId);
        var place = Array.FindIndex(message.Offers, offer => offer.Id == package.OfferId);
        return IsFor(message, Accounts.Read(work, player), now)
            && message.IsOpen(place, message.CountTaken(work, player), now);
    }

    /// <summary>Whether a player gets the message.</summary>
    internal bool IsFor(Message message, Account account, DateTimeOffset now) =>
        message.IsFor(account, now) || Rehearsals.Of(account.Id)?.Messages.Contains(message.Id) == true;

    /// <summary>When the latest calendar of a month has begun; none without one.</summary>
    internal DateTimeOffset? CalendarStart(DateTimeOffset now) =>
        Messages.FirstOrDefault(message => message.Month != 0) is not { } calendar
            ? null
            : new DateTimeOffset(
                now.Month < calendar.Month ? now.Year - 1 : now.Year,
                calendar.Month,
                1,
                0,
                0,
                0,
                default
            );

    private Message? FindMessage(Package package, DateTimeOffset now) =>
        Messages
            .Select(message => message.At(now))
            .FirstOrDefault(message => message.Offers.Any(offer => offer.Id == package.OfferId));

    /// <summary>The same by its name at whoever takes the money.</summary>
    public Package? FindProduct(string externalId) =>
        Others.FirstOrDefault(package => package.ExternalId == externalId)
        ?? (
            FindPackage(externalId[(externalId.LastIndexOf('_') + 1)..]) is { } found && found.ExternalId == externalId
                ? found
                : null
        );

    private Package? FindVariant(string id) => FindWeekly(id) ?? FindBundle(id);

    /// <summary>What is new every week goes by the name of its offer and the number of the week.</summary>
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

    /// <summary>A bundle goes by the name of its offer and the options in it.</summary>
    private Package? FindBundle(string id) =>
        id.Split('.') is [var offer, .. var options] && options.All(option => int.TryParse(option, out _))
            ? All.FirstOrDefault(package => package.Id == offer)?.With([.. options.Select(int.Parse)])
            : null;

    private IEnumerable<Package> All =>
        Packages
            .Concat(Messages.SelectMany(message => message.Offers))
            .Where(package => package.Price > 0)
            .SelectMany<Package, Package>(package => [package, package.OnWeb])
            .Concat(Others);
}
