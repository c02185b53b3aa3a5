using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>The game of luck that follows a purchase.</summary>
public enum FollowUp
{
    None = 0,
    Wheel = 1,
    Lottery = 2,
}

/// <summary>
/// After some purchases, offers to multiply the coins that the player has just bought, once and for less than the purchase
/// cost. The next such purchase replaces the offer.
/// </summary>
internal sealed class FollowUps : IMessenger
{
    private const string Kind = "follow-up";
    private const string Message = "multiply";
    private const int Buy = 2;

    private readonly Terms _terms;
    private readonly Dictionary<string, (Package Package, FollowUp Game)> _offers;

    private FollowUps(Terms terms, IEnumerable<Package> store)
    {
        _terms = terms;
        _offers = store
            .Where(package => package.Next != FollowUp.None)
            .ToDictionary(package => package.Id, package => (Offer(package), package.Next));
    }

    public IEnumerable<Package> Packages => _offers.Values.Select(offer => offer.Package);

    public static FollowUps Load(IEnumerable<Package> store) => new(EmbeddedFile.Read<Terms>("followUps.json"), store);

    /// <summary>Remembers the coins of a purchase, so that the player can have them multiplied.</summary>
    public static void Begin(Transaction work, long player, string package, IEnumerable<Good> goods) =>
        work.Write(
            Kind,
            player,
            new Bought(package, goods.Where(good => good.Code == Good.Coins).Sum(good => good.Quantity))
        );

    /// <summary>The entry among a purchase's goods that tells the client which game of luck follows.</summary>
    public static JsonObject Mark(FollowUp game) =>
        new()
        {
            ["gTe"] = "BM",
            ["quy"] = 1,
            ["id"] = (int)game,
        };

    public void AddMessages(Transaction work, Account account, MessageReply reply)
    {
        if (
            work.Read<Bought>(Kind, account.Id) is not { } bought
            || !_offers.TryGetValue(bought.Package, out var offer)
        )
        {
            reply.Remove(Message);
            return;
        }
        var chances = _terms.Of(offer.Game);
        reply.Add(
            Message,
            new()
            {
                ["tId"] = offer.Game == FollowUp.Wheel ? "RM" : "RL",
                ["mDa"] = Message,
                ["acs"] = new JsonArray(
                    new JsonObject
                    {
                        ["aId"] = Buy,
                        ["aVe"] = offer.Package.ActionValue(),
                        ["dCt"] = new JsonObject
                        {
                            ["cot"] = offer.Package.Price,
                            ["gLt"] = new JsonArray([
                                .. chances.Factors.Select(factor => new JsonObject
                                {
                                    ["gTe"] = Good.Coins,
                                    ["quy"] = bought.Extra(factor),
                                    ["far"] = factor,
                                }),
                            ]),
                        },
                    }
                ),
            }
        );
    }

    private Package Offer(Package package) =>
        new($"more-{package.Id}", Math.Round(package.Price * _terms.PriceShare) - 0.01m, [])
        {
            Odds = _terms.Of(package.Next).Odds,
            // A package without a wheel would also be for sale on the web, where this game of luck can't be played.
            Wheel = [],
            IsFor = sale => sale.Work.Read<Bought>(Kind, sale.Player)?.Package == package.Id,
            OpenAt = (sale, wedge) =>
            {
                var bought = sale.Work.Read<Bought>(Kind, sale.Player)!;
                sale.Work.Delete(Kind, sale.Player);
                return [new(Good.Coins, bought.Extra(_terms.Of(package.Next).Factors[wedge]))];
            },
        };

    /// <summary>The player's last purchase that is followed by a game of luck.</summary>
    private sealed record Bought(string Package, long Coins)
    {
        /// <summary>The coins that are added when the purchase is multiplied by this factor.</summary>
        public long Extra(decimal factor) => (long)(Coins * (factor - 1));
    }

    private sealed record Terms(decimal PriceShare, Chances Wheel, Chances Lottery)
    {
        public Chances Of(FollowUp game) => game == FollowUp.Wheel ? Wheel : Lottery;
    }

    private sealed record Chances(decimal[] Factors, int[] Odds);
}
