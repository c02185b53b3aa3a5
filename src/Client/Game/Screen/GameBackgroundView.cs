namespace Kestrune.Client.Game;

/// <summary>The room around the game, shown in windows that the game doesn't fill.</summary>
public sealed class GameBackgroundView : Component
{
    /// <returns>Null if the game fills the window.</returns>
    public static GameBackgroundView? Create()
    {
        var (game, window) = (BgView.defasultAspectRatio.size, Bg.V.rootCanvas);
        return game.Width < window.Width || game.Height < window.Height
            ? Bg.assets.templates.gameBackground.Instantiate<GameBackgroundView>(Bg.V.room)
            : null;
    }
}
