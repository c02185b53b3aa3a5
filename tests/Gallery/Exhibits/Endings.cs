namespace Kestrune.Gallery;

/// <summary>The ends of games, and the chat during a game.</summary>
public static class Endings
{
    [Exhibit(After = 7)]
    public static void SummaryGammon(Node screen) => End("G");

    /// <summary>A picture of the win has been made for sharing.</summary>
    [Exhibit(After = 5, IsMoving = true)]
    public static void SummaryShared(Node screen)
    {
        screen.Add<TemporaryFolders>();
        End("G", summary => Scene.Current.After(1, () => summary.Node.Descendant("shareBtn")!.Get<Button>()!.Click()));
    }

    [Exhibit(After = 1.2)]
    public static void SummaryWon(Node screen) =>
        End("R", before: () => Bg.M.opponent.lossType = EndGameCommand.LOSS_TYPE_DECLINE);

    [Exhibit(After = 4.1, IsMoving = true)]
    public static void SummaryBackgammon(Node screen) => End("B");

    /// <summary>Games at the table bring double experience today.</summary>
    [Exhibit]
    public static void SummaryBoosted(Node screen) =>
        End("", before: () => (Bg.M.game.gameXP, Bg.M.game.xpMultiplayer) = (96, 2));

    [Exhibit(After = 7)]
    public static void SummaryLost(Node screen) =>
        End(
            null,
            before: () =>
                (Bg.M.game.gameBalance, Bg.M.game.winType, Bg.M.game.looseType) = (
                    -4000,
                    "G",
                    EndGameCommand.LOSS_TYPE_TIMER
                )
        );

    /// <summary>The player has reached a new level with this game.</summary>
    [Exhibit(After = 7)]
    public static void SummaryLevel(Node screen) =>
        End(
            "R",
            before: () =>
            {
                (Bg.M.opponent.lossType, Bg.M.game.lastLevel) = (EndGameCommand.LOSS_TYPE_QUIT, 8);
                (Bg.M.game.gameBalance, Bg.M.game.doubleValue, Bg.M.player.xp) = (1000, 1, 8);
            }
        );

    /// <summary>The end of a game that friends have played without a stake.</summary>
    [Exhibit(After = 7)]
    public static void SummaryForFun(Node screen) =>
        End("R", before: () => (Bg.M.game.gameBalance, Bg.M.game.isPlayWithFriendGame) = (0, true));

    /// <summary>The loser had fewer coins than the game would have cost.</summary>
    [Exhibit(After = 7)]
    public static void SummaryCapped(Node screen) =>
        End("G", before: () => (Bg.M.game.gameBalance, Bg.M.opponent.balance) = (3250, 0));

    /// <summary>Sums so long that they only just fit between the players.</summary>
    [Exhibit(After = 7)]
    public static void SummaryMillions(Node screen) =>
        End(
            null,
            before: () =>
                (Bg.M.game.gameBet, Bg.M.game.doubleValue, Bg.M.game.winType, Bg.M.game.gameBalance) = (
                    25_000_000,
                    4,
                    "B",
                    -300_000_000
                )
        );

    /// <summary>The stake is more than the player has left, and the store has something for that.</summary>
    [Exhibit(After = 7)]
    public static void SummaryOffer(Node screen)
    {
        Purchases.Stock();
        End(null, before: () => Bg.M.player.SetBalanceImmediately(120));
    }

    /// <summary>The game has finished a task of the achievements.</summary>
    [Exhibit(After = 4, IsMoving = true)]
    public static void SummaryTask(Node screen) =>
        End("G", then: _ => Bg.assets.content.Template("achievements/aside")!.Create(Bg.V.effectsLayer));

    /// <summary>The opponent has given up at once, not for the first time, so that the win brings nothing but coins.</summary>
    [Exhibit(After = 7)]
    public static void SummaryTooShort(Node screen) => End("R", before: () => EndAtOnce(EndGameCommand.LOSS_TYPE_QUIT));

    [Exhibit(After = 7)]
    public static void SummaryLostTooShort(Node screen) =>
        End(null, before: () => EndAtOnce(Bg.M.game.looseType = EndGameCommand.LOSS_TYPE_QUIT));

    /// <summary>The game has put something into the piggy bank.</summary>
    [Exhibit(After = 9)]
    public static void SummaryPiggy(Node screen)
    {
        Piggies.Fill(tier: 2, coins: 11_500, rush: 2);
        Bg.M.game.gameId = 1204;
        End("G");
        Answers.Receive("K2{7,0,0,0,0,13500,0,1204,2000}");
    }

    /// <summary>The game has brought the player to the finish of the race.</summary>
    [Exhibit(After = 9)]
    public static void SummaryRace(Node screen)
    {
        Races.Prepare([17, 15, 5, 9, 3]);
        Bg.M.game.gameId = 1204;
        End("G");
        Answers.Receive("R2{0,0,7,3,20,20,0,1204,3}");
    }

