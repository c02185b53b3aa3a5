using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>Goods for money.</summary>
/// <param name="Id">Its name in purchases.</param>
/// <param name="Price">In dollars.</param>
/// <param name="Goods">Quantities by the keys of the goods.</param>
/// <param name="More">How many percent more it gives than the cheapest package.</param>
/// <param name="Tag">"B" for the best value, "C" for the one that most people choose.</param>
/// <param name="Most">How often a player can have it; 0 for any number.</param>
/// <param name="Options">Goods from which the player puts a bundle together; none for a package that is complete.</param>
/// <param name="Choose">How many of them belong to the bundle.</param>
/// <param name="Wheel">What a wheel can stop at, of which the buyer gets one; none for a package that says what it holds.</param>
/// <param name="Odds">How often it stops at each, beside the others; without them all are alike.</param>
/// <param name="Cost">What is paid for it in goods, if it costs no money.</param>
/// <param name="Next">The game of luck that follows the purchase, if one does.</param>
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

    private static readonly Dictionary<string, string> Names = new()
    {
        [Good.Coins] = "coins",
        [Good.Gems] = "gems",
        [Good.Pack] = "sticker packs",
        [Good.PackBooster] = "minutes with better packs",
        [BingoDesk.Ball] = "bingo balls",
        [DiceBoardDesk.Roll] = "dice board rolls",
        [Good.BingoBooster] = "bingo boosters",
        [PickerDesk.Hammer] = "hammers",
        [SnakesDesk.Roll] = "snakes and ladders rolls",
    };

    /// <summary>What it is, for whoever takes the money; its own name if nothing else.</summary>
    public string? Product { get; init; }

    /// <summary>Whether anybody gets it who comes to it.</summary>
    [JsonIgnore]
    public bool IsGift => Price == 0 && Cost is null;

    /// <summary>Whether its coins grow with the player's measure: those that money buys, and gifts between them.</summary>
    public bool Grows { get; init; } = Price > 0;

    /// <summary>The measure by which its coins are counted.</summary>
    [JsonIgnore]
    public long Measure { get; private init; } = Levels.Stake(1);

    /// <summary>The offer as which it counts, for one that comes grown, as a bundle or in the web store too.</summary>
    private string? Offer { get; init; }

    /// <summary>Whether a player can have it now; for packages that aren't for everybody.</summary>
    [JsonIgnore]
    public Func<Transaction, long, bool>? IsFor { get; init; }

    /// <summary>Finds out for a player what is in it, once it is paid; for packages that aren't alike for everybody.</summary>
    [JsonIgnore]
    public Func<Transaction, long, IEnumerable<Good>>? Open { get; init; }

    /// <summary>Notes with whoever sells it that a player gets it.</summary>
    [JsonIgnore]
    public Action<Transaction, long, Package>? OnGiven { get; init; }

    /// <summary>The same where a wheel has decided, and whose prizes aren't alike for everybody.</summary>
    [JsonIgnore]
    public Func<Transaction, long, int, IEnumerable<Good>>? OpenAt { get; init; }

    /// <summary>The package's name at whoever takes the money: the price, the currency and what it is.</summary>
    public string ExternalId => $"{Price.ToString(CultureInfo.InvariantCulture)}_usd_{Product ?? Id}";

    /// <summary>What the web store gives on top: a tenth more coins.</summary>
    public Package WebBonus =>
        this with
        {
            Goods = new() { ["C"] = Goods.GetValueOrDefault("C") / 10 },
            Next = FollowUp.None,
        };

    /// <summary>The same in the web store.</summary>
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

    /// <summary>The name of the offer as which it counts.</summary>
    public string OfferId => Offer ?? Id;

    /// <summary>The same as it is on one day, on which a player can have it so often.</summary>
    internal Package On(int day, int most) => this with { Offer = $"{Id} on {day}", Most = most };

    /// <summary>Counts how often a player has bought it.</summary>
    public string Counter(long player) => $"purchase of {OfferId} by {player}";

    /// <summary>How often a player has had it, in the game or on the web.</summary>
    public long CountTaken(Transaction work, long player) => work.FindKey($"count {Counter(player)}") ?? 0;

    /// <summary>The bundle of these options, counted from 1; null when they don't make one.</summary>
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

    /// <summary>Takes what it costs in goods; false, and nothing taken, when the player has less.</summary>
    public bool TakeCost(Transaction work, long player)
    {
        var goods = new Belongings(work, player);
        return Cost!.All(cost => goods.Count(cost.Key) >= cost.Value)
            && Cost!.All(cost => goods.Take(cost.Key, cost.Value));
    }

    /// <summary>
    /// As it is shown to a player, with coins that are worth something at his table. Its name says by which measure, so that he gets
    /// what he has seen, whenever he pays.
    /// </summary>
    public Package For(Account buyer) =>
        (Grows && Measure == Levels.Stake(1) ? Grown(buyer.Measure) : this).UsableBy(buyer);

    /// <summary>
    /// A gift as it is for a player: the same for everybody up to a measure of a thousand, and then growing with that, like the hourly
    /// bonus. Who claims it names it as everybody does.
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

    /// <summary>Whether a name is that of a package, grown or not.</summary>
    internal static bool IsOf(string name, string package) =>
        name.StartsWith(package, StringComparison.Ordinal) && name[package.Length..] is "" or ['m' or 'x', ..];

    /// <summary>The same for a player with this measure.</summary>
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

    /// <summary>What of it somebody can use: packs of stickers are only for those who have an album.</summary>
    public Package UsableBy(Account buyer) =>
        buyer.Level >= FeatureLevels.Of("album")
            ? this
            : this with
            {
                Goods = Goods.Where(good => good.Key[..1] != Good.Pack).ToDictionary(),
            };

    /// <summary>Where the wheel stops, if it has one.</summary>
    public int Turn()
    {
        var odds = Odds ?? [.. Enumerable.Repeat(1, Wheel?.Length ?? 1)];
        var lot = RandomNumberGenerator.GetInt32(odds.Sum());
        return Array.FindIndex(odds, weight => (lot -= weight) < 0);
    }

    /// <summary>What the buyer gets when the wheel stops there.</summary>
    public Package At(int wedge) =>
        OpenAt is { } open ? this with { Open = (work, player) => open(work, player, wedge) }
        : Wheel is null ? this
        : this with { Goods = Wheel[wedge] };

    /// <summary>Gives a player what is in it, within the work that has found it paid.</summary>
    /// <param name="isLate">He has done something else since, and may have another purchase's game of luck before him.</param>
    /// <returns>What he got.</returns>
    public Dictionary<string, long> GiveTo(Transaction work, long player, bool isLate = false)
    {
        var goods = Open?.Invoke(work, player).ToList() ?? [.. Contents(Goods)];
        new Belongings(work, player).Give(goods);
        OnGiven?.Invoke(work, player, this);
        if (Price > 0)
            Tact.HasSold(work, player, this);
        if (Next != FollowUp.None && !isLate)
            FollowUps.Begin(work, player, OfferId, goods);
        return goods.GroupBy(good => good.Key).ToDictionary(kind => kind.Key, kind => kind.Sum(good => good.Quantity));
    }

    /// <summary>For people.</summary>
    public string Describe() =>
        string.Join(
            " and ",
            Contents(Goods)
                .Select(good => string.Create(CultureInfo.InvariantCulture, $"{good.Quantity:N0} {Names[good.Code]}"))
        );

    /// <summary>What is in it; a mark before that says what follows the purchase.</summary>
    internal JsonArray GoodsJson() =>
        Next == FollowUp.None
            ? Write(Goods)
            : [FollowUps.Mark(Next), .. Write(Goods).Select(good => good!.DeepClone())];

    /// <summary>What a message says of it.</summary>
    internal JsonObject Content() =>
        new()
        {
            ["gLt"] = GoodsJson(),
            ["cGLt"] = Write(Cost ?? []),
            ["cot"] = Price,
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
