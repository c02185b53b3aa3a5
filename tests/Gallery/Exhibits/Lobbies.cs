using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The lobby, and the popups between a table and its game.</summary>
public static class Lobbies
{
    /// <summary>A player who has skipped the lessons finds the teacher beside the tables, and is shown a table.</summary>
    [Exhibit(After = 1.2)]
    public static void LobbyFirstTime(Node screen)
    {
        SampleLobby.Fill(level: 1, balance: 2000);
        Lessons.Plan(ePlanType.fullOnBoarding, 2, SchoolingLounge.STATE_SKIP);
        Bg.V.ShowLobby();
        FrameHooks.OnEnterFrame(20, Bg.C.schooling.onClosePrompt.Raise);
    }

    /// <summary>The teacher keeps a place for a player who has stopped the lessons, and events move to the other wall.</summary>
    [Exhibit]
    public static void LobbyWithTeacher(Node screen)
    {
        Lessons.Plan(ePlanType.fullOnBoarding, 3, SchoolingLounge.STATE_SKIP);
        ShowRoom(2, level: 12);
    }

    [Exhibit]
    public static void Lobby(Node screen) => ShowRoom(0);

    /// <summary>A click on the lock of a table says what opens it.</summary>
    [Exhibit]
    public static void LobbyLocked(Node screen)
    {
        ShowRoom(2);
        FrameHooks.OnEnterFrame(
            20,
            () => Bg.V.backLayer.FindAll<Button>().First(b => b.Node.Name == "lockTapButton" && b.IsUsable).Click()
        );
    }

    [Exhibit]
    public static void LobbyComingSoon(Node screen)
    {
        ShowRoom(7);
        Bg.M.player.profilePicture = null;
    }

    /// <summary>A room in which one table has rules of its own, named by a sign.</summary>
    [Exhibit]
    public static void LobbyVariants(Node screen) => ShowRoom(3, level: 60);

    /// <summary>The menu behind the gear.</summary>
    [Exhibit]
    public static void LobbyMenu(Node screen)
    {
        ShowRoom(0);
        FrameHooks.OnEnterFrame(20, () => Bg.V.backLayer.Find<HeaderView>()!.OpenSettings());
    }

    /// <summary>A lobby with a banner of the message service and a running booster.</summary>
    [Exhibit(After = 0.5)]
    public static void LobbyFull(Node screen)
    {
        Place("H5", "lobbyWheel");
        Place("H4", "clapper");
        Bg.M.lobby.showVideoButton = true;
        ShowRoom(0, level: 22);
        Bg.M.booster.boosterTimers = [new(0, Client.Util.Now.Seconds + 9_000)];
    }

    /// <summary>A sale in the header, the slot machines, and the picture of a room on the button of the rooms with other rules.</summary>
    [Exhibit(After = 0.5)]
    public static void LobbySale(Node screen)
    {
        Place("H2", "money-bag", isView: false, name: "banner weekend txt");
        Place("L9", "clover", isView: false);
        Place("L11", "rooms/wild");
        Place("L13", "rooms/luckySeven");
        foreach (var machine in new[] { "slots-icon", "slots-bell" })
            Place("L1", machine, isView: false, action: BgIMSConsts.ACTION_OPEN_CASINO_SLOTS);
        ShowRoom(0, level: 22);
    }

    /// <summary>A lobby with the buttons of many side features.</summary>
    [Exhibit(After = 0.5)]
    public static void LobbyEvents(Node screen) => ShowEvents();

    [Exhibit(After = 1)]
    public static void EventTray(Node screen)
    {
        Place("L1", "calendar", isView: false, name: "banner calendar txt");
        Place("H6", "gift", isView: false, name: "banner boxes txt");
        ShowEvents();
        FrameHooks.OnEnterFrame(20, () => EventTrayPopup.Open(Bg.V.lobby!.Node));
    }

    /// <summary>More offers than two columns hold.</summary>
    [Exhibit(After = 1)]
    public static void EventTrayOffers(Node screen)
    {
        foreach (var picture in new[] { "calendar", "gift", "coin", "gem", "star", "crown", "trophy" })
            Place("L1", picture, isView: false, name: "banner boxes txt");
        ShowEvents();
        FrameHooks.OnEnterFrame(20, () => EventTrayPopup.Open(Bg.V.lobby!.Node));
    }

    [Exhibit]
    public static void VariantRooms(Node screen) =>
        ShowVariants("points", "luckySeven", "wild", "short", "wilder", "quick");

    [Exhibit]
    public static void VariantRoomsOfTwo(Node screen) => ShowVariants("wild", "luckySeven");

    /// <summary>Tables with badges, and one that a new level has just opened.</summary>
    [Exhibit(After = 0.75)]
    public static void LobbyBadges(Node screen)
    {
        SampleLobby.Fill(level: 9);
        var tables = Bg.M.lobby.rooms[0].tables;
        (tables[0].badgeIdsArr, tables[1].badgeIdsArr, tables[2].badgeIdsArr) = ([1], [4], [8]);
        tables[2].promoText = "HAPPY HOUR";
        SampleLobby.Show();
        FrameHooks.OnEnterFrame(2, () => Bg.C.tables.onTableUnlocked?.Invoke(tables[2]));
    }