    /// <summary>The game has brought guesses at the formula, and tiles to draw.</summary>
    [Exhibit(After = 7)]
    public static void SummaryGuesses(Node screen)
    {
        Bg.M.game.gameId = 1204;
        Answers.Receive("TG{0,12,1204}");
        Answers.Receive("HM{0,5,1204}");
        End("R");
    }

    /// <summary>The game has counted for more than two features, which are shown in turn.</summary>
    [Exhibit(After = 8)]
    public static void SummaryGains(Node screen)
    {
        Races.Prepare([17, 15, 5, 9, 3]);
        SummaryGuesses(screen);
        Answers.Receive("R2{0,0,7,3,14,20,0,1204,3}");
    }

    /// <summary>All rows that show step by step what the game has brought. The last one hints at the mission's prize.</summary>
    [Exhibit(After = 4, IsMoving = true)]
    public static void SummaryShows(Node screen)
    {
        Piggies.Fill(tier: 2, coins: 500);
        Races.Prepare([17, 15, 5, 9, 3]);
        Missions.Open(met: 1, collected: 0);
        Missions.Count(isNext: true).currentCount = 1;
        Quests.SummaryQuest(screen);
        Answers.Receive($"R2{{0,0,7,3,18,20,0,{Bg.M.game.gameId},3}}");
        Answers.Receive($"K2{{7,0,0,0,0,2500,0,{Bg.M.game.gameId},2000}}");
    }

    /// <summary>The message service has given the player a booster for the next games, and hammers.</summary>
    [Exhibit(After = 7)]
    public static void SummaryBonus(Node screen) =>
        End(
            "G",
            before: () =>
            {
                Bg.C.goods.LoadCommonBundle();
                Bg.C.ims.imsHandler.AddIZone("bonus", new() { Location = "PE1" });
            },
            then: _ =>
                Bg.C.ims.onBonusReceived?.Invoke(
                    new(
                        new GoodInGameBooster(900, factor: 2, serviceType: ServiceTypeHelper.PLAN_TYPE_PICKER_ID),
                        new GoodPicker(2)
                    )
                )
        );

    [Exhibit(After = 7)]
    public static void SummaryAsked(Node screen) =>
        End(
            null,
            summary =>
            {
                summary.ShowBuble("RematchRequest");
                summary.ShowAcceptRematchButtons();
            },
            () => (Bg.M.player.nickname, Bg.M.opponent.nickname) = ("Captain Mia of the Seven Seas", "قبطان")
        );

    [Exhibit(After = 7)]
    public static void SummaryDeclined(Node screen) =>
        End(
            "B",
            summary =>
            {
                summary.HideRematchButton();
                summary.ShowBuble("RematchDecline");
            }
        );

    /// <summary>The opponent, whose name is long, has lost the connection and can't play again.</summary>
    [Exhibit(After = 7)]
    public static void SummaryLeft(Node screen) =>
        End(
            "B",
            summary =>
            {
                summary.HideRematchButton();
                summary.ShowBuble("OpponentLeft");
            },
            () => Bg.M.opponent.nickname = "Captain Mia of the Seven Seas"
        );

    /// <summary>A game won by a gammon, for which a voucher had paid the player's stake. Another one would pay a new game.</summary>
    [Exhibit(After = 7)]
    public static void SummaryFreeWin(Node screen) => End("G", before: () => FreeAgain(4000));

    /// <summary>A lost game whose stake a voucher had paid, so that it has cost nothing. Another one would pay a new game.</summary>
    [Exhibit(After = 7)]
    public static void SummaryFreeLoss(Node screen) =>
        End(
            null,
            before: () =>
            {
                Bg.M.game.doubleValue = 1;
                FreeAgain(-1000);
            }
        );

    /// <summary>A lost game that has cost more than the stake, which a voucher had paid.</summary>
    [Exhibit(After = 7)]
    public static void SummaryFreeDoubledLoss(Node screen) => End(null, before: () => Free(-2000));

    /// <summary>A gammon won by a player who had nothing but a voucher, and therefore wins no more than the stake.</summary>
    [Exhibit(After = 7)]
    public static void SummaryFreeCapped(Node screen) =>
        End(
            "G",
            before: () =>
            {
                Bg.M.game.doubleValue = 1;
                Free(1000);
                Bg.M.player.SetBalanceImmediately(2000);
            }
        );

    /// <summary>A lost gammon at a table where points cost coins, too.</summary>
    [Exhibit(After = 7)]
    public static void SummaryLostPoints(Node screen)
    {
        ForPoints(-112);
        End(
            null,
            before: () =>
                (Bg.M.game.winType, Bg.M.game.gameBalance) = ("G", Bg.M.game.coinsForPointsDeltaBalance - 4000)
        );
    }

