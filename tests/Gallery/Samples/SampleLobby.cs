/*
 * Fills the client's models with a player, bonuses and the local server's rooms, which a
 * connection would otherwise bring. Fill comes before Show, and before AddSpecialTable, which
 * takes the player's level from the model. The level settings are read from the server's embedded
 * configuration on the first Fill and kept for later ones. The two Make methods turn the server's
 * rooms and tables into the client's models.
 */
using System.Xml.Linq;
using Kestrune.LocalServer;

namespace Kestrune.Gallery;

/// <summary>A lobby with the local server's rooms, which is filled without a connection.</summary>
public static class SampleLobby
{
    /// <summary>The levels at which features open, from the server's configuration.</summary>
    private static readonly Lazy<ConfigData.Config> Levels = new(ReadLevels);

    /// <summary>Fills the lobby and its player. Level and coins are those of the gallery's visitor when they aren't given.</summary>
    public static void Fill(int? level = null, long? balance = null, double progress = 0.64) =>
        Fill(level ?? Visitor.Current.Level, balance ?? Visitor.Current.Balance, progress);

    /// <summary>
    /// The public method's call lands here because its arguments are a plain int and long, which
    /// fit this overload better than the nullable ones; otherwise it would call itself.
    /// </summary>
    private static void Fill(int level, long balance, double progress)
    {
        Bg.C.config.ProcessConfig(Levels.Value);
        // The progress is a share of the level, so 0.64 gives 64 xp between 0 and 100.
        var player = Bg.M.player;
        (player.nickname, player.avatarId, player.country) = ("Ines", "a3.png", "PT");
        (player.level, player.minlevelXp, player.maxlevelXp, player.xp) = (level, 0, 100, 100 * progress);
        player.SetBalanceImmediately(balance);
        player.gemBalance = 120;
        player.profilePicture = Bg.assets.content.Sprite("fox");
        player.userLogedIn = true;
        player.lastLoginDay = Now.Unix.Days;
        SetBonus(stage: 2, wait: 1458);
        // Rooms are numbered from 1, which leaves 0 for the tables that stand in no room.
        Bg.M.lobby.rooms = [.. Tables.Load().Rooms.Select((room, index) => Make(room, index + 1, level))];
    }

    public static void SetBonus(int stage, float wait)
    {
        var bonus = Bg.M.bonus;
        bonus.hourlyBonusMatrix =
        [
            [200],
            [250],
            [300],
            [400],
        ];
        // Each amount on the wheel gets a list of its own, because the matrix holds one list for
        // each segment.
        bonus.megaBonusSegmentsMatrix = [.. BonusPlan.Load().Wheel.Select(coins => new List<float> { coins })];
        (bonus.hourlyBonusStage, bonus.hourlyBonusTimeForNextStage) = (stage, wait);
    }

    /// <summary>Adds a table that stands in no room.</summary>
    public static void AddSpecialTable(Table table)
    {
        var model = Make(table, room: 0, Bg.M.player.level);
        (model.isSpecial, model.specialBoardId) = (true, table.IsShort ? TableModelExtensions.ShortGameBoard : 0);
        (model.boardSetup, model.coinsForPointsRate) = (
            [.. BoardCounts.Of(table.Start, Side.White)],
            table.CoinsForPoint
        );
        Bg.M.lobby.AddSpecialTable(model);
    }

    public static LobbyView Show() => Bg.V.CreateLobby();

    private static ConfigData.Config ReadLevels()
    {
        var server = typeof(GameServer).Assembly;
        // The resource is found by the end of its name; Single throws when no resource or more
        // than one matches.
        var file = server
            .GetManifestResourceNames()
            .Single(name => name.EndsWith("config.xml", StringComparison.Ordinal));
        using var config = server.GetManifestResourceStream(file)!;
        // Only direct children of the root whose names end in Level are kept, whatever their XML
        // namespace. They are written back as text below, after the server list, for the client's
        // own parser.
        var levels = XElement
            .Load(config)
            .Elements()
            .Where(e => e.Name.LocalName.EndsWith("Level", StringComparison.Ordinal));
        const string somewhere = """<serverList><server id="a" host="h" port="4000"/></serverList>""";
        var text = $"<config>{somewhere}{string.Concat(levels)}</config>";
        return XMLTools.ParseXmlString<ConfigData.Config>(text);
    }

    private static RoomModel Make(Room room, int number, int level) =>
        new()
        {
            id = number,
            name = room.Name,
            tables = [.. room.Tables.Select(table => Make(table, number, level))],
        };

    /// <summary>
    /// A table is unlocked from its own level on: with table level 5, a player of level 5 gets in
    /// and one of level 4 doesn't.
    /// </summary>
    private static TableModel Make(Table table, int room, int level) =>
        new()
        {
            id = table.Id,
            gameType = TableGameType.Cash,
            level = table.Level,
            bet = table.Bet,
            minBalance = table.MaxLoss,
            maxDoubleValue = table.MaxDouble,
            turnTime = table.TurnTime,
            globalTime = table.GlobalTime,
            variant = table.Variant,
            badgeIdsArr = [.. table.Badges],
            lockThreshold = table.OpensAt,
            lockMode = (ServerLockMode)table.LockFor(1),
            unLocked = level >= table.Level,
            roomIndex = room,
        };
}
