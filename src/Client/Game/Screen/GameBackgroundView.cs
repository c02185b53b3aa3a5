namespace Kestrune.Client.Game;

/// <summary>The room that is seen beside a game, in windows of another shape than the game's.</summary>
public sealed class GameBackgroundView : Component
{
    /// <returns>Null in a window that the board and its sides fill.</returns>
    public static GameBackgroundView? Create()
    {
        var (game, window) = (BgView.defasultAspectRatio.size, Bg.V.rootCanvas);
        return game.Width < window.Width || game.Height < window.Height
            ? Bg.assets.templates.gameBackground.Instantiate<GameBackgroundView>(Bg.V.room)
            : null;
    }
}
