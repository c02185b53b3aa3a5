namespace Kestrune.Client.Game;

/// <summary>Loads what the screen of a game needs, and makes it.</summary>
public class GameViewLoader
{
    public bool IsGameLoaded() => false;

    public IPromise LoadGame(int currentBoardId) => Promise.Resolved();

    public BgViewBehaviour? CreateGame(Node parent) => null;
}