    /// <summary>On its special day, a table has another badge than the stars for achievements.</summary>
    [Exhibit(After = 0.5)]
    public static void LobbySpecialDay(Node screen)
    {
        SampleLobby.Fill(level: 30, balance: 1_714_483);
        // The lobby would otherwise begin to explain the leagues.
        Bg.M.localData.SaveBool("leaguesLobbyFtue", true);
        Bg.M.player.currentRoom = 3;
        var (achievements, leagues) = (
            Answers.From(host => new AchievementsDesk(host, AchievementsPlan.Load() with { Types = ["B"] })),
            Answers.From(host => new LeaguesDesk(host))
        );
        achievements.LogIn();
        leagues.LogIn();
        achievements.Ask("AB");
        leagues.Ask("IB");
        var table = Bg.M.lobby.rooms[3].tables[2];
        (table.badgeIdsArr, table.promoEndDate) = ([TableBadge.DOUBLE_XP_BADGE], Now.Seconds + 20_000);
        Bg.V.ShowLobby();
    }

    /// <summary>The rules of a table whose games bring more experience until the evening.</summary>
    [Exhibit]
    public static void InfoCashOccasion(Node screen) =>
        Show(() =>
        {
            var table = Bg.M.lobby.rooms[0].tables[2];
            (table.badgeIdsArr, table.promoEndDate) = ([TableBadge.DOUBLE_XP_BADGE], Now.Seconds + 20_000);
            return InfoCashPopup.Create(table);
        });

    [Exhibit]
    public static void FindGame(Node screen) => Show(() => FindGamePopup.Create(101, true));

    [Exhibit]
    public static void FindGameFound(Node screen)
    {
        var opponent = Bg.M.opponent;
        (opponent.nickname, opponent.country, opponent.balance) = ("Kostas", "GR", 125_000);
        opponent.profilePicture = Views.Shipped.Sprite("bear");
        Show(() =>
        {
            var popup = FindGamePopup.Create(101, true);
            popup.onEntered += popup.OnGameFound;
            return popup;
        });
    }

    /// <summary>A game whose stake a voucher pays.</summary>
    [Exhibit]
    public static void FindGameFree(Node screen)
    {
        (Bg.M.game.usedVoucher, Bg.M.game.gameBet, Bg.M.game.actualMaxLoose) = (true, 1_000, 48_000);
        FindGameFound(screen);
    }

    /// <summary>The search says what is different at the table, and how much a game can cost.</summary>
    [Exhibit]
    public static void FindGameForPoints(Node screen) => Show(() => FindGamePopup.Create(AddTable(972).id, true));

    [Exhibit]
    public static void InfoCashForPoints(Node screen) => Show(() => InfoCashPopup.Create(AddTable(972)));

    [Exhibit]
    public static void InfoCash(Node screen) => Show(() => InfoCashPopup.Create(Bg.M.lobby.rooms[5].tables[2]));

    [Exhibit]
    public static void InsufficientFunds(Node screen) => ShowInLobby(() => InsufficientFundsPopup.Create(null, 50_000));

    [Exhibit]
    public static void InsufficientFundsOffer(Node screen) =>
        ShowInLobby(() =>
            InsufficientFundsPopup.Create(
                new CashierItem { Price = "9.99", GoodsList = new(new GoodCoins(5_000_000)) },
                2_500_000
            )
        );

    /// <summary>A player who can't pay the stake of any table.</summary>
    [Exhibit(After = 1.5)]
    public static void InsufficientFundsNothing(Node screen)
    {
        SampleLobby.Fill(balance: 40);
        SampleLobby.Show();
        Bg.C.popups.DisplayPopup(InsufficientFundsPopup.Create(null, 500), PopupDisplayMode.ShowAndRemove);
    }

    [Exhibit]
    public static void Liquidity(Node screen) => Show(() => LiquidityPopup.Create(1234));

    [Exhibit]
    public static void NoMovesPossible(Node screen) => Show(() => NoMovesPossiblePopup.Create());

    [Exhibit]
    public static void PlayForFun(Node screen) => Show(() => PlayForFunPopup.Create());

    [Exhibit]
    public static void PlayForStakeAlone(Node screen) => Show(() => PlayForFunPopup.Create(hasStake: true));

    [Exhibit]
    public static void KeepPlaying(Node screen) => Show(() => KeepPlayingPopup.Create());

    [Exhibit(After = 0.6)]
    public static void OpponentResign(Node screen) => Show(() => OpponentResignPopup.Create());

    [Exhibit(After = 0.6)]
    public static void OutOfTime(Node screen) => Show(() => OutOfTimePopup.Create());

    [Exhibit]
    public static void StartGameTurn(Node screen) =>
        Show(() => StartGameTurnPopup.Create(StartGameTurnPopup.MsgType.YOU_START));

