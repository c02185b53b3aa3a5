using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>A quantity of something that players can own or win.</summary>
/// <param name="Code">The letters that stand for the good in messages: "C" are coins, "G" gems, "PR" hammers…</param>
/// <param name="Id">Tells goods of the same code apart.</param>
public sealed record Good(string Code, long Quantity, int Id = 0)
{
    public const string Coins = "C";
    public const string Gems = "G";
    public const string Experience = "X";

    /// <summary>A chest, from which the player gets what is <see cref="Inside"/>. The id says which picture it has.</summary>
    public const string Chest = "CT";

    /// <summary>
    /// Hundredths of a player's measure. In most plans, prizes of coins are in this unit; players see and get them as coins.
    /// </summary>
    public const string Measures = "M";

    /// <summary>Hundredths of a player's measure that are paid in vouchers instead of coins.</summary>
    public const string MeasuresInVouchers = "MV";

    /// <summary>A voucher, which pays the stake of a game; the id is this stake, or 0 until a table is chosen.</summary>
    public const string Voucher = "V";

    /// <summary>Coins that go into the player's piggy bank.</summary>
    public const string PiggyCoins = "PC";

    /// <summary>A pair of dice to play with; the id says which one.</summary>
    public const string Dice = "D";

    /// <summary>A board to play on; the id says which one.</summary>
    public const string Board = "B";

    /// <summary>A booster for the cards of the bingo; the id says which one.</summary>
    public const string BingoBooster = "BB";

    /// <summary>A pack of cards for the album. The id is the pack's rarity, plus ten for a joker pack.</summary>
    public const string Pack = "K";

    /// <summary>A key, with which the player advances in a battle pass; the id says in which one.</summary>
    public const string PassKey = "BK";

    /// <summary>Minutes in which games bring better packs.</summary>
    public const string PackBooster = "CB";

    private const int JokerPacks = 10;

    private static readonly int AlbumLevel = FeatureLevels.Of("album");

    /// <summary>The place of a pack's id in the group that describes it.</summary>
    private const int PackId = 6;

    /// <summary>The place of a chest's content in the group that describes it.</summary>
    private const int ChestGoods = 6;

    /// <summary>Stands for something that players find but don't own, such as a snake in the picker.</summary>
    public const string Marker = "BF";

    /// <summary>Seconds in which games bring more for a feature; the id is the type of that feature's plans.</summary>
    public const string Booster = "BD";

    /// <summary>What is in a chest; null for all other goods.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public Good[]? Inside { get; init; }

    /// <summary>What the player really gets: the goods inside all these chests, or the good itself.</summary>
    [JsonIgnore]
    public Good[] Content =>
        Inside is null ? [this] : [.. Inside.Select(good => good with { Quantity = Quantity * good.Quantity })];

    /// <summary>
    /// The key under which goods are counted together: one for all hammers, but one for each kind of packs, dice or boards.
    /// </summary>
    public string Key => KeyOf(Code, Id);

    public static string KeyOf(string code, int id) => HasKinds(code) ? $"{code}{id}" : code;

    /// <summary>The good with this key: "C" are coins, "K4" packs of rarity 4.</summary>
    public static Good Of(string key, long quantity)
    {
        var code = key.TrimEnd([.. "0123456789"]);
        return HasKinds(code) && int.TryParse(key[code.Length..], out var id)
            ? new(code, quantity, id)
            : new(key, quantity);
    }

    /// <summary>Reads a good in its short form: "C20" are 20 coins, "K2" is one pack of rarity 2.</summary>
    public static Good Parse(string text)
    {
        var code = text.TrimEnd([.. "0123456789"]);
        var number = int.Parse(text[code.Length..], CultureInfo.InvariantCulture);
        return code == Pack ? new(code, 1, number) : new(code, number);
    }

    /// <summary>
    /// The good as a player with this measure gets it: hundredths of the measure become coins, or vouchers that are worth as much.
    /// </summary>
    public Good For(long measure) =>
        Code switch
        {
            Measures => new(Coins, CoinsOf(Quantity, measure)),
            MeasuresInVouchers => new(Voucher, CoinsOf(Quantity, measure)),
            _ => Refilled(good => good.For(measure)),
        };

