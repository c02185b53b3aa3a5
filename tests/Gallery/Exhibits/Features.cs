/*
 * Stages scenes of the side features in the lobby, in popups and inside a game, fed by desks of
 * the local server or by award data written by hand. The lobby scenes fill the sample lobby, let
 * desks answer and only then show it, so that the answers are in place when it is drawn. In a game
 * the work is done in the callback of Games.Open, where a desk hears of the joined game before it
 * hears of a throw. Scenes that need the picker's popup open it and go on 30 frames later. What
 * the answers leave behind is shared through Bg, so the info popups can build on FeaturesOnTables.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>What side features have in common, mostly shown with the picker.</summary>
public static class Features
{
    [Exhibit]
    public static void FeaturesInLobby(Node screen)
    {
        SampleLobby.Fill();
        Pickers.Prepare().Ask("P3");
        // The room is set before the lobby is shown, so that the lobby finds it when it is built.
        Bg.M.player.currentRoom = 1;
        SampleLobby.Show();
    }

    /// <summary>The tables say what several side features give there.</summary>
    [Exhibit]
    public static void FeaturesOnTables(Node screen)
    {
        SampleLobby.Fill(level: 12);
        Albums.Prepare().Ask("A6");
        var topical = Answers.From(host => new TopicalDesk(host));
        topical.LogIn();
        topical.Ask("PC");
        Pickers.Prepare().Ask("P3");
        SampleLobby.Show();
    }

    /// <summary>The popup that a table's info button opens, with what the features give for games at this table.</summary>
    [Exhibit]
    public static void InfoCashFeatures(Node screen)
    {
        FeaturesOnTables(screen);
        // The lobby is already on screen here, so these answers are meant for the popup: they have
        // to be in before it is created from the table below.
        AskTables(host => new SnakesDesk(host), "Z3");
        AskTables(host => new DiceBoardDesk(host), "Q3");
        AskTables(host => new CraftingDesk(host), "J2");
        AskTables(host => new PuzzleDesk(host), "BC");
        AskTables(host => new StickersDesk(host), "DB");
        AskTables(host => new LeaguesDesk(host), "IB");
        AskTables(host => new BattlepassDesk(host), "F3");
        // Both indices count from 0, so this is the third table of the first room, and the sample
        // lobby must have that many.
        var table = Bg.M.lobby.rooms[0].tables[2];
        Bg.C.popups.ShowPopup(InfoCashPopup.Create(table), removeCurrent: true, fifo: true);
    }

    /// <summary>The rules of a table with short games, of which one in three counts for the features.</summary>
    [Exhibit]
    public static void InfoCashShort(Node screen)
    {
        FeaturesOnTables(screen);
        // The popup takes the lobby's own table, not the loaded one. So table 982 is first added
        // to the lobby and then looked up there by the same id; without the first step the second
        // lookup would have nothing to rely on.
        SampleLobby.AddSpecialTable(Tables.Load().Find(982)!);
        Bg.C.popups.ShowPopup(InfoCashPopup.Create(Bg.M.lobby.GetTableById(982)!), removeCurrent: true, fifo: true);
    }

    /// <summary>What a player reads in the lobby when the time of the lounge is up that was open.</summary>
    [Exhibit]
    public static void TimeUpInLobby(Node screen)
    {
        FeaturesOnTables(screen);
        Bg.C.popups.DisplayPopup(
            TimeUpPopup.Create("battlepass lobby name", "feature time up title", "feature time up text"),
            PopupDisplayMode.ShowAndRemove
        );
    }

    /// <summary>
    /// Opens a desk, logs its player in and sends one request, in this order. The desk is dropped
    /// afterwards, since callers need only what its answer leaves in the client. T follows from the
    /// lambda, so no call has to name it.
    /// </summary>
    private static void AskTables<T>(Func<FeatureHost, T> open, string tables)
        where T : FeatureDesk
    {
        var desk = Answers.From(open);
        desk.LogIn();
        desk.Ask(tables);
    }

    /// <summary>While a booster runs, games bring twice as many hammers.</summary>
    [Exhibit]
    public static void FeatureBoosted(Node screen)
    {
        SampleLobby.Fill();
        var desk = Pickers.Prepare();
        // The booster must be given before the desk is asked, so that the answer to P3 already
        // takes it into account.
        Boost(desk);
        desk.Ask("P3");
        Bg.M.player.currentRoom = 1;
        SampleLobby.Show();
    }

    [Exhibit]
    public static void Shelf(Node screen)
    {
        SampleLobby.Fill();
        Pickers.Prepare();
        var shelf = Views.Show("shelf", screen);
        // The click waits five frames to give the shelf time to be built. Both nodes must exist by
        // then, or the scene fails here.
        FrameHooks.OnEnterFrame(5, () => shelf.Descendant("locked")!.Descendant("btn")!.Get<Button>()!.Click());
    }

    [Exhibit(After = 3)]
    public static void FeaturePanelsInGame(Node screen) =>
        Games.Open(view =>
        {
            // The change puts one item into the progress before the desk is asked, so that the
            // panel has something to show.
            var (desk, table) = (Pickers.Prepare(change: progress => progress.Items = 1), Tables.Load().Cheapest);
            desk.Ask("P3");
            // The desk has to know game 1204 before it can count a throw in it; both pieces of
            // news therefore carry the same game and table.
            desk.Play(new GameJoined(desk.Player, 1204, table));
            desk.Play(new DiceThrown(desk.Player, 1204, table, new(4, 4)));
            view.Node.Descendant("tooltipBtn")!.Get<Button>()!.Click();
        });

    /// <summary>A double has brought twice as many hammers as usual, since a booster runs.</summary>
    [Exhibit(After = 2.4)]
    public static void FeatureItemsBurst(Node screen) =>
        Games.Open(view =>
        {
            var (desk, table) = (Pickers.Prepare(), Tables.Load().Cheapest);
            Boost(desk);
            desk.Ask("P3");
            desk.Play(new GameJoined(desk.Player, 1204, table));
            desk.Play(new DiceThrown(desk.Player, 1204, table, new(4, 4)));
            // The desk has been told of the throw above, and the view now rolls it. Nothing links
            // the two calls, so the numbers must be kept alike by hand.
            Games.Throw(view, 4, 4);
        });

    /// <summary>The sum of the dice has filled a part of the feature's bar.</summary>
    [Exhibit(After = 1.6)]
    public static void FeatureSumOfDice(Node screen) =>
        Games.Open(view =>
        {
            Pickers.Prepare();
            // Only the threshold is given, so the balance keeps its default and the bar starts
            // empty, at 0 of 10.
            Bg.C.picker.OnAwardDataReceived(new() { gameId = "1204", stageThreshold = 10 });
            Games.Throw(view, 5, 2);
            // The award waits for the end of the roll, so that the bar does not move before the
            // dice lie still. Its numbers follow from the throw: 5 + 2 = 7, which takes the bar
            // from 0 to 7 of 10. Another throw above needs other amounts here.
            Bg.C.game.onRollAnimationEnd += () =>
                Bg.C.picker.OnAwardDataReceived(
                    new()
                    {
                        gameId = "1204",
                        stageThreshold = 10,
                        gameItemsBalance = 7,
                        awardedItemsAmount = 7,
                        gameEvent = GameEvents.SumOfDice,
                    }
                );
        });

    [Exhibit]
    public static void FeatureWheel(Node screen) => TryWheel(wheel => wheel.TestInitWithButton(3));

    [Exhibit(After = 2.5)]
    public static void FeatureWheelSpins(Node screen) => TryWheel(wheel => wheel.TestInitWithSpin(3));

    [Exhibit(After = 2.5)]
    public static void FeatureWheelOfPictures(Node screen) =>
        TryWheel(wheel =>
        {
            var pictures = new[] { "gift", "star", "trophy", "dice", "medal-1", "gem", "crown", "coin" };
            // The sprites must be set before InitWithSprites, which builds the wheel from them. A
            // misspelt name would put a null among them, since the lookup's result is not checked.
            wheel.sprites = [.. pictures.Select(name => Views.Shipped.Sprite(name)!)];
            wheel.InitWithSprites(2);
        });

    /// <summary>The picker's jars in their winter look, with pictures from a single sheet.</summary>
    [Exhibit]
    public static void SheetOfPictures(Node screen)
    {
        Pickers.Open();
        // Dress reads the popup's node, which exists only once the lounge has opened, hence the
        // wait.
        FrameHooks.OnEnterFrame(30, Dress);

        static void Dress()
        {
            var sheets = Path.Combine(AppContext.BaseDirectory, "gallery", "sheets");
            var layout = TextureAtlas.Parse(File.ReadAllText(Path.Combine(sheets, "frost.xml")));
            var sheet = Sprite.From(File.ReadAllBytes(Path.Combine(sheets, "frost.png")));
            new TexturePackerSkin(layout, sheet).Apply(Bg.C.picker.popup!.Node);
        }
    }

    /// <summary>
    /// Lays a sample wheel over the picker's popup and hands it to the test. The wheel gets its
    /// base feature first, because the test starts it at once.
    /// </summary>
    private static void TryWheel(Action<FeatureWheelTester> test)
    {
        Pickers.Open();
        // A newcomer would otherwise be led through the lounge while the wheel lies over it.
        Bg.C.picker.SetFtueValue(true);
        FrameHooks.OnEnterFrame(
            30,
            () =>
            {
                var wheel = Views.Create("wheelSample", Bg.C.picker.popup!.Node).Get<FeatureWheelTester>()!;
                wheel.SetBaseFeature(Bg.C.picker.baseFeature);
                test(wheel);
            }
        );
    }

    [Exhibit]
    public static void PickerInfo(Node screen)
    {
        Pickers.Open();
        // Bg.C.picker is read right here and only its method is called later; the lambda in
        // FeaturePurchase reads it after the wait instead.
        FrameHooks.OnEnterFrame(30, Bg.C.picker.OpenInfo);
    }

    [Exhibit]
    public static void FeaturePurchase(Node screen)
    {
        Pickers.Open();
        FrameHooks.OnEnterFrame(30, () => Bg.C.picker.OnPurchaseSuccessfull(Goods.Read("{{C,5000},{PR,10}}")));
    }

    [Exhibit(After = 3)]
    public static void FeatureIconsOnBoard(Node screen) =>
        Games.Open(view =>
        {
            var desk = Pickers.Prepare();
            Boost(desk);
            desk.Play(new GameJoined(desk.Player, 1204, Tables.Load().Cheapest));
            // The award is written by hand to put items on chosen points and on a checker, with
            // the bar at 4 of 10.
            Bg.C.picker.OnAwardDataReceived(
                new()
                {
                    gameId = "1204",
                    stageThreshold = 10,
                    gameItemsBalance = 4,
                    goodsTrianglesPositions = [3, 5, 8, 16, 20, 22],
                    moveCheckersNotYetCollected = [new(5, 1)],
                }
            );
        });

    /// <summary>
    /// Gives the desk's player a booster for the picker. It changes only the server's side, so call
    /// it before the request or the news that shall feel it. The returned true merely gives Do a
    /// result.
    /// </summary>
    private static void Boost(DeskStand<PickerDesk> desk) =>
        desk.Desk.Do(
            desk.Player,
            (goods, _) =>
            {
                goods.Give(new Good(Good.Booster, 1500, ServiceTypeHelper.PLAN_TYPE_PICKER_ID));
                return true;
            }
        );
}
