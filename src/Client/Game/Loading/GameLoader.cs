/*
 * Gathers the dice, the screen template and the board one after another into a single GameAssets,
 * which stays in cache. Failures of the dice and the board are reported and absorbed on the way,
 * so a failed template is what reaches the caller as an error. LoadBoardAsset needs the
 * BoardLoader, which CreateBoardLoader makes once and LoadAsset requests before using it. When
 * only the board changes, GetCachedAsset can swap it within the cached assets.
 */
using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Game;

/// <summary>Loads the game's screen, its board and the player's dice. Only a missing screen keeps the game from starting.</summary>
public sealed class GameLoader : LoaderBase<int, GameAssets, bool>
{
    private const int FallbackBoard = 5;

    private BoardLoader? _boardLoader;

    public GameAssets? cache { get; private set; }

    public void CreateBoardLoader() => _boardLoader ??= new BoardLoader();

    /// <summary>
    /// Loads a board. If that fails, the fallback board takes its place, and if that fails too, the default one.
    /// </summary>
    public IPromise<BoardAsset> LoadBoardAsset(int boardId)
    {
        // CreateBoardLoader must have run before this.
        var boards = _boardLoader!;
        return boards
            .Load(boardId, true)
            .Catch(error =>
            {
                Bg.ReportError(
                    $"GameLoader Failed to load board sprites of id:{boardId} error:{error.Message} trying to load fallback board:{FallbackBoard}"
                );
                Report(BgTrackedEvent.LoadGameBoard, $" boardId:{boardId}", error);
                // This catch answers for the requested board, the next one for the fallback. A
                // request for board 5 itself therefore gets a second try here.
                return boards.Load(FallbackBoard, true);
            })
            .Catch(error =>
            {
                Report(BgTrackedEvent.LoadGameBoard, " Failed to load DEFAULT BOARD??", error);
                // The default board already exists in memory, so this last step can't fail and the
                // promise always yields a board.
                return Promise.Resolved(boards.defaultBoard);
            });
    }

    protected override IPromise<GameAssets> LoadAsset(int boardId, Action<float>? onProgress)
    {
        var templates = Bg.assets.templates;
        var reference = Bg.V.aspectRatio == AspectRatio.Tablet ? templates.game_4x3 : templates.game_16x9;
        Bg.ReportEvent(BgTrackedEvent.LoadGameAssetsStart, $"boardId:{boardId}");
        Bg.Report($"GameLoader LoadGame assets with id:{boardId} cached:{cache} assetRef:{reference.path}");
        var monitor = new EventMonitor(2, 10);
        return LoadDice(monitor)
            .Then(() =>
            {
                monitor.ReportEvent(BgTrackedEvent.LoadGameView, reference.path);
                return reference.Load(onProgress);
            })
            .Then(template =>
            {
                CreateBoardLoader();
                monitor.ReportEvent(BgTrackedEvent.LoadGameBoard, $"boardId:{boardId}");
                // The assets keep the requested number even if LoadBoardAsset delivers a
                // substitute, so a later request for that number is answered from the cache.
                var assets = new GameAssets(boardId, template);
                return LoadBoardAsset(boardId)
                    .Then(board =>
                    {
                        assets.board = board;
                        Bg.ReportEvent(BgTrackedEvent.LoadGameAssetsEnd);
                        return assets;
                    });
            })
            .Finally(monitor.Dispose);
    }

    /// <summary>
    /// With board 3 cached and board 1 requested, the default board is put into the same GameAssets
    /// and no template is loaded again. The cached object itself changes, so whoever holds it sees
    /// the new board too. If the board isn't loaded yet, the result is false and LoadAsset runs in
    /// full.
    /// </summary>
    protected override bool GetCachedAsset(int boardId, bool options, [MaybeNullWhen(false)] out GameAssets value)
    {
        value = cache;
        if (value == null)
            return false;
        if (value.boardId == boardId)
            return true;
        if (_boardLoader?.GetBoard(boardId) is not { } board)
            return false;
        (value.board, value.boardId) = (board, boardId);
        return true;
    }

    protected override void CacheAsset(int boardId, GameAssets value, bool options) => cache = value;

    private static IPromise LoadDice(EventMonitor monitor)
    {
        var skin = Bg.M.player.diceSkinId;
        if (skin == 0)
            return Promise.Resolved();
        monitor.ReportEvent(BgTrackedEvent.LoadGameDice, $"diceSkinId:{skin}");
        // A promise of its own hides the outcome of the dice: it resolves after a failure too, so
        // the screen and the board are still loaded.
        var promise = new Promise();
        DiceView
            .LoadTemplate(skin)
            .Done(
                _ => promise.Resolve(),
                error =>
                {
                    Report(BgTrackedEvent.LoadGameDice, "", error);
                    promise.Resolve();
                }
            );
        return promise;
    }

    /// <summary>
    /// The second argument follows the step directly, so it has to bring its own leading blank.
    /// </summary>
    private static void Report(BgTrackedEvent step, string what, Exception error) =>
        Bg.ReportEvent(BgTrackedEvent.LoadGameAssetsError, $"{step}{what} error:{error.Message}");
}
