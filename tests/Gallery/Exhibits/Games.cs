/*
 * Puts the game screen into one chosen state per exhibit. Every exhibit goes through Open,
 * directly or by way of OfferDouble or LoseOpponent. Open fills the shared models behind Bg.M with
 * a game under way, lets the exhibit change them, loads and shows the view, starts the game, and
 * only then hands the view to the exhibit's callback. What the game must know while it starts
 * therefore belongs in the change callback, and what happens on the finished screen in the other.
 * The view comes from Bg.V, so the node that an exhibit receives isn't used here.
 */
using Kestrune.LocalServer;

namespace Kestrune.Gallery;

/// <summary>The screen of a game, and what appears on it while the game is played.</summary>
public static class Games
{
    /// <summary>
    /// The dice stand in two lists: dices are the ones thrown, validDices the ones that can still
    /// be played. With 5 and 3 in both, nothing of the turn has been played.
    /// </summary>
    [Exhibit]
    public static void GameOwnTurn(Node screen) =>
        Open(view =>
        {
            (Bg.M.game.dices, Bg.M.game.validDices) = ([5, 3], [5, 3]);
            // StartTurn gets false because the dice are already thrown. The exhibits in which the
            // player may still roll or double pass true.
            view.StartTurn(false, false);
            view.ShowDices(false);
        });

    /// <summary>
    /// The first turn of a short game, on the board that only such games have. The tray says why the game brings nothing for events.
    /// </summary>
    [Exhibit]
    public static void GameShort(Node screen) =>
        Open(
            view => Throw(view, 5, 3),
            change: () =>
            {
                var table = SitAt(981);
                // The board follows from the table, so this must come after SitAt has set the
                // table's id.
                Bg.M.gameCollection.ResolveCurrentBoardId();
                Bg.M.game.SetCheckers(BoardCounts.Of(table.Start, Side.White));
                // The totals from SetUp, 77 and 136, belong to another position, so they are
                // counted again from the new checkers.
                Bg.M.game.CountPoints();
                Pickers.Prepare().Ask("P3");
            }
        );

    /// <summary>The sign at the board says how many coins each point brings.</summary>
    [Exhibit]
    public static void GameForPoints(Node screen) =>
        Open(view => Throw(view, 5, 3), change: () => Bg.M.game.coinsForPointsRate = SitAt(972).CoinsForPoint);

    /// <summary>What a click on the stake says when a voucher has paid it.</summary>
    [Exhibit(After = 1)]
    public static void GameFreeStake(Node screen) =>
        Open(
            view => view.betAmount.OnBetTouch(ButtonBehaviour.TouchType.Down),
            change: () => Bg.M.game.usedVoucher = true
        );

    /// <summary>The first time that the player can double.</summary>
    [Exhibit]
    public static void GameFirstDouble(Node screen) =>
        Open(view =>
        {
            view.StartTurn(true, false);
            Bg.C.game.ShowButtonsOnStartTurn();
        });

    [Exhibit]
    public static void GameRollOrDouble(Node screen) =>
        Open(view =>
        {
            // Marks the hint on doubling as seen before the buttons come up. That is the only
            // difference from GameFirstDouble, where the hint may still appear.
            TooltipId.DOUBLING_TOOLTIP.SetWasShown(true);
            view.StartTurn(true, false);
            Bg.C.game.ShowButtonsOnStartTurn();
        });

    /// <summary>A game whose stake a voucher has paid.</summary>
    [Exhibit]
    public static void GameFree(Node screen) => Open(_ => { }, change: () => Bg.M.game.usedVoucher = true);

    /// <summary>
    /// Both dice stand in undoDices instead of validDices, so they count as played. ShowTurnButtons
    /// then offers what is left to do in the turn.
    /// </summary>
    [Exhibit]
    public static void GameTurnPlayed(Node screen) =>
        Open(view =>
        {
            (Bg.M.game.dices, Bg.M.game.undoDices) = ([5, 3], [5, 3]);
            view.StartTurn(false, false);
            view.ShowDices(false);
            Bg.C.game.ShowTurnButtons(view);
        });