    /// <summary>
    /// The good as a player of this level gets it: vouchers are for a table that is open to the player, and before the album
    /// opens, gems take the place of packs.
    /// </summary>
    public Good UsableAt(int level) =>
        Code switch
        {
            Voucher when Id == 0 => Vouchers.Worth(Quantity, level),
            Pack when level < AlbumLevel => new(Gems, Quantity * (Id % JokerPacks)),
            _ => Refilled(good => good.UsableAt(level)),
        };

    /// <summary>
    /// The good as it is sold to a player with this measure. The quantity of coins is given for a measure of a hundred and grows
    /// with it.
    /// </summary>
    public Good Sold(long measure) =>
        Code is Coins or PiggyCoins ? this with { Quantity = CoinsOf(Quantity, measure) } : this;

    /// <summary>Turns hundredths of a measure into coins, rounded up so that nobody gets less than was promised.</summary>
    public static long CoinsOf(long hundredths, long measure) => (hundredths * measure + 99) / 100;

    /// <summary>Adds up goods of the same kind. Each chest stays by itself.</summary>
    public static Good[] Sum(IEnumerable<Good> goods) =>
        [
            .. goods
                .GroupBy(good => (good.Code, good.Id, good.Inside))
                .Select(kind => kind.First() with { Quantity = kind.Sum(good => good.Quantity) }),
        ];

    /// <summary>Describes goods in the form for messages; no goods are an empty group.</summary>
    public static CompositeParam List(IEnumerable<Good> goods) => new() { Params = [.. goods.Select(Describe)] };

    /// <summary>Reads a good from a message.</summary>
    internal static Good Read(CompositeParam good)
    {
        var code = good.GetString(0);
        return new(code, good.GetLong(1), good.GetInt(code == Pack ? PackId : 2))
        {
            Inside = code == Chest ? [.. good.GetComp(ChestGoods).Cast<CompositeParam>().Select(Read)] : null,
        };
    }

    /// <summary>The good in the form for commands over HTTP.</summary>
    public JsonObject Json()
    {
        var good = new JsonObject { ["gTe"] = Code, ["quy"] = Quantity };
        if (HasKinds(Code) || Code == Marker)
            good["id"] = Id;
        // Clients take the booster's picture from this value, which names the feature.
        if (Code == Booster)
            good["sTe"] = Id;
        if (Code == Voucher)
            good["vae"] = Id;
        if (Code == Pack)
            (good["cMRy"], good["iJr"]) = (Id % JokerPacks, Id > JokerPacks ? "1" : "0");
        return good;
    }

    private static CompositeParam Describe(Good good) =>
        good.Code switch
        {
            Measures or MeasuresInVouchers => throw new InvalidOperationException(
                "Players are told of coins and vouchers, not of measures."
            ),
            Voucher => QuillmarMessages.Group(good.Code, good.Quantity, good.Id, good.Id),
            Pack => QuillmarMessages.Group(
                good.Code,
                good.Quantity,
                0, // cards in the pack
                good.Id % JokerPacks,
                0, // cards of that rarity
                1, // album
                good.Id,
                0, // additional cards
                0, // by how much the rarity was raised
                good.Id > JokerPacks
            ),
            Booster => QuillmarMessages.Group(good.Code, good.Quantity, good.Id, Boosters.Factor, good.Id),
            Chest => QuillmarMessages.Group(
                good.Code,
                good.Quantity,
                good.Id,
                good.Id,
                0, // rarity
                "",
                List(good.Content) // clients count it once, however many chests there are
            ),
            _ => QuillmarMessages.Group(good.Code, good.Quantity, good.Id),
        };

    private Good Refilled(Func<Good, Good> change) =>
        Inside is null ? this : this with { Inside = [.. Inside.Select(change)] };

    private static bool HasKinds(string code) =>
        code is Pack or Dice or Board or BingoBooster or Booster or PassKey or Voucher;
}
