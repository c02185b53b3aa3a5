using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>Goods that players can buy or get.</summary>
/// <param name="Id">The package's name in purchases.</param>
/// <param name="Price">The price in dollars; 0 for none.</param>
/// <param name="Goods">The quantities by the keys of the goods.</param>
/// <param name="More">How many percent more the package gives for its price than the cheapest one.</param>
/// <param name="Tag">"B" marks the best value, "C" the most popular package.</param>
/// <param name="Most">How often a player can have the package; 0 for no such limit.</param>
/// <param name="Options">The goods from which the player puts a bundle together; null for a complete package.</param>
/// <param name="Choose">How many of the <paramref name="Options"/> the player chooses for the bundle.</param>
/// <param name="Wheel">
/// The goods on each wedge of a wheel, which the buyer turns once; empty if <see cref="OpenAt"/> determines them, and null for a
/// package without a wheel.
/// </param>
/// <param name="Odds">The weight of each wedge in the wheel's draw; null if all wedges are equally likely.</param>
/// <param name="Cost">The goods that the package costs, if it costs no money.</param>
/// <param name="Next">The game of luck that follows the purchase.</param>
public sealed record Package(
    string Id,
    decimal Price,
    Dictionary<string, long> Goods,
    int More = 0,
    string Tag = "",
    int Most = 0,
    Dictionary<string, long>[]? Options = null,
    int Choose = 0,
    Dictionary<string, long>[]? Wheel = null,
    int[]? Odds = null,
    Dictionary<string, long>? Cost = null,
    FollowUp Next = FollowUp.None
)
{
    internal const string Web = "-web";

    /// <summary>The name under which the payment provider knows what is sold; null if that is the <see cref="Id"/>.</summary>
    public string? Product { get; init; }

    /// <summary>
    /// The price in dollars that offers show struck out: what the store takes for as many coins. 0 for none.
    /// </summary>
    public decimal CrossedPrice { get; init; }

    /// <summary>Whether the package is free.</summary>
    [JsonIgnore]
    public bool IsGift => Price == 0 && Cost is null;

    /// <summary>
    /// Whether <see cref="For"/> lets the package's coins grow with the player's measure; by default only if it costs money.
    /// </summary>
    public bool Grows { get; init; } = Price > 0;

    /// <summary>
    /// The measure for which <see cref="Grown"/> has made the package; that of the first level for any other package.
    /// </summary>
    [JsonIgnore]
    public long Measure { get; private init; } = Levels.Stake(1);

    /// <summary>
    /// The name of the offer from which the package was made, for example as a bundle or for the web store; null if the package
    /// is the offer itself.
    /// </summary>
    private string? Offer { get; init; }

    /// <summary>Whether the seller lets a player have the package; null when the seller sets no condition.</summary>
    [JsonIgnore]
    public Func<Sale, bool>? IsFor { get; init; }

    /// <summary>
    /// Returns the number of the seller's plan from which the player buys, if each plan sells something else under the package's
    /// name; null for other packages.
    /// </summary>
    [JsonIgnore]
    public Func<Sale, int>? Plan { get; init; }

    /// <summary>
    /// Determines the goods when a player gets the package; null when they are those in <see cref="Goods"/>.
    /// </summary>
    [JsonIgnore]
    public Func<Sale, IEnumerable<Good>>? Open { get; init; }

    /// <summary>
    /// Called when a player has paid for the package or gets it free, within the transaction; null when the seller needn't know.
    /// </summary>
    [JsonIgnore]
    public Action<Sale, Package>? OnGiven { get; init; }

    /// <summary>
    /// Determines the goods for a player from the wedge at which a wheel has stopped; null if <see cref="Wheel"/> lists them, or
    /// without a wheel.
    /// </summary>
    [JsonIgnore]
    public Func<Sale, int, IEnumerable<Good>>? OpenAt { get; init; }

    /// <summary>The package's name at the payment provider: the price, the currency and what is sold.</summary>
    public string ExternalId => $"{Price.ToString(CultureInfo.InvariantCulture)}_usd_{Product ?? Id}";

    /// <summary>What the web store gives on top: a tenth of the coins.</summary>
    public Package WebBonus =>
        this with
        {
            Goods = new() { ["C"] = Goods.GetValueOrDefault("C") / 10 },
            Next = FollowUp.None,
        };

    /// <summary>The package as the web store sells it.</summary>
    public Package OnWeb =>
        this with
        {
            Id = Id + Web,
            Offer = Offer ?? Id,
            Goods = Goods.ToDictionary(
                good => good.Key,
                good => good.Value + WebBonus.Goods.GetValueOrDefault(good.Key)
            ),
        };

    /// <summary>The name of the offer to which the package belongs.</summary>
    public string OfferId => Offer ?? Id;

    /// <summary>The package as an offer for one day, which a player can take this many times.</summary>
    internal Package On(int day, int most) => this with { Offer = $"{Id} on {day}", Most = most };

    /// <summary>The name under which the server counts how often a player has had the package.</summary>
    public string Counter(long player) => $"purchase of {OfferId} by {player}";

    /// <summary>How often a player has had the package, in the game or on the web.</summary>
    public long CountTaken(Transaction work, long player) => work.FindKey($"count {Counter(player)}") ?? 0;

    /// <summary>The bundle of these options, counted from 1; null when the player can't choose them together.</summary>
    public Package? With(int[] options) =>
        Options is null
        || options.Length != Choose
        || options.Distinct().Count() != Choose
        || options.Any(option => option < 1 || option > Options.Length)
            ? null
            : this with
            {
                Id = $"{Id}.{string.Join('.', options)}",
                Offer = Offer ?? Id,
                Goods = options
                    .SelectMany(option => Options[option - 1])
                    .GroupBy(good => good.Key, good => good.Value)
                    .ToDictionary(good => good.Key, good => good.Sum()),
                Options = null,
            };

    /// <summary>Takes the package's cost in goods. False, and nothing is taken, when the player has too few.</summary>
    public bool TakeCost(Transaction work, long player)
    {
        var goods = new Belongings(work, player);
        return Cost!.All(cost => goods.Count(cost.Key) >= cost.Value)
            && Cost!.All(cost => goods.Take(cost.Key, cost.Value));
    }

    /// <summary>
    /// The package as a player sees it. If its coins grow with the player's measure, its name includes the measure, so that the
    /// player gets what was shown, however late the payment.
    /// </summary>
    public Package For(Account buyer) =>
        (Grows && Measure == Levels.Stake(1) ? Grown(buyer.Measure) : this).UsableBy(buyer);

    /// <summary>
    /// A gift as a player gets it. If the player's measure is above a thousand, the coins grow with it. The name stays the same.
    /// </summary>
    public Package GivenTo(Account player)
    {
        var measure = Math.Max(Levels.Stake(1), player.Measure / 10);
        return this with
        {
            Goods = Grow(Goods, measure),
            Wheel = Wheel?.Select(goods => Grow(goods, measure)).ToArray(),
        };
    }

    /// <summary>The package for players with this measure.</summary>
    internal Package Grown(long measure) =>
        measure == Levels.Stake(1)
            ? this
            : this with
            {
                Id = $"{Id}m{measure}",
                Offer = OfferId,
                Measure = measure,
                Goods = Grow(Goods, measure),
                Options = Options?.Select(goods => Grow(goods, measure)).ToArray(),
                Wheel = Wheel?.Select(goods => Grow(goods, measure)).ToArray(),
            };

    internal static Dictionary<string, long> Grow(Dictionary<string, long> goods, long measure) =>
        Contents(goods).ToDictionary(good => good.Key, good => good.Sold(measure).Quantity);

    /// <summary>The package without goods that the buyer can't use yet: packs of cards need the album.</summary>
    public Package UsableBy(Account buyer) =>
        buyer.Level >= FeatureLevels.Of("album")
            ? this
            : this with
            {
                Goods = Goods.Where(good => good.Key[..1] != Good.Pack).ToDictionary(),
            };

    /// <summary>Draws the wedge at which the wheel stops; 0 without a wheel.</summary>
    public int Turn(Random chance)
    {
        var odds = Odds ?? [.. Enumerable.Repeat(1, Wheel?.Length ?? 1)];
        var lot = chance.Next(odds.Sum());
        return Array.FindIndex(odds, weight => (lot -= weight) < 0);
    }

    /// <summary>The package with what the wheel has brought at this wedge.</summary>
    public Package At(int wedge) =>
        OpenAt is { } open ? this with { Open = sale => open(sale, wedge) }
        : Wheel is null ? this
        : this with { Goods = Wheel[wedge] };

    /// <summary>Gives a player the package's goods, within the transaction that has found it free or paid with goods.</summary>
    /// <returns>The goods that the player got.</returns>
    public Dictionary<string, long> GiveTo(Transaction work, long player)
    {
        var goods = SetAside(new(work, player));
        new Belongings(work, player).Give(Contents(goods));
        return goods;
    }

    /// <summary>Takes the package from its seller for a player, within the transaction that notes the payment.</summary>
    /// <param name="isLate">
    /// Whether the payment takes longer: the player may be in another purchase's game of luck by then, so none follows this one.
    /// </param>
    /// <returns>The goods that the player is to get.</returns>
    public Dictionary<string, long> SetAside(Sale sale, bool isLate = false)
    {
        var (work, player) = (sale.Work, sale.Player);
        var owned = new Belongings(work, player);
        var goods = (Open?.Invoke(sale) ?? Contents(Goods)).Select(owned.AsGiven).ToList();
        OnGiven?.Invoke(sale, this);
        if (Next != FollowUp.None && !isLate)
            FollowUps.Begin(work, player, OfferId, goods);
        return goods.GroupBy(good => good.Key).ToDictionary(kind => kind.Key, kind => kind.Sum(good => good.Quantity));
    }

    /// <summary>Describes the goods for a page in the browser.</summary>
    internal string Describe(PageTexts texts) =>
        string.Join(
            " · ",
            Contents(Goods)
                .Select(good =>
                    texts[$"good {good.Code}"]
                        .Replace("{-}", good.Quantity.ToString("N0", CultureInfo.InvariantCulture))
                )
        );

    /// <summary>
    /// The goods in the form for clients. If a game of luck follows the purchase, a mark before them says which.
    /// </summary>
    internal JsonArray GoodsJson() =>
        Next == FollowUp.None
            ? Write(Goods)
            : [FollowUps.Mark(Next), .. Write(Goods).Select(good => good!.DeepClone())];

    /// <summary>What a message tells clients of the package.</summary>
    internal JsonObject Content() =>
        new()
        {
            ["gLt"] = GoodsJson(),
            ["cGLt"] = Write(Cost ?? []),
            ["cot"] = Price,
            ["cCot"] = CrossedPrice,
            ["cDit"] = CrossedPrice == 0 ? 0 : (int)Math.Round(100 * (1 - Price / CrossedPrice)),
            ["pMe"] = More,
            ["gSLt"] = new JsonArray([.. (Wheel ?? []).Select(Write)]),
            ["nOs"] = Choose,
            ["oGLt"] = new JsonArray([
                .. (Options ?? []).Select((goods, i) => new JsonObject { ["oId"] = i + 1, ["gLt"] = Write(goods) }),
            ]),
        };

    internal JsonObject ActionValue() =>
        new()
        {
            ["vae"] = Id,
            ["ePId"] = ExternalId,
            ["eDa"] = "",
        };

    internal static IEnumerable<Good> Contents(Dictionary<string, long> goods) =>
        goods.Select(good => Good.Of(good.Key, good.Value));

    internal static JsonArray Write(Dictionary<string, long> goods) => [.. Contents(goods).Select(good => good.Json())];
}