    [Exhibit]
    public static void GameLastSeconds(Node screen) =>
        Open(view =>
        {
            (Bg.M.game.turnColor, Bg.M.game.turnTimeLeft) = (BgColor.Black, 5);
            view.StartTurn(false, false);
            // Set before the timer starts, so that it runs from 48 and not from the 120 of SetUp.
            Bg.M.game.globalTimeLeft = 48;
            view.StartGlobalTimer(true);
        });

    [Exhibit]
    public static void GameOpponentsCard(Node screen) => Open(view => view.headerBar.OnOpponentProfileOpen());

    [Exhibit]
    public static void GameDoubleOffered(Node screen) => OfferDouble();

    /// <summary>The answer already takes from the player's reserve.</summary>
    [Exhibit(After = 3)]
    public static void GameDoubleOnReserve(Node screen) =>
        Open(_ =>
        {
            (Bg.M.game.doubleValue, Bg.M.game.turnColor) = (2, BgColor.Black);
            Bg.C.doubler.OnDoubleRequestRecieved(false, new AnswerTime(1, 98));
        });

    /// <summary>The opponent doubles at a table where the stake is too low for redoubling.</summary>
    [Exhibit]
    public static void GameDoubleClosed(Node screen) => OfferDouble(() => Bg.M.lobby.minRedoubleTableStake = 4000);

    /// <summary>
    /// SetUp allows a loss of 64 times the stake of 1000. A limit of 2000 is already reached when
    /// the cube goes from 1 to 2.
    /// </summary>
    [Exhibit]
    public static void GameDoubleAtLimit(Node screen) => OfferDouble(() => Bg.M.game.actualMaxLoose = 2000);

    [Exhibit]
    public static void GameDoubleOfWildCubes(Node screen) =>
        OfferDouble(() => Bg.M.game.initialDouble = 4, GameVariantHelper.VARIANT_WILD);

    [Exhibit]
    public static void GameRedoubleOffered(Node screen) =>
        Open(_ =>
        {
            Bg.M.game.doubleValue = 4;
            Bg.C.doubler.OnAcceptAndDoubleRequestRecieved(false);
        });

    /// <summary>
    /// The argument is true here because the player asks, in the player's own turn as SetUp leaves
    /// it. It is false where the opponent asks.
    /// </summary>
    [Exhibit]
    public static void GameDoubleAsked(Node screen) =>
        Open(_ =>
        {
            Bg.M.game.doubleValue = 2;
            Bg.C.doubler.OnDoubleRequestRecieved(true);
        });

    [Exhibit]
    public static void GameDoubleAccepted(Node screen) =>
        Open(_ =>
        {
            // The steps follow the course of a game: the player asks, the cube gets its new value
            // and owner, and the acceptance arrives. The cube is drawn last, so that it shows
            // these changes.
            Bg.C.doubler.OnDoubleRequestRecieved(true);
            (Bg.M.game.doubleValue, Bg.M.game.doubleCubeOwner) = (2, Bg.M.game.opponentColor);
            Bg.C.doubler.OnDoubleAccepted(false);
            Bg.C.doubler.UpdateDoubleCubeView();
        });

    /// <summary>The player has doubled, and can't do so again until the opponent doubles.</summary>
    [Exhibit(After = 2)]
    public static void GameAfterDouble(Node screen) =>
        Open(
            view => Throw(view, 5, 3),
            change: () => (Bg.M.game.doubleValue, Bg.M.game.doubleCubeOwner) = (2, Bg.M.game.opponentColor)
        );

    [Exhibit]
    public static void GameOfWildCubes(Node screen) =>
        Open(
            view =>
            {
                Bg.M.game.initialDouble = 4;
                view.StartTurn(true, false);
                Bg.C.game.ShowButtonsOnStartTurn();
            },
            GameVariantHelper.VARIANT_WILD,
            () => SitAt(921)
        );

    [Exhibit]
    public static void GameOfWilderCubes(Node screen) =>
        Open(
            view =>
            {
                Bg.M.game.initialDouble = 8;
                view.StartTurn(true, false);
                Bg.C.game.ShowButtonsOnStartTurn();
            },
            GameVariantHelper.VARIANT_WILDER,
            () => SitAt(931)
        );

