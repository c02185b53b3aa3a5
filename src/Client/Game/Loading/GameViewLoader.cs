/*
 * Wraps GameLoader with retries and gives access to what it loaded. LoadGame has to succeed before
 * CreateGame is called, because the screen is created from the cached template. The board's
 * pictures and materials can be asked for at any time and are null until then.
 */
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>Loads what the screen of a game needs, with up to ten attempts, and creates the screen.</summary>
public class GameViewLoader
{
    public const int MAX_LOAD_ATTEMPT_COUNT = 10;

    private readonly GameLoader _gameLoader = new();
    private readonly float _retryLoadDelay = 1;

    /// <summary>The materials of the board that was loaded last.</summary>
    public BoardLook? boardLook => _gameLoader.cache?.board?.atlas;

    /// <summary>
    /// True after the first successful load, whichever board that was for.
    /// </summary>
    public bool IsGameLoaded() => _gameLoader.cache != null;

    public IPromise LoadGame(int currentBoardId) => TryLoadGame(currentBoardId, MAX_LOAD_ATTEMPT_COUNT);

    /// <summary>
    /// The count includes the first attempt: with 10, nine retries follow it, and the tenth failure
    /// rejects the promise. The caller holds the same promise throughout and learns only the final
    /// outcome.
    /// </summary>
    public IPromise TryLoadGame(int boardId, int retryCount)
    {
        var promise = new Promise();
        _gameLoader.Load(boardId, true).Done(_ => promise.Resolve(), Retry);
        return promise;

        void Retry(Exception error)
        {
            Bg.HandleError($"GameViewLoader loading of board {boardId} failed, attempts left:{retryCount - 1}", error);
            retryCount--;
            if (retryCount < 1)
            {
                Bg.ReportEvent(BgTrackedEvent.LoadGameAssetsFailure, error.Message);
                promise.Reject(error);
                return;
            }
            Bg.ReportEvent(BgTrackedEvent.LoadGameAssetsRetry, $"numTryLeft:{retryCount} error:{error.Message}");
            Timer.Delay(
                Math.Max(0, _retryLoadDelay),
                () => _gameLoader.Load(boardId, true).Done(_ => promise.Resolve(), Retry)
            );
        }
    }

    public GameView CreateGame(Node parent) => _gameLoader.cache!.gameTemplate.Create<GameView>(parent);

    public Sprite? GetBoardImage(BoardImage boardImage) => _gameLoader.cache?.board?.map.GetSprite(boardImage.name);
}
