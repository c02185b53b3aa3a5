using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>A game that counts for many features at once.</summary>
public static class GameTrays
{
    private const long Game = 48213;

    [Exhibit(After = 3)]
    public static void GameEvents(Node screen) =>
        Games.Open(
            view =>
            {
                Fill();
                (Bg.M.game.dices, Bg.M.game.validDices, Bg.M.game.undoDices) = ([4, 2], [4, 2], []);
                view.StartTurn(false, false);
                view.ShowDices(false);
                view.board.SetInteractable(true);
            },
            change: () => Lay(dark: true)
        );

    /// <summary>A click on the tray says how the dice board's bar is filled, and what a full one brings.</summary>
    [Exhibit(After = 3)]
    public static void GameEventExplained(Node screen) => Explain("diceboard", 5);

    /// <summary>The picker's explanation: doubles fill the bar, and the full bar brings a hammer.</summary>
    [Exhibit(After = 3)]
    public static void GameBarExplained(Node screen) => Explain("picker");

    /// <summary>The dice board's explanation when the player has taken all that lay on the backgammon board.</summary>
    [Exhibit(After = 3)]
    public static void GameEventOver(Node screen) => Explain("diceboard", 5, 8, 11, 14, 17, 20);

    /// <summary>The player chooses other dice while the reserve of time runs.</summary>
    [Exhibit(After = 3)]
    public static void GameDiceChoice(Node screen) =>
        Games.Open(
            view =>
            {
                Fill();
                view.StartTurn(true, false);
                Games.Hurry(view);
                view.Node.Find<DiceSelectionPanelView>()!.OnDiceBtnClick();
            },
            change: () =>
            {
                Lay(dark: true);
                Bg.M.trophies.dice = [.. new[] { 0, 1, 2 }.Select(id => new DiceModel { id = id })];
            }
        );

    /// <summary>A game against a friend, with the score above the stake.</summary>
    [Exhibit(After = 3)]
    public static void GameFriend(Node screen) =>
        Games.Open(
            view =>
            {
                Fill();
                view.StartTurn(true, false);
                Bg.C.game.ShowButtonsOnStartTurn();
                Bg.C.tooltip.HideTooltips();
                (Bg.M.chat.originatingSide, var own) = (Bg.M.game.opponentColor, Bg.M.game.playerColor);
                view.chat.ShowMessage(102);
                Bg.M.chat.originatingSide = own;
            },
            change: () =>
            {
                Lay(dark: false);
                var game = Bg.M.game;
                (game.isPlayWithFriendGame, game.playWithFriendWins, game.playWithFriendScore) = (true, 2, 1);
                (game.doubleCubeOwner, game.doubleValue) = (BgColor.White, 2);
            }
        );

    /// <summary>A newcomer's game begins, with hints that show the player's checkers and their way.</summary>
    [Exhibit(After = 2.4)]
    public static void GameOpening(Node screen) => Start(level: 2);

    [Exhibit(After = 2.4)]
    public static void GameOpeningForOthers(Node screen) => Start(level: 9);

    /// <summary>Both players have thrown the same number, and throw again.</summary>
    [Exhibit(After = 2.2)]
    public static void GameOpeningAgain(Node screen) => Start(2, [5, 5], [4, 6]);

    /// <summary>Opens a feature's explanation in a game.</summary>
    /// <param name="taken">The points whose items for the dice board the player has taken already.</param>
    private static void Explain(string feature, params int[] taken) =>
        Games.Open(
            view =>
            {
                var table = Fill();
                var board = Answers.From(host => new DiceBoardDesk(host));
                Join(
                    board,
                    table,
                    new TurnPlayed(0, Game, table, [.. taken.Select(to => new PlayedStep(24, to, false, 0))])
                );
                view.StartTurn(true, false);
                var place = view.Node.Descendant(feature)!.Descendant("tooltipBtn")!.Get<Button>()!;
                FrameHooks.OnEnterFrame(60, place.Click);
            },
            change: () =>
            {
                // The lobby knows what its tables bring.
                SampleLobby.Fill();
                Lay(dark: true);
            }
        );