    /// <summary>The time for a turn is up and the reserve runs. The warning about it covers neither dice nor buttons.</summary>
    [Exhibit]
    public static void GameHurry(Node screen) =>
        Open(view =>
        {
            (Bg.M.game.dices, Bg.M.game.validDices, Bg.M.game.moveHints) = (
                [5, 3],
                [5, 3],
                [
                    [1, 13, 8],
                ]
            );
            view.StartTurn(false, false);
            view.ShowDices(false);
            // The hint leads from 13 to 8, a step of 5 and so a use of the first die. SetUp has a
            // checker of the player on point 13, at index 12. The button may be missing, hence the
            // check for null.
            view.moveHintsButton?.OnTurnStart();
            Hurry(view);
        });

    [Exhibit]
    public static void GameOpponentGone(Node screen) => LoseOpponent(BgColor.White);

    [Exhibit]
    public static void GameOpponentGoneInTheirTurn(Node screen) => LoseOpponent(BgColor.Black);

    [Exhibit]
    public static void GameHurryToRoll(Node screen) =>
        Open(view =>
        {
            (Bg.M.game.dices, Bg.M.game.turnColor) = ([6, 3], BgColor.Black);
            // The opponent's 6 and 3 are laid out while the model still has Black on turn. Only
            // then are the dice cleared and the turn given to White, who has yet to roll.
            view.ShowDices(false);
            (Bg.M.game.dices, Bg.M.game.turnColor) = ([], BgColor.White);
            view.StartTurn(true, false);
            Bg.C.game.ShowButtonsOnStartTurn();
            Hurry(view);
        });

    /// <summary>The cube was clicked at a table where nobody can double.</summary>
    [Exhibit]
    public static void GameWithoutDoubles(Node screen) =>
        Open(
            _ => Bg.C.tooltip.ShowTooltip(TooltipId.DOUBLE_CUBE_TOOLTIP),
            change: () => (Bg.M.game.maxDoubleValue, Bg.M.lobby.minDoubleTableStake) = (1, 500)
        );

    [Exhibit(After = 2)]
    public static void GameLuckySeven(Node screen) =>
        Open(view => Throw(view, 5, 2), GameVariantHelper.VARIANT_LUCKY_SEVEN);

    [Exhibit(After = 2)]
    public static void GameLuckyDouble(Node screen) =>
        Open(view => Throw(view, 3, 3), GameVariantHelper.VARIANT_LUCKY_SEVEN);

    /// <summary>Shows a game that is already under way.</summary>
    /// <param name="then">Called when the game is shown.</param>
    /// <param name="variant">The variant of the rules; empty for the usual ones.</param>
    /// <param name="change">Changes the models before the game is shown.</param>
    public static void Open(Action<GameView> then, string variant = "", Action? change = null)
    {
        SetUp();
        Bg.M.game.variant = variant;
        change?.Invoke();
        // The controller depends on the variant and the tutorial model. It is chosen after change
        // has run, since a lesson sets its tutorial model there.
        Bg.C.SwapGameController(GameController.GetController(variant, Bg.M.game.tutorialModel));
        Bg.V.LoadGameAssets(showPreloaderPopup: false)
            .Done(() =>
            {
                Bg.V.ShowGame();
                Client.Util.FrameHooks.OnEnterFrame(
                    2,
                    () =>
                    {
                        Bg.C.game.StartGame(false, true, false);
                        Bg.V.game!.board.StartTurn();
                        Bg.V.game.SyncView();
                        // Comes last, so that StartGame and SyncView can't overwrite what the
                        // exhibit puts on the screen.
                        then(Bg.V.game);
                    }
                );
            });
    }

    /// <summary>
    /// Begins a turn with two dice, neither of them played. ShowDices gets true here, while the
    /// exhibits that call it themselves pass false.
    /// </summary>
    public static void Throw(GameView view, int first, int second)
    {
        (Bg.M.game.dices, Bg.M.game.validDices) = ([first, second], [first, second]);
        view.StartTurn(false, false);
        view.ShowDices(true);
    }

