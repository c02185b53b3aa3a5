/*
 * Shows the lessons and the lounge at chosen moments. Plan underlies nearly all of it: it sends
 * the client an S1 message with the kind of plan, the stage and its status. Lessons on the board
 * go through Open, which gives Games.Open the tutorial variant, a tutorial model and a board;
 * Teach adds dice and a tooltip, Explain a starting sequence. Lounge needs no game and opens over
 * the sample lobby. Exhibits that act on an open view wait some frames first.
 */
namespace Kestrune.Gallery;

/// <summary>The lessons for newcomers: the first question, the explanations, what each lesson says, and the lounge.</summary>
public static class Lessons
{
    /// <summary>
    /// The checkers of the first lesson: on the 24 points, on the bar (2 numbers), and borne off (2 numbers). Negative numbers
    /// are the opponent's.
    /// </summary>
    private const string First = "1,0,1,1,1,0,0,0,0,0,0,3,-2,0,-3,0,-3,0,-3,0,-2,0,0,0,0,0,8,-2";
    /// <summary>
    /// The board of First after the three checkers on point 12 have come home. All 7 of the
    /// player's checkers still in play are on the first six points, and 8 are borne off.
    /// </summary>
    private const string Home = "1,1,1,1,1,2,0,0,0,0,0,0,-2,0,-3,0,-3,0,-3,0,-2,0,0,0,0,0,8,-2";
    /// <summary>
    /// The opponent has a single checker on point 9, at index 8. The player can hit it from point
    /// 13 with a 4, which is why LessonHit throws 4 and 1.
    /// </summary>
    private const string Third = "0,0,2,2,2,2,0,2,-1,0,0,0,2,0,0,-2,0,0,-3,-3,0,-2,0,0,0,0,3,-4";
    private const string Fourth = "0,0,-2,2,2,4,0,3,0,0,0,-3,2,0,0,0,-3,0,-4,0,-2,0,0,0,0,0,2,-1";
    /// <summary>
    /// The usual start of a game, with all 15 checkers of each side on the points.
    /// </summary>
    private const string Whole = "-2,0,0,0,0,5,0,3,0,0,0,-5,5,0,0,0,-3,0,-5,0,0,0,0,2,0,0,0,0";

    [Exhibit(After = 1)]
    public static void LessonChoice(Node screen)
    {
        Bg.C.facebook.isAvailable = true;
        Plan(ePlanType.popup, 1);
        Bg.C.schooling.OpenFirstTimeLoadPopup(true, false, null);
    }

    [Exhibit(After = 1.4)]
    public static void LessonExplanation(Node screen) => Explain(First, Bg.assets.templates.schoolingNormalHowToPlay);

    [Exhibit(After = 1)]
    public static void LessonTap(Node screen) => Teach(1, First, 6, 5);

    /// <summary>The last checker has come home, so that checkers can leave the board.</summary>
    [Exhibit(After = 1.2, IsMoving = true)]
    public static void LessonHome(Node screen) =>
        Teach(1, Home, 6, 5, turn: 5, tell: script => script.OnRollDiceCompleteWithValidDices());

    [Exhibit(After = 1)]
    public static void LessonDone(Node screen) => Teach(1, First, 6, 5, left: 0);

    [Exhibit(After = 1)]
    public static void LessonHit(Node screen) => Teach(3, Third, 4, 1);

    /// <summary>
    /// Replays the hit on the board of Third. The first replacement moves one checker from point 13
    /// to point 9 and takes the opponent's away; the second puts that one on the bar, at index 25.
    /// As the 4 is used up, left is 1 and only the die with 1 remains.
    /// </summary>
    [Exhibit(After = 1)]
    public static void LessonBar(Node screen) =>
        Teach(
            3,
            Third.Replace("2,-1,0,0,0,2,", "2,1,0,0,0,1,").Replace("-2,0,0,0,0,3", "-2,0,0,0,-1,3"),
            4,
            1,
            left: 1
        );

    [Exhibit(After = 1.6)]
    public static void LessonDrag(Node screen) => Teach(4, Fourth, 4, 2);

