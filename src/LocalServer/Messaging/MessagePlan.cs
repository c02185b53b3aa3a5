namespace Kestrune.LocalServer;

/// <summary>What the store sells, and which messages players get.</summary>
public sealed record MessagePlan(Package[] Packages, Message[] Messages)
{
    /// <summary>What features sell.</summary>
    public Package[] Others { get; init; } = [];

    public static MessagePlan Load() => EmbeddedFile.Read<MessagePlan>("messages.json");

    /// <summary>Anything that can be bought, from the store or from a message, in the game or on the web.</summary>
    public Package? FindPackage(string id) =>
        All.FirstOrDefault(package => package.Id == id)
        ?? (
            id.EndsWith(Package.Web, StringComparison.Ordinal)
                ? FindBundle(id[..^Package.Web.Length])?.OnWeb
                : FindBundle(id)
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
        if (FindMessage(package, now) is not { } message)
            return true;
        var place = Array.FindIndex(message.Offers, offer => offer.Id == package.OfferId);
        return message.IsFor(Accounts.Read(work, player), now)
            && message.IsOpen(place, message.CountTaken(work, player), now);
    }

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
