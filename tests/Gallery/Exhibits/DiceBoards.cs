/*
 * Shows the dice board at rest, during rolls, in prison, at the wheel and at the machine for
 * points. SampleDiceBoard.Open takes a callback that changes the progress before the board is
 * seen, which is enough for still states. For things that happen on the open board, Later waits
 * until the lounge is there and then hands a made-up answer to the board's controller, as if a
 * server had sent it. Exhibits that share a scene often differ only in After, which picks the
 * moment to show. Small helpers at the end set up the progress and can be combined.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The dice board in most of its states.</summary>
public static class DiceBoards
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 50;

    private static BaseMonopolyController Board => Bg.C.monopoly;

    /// <summary>In a game, checkers that come to marked points fill a bar, which brings rolls.</summary>
    [Exhibit(After = 2)]
    public static void DiceBoardInGame(Node screen) =>
        Games.Open(_ =>
        {
            // Here a desk of the local server does the work instead of SampleDiceBoard. The player
            // logs in and asks for the board before the desk hears that game 1204 has been joined
            // at the cheapest table.
            var (desk, table) = (Answers.From(host => new DiceBoardDesk(host)), Tables.Load().Cheapest);
            desk.LogIn();
            desk.Ask("Q3");
            desk.Play(new GameJoined(desk.Player, 1204, table));
        });

    [Exhibit(After = 1.5)]
    public static void DiceBoard(Node screen) => SampleDiceBoard.Open();

    [Exhibit(After = 1.5)]
    public static void DiceBoardDouble(Node screen) => SampleDiceBoard.Open(Double);

    [Exhibit(After = 1.5)]
    public static void DiceBoardFirstTier(Node screen) => SampleDiceBoard.Open(progress => StandBefore(progress, 1));

    [Exhibit(After = 1.5)]
    public static void DiceBoardLastTier(Node screen) =>
        SampleDiceBoard.Open(progress =>
        {
            StandBefore(progress, 4);
            progress.tierPrizes = new(new GoodGem(5), new GoodMonopolyRoll(5));
            progress.planPrizes = SamplePrizes.OfHighLevel;
        });

    /// <summary>The board is seen from nearer while it is dragged.</summary>
    [Exhibit(After = 1.9)]
    public static void DiceBoardDragged(Node screen)
    {
        SampleDiceBoard.Open();
        FrameHooks.OnEnterFrame(
            Opened,
            () =>
            {
                // The pointer goes from (960, 560) to (900, 520) and isn't released, so the board
                // is still being dragged when it is shown.
                var (pointer, place) = (screen.Scene.System<Pointer>(), new SKPoint(960, 560));
                pointer.Press(place);
                pointer.Move(place - new SKPoint(60, 40));
            }
        );
    }

    /// <summary>The board that developers use without a server.</summary>
    [Exhibit(After = 2)]
    public static void DiceBoardMock(Node screen)
    {
        SampleDiceBoard.Open();
        // The mock data is toggled before the message is sent, so that the message is handled in
        // the new mode.
        QuillmarMonopolyTester.instance.ToggleMockData();
        QuillmarMonopolyTester.SendMessage_Q4();
    }

    [Exhibit(After = 1.5)]
    public static void DiceBoardNoRolls(Node screen) => SampleDiceBoard.Open(progress => progress.diceAmount = 0);

    [Exhibit(After = 1.5)]
    public static void DiceBoardWelcome(Node screen) => SampleDiceBoard.Open(isNew: true);

    /// <summary>The die is on its way from the button.</summary>
    [Exhibit(After = 1.25)]
    public static void DiceBoardRoll(Node screen) => Roll(4, won: new GoodMonopolyRoll(1));

    [Exhibit(After = 2.3)]
    public static void DiceBoardWalk(Node screen) => Roll(6, won: new GoodMonopolyRoll(1));

    /// <summary>The gem that the tile has brought rises above the token.</summary>
    [Exhibit(After = 3.9)]
    public static void DiceBoardWins(Node screen) => Roll(5, won: new GoodGem(1));

    [Exhibit(After = 3.82, IsMoving = true)]
    public static void DiceBoardBossHit(Node screen) => Roll(6, damage: 50);

    [Exhibit(After = 4.75, IsMoving = true)]
    public static void DiceBoardBossFalls(Node screen) => Roll(6, damage: 150);

    [Exhibit(After = 1.6)]
    public static void DiceBoardTierWon(Node screen) =>
        SampleDiceBoard.Open(progress =>
        {
            // Full damage and the completed state are set together, so that the boss's health
            // agrees with the tier that has been won.
            progress.bossAccumulatedDamage = progress.bossMaxHealth;
            progress.tierState = MonopolyProgressModel.STATE_COMPLETE;
        });

    [Exhibit(After = 1.6)]
    public static void DiceBoardPlanWon(Node screen) =>
        SampleDiceBoard.Open(progress =>
        {
            // Has to come first, because StandBefore sets the damage to 0 and would undo the next
            // line.
            StandBefore(progress, 4);
            progress.bossAccumulatedDamage = progress.bossMaxHealth;
            progress.planState = MonopolyProgressModel.STATE_COMPLETE;
        });

    /// <summary>The next boss comes.</summary>
    [Exhibit(After = 1.1)]
    public static void DiceBoardNextTier(Node screen) =>
        Later(progress => StandBefore(progress, 2), () => SampleDiceBoard.Fill(progress => StandBefore(progress, 3)));

    [Exhibit(After = 1.6)]
    public static void DiceBoardPrison(Node screen) => SampleDiceBoard.Open(LockUp);

    /// <summary>The prison with an advert that would open it.</summary>
    [Exhibit(After = 1.6)]
    public static void DiceBoardPrisonAdvert(Node screen)
    {
        // Adverts and their placement are set up before the board opens, so that the prison can
        // offer one from the start.
        Bg.C.videoAds.Init(new SampleAdverts());
        Lobbies.Place("F5", "clapper", """{ "gTe": "PB", "quy": 1 }""");
        SampleDiceBoard.Open(LockUp);
    }

    /// <summary>A roll that hasn't opened the prison has made the way out cheaper.</summary>
    [Exhibit(After = 2.4)]
    public static void DiceBoardPrisonCheaper(Node screen) =>
        Later(
            LockUp,
            () =>
            {
                var (roll, known) = (SampleDiceBoard.Roll(3), Board.progress!);
                // Both tiles stay at the current one, so the token doesn't leave the prison
                // although the die shows 3. The end date is kept and the price falls by 2, for
                // example from 10 to 8.
                roll.newPlayerTile = roll.nextNewPlayerTile = known.playerCurrentTile;
                (roll.prisonEndDate, roll.outOfPrisonPrice) = (known.prisonEndDate, known.outOfPrisonPrice - 2);
                Board.OnRollDiceMessageReceived(roll);
            }
        );

    [Exhibit(After = 1.5)]
    public static void DiceBoardPrisonLeft(Node screen) =>
        Later(LockUp, () => Board.OnPayPrisonGemsMessageReceived(new(110)));

    [Exhibit(After = 3.4, IsMoving = true)]
    public static void DiceBoardWheel(Node screen) =>
        Later(
            progress =>
            {
                // One tile before the wheel, so that the roll of 1 below lands on it: with the
                // wheel on tile 12, the player starts on 11.
                progress.playerCurrentTile = SampleDiceBoard.Find("wheel") - 1;
                Double(progress);
            },
            () =>
            {
                // The answer repeats the end of the doubling from the open board, so that the
                // prize is still doubled when the wheel turns.
                var roll = SampleDiceBoard.Roll(1, won: new GoodGem(3));
                (roll.spinIndex, roll.doublePrizeEndDate) = (4, Board.progress!.doublePrizeEndDate);
                Board.OnRollDiceMessageReceived(roll);
            }
        );

    /// <summary>Points fly from "go" to the machine that they fill.</summary>
    [Exhibit(After = 2.95)]
    public static void DiceBoardPoints(Node screen) =>
        Later(
            progress => (progress.playerCurrentTile, progress.goBalance) = (27, 60),
            () =>
            {
                var roll = SampleDiceBoard.Roll(1);
                // The balance was 60 when the board opened, so this roll has brought 50 points.
                roll.goBalance = 110;
                Board.OnRollDiceMessageReceived(roll);
            }
        );

    [Exhibit(After = 1.6)]
    public static void DiceBoardMachine(Node screen) => Later(_ => { }, Board.OpenGacha);

    [Exhibit(After = 1.6)]
    public static void DiceBoardMachineFull(Node screen) => Later(Fill, Board.OpenGacha);

    [Exhibit(After = 2.3)]
    public static void DiceBoardBallFalls(Node screen) => OpenChest();

    [Exhibit(After = 3.3)]
    public static void DiceBoardBallOpens(Node screen) => OpenChest();

    /// <summary>
    /// Used by two exhibits that play the same scene, one shown at 2.3 while the ball falls and one
    /// at 3.3 when it opens.
    /// </summary>
    private static void OpenChest() =>
        Later(
            Fill,
            () =>
            {
                // The machine must be open before the answer arrives. The balance goes from 110,
                // set by Fill, to 10, so the chest has used up 100 points.
                Board.OpenGacha();
                Board.OnGoCollectMessageReceived(
                    new()
                    {
                        chestRarity = 4,
                        awarededGoods = new(new GoodGem(10)),
                        goBalance = 10,
                    }
                );
            }
        );

    private static void Fill(MonopolyProgressModel progress) => progress.goBalance = 110;

    /// <summary>
    /// The doubling ends a day from now (86,400 seconds), so it is running whenever the exhibit is
    /// opened.
    /// </summary>
    private static void Double(MonopolyProgressModel progress) =>
        progress.doublePrizeEndDate = DateUtils.UnixTimestamp() + 86400;

    /// <summary>
    /// Also clears the damage, so the boss of the tier is unhurt. Set any damage after this call.
    /// </summary>
    private static void StandBefore(MonopolyProgressModel progress, int tier) =>
        (progress.currentTier, progress.bossAccumulatedDamage) = (tier, 0);

    /// <summary>
    /// Needs both the tile and an end date in the future. 275 seconds leave 4 minutes and 35
    /// seconds on the clock, counted from the moment the board is opened.
    /// </summary>
    private static void LockUp(MonopolyProgressModel progress)
    {
        progress.playerCurrentTile = SampleDiceBoard.Find("prison");
        progress.prisonEndDate = DateUtils.UnixTimestamp() + 275;
    }

    /// <summary>
    /// The answer is made only when the board is open, not when the exhibit starts, so it can build
    /// on the board's current progress.
    /// </summary>
    private static void Roll(int dice, QuillmarGood? won = null, int damage = 0) =>
        Later(_ => { }, () => Board.OnRollDiceMessageReceived(SampleDiceBoard.Roll(dice, won: won, damage: damage)));

    /// <summary>Opens the dice board, and calls <paramref name="act"/> as soon as it is there.</summary>
    private static void Later(Action<MonopolyProgressModel> change, Action act)
    {
        SampleDiceBoard.Open(change);
        // The wait of 50 frames counts towards the exhibit's After, so a change to Opened shifts
        // the moment that each exhibit using Later shows.
        FrameHooks.OnEnterFrame(Opened, act);
    }
}
