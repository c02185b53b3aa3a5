using System.Globalization;

namespace Kestrune.Client.Economy;

/// <summary>Finds the ways to get more of a good that the player lacks.</summary>
public static class Shortages
{
    /// <summary>The number of checkers that carry pieces of a puzzle in a game.</summary>
    private const int PiecesInGame = 5;

    /// <summary>The number of games for which the player's coins must last at a suggested table.</summary>
    private const int GamesThatLast = 4;

    private const int MostTables = 3;

    private static readonly Dictionary<string, Func<Shortage>> Known = new()
    {
        [GoodMonopolyRoll.CODE] = () => In(Bg.C.monopoly, new(GoodMonopolyRoll.CODE, "rolls", "good-dice"), Plus),
        [GoodSnLRegularRoll.CODE] = () =>
            In(Bg.C.snl, new(GoodSnLRegularRoll.CODE, "rolls", "good-snlRegularRoll"), Plus),
        [GoodPicker.CODE] = () => In(Bg.C.picker, new(GoodPicker.CODE, "hammers", "good-picker"), Plus),
        [GoodTileMatchingFlips.CODE] = () =>
            In(Bg.C.tileMatching, new(GoodTileMatchingFlips.CODE, "tiles", "good-tileMatching-flips"), Plus),
        [FormulaGuessGood.CODE] = () =>
            In(Bg.C.formula, new(FormulaGuessGood.CODE, "guesses", "good-formulaGuessGood"), Times),
        [GoodCraftingSpins.CODE] = () =>
            In(
                Bg.C.crafting,
                new(GoodCraftingSpins.CODE, "spins", "good-crafting_spins"),
                config => config is CraftingTableConfigModel spins ? $"{spins.minSpins}–{spins.maxSpins}" : ""
            ),
        [GoodPuzzle.CODE] = () =>
            In(
                Bg.C.puzzle,
                new(GoodPuzzle.CODE, "pieces", "good-puzzle"),
                config => Write(config.itemsFactor * PiecesInGame)
            ),
        [GoodCollectiblePack.CODE] = Packs,
        [GoodBingoItem.CODE] = () =>
            new(GoodBingoItem.CODE, "balls", "good-bingoItem") { Table = RoomAdvice.FindWayOn(Tables) },
        [GoodGem.CODE] = () =>
            new(GoodGem.CODE, "gems", "gem")
            {
                Table = RoomAdvice.FindWayOn(Tables),
                Text =
                    Bg.M.player.level < Bg.M.lobby.battlepassMinLevel ? "out of gems text early" : "out of gems text",
            },
        [GoodCoins.CODE] = Coins,
    };

    /// <summary>
    /// The table that the lobby recommends in the room where the player is. If they can enter none there, another room's.
    /// </summary>
    public static TableModel? Recommended =>
        Bg.V.lobby?.roomGroupView.GetCurrentRoom()?.model?.GetRecommendedTable() ?? RoomAdvice.FindWayOn(Tables);

    private static IEnumerable<TableModel> Tables => Bg.M.lobby.GetCashRooms().SelectMany(room => room.tables);

    /// <returns>The ways to get more of a good; null when none are known.</returns>
    public static Shortage? Find(string? good) =>
        good != null && Known.TryGetValue(good, out var create) ? create() : null;

    /// <summary>
    /// The lacking good of which a message offers more; null when the message isn't about a known shortage.
    /// </summary>
    public static Shortage? Of(IMSInteractionZone zone) =>
        BgIMSConsts.SHORTAGE_TEMPLATES.Contains(zone.TemplateId)
            ? Find(zone.Goods.Goods.Find(good => good is not GoodCoins)?.TypeCode ?? GoodCoins.CODE)
            : null;

    /// <summary>The amount of a good that the player has.</summary>
    public static long Count(string good) =>
        good switch
        {
            GoodCoins.CODE => Bg.M.player.totalBalance,
            GoodGem.CODE => Bg.M.player.gemBalance,
            GoodCollectiblePack.CODE => Bg.C.album.totalPacks,
            _ => Bg.M.goods.Total(good),
        };

    private static Shortage In(FeatureControllerBase feature, Shortage lacking, Func<TableConfigData, string> write) =>
        lacking with
        {
            Bar = feature.bar,
            Reward = feature.rewardAmount,
            Steps =
            [
                .. (feature.tableConfigs?.configs ?? [])
                    .OrderBy(config => config.minBet)
                    .Select(config => StepOf(config, write(config)))
                    .OfType<StakeStep>(),
            ],
        };

    /// <summary>A shortage of packs. It suggests the store's cheapest package with packs.</summary>
    private static Shortage Packs() =>
        new(GoodCollectiblePack.CODE, "packs", "pack-4")
        {
            View = new SceneObjectRef("album/twoPacks"),
            Steps =
            [
                .. from config in Bg.C.album.tablePacks
                where config.hasPacks
                orderby config.minBet
                let step = StepOf(config, "")
                where step != null
                select step with
                {
                    Packs = config.maxRarity,
                },
            ],
            Package = Bg
                .M.cashier.Cashier_packages.Where(package => package.GoodsList.GetGood<GoodCollectiblePack>() != null)
                .MinBy(package => decimal.Parse(package.Price, CultureInfo.InvariantCulture)),
        };

    private static StakeStep? StepOf(BaseTableConfigData config, string brings)
    {
        var tables = Tables.Where(table => table.bet >= config.minBet && table.bet <= config.maxBet).ToList();
        return tables.Count == 0
            ? null
            : new(
                Math.Max(config.minBet, Tables.Min(table => table.bet)),
                brings,
                tables.Where(table => table.IsTableActive()).MinBy(table => table.bet),
                tables.Min(table => table.level)
            );
    }

    /// <summary>
    /// A shortage of coins. It suggests the dearest tables at which the player can pay a few games or, without such tables,
    /// free things.
    /// </summary>
    private static Shortage Coins()
    {
        var balance = Bg.M.player.totalBalance;
        var open = Tables.Where(table => table.IsTableActive() && table.bet <= balance).ToList();
        var lasting = open.Where(table => table.bet * GamesThatLast <= balance).ToList();
        var lacking = new Shortage(GoodCoins.CODE, balance == 0 ? "all coins" : "coins", "coin");
        if (lasting.Count == 0)
        {
            var things = FreeThings.Find(open.MinBy(table => table.bet));
            return lacking with
            {
                Things = things,
                Text =
                    open.Count > 0 ? "free text table"
                    : things.Any(thing => thing.Way != null) ? "free text"
                    : "free text later",
                Values = [Currency.Long(balance)],
            };
        }
        return lacking with
        {
            Values = [Currency.Long(balance)],
            Steps =
            [
                .. lasting
                    .OrderByDescending(table => table.bet)
                    .Take(MostTables)
                    .Reverse()
                    .Select(table => new StakeStep(table.bet, "", table, table.level)),
            ],
        };
    }

    private static string Plus(TableConfigData config) => $"+{Write(config.itemsFactor)}";

    private static string Times(TableConfigData config) => $"x{Write(config.itemsFactor)}";

    private static string Write(float amount) => amount.ToString(CultureInfo.InvariantCulture);
}