    [Exhibit]
    public static void ExitGame(Node screen)
    {
        Bg.M.gameCollection.tableType = TableGameType.Cash;
        Show(() => ExitGamePopup.Create(12_500, 0, 0, "G"));
    }

    /// <summary>Leaving a game whose stake a voucher has paid.</summary>
    [Exhibit]
    public static void ExitGameFree(Node screen)
    {
        (Bg.M.gameCollection.tableType, Bg.M.game.usedVoucher) = (TableGameType.Cash, true);
        Show(() => ExitGamePopup.Create(0, 0, 0, "R"));
    }

    /// <summary>What leaving costs at a table where points bring coins.</summary>
    [Exhibit]
    public static void ExitGameForPoints(Node screen)
    {
        (Bg.M.gameCollection.tableType, Bg.M.game.coinsForPointsRate) = (TableGameType.Cash, 25);
        Show(() => ExitGamePopup.Create(3_150, 1_150, 2_000, "G"));
    }

    [Exhibit]
    public static void LevelUp(Node screen)
    {
        Bg.M.levelUp.bonusCoins = 2_500;
        Show(() => LevelUpLobbyPopup.Create());
    }

    private static void ShowEvents()
    {
        SampleLobby.Fill(level: 30, balance: 1_714_483, progress: .24);
        // The lobby would otherwise begin to explain the leagues.
        Bg.M.localData.SaveBool("leaguesLobbyFtue", true);
        Bg.M.player.currentRoom = 3;
        Answers.From(host => new PickerDesk(host)).LogIn();
        Answers.From(host => new QuestDesk(host)).LogIn();
        Answers.From(host => new BattlepassDesk(host)).LogIn();
        Answers.From(host => new TopicalDesk(host)).LogIn();
        Answers.From(host => new RaceDesk(host)).LogIn();
        Answers.From(host => new StickersDesk(host)).LogIn();
        Answers.From(host => new DiceBoardDesk(host)).LogIn();
        Answers.From(host => new PuzzleDesk(host)).LogIn();
        Answers.From(host => new TilesDesk(host)).LogIn();
        Answers.From(host => new FormulaDesk(host)).LogIn();
        Answers.From(host => new CraftingDesk(host)).LogIn();
        Answers.From(host => new MilestoneDesk(host)).LogIn();
        Answers.From(host => new SnakesDesk(host)).LogIn();
        Answers.From(host => new LavaDesk(host)).LogIn();
        Answers.From(host => new BingoDesk(host)).LogIn();
        Answers.From(host => new LeaguesDesk(host)).LogIn();
        Answers.From(host => new AlbumDesk(host)).LogIn();
        Bg.V.ShowLobby();
    }

    private static void ShowVariants(params string[] rooms)
    {
        foreach (var (i, room) in rooms.Index())
            Place($"L{11 + i}", $"rooms/{room}");
        ShowRoom(0, level: 22);
        VariantRoomPopup.OpenPopup(showImmediate: true).Done();
    }

    /// <summary>Adds a banner of the message service, with a view or a picture of its own.</summary>
    /// <param name="goods">The good that the banner gives, such as <c>{ "gTe": "C", "quy": 500 }</c>.</param>
    /// <param name="action">The number of what a click on the banner does.</param>
    internal static void Place(
        string location,
        string source,
        string goods = "",
        bool isView = true,
        string name = "",
        int action = 1
    )
    {
        var zone = IMSModelParser.ParseInteractionZone(
            $"{location} {source}",
            System
                .Text.Json.Nodes.JsonNode.Parse(
                    $$"""{ "lon": "{{location}}", "mTe": "B", "src": "{{source}}", "iBe": {{(isView ? 1 : 0)}}, "acs": [{ "aId": {{action}}, "pls": { "txt": "{{name}}" }, "dCt": { "gLt": [{{goods}}] } }] }"""
                )!
                .AsObject()
        )!;
        Bg.C.ims.imsHandler.AddIZone(location, zone);
        Bg.C.ims.imsHandler.AddBannerByLocation(zone);
    }

    private static void ShowRoom(int page, int level = 9)
    {
        SampleLobby.Fill(level);
        Bg.M.player.currentRoom = page;
        SampleLobby.Show();
    }

    private static TableModel AddTable(int id)
    {
        SampleLobby.AddSpecialTable(Tables.Load().Find(id)!);
        return Bg.M.lobby.GetTableById(id)!;
    }

    private static void ShowInLobby(Func<BgPopupBase> popup)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        // The popup leads to a table only while there is a lobby.
        FrameHooks.OnEnterFrame(2, () => Bg.C.popups.DisplayPopup(popup(), PopupDisplayMode.ShowAndRemove));
    }

    private static void Show(Func<BgPopupBase> popup)
    {
        SampleLobby.Fill();
        Bg.C.popups.DisplayPopup(popup(), PopupDisplayMode.ShowAndRemove);
    }
}
