namespace Kestrune.Gallery;

/// <summary>The picture puzzle in its lounge, and its notices in games.</summary>
public static class Puzzles
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 60;

    [Exhibit(After = 1.8)]
    public static void PuzzlePicture(Node screen) => SamplePuzzle.Show(3, SamplePuzzle.Costs(12));

    /// <summary>The notice when the player has found all the pieces that a game brings.</summary>
    [Exhibit(After = 1.5)]
    public static void PuzzlePiecesFound(Node screen) => TellPieces("6", notice => notice.SlideInAndOut(2));

    /// <summary>The notice of found pieces at a table that gives many of them. It springs open and stays longer than usual.</summary>
    [Exhibit(After = 1.5)]
    public static void PuzzleManyPiecesFound(Node screen) => TellPieces("24", notice => notice.PlayOpenAnim());

    [Exhibit(After = 1.8)]
    public static void PuzzleSmall(Node screen) => SamplePuzzle.Show(1, SamplePuzzle.Costs(6));

    [Exhibit(After = 1.8)]
    public static void PuzzleLarge(Node screen) => SamplePuzzle.Show(6, SamplePuzzle.Costs(24));

    /// <summary>The player has finished all pictures of the plan, and plays further ones.</summary>
    [Exhibit(After = 1.8)]
    public static void PuzzleAgain(Node screen) => SamplePuzzle.Show(10, SamplePuzzle.Costs(16));

    /// <summary>The player comes back for the first time after finishing all pictures.</summary>
    [Exhibit(After = 2.6)]
    public static void PuzzleNewRound(Node screen) => SamplePuzzle.Show(7, SamplePuzzle.Costs(6));

    [Exhibit(After = 1.8)]
    public static void PuzzleWelcome(Node screen) => SamplePuzzle.Show(1, [3, 2, 3, 2, 4, 3], isNew: true);

    [Exhibit(After = 2.6)]
    public static void PuzzleGallery(Node screen) => Later(3, SamplePuzzle.Costs(12), Bg.C.puzzle.ShowGalleryView);

    /// <summary>A plan of four pictures: the third one was just finished, and the last one begins.</summary>
    [Exhibit(After = 4.5)]
    public static void PuzzleShortGallery(Node screen) =>
        Later(3, SamplePuzzle.Costs(12), Bg.C.puzzle.OnTierCollected, pictures: 4);

    /// <summary>A finished picture that was chosen in the gallery.</summary>
    [Exhibit(After = 2.6)]
    public static void PuzzleFinished(Node screen) =>
        Later(3, SamplePuzzle.Costs(12), () => Bg.C.puzzle.ShowMainView(2));

    [Exhibit(After = 3.2)]
    public static void PuzzleReveal(Node screen) => Later(5, SamplePuzzle.LastOf(20), () => SamplePuzzle.Finish(20));

    /// <summary>The card of a finished picture gets its stamp.</summary>
    [Exhibit(After = 4.6)]
    public static void PuzzleStamped(Node screen) => Later(2, SamplePuzzle.LastOf(9), () => SamplePuzzle.Finish(9));

    [Exhibit(After = 5.8)]
    public static void PuzzleWon(Node screen) => Later(2, SamplePuzzle.LastOf(9), () => SamplePuzzle.Finish(9));

    private static void TellPieces(string count, Action<PuzzleItemNotification> show) =>
        Games.Open(view =>
        {
            var notice = PuzzleItemNotification.Create(view.particlesLayer);
            notice.SetPuzzleItemText(count);
            show(notice);
        });

    private static void Later(int tier, int[] costs, Action act, int pictures = 6)
    {
        SamplePuzzle.Show(tier, costs, pictures: pictures);
        FrameHooks.OnEnterFrame(Opened, act);
    }
}