    private static void Start(int level, params int[][] throws) =>
        Games.Open(
            view =>
            {
                view.UpdatePointsToWin();
                FrameHooks.OnEnterFrame(5, view.firstTurn.StartRoll);
            },
            change: () =>
            {
                Begin(level);
                Bg.M.game.fullDiceArr =
                    throws.Length > 0
                        ? [.. throws.Select(one => one.ToList())]
                        :
                        [
                            [4, 6],
                        ];
            }
        );

    private static void Begin(int level)
    {
        Lay(dark: true);
        var game = Bg.M.game;
        var checkers = new int[28];
        foreach (var (place, count) in new[] { (24, 2), (13, 5), (8, 3), (6, 5) })
            (checkers[24 - place], checkers[place - 1]) = (-count, count);
        game.SetCheckers([.. checkers]);
        (game.gameBet, game.maxDoubleValue, game.actualMaxLoose) = (100, 4, 400);
        (game.playerPointsToWin, game.opponentPointsToWin, game.showFirstRoll) = (167, 167, true);
        (Bg.M.player.level, Bg.M.opponent.level, Bg.M.opponent.balance) = (level, level + 1, 3450);
        Bg.M.player.SetBalanceImmediately(1900);
    }

    /// <summary>Sets up a game in its middle, with the player's checkers in either colour.</summary>
    private static void Lay(bool dark)
    {
        var game = Bg.M.game;
        (game.playerColor, game.turnColor) = dark ? (BgColor.Black, BgColor.Black) : (BgColor.White, BgColor.White);
        (game.gameId, game.gameBet, game.maxDoubleValue, game.actualMaxLoose) = (Game, 500, 8, 4000);
        (Bg.M.player.level, Bg.M.opponent.level) = (30, 27);
        (Bg.M.player.numGames, Bg.M.opponent.balance) = (300, 46_000);
        Bg.M.player.SetBalanceImmediately(131_000);
        var checkers = new int[28];
        Put(dark ? -1 : 1, (24, 1), (18, 1), (13, 3), (11, 1), (8, 3), (6, 4), (5, 2));
        Put(dark ? 1 : -1, (1, 1), (12, 4), (17, 3), (19, 5), (21, 2));
        game.SetCheckers([.. checkers]);

        void Put(int sign, params (int Place, int Count)[] points)
        {
            foreach (var (place, count) in points)
                checkers[dark ? 24 - place : place - 1] = sign * count;
        }
    }

    private static Table Fill()
    {
        var table = Tables.Load().Rooms.SelectMany(room => room.Tables).First(table => table.Bet >= 500);
        Bg.M.gameCollection.tableId = table.Id;
        var picker = Answers.From(host => new PickerDesk(host));
        Join(picker, table, new DiceThrown(0, Game, table, new(4, 4)));
        picker.Ask("P3");
        Join(Answers.From(host => new BattlepassDesk(host)), table);
        Join(Answers.From(host => new TopicalDesk(host)), table);
        Join(Answers.From(host => new FormulaDesk(host)), table, new DiceThrown(0, Game, table, new(4, 5)));
        Join(Answers.From(host => new TilesDesk(host)), table);
        Join(Answers.From(host => new StickersDesk(host)), table);
        Join(Answers.From(host => new MilestoneDesk(host)), table);
        MarkCheckers(table, (24, 0), (13, 2), (8, 2));
        Join(Answers.From(host => new DiceBoardDesk(host)), table);
        return table;
    }

    /// <summary>Marks some of the player's checkers for the puzzle, each by its point and by its place on that point.</summary>
    private static void MarkCheckers(Table table, params (int Place, int Checker)[] marks)
    {
        var desk = Answers.From(host => new PuzzleDesk(host));
        Join(desk, table);
        desk.Desk.Do(
            desk.Player,
            (_, progress) =>
            {
                progress.Marked.Clear();
                foreach (var (place, checker) in marks)
                    progress.Marked.Add(new(Bg.M.game.playerColor.IfWhite(place, 25 - place), checker));
                return true;
            }
        );
        Join(desk, table);
    }

    private static void Join<T>(DeskStand<T> desk, Table table, params GameNews[] news)
        where T : FeatureDesk
    {
        desk.LogIn();
        desk.Play(
            new GameJoined(desk.Player, Game, table) { Side = Bg.M.game.playerColor.IfWhite(Side.White, Side.Black) }
        );
        foreach (var one in news)
            desk.Play(one with { Player = desk.Player });
    }
}