    /// <summary>
    /// Lets the opponent, who has Black, offer a double. The value is read from initialDouble after
    /// change has run, so GameDoubleOfWildCubes gets its offer at 4.
    /// </summary>
    private static void OfferDouble(Action? change = null, string variant = "") =>
        Open(
            _ =>
            {
                (Bg.M.game.doubleValue, Bg.M.game.turnColor) = (Bg.M.game.initialDouble, BgColor.Black);
                Bg.C.doubler.OnDoubleRequestRecieved(false);
            },
            variant,
            change
        );

    private static void LoseOpponent(BgColor turn) =>
        Open(view =>
        {
            (Bg.M.game.turnColor, Bg.M.game.dices, Bg.M.game.validDices) = (turn, [5, 3], [5, 3]);
            view.StartTurn(false, false);
            view.ShowDices(false);
            Bg.C.popups.AddPopUp(OpponentDisconnectPopup.Create(), fifo: true);
        });

    /// <summary>
    /// Takes 1 from the reserve of 120, so that it has begun to run, and starts the timer from 119.
    /// The turn must already have been started.
    /// </summary>
    public static void Hurry(GameView view)
    {
        Bg.M.game.globalTimeLeft = 119;
        view.StartGlobalTimer(true);
        Bg.C.tooltip.ShowTooltip(TooltipId.PENALTY_TIMER_TOOLTIP);
    }

    /// <summary>Lets the game be played at a table that stands in no room.</summary>
    private static Table SitAt(int id)
    {
        var table = Tables.Load().Find(id)!;
        // The table joins the lobby before its id is set, so that a lookup finds it. The special
        // room replaces room 1 from SetUp, so SitAt must run after SetUp.
        SampleLobby.AddSpecialTable(table);
        (Bg.M.gameCollection.tableId, Bg.M.gameCollection.roomId) = (id, LobbyModel.SPECIAL_ROOM_ID);
        return table;
    }

    /// <summary>
    /// Writes a cash game in which the player has White and is on turn. The limit on losses matches
    /// the highest double: 64 times the stake of 1000 is 64,000.
    /// </summary>
    private static void SetUp()
    {
        var (game, player, opponent) = (Bg.M.game, Bg.M.player, Bg.M.opponent);
        (player.nickname, player.country, player.level) = ("Ines", "PT", 7);
        player.SetBalanceImmediately(48_250);
        player.profilePicture = Bg.assets.content.Sprite("fox");
        player.userLogedIn = true;
        (opponent.nickname, opponent.country, opponent.level) = ("Kostas", "GR", 9);
        (opponent.balance, opponent.winStreak, opponent.highestWin) = (125_000, 3, 80_000);
        opponent.profilePicture = Bg.assets.content.Sprite("bear");
        opponent.globalTimeLeft = 80;
        Bg.M.gameCollection.tableType = TableGameType.Cash;
        Bg.M.gameCollection.roomId = 1;
        player.daysFromRegistration = 3;
        (game.playerColor, game.turnColor, game.gameId) = (BgColor.White, BgColor.White, 1204);
        (game.gameBet, game.actualMaxLoose, game.maxDoubleValue) = (1000, 64_000, 64);
        (game.doubleCubeOwner, game.doubleValue) = (BgColor.NoOwner, 1);
        (game.turnTimerDelay, game.globalTimeTotal, game.globalTimeLeft) = (30, 120, 120);
        (game.turnTimeLeft, game.playerPointsToWin, game.opponentPointsToWin) = (20, 77, 136);
        // The first 24 numbers are the points, followed by two for the bar and two for checkers
        // borne off; negative ones are the opponent's. The player's total is 2×2 + 2×3 + 3×4 + 4×6
        // + 13 + 18 = 77, and the opponent's, counted from the other end, is 136. Both are set
        // above as points to win, so change them together with the position.
        game.SetCheckers([0, 2, 2, 3, -2, 4, 0, 0, 0, 0, 0, -2, 1, 0, 0, 0, -3, 1, -6, -2, 0, 0, 0, 0, 0, 0, 2, 0]);
    }
}