    /// <summary>How every game begins, in the last lesson.</summary>
    [Exhibit(After = 1)]
    public static void LessonBeginning(Node screen) => Teach(5, Whole, 3, 1);

    [Exhibit(After = 1)]
    public static void LessonDoubles(Node screen) => Teach(2, First, 5, 5, turn: 3, left: 4);

    [Exhibit(After = 1)]
    public static void LessonSkip(Node screen) =>
        Teach(1, Whole, 6, 1, GameVariantHelper.VARIANT_TUTORIAL_VARIANT_ALTERNATIVE);

    [Exhibit(After = 1.5)]
    public static void LessonWon(Node screen) =>
        Open(
            1,
            First,
            () =>
            {
                // Open has planned stage 1 for the game. The plan moves on to stage 2 before the
                // summary is created, as it would after a win.
                Plan(ePlanType.fullOnBoarding, 2);
                Bg.C.popups.AddPopUp(SchoolingEndGameSummaryPopup.Create(true), true);
            }
        );

    [Exhibit(After = 1.5)]
    public static void LessonLost(Node screen) =>
        Open(1, First, () => Bg.C.popups.AddPopUp(SchoolingEndGameSummaryPopup.Create(false), true));

    [Exhibit(After = 1)]
    public static void LessonExit(Node screen) =>
        Open(1, First, () => Bg.C.popups.AddPopUp(ExitGamePopup.Create(0, 0, 0, "R"), true));

    [Exhibit(After = 1.5)]
    public static void LessonNextGame(Node screen) =>
        Open(1, Whole, () => Bg.C.popups.AddPopUp(SchoolingNewAlternativeEndGamePopup.Create(true), true));

    [Exhibit(After = 3)]
    public static void LessonLastGame(Node screen) =>
        Open(
            2,
            Whole,
            () => Bg.C.popups.AddPopUp(SummaryPopupBase.Create(false), true),
            GameVariantHelper.VARIANT_TUTORIAL_VARIANT_ALTERNATIVE
        );

    [Exhibit(After = 1)]
    public static void LessonSignIn(Node screen)
    {
        LessonChoice(screen);
        FrameHooks.OnEnterFrame(20, () => Bg.V.floatLayer.Find<SchoolingConnectToSocialView>()!.Show());
    }

    [Exhibit(After = 3)]
    public static void LessonButton(Node screen)
    {
        SampleLobby.Fill();
        // Comes after Fill, which sets a level of its own, and before Show, so that the lobby
        // appears with this plan.
        Plan(ePlanType.fullOnBoarding, 3, SchoolingLounge.STATE_SKIP);
        SampleLobby.Show();
    }

    [Exhibit(After = 3)]
    public static void LessonLounge(Node screen) => Lounge(3);

    /// <summary>After the lesson about hits, lightning strikes its medal.</summary>
    [Exhibit(After = 2.3, IsMoving = true)]
    public static void LessonStorm(Node screen) => Lounge(4);

    [Exhibit(After = 1)]
    public static void LessonLoungeButtons(Node screen)
    {
        Plan(ePlanType.fullOnBoarding, 3);
        Bg.C.schooling.OnSequenceEnded();
        Lounge(3);
    }

    [Exhibit(After = 3)]
    public static void LessonChest(Node screen)
    {
        Lounge(5, SchoolingLounge.STATE_COMPLETED);
        FrameHooks.OnEnterFrame(
            60,
            () =>
            {
                // The sequence may have ended by itself, hence the check for null. The reward
                // arrives 20 frames after the view is gone.
                Bg.V.floatLayer.Find<SchoolingLoungeSequenceView>()?.Node.Destroy();
                FrameHooks.OnEnterFrame(20, () => Answers.Receive("S4{0,4500,{{C,2500},{G,10}}}"));
            }
        );
    }

    /// <summary>All lessons are won, and the player may play them again.</summary>
    [Exhibit(After = 1)]
    public static void LessonLoungeAgain(Node screen) => Lounge(5, SchoolingLounge.STATE_COLLECTED);

