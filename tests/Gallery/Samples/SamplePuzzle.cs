namespace Kestrune.Gallery;

/// <summary>The picture puzzle with any of its pictures, shown without a server.</summary>
public static class SamplePuzzle
{
    private const int Minute = 60;
    private const int Pictures = 6;
    private const int Open = BasePuzzleController.UNLOCKED_PIECE_COST;

    private static BgPuzzleController Puzzle => Bg.C.puzzle;

    /// <param name="tier">The number of the picture, counted from 1.</param>
    /// <param name="costs">The price of each piece of the picture; -1 for open ones.</param>
    /// <param name="isNew">Whether the player has never seen the puzzle.</param>
    /// <param name="pictures">The number of pictures in the plan.</param>
    public static void Show(int tier, int[] costs, bool isNew = false, int pictures = Pictures)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        for (var i = 0; !isNew && i < BasePuzzleController.MAX_FTUE_SHOW_COUNT; i++)
            Puzzle.CompleteFtue();
        Fill(tier, costs, pictures);
        Puzzle.OpenPopup(show: true, fifo: true).Done();
    }

    public static void Fill(int tier, int[] costs, int pictures = Pictures)
    {
        Puzzle.OnPlanMessageReceived(
            new()
            {
                id = 1,
                assetPaths = new()
                {
                    loungePath = "puzzle",
                    iconImagePath = "puzzle-icon",
                    buttonImagePath = "puzzle-button",
                },
                dates = new(0, DateUtils.UnixTimestamp() + 3_133 * Minute, 0, 0),
                puzzlePieceBalance = 27,
            }
        );
        Puzzle.OnPlanProgressMessageReceived(
            new()
            {
                planState = tier > pictures ? "R" : "I",
                tierState = "I",
                puzzlePieceBalance = 27,
                puzzleBlockCosts = [.. costs],
                currentTierOrderId = tier,
                planJackpot = tier > pictures ? null : SamplePrizes.PuzzleEnd,
                tierJackpot = new(new GoodGem(5), new GoodPuzzle(5)),
                numTiersToPrize = pictures,
            }
        );
    }

    /// <summary>The prices of a picture's pieces, of which every third one is open.</summary>
    public static int[] Costs(int pieces) =>
        [.. Enumerable.Range(0, pieces).Select(i => i % 3 == 1 ? Open : 3 + i % 4)];

    /// <summary>The prices of a picture's pieces, which are all open but for one.</summary>
    public static int[] LastOf(int pieces) => [.. Enumerable.Range(0, pieces).Select(i => i == pieces / 2 ? 4 : Open)];

    /// <summary>Opens the last piece of a picture from <see cref="LastOf"/>.</summary>
    public static void Finish(int pieces, bool isLast = false)
    {
        Puzzle.TrySendUnlockPuzzlePieceMessage(pieces / 2);
        Puzzle.OnUnlockPieceMessageReceived(
            new()
            {
                puzzlePieceBalance = 28,
                puzzleBlockCosts = [.. Enumerable.Repeat(Open, pieces)],
                tierJackpot = new(new GoodGem(5), new GoodPuzzle(5)),
                planJackpot = isLast ? SamplePrizes.PuzzleEnd : null,
            }
        );
    }
}
