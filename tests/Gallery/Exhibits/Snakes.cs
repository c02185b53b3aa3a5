namespace Kestrune.Gallery;

/// <summary>The boards of snakes and ladders, and what happens on them.</summary>
public static class SnakesAndLadders
{
    /// <summary>Frames until the lounge and its curtain have opened.</summary>
    private const int Opened = 110;

    private static BaseSnLController Board => Bg.C.snl;

    [Exhibit(After = 2.5)]
    public static void SnakesBoard(Node screen) => SampleSnakes.Open();

    [Exhibit(After = 2.5)]
    public static void SnakesFirstTier(Node screen) => SampleSnakes.Open(rows: 2);

    /// <summary>A long board, of which the part around the token is in sight.</summary>
    [Exhibit(After = 2.5)]
    public static void SnakesLongBoard(Node screen) =>
        SampleSnakes.Open(
            progress => (progress.playerCurrentTile, progress.planPrizes) = (46, SamplePrizes.OfHighLevel),
            rows: 5
        );

    /// <summary>Prizes count twice for a while.</summary>
    [Exhibit(After = 2.5)]
    public static void SnakesDouble(Node screen) => SampleSnakes.Open(progress => progress.doublePrizeDuration = 86400);

    /// <summary>Double prizes begin with light over the whole board.</summary>
    [Exhibit(After = 1.9)]
    public static void SnakesDoubleBegins(Node screen) =>
        Later(progress => progress.doublePrizeDuration = 86400, () => Board.onDoublePrizeStart.Raise(4));

    [Exhibit(After = 2.5)]
    public static void SnakesNoRolls(Node screen) =>
        SampleSnakes.Open(progress => (progress.regularDiceBalance, progress.diceManaBalance) = (0, 2));

    [Exhibit(After = 2.5)]
    public static void SnakesWelcome(Node screen) => SampleSnakes.Open(isNew: true);

    [Exhibit(After = 2.8)]
    public static void SnakesRoll(Node screen) => Roll(null, (4, [9]));

    /// <summary>A full meter has made a roll of several dice.</summary>
    [Exhibit(After = 3.4)]
    public static void SnakesMania(Node screen) =>
        Roll(progress => progress.diceManaBalance = 10, (4, [9]), (2, [11]), (5, [16]));

    [Exhibit(After = 2.9)]
    public static void SnakesClimb(Node screen) => Walk(5, 7, 16);

    [Exhibit(After = 2.85)]
    public static void SnakesSlide(Node screen) => Walk(18, 19, 3);

    [Exhibit(After = 1.6)]
    public static void SnakesCurtain(Node screen) => SampleSnakes.Open();

    [Exhibit(After = 3)]
    public static void SnakesTierWon(Node screen) =>
        SampleSnakes.Open(progress =>
            (progress.playerCurrentTile, progress.tierState) = (38, SnLPlanProgressModel.STATE_COMPLETE)
        );

    [Exhibit(After = 3)]
    public static void SnakesPlanWon(Node screen) =>
        SampleSnakes.Open(progress =>
            (progress.playerCurrentTile, progress.planState) = (38, SnLPlanProgressModel.STATE_COMPLETE)
        );

    /// <summary>The exclusive stage, whose rolls cost gems.</summary>
    [Exhibit(After = 3)]
    public static void SnakesNight(Node screen) => SampleSnakes.Open(GoToTheNight);

    /// <summary>The exclusive stage with three rows of tiles.</summary>
    [Exhibit(After = 3)]
    public static void SnakesLongNight(Node screen) =>
        Later(
            GoToTheNight,
            () => Board.OnExclusiveStageDataCommandReceived(new SnlTester().CreateExclusiveProgressMock())
        );

    [Exhibit(After = 3)]
    public static void SnakesLeaveNight(Node screen) => Later(GoToTheNight, Board.OnBackClick);

    [Exhibit(After = 3)]
    public static void SnakesNightWon(Node screen) => Later(GoToTheNight, () => Board.onExclusiveTierComplete.Raise());

    [Exhibit(After = 2.6)]
    public static void SnakesTimeUp(Node screen) => Later(null, () => Board.onTimerEndTimeToCloseFeature.Raise());

    private static void Walk(int from, params int[] stops) =>
        Later(
            progress => progress.playerCurrentTile = from,
            () => Board.baseFeature.StartRoutine(Board.GetCharacterView()!.MoveCharacter(stops, false))
        );

    private static void GoToTheNight(SnLPlanProgressModel progress) => progress.isExclusiveStageActive = true;

    private static void Roll(Action<SnLPlanProgressModel>? change, params (int Dice, int[] Stops)[] dice) =>
        Later(change, () => Board.OnRollRegularDiceCommandReceived(SampleSnakes.Roll(dice)));

    /// <summary>Opens the board, and calls <paramref name="act"/> as soon as it is there.</summary>
    private static void Later(Action<SnLPlanProgressModel>? change, Action act)
    {
        SampleSnakes.Open(change);
        FrameHooks.OnEnterFrame(Opened, act);
    }
}