    [Exhibit(After = 1.5)]
    public static void LessonWonAgain(Node screen) => EndAgain(true);

    [Exhibit(After = 1.5)]
    public static void LessonLostAgain(Node screen) => EndAgain(false);

    /// <summary>The questions and answers lead to lessons that were won.</summary>
    [Exhibit]
    public static void HelpWithLessons(Node screen)
    {
        Plan(ePlanType.fullOnBoarding, 5, SchoolingLounge.STATE_COLLECTED);
        Choices.Help(screen);
    }

    private static void EndAgain(bool isWon) =>
        Open(
            3,
            First,
            () =>
            {
                // The game was opened with a plan at stage 3. This one says that all is won and
                // collected, so the summary treats the lesson as a repeat.
                Plan(ePlanType.fullOnBoarding, 5, SchoolingLounge.STATE_COLLECTED);
                Bg.C.popups.AddPopUp(SchoolingEndGameSummaryPopup.Create(isWon), true);
            }
        );

    private static void Lounge(int stage, string status = SchoolingLounge.STATE_IN_PROGRESS)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Plan(ePlanType.fullOnBoarding, stage, status);
        Bg.C.schooling.OpenSchoolingPopup(true, false, null);
    }

    internal static void Plan(ePlanType type, int stage, string status = SchoolingLounge.STATE_IN_PROGRESS)
    {
        // SampleLobby.Fill and the set-up of a game write other levels, so Plan has to run after
        // them for level 1 to last.
        Bg.M.player.level = 1;
        Answers.Receive(
            $"S1{{0,1,20,{status},{(int)type},{stage},{{{{tutorial,tutorial}},{{tutorial-icon,tutorial-button}}}},{{951,952,953,954,955}}}}"
        );
    }

    private static void Explain(string board, SceneObjectRef template) =>
        Open(1, board, () => InGameStartingSequenceView.Create(template, () => { }));

    /// <summary>
    /// Lays out a turn of a lesson and lets the lesson's script speak. Without tell, the script is
    /// asked to display its next tooltip; LessonHome passes another call because its text belongs
    /// to the end of a roll.
    /// </summary>
    private static void Teach(
        int stage,
        string board,
        int first,
        int second,
        string type = "O",
        int turn = 1,
        int left = 2,
        Action<SchoolingTooltipGameControllerBase>? tell = null
    ) =>
        Open(
            stage,
            board,
            () =>
            {
                var (game, view) = (Bg.M.game, Bg.V.game!);
                game.globalTurnsCount = turn;
                game.dices = [first, second];
                // left is the number of dice still to be played. 4 stands for a double, so 5 and 5
                // give four fives. Otherwise the last ones stay: for 6 and 5, 2 keeps both, 1
                // keeps the 5, and 0 keeps none and brings up the button for ending the turn.
                game.validDices = left == 4 ? [first, first, first, first] : [.. game.dices.TakeLast(left)];
                view.StartTurn(false, false);
                view.ShowDices(false);
                if (left == 0)
                    view.buttons.ShowDoneButton();
                // The cast relies on Open, which always starts the tutorial variant with a
                // tutorial model.
                var script = ((GameControllerTutorialBase)Bg.C.game).tooltipsController!;
                (tell ?? (each => each.TryDisplayTooltip()))(script);
            },
            type
        );

    private static void Open(int stage, string board, Action then, string type = "O") =>
        Games.Open(
            _ => then(),
            GameVariantHelper.VARIANT_TUTORIAL,
            () =>
            {
                // Runs after the set-up in Games.Open and before the controller is chosen, so
                // level, board and tutorial model all replace the usual ones in time. Type O gives
                // the full plan, any other type the alternative one. A highest double of 1 leaves
                // no room for doubling.
                Plan(type == "O" ? ePlanType.fullOnBoarding : ePlanType.newAlternative, stage);
                Bg.M.game.tutorialModel = new GameTutorialModel { tierOrderId = stage, tutorialType = type };
                Bg.M.game.SetCheckers(board.Split(',').Select(int.Parse));
                Bg.M.game.maxDoubleValue = 1;
            }
        );
}