    /// <summary>All that can make up a sum: a voucher, a cube that began at 8, a backgammon, and coins for points.</summary>
    [Exhibit(After = 7)]
    public static void SummaryLongSum(Node screen)
    {
        ForPoints(-112);
        End(
            null,
            before: () =>
            {
                (Bg.M.game.winType, Bg.M.game.doubleValue) = ("B", 8);
                Free(Bg.M.game.coinsForPointsDeltaBalance - 24_000);
            }
        );
    }

    [Exhibit(After = 7)]
    public static void SummaryPacks(Node screen)
    {
        Bg.M.game.obtainedPacks =
        [
            new() { maxRarity = 2 },
            new() { maxRarity = 5 },
            new() { maxRarity = 3, isJoker = true },
        ];
        ForPoints(77);
        End("R", before: () => Bg.M.game.gameBalance += Bg.M.game.coinsForPointsDeltaBalance);
    }

    [Exhibit]
    public static void ChatMenu(Node screen) => Games.Open(view => view.chat.ShowChatMenu());

    [Exhibit]
    public static void ChatBalloons(Node screen) =>
        Games.Open(view =>
        {
            Say(view, BgColor.White, 103);
            Say(view, BgColor.Black, 111);
        });

    [Exhibit]
    public static void ChatFaces(Node screen) =>
        Games.Open(view =>
        {
            Say(view, BgColor.White, 506);
            Say(view, BgColor.Black, 505);
        });

    /// <param name="points">The points for which the player is paid; negative for those that the player pays.</param>
    private static void ForPoints(int points)
    {
        var game = Bg.M.game;
        (game.coinsForPointsRate, game.coinsForPointsDeltaPoints) = (25, Math.Abs(points));
        game.coinsForPointsDeltaBalance = 25 * points;
    }

    private static void Free(long won)
    {
        var game = Bg.M.game;
        (game.usedVoucher, game.gameBalance) = (true, won + game.gameBet);
    }

    private static void FreeAgain(long won)
    {
        Free(won);
        SampleLobby.Fill();
        var table = Bg.M.lobby.GetFirstTable()!;
        Bg.M.gameCollection.tableId = table.id;
        Bg.M.voucherGroup.UpdateVouchers([
            new()
            {
                id = 1,
                value = (int)table.bet,
                quantity = 1,
            },
        ]);
    }

    private static void EndAtOnce(string lossType)
    {
        var game = Bg.M.game;
        (game.gameXP, game.doubleValue, game.gameBalance) = (0, 1, Math.Sign(game.gameBalance) * game.gameBet);
        Bg.M.opponent.lossType = lossType;
    }

    /// <summary>Shows the end of a game at the table where it was played.</summary>
    /// <param name="win">How the player has won; null when the player has lost.</param>
    /// <param name="then">Called once the end is shown.</param>
    /// <param name="before">Changes the models before the end is shown.</param>
    public static void End(string? win, Action<SummaryPopupBase>? then = null, Action? before = null) =>
        Games.Open(view =>
        {
            var (game, player) = (Bg.M.game, Bg.M.player);
            (game.winner, game.winType) = (win == null ? BgColor.Black : BgColor.White, win ?? "");
            (game.gameBet, game.doubleValue) = (1000, 2);
            (game.winsCount, Bg.M.opponent.winsCount) = (2, 1);
            game.gameBalance = win switch
            {
                null => -2000,
                "G" => 4000,
                "B" => 6000,
                _ => 2000,
            };
            (game.gameXP, game.xpMultiplayer) = (80, 1);
            (player.minlevelXp, player.maxlevelXp, player.xp, player.level) = (0, 100, 72, 9);
            (game.lastLevel, game.lastXpProgressRatio) = (9, 0.6);
            before?.Invoke();
            view.ShowEndGame();
            // The popup of a new level would follow, which has an exhibit of its own.
            Bg.C.popups.ClearFromQueuePopupsOfType<LevelUpLobbyPopup>();
            if (then != null)
                view.summary!.onEntered += () => then(view.summary);
        });

    private static void Say(GameView view, BgColor side, int what)
    {
        Bg.M.chat.originatingSide = side;
        view.chat.ShowMessage(what);
    }

    /// <summary>Gives the program folders for the files that a view writes, and deletes them with the view.</summary>
    private sealed class TemporaryFolders : Component
    {
        private readonly string _root = Directory.CreateTempSubdirectory("kestrune").FullName;

        protected override void OnCreate() => Scene.SetSingle(new Folders("gallery", _root));

        protected override void OnDestroy() => Directory.Delete(_root, recursive: true);
    }
}
