using System.Globalization;
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>So much of something that players win, by the letters that stand for it on the wire.</summary>
/// <param name="Code">"C" are coins, "G" gems, "PR" hammers…</param>
/// <param name="Id">Tells things of one kind apart.</param>
public sealed record Good(string Code, long Quantity, int Id = 0)
{
    public const string Coins = "C";
    public const string Gems = "G";
    public const string Experience = "X";

    /// <summary>
    /// Hundredths of a player's measure. Plans promise coins in them; a player sees and gets the coins that they are for him.
    /// </summary>
    public const string Measures = "M";

    /// <summary>Coins that lie in the player's piggy bank until he breaks it.</summary>
    public const string PiggyCoins = "PC";

    /// <summary>A pair of dice, or a board, to play with; the id says which.</summary>
    public const string Dice = "D";
    public const string Board = "B";

    /// <summary>Something that helps on the cards of the bingo; the id says how.</summary>
    public const string BingoBooster = "BB";

    /// <summary>A pack of cards. Its id tells the rarity; that of a joker is higher by ten.</summary>
    public const string Pack = "K";

    /// <summary>A key to the next stage of a battle pass; the id says of which.</summary>
    public const string PassKey = "BK";

    /// <summary>Minutes in which games bring better packs.</summary>
    public const string PackBooster = "CB";

    private const int JokerPacks = 10;

    private static readonly int AlbumLevel = FeatureLevels.Of("album");

    /// <summary>Where a message has the id of a pack.</summary>
    private const int PackId = 6;

    /// <summary>Only says what was found; nobody owns it.</summary>
    public const string Marker = "BF";

    /// <summary>Seconds in which games bring more of a feature: that whose plans have the number of its id.</summary>
    public const string Booster = "BD";

    /// <summary>Things of one key are counted together: all hammers, but only packs, dice, boards and the like that are alike.</summary>
    public string Key => KeyOf(Code, Id);

    public static string KeyOf(string code, int id) => HasKinds(code) ? $"{code}{id}" : code;

    /// <summary>The good of a key: "C" are coins, "K4" packs of rarity 4.</summary>
    public static Good Of(string key, long quantity)
    {
        var code = key.TrimEnd([.. "0123456789"]);
        return HasKinds(code) && int.TryParse(key[code.Length..], out var id)
            ? new(code, quantity, id)
            : new(key, quantity);
    }

    /// <summary>Reads one as it is written in rows of them: "C20" are 20 coins, and "K2" is a pack of rarity 2.</summary>
    public static Good Parse(string text)
    {
        var code = text.TrimEnd([.. "0123456789"]);
        var number = int.Parse(text[code.Length..], CultureInfo.InvariantCulture);
        return code == Pack ? new(code, 1, number) : new(code, number);
    }

    /// <summary>What it is for a player whose prizes are counted by this measure.</summary>
    public Good For(long measure) => Code == Measures ? new(Coins, CoinsOf(Quantity, measure)) : this;

    /// <summary>
    /// What a player of this level gets in its place: packs of cards are worth nothing before there is an album, so until then each is
    /// as many gems as it has stars.
    /// </summary>
    public Good UsableAt(int level) =>
        Code == Pack && level < AlbumLevel ? new(Gems, Quantity * (Id % JokerPacks)) : this;

    /// <summary>The same of coins that are for sale: they are written as on the first level, where a stake is a hundred.</summary>
    public Good Sold(long measure) => Code == Coins ? this with { Quantity = CoinsOf(Quantity, measure) } : this;

    /// <summary>Hundredths of a measure in coins. Nobody is paid less than he is promised.</summary>
    public static long CoinsOf(long hundredths, long measure) => (hundredths * measure + 99) / 100;

    /// <summary>The same with one of each kind.</summary>
    public static Good[] Sum(IEnumerable<Good> goods) =>
        [
            .. goods
                .GroupBy(good => (good.Code, good.Id))
                .Select(kind => new Good(kind.Key.Code, kind.Sum(good => good.Quantity), kind.Key.Id)),
        ];

    /// <summary>Goods as messages carry them; none is an empty group.</summary>
    public static CompositeParam List(IEnumerable<Good> goods) => new() { Params = [.. goods.Select(Describe)] };

    /// <summary>Reads one that a message carries.</summary>
    internal static Good Read(CompositeParam good)
    {
        var code = good.GetString(0);
        return new(code, good.GetLong(1), good.GetInt(code == Pack ? PackId : 2));
    }

    /// <summary>As commands over HTTP carry it.</summary>
    public JsonObject Json()
    {
        var good = new JsonObject { ["gTe"] = Code, ["quy"] = Quantity };
        if (HasKinds(Code) || Code == Marker)
            good["id"] = Id;
        // The feature that gives more, without which it would show no picture.
        if (Code == Booster)
            good["sTe"] = Id;
        if (Code == Pack)
            (good["cMRy"], good["iJr"]) = (Id % JokerPacks, Id > JokerPacks ? "1" : "0");
        return good;
    }

    private static CompositeParam Describe(Good good) =>
        good.Code switch
        {
            Measures => throw new InvalidOperationException("A player is told how many coins it is for him."),
            Pack => QuillmarMessages.Group(
                good.Code,
                good.Quantity,
                0, // cards
                good.Id % JokerPacks,
                0, // cards of that rarity
                1, // album
                good.Id,
                0, // cards on top
                0, // of a better rarity
                good.Id > JokerPacks
            ),
            Booster => QuillmarMessages.Group(good.Code, good.Quantity, good.Id, Boosters.Factor, good.Id),
            _ => QuillmarMessages.Group(good.Code, good.Quantity, good.Id),
        };

    private static bool HasKinds(string code) => code is Pack or Dice or Board or BingoBooster or Booster or PassKey;
}
