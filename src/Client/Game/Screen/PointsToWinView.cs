/*
 * Copies both counts from the game model when added and on each UpdatePoints call; it has no
 * listener, so callers must ask for later updates.
 */
namespace Kestrune.Client.Game;

/// <summary>Shows how many pips both sides still have to go.</summary>
public class PointsToWinView : BgViewBehaviour
{
    /// <summary>
    /// The standard backgammon set-up: 2×24 + 5×13 + 3×8 + 5×6 = 167.
    /// </summary>
    private const int poinstStartValue = 167;

    [FromView]
    private readonly TextField _playerPoints = null!;

    [FromView]
    private readonly TextField _opponentPoints = null!;

    public void UpdatePoints()
    {
        _playerPoints.text = $"{Bg.M.game.playerPointsToWin}";
        _opponentPoints.text = $"{Bg.M.game.opponentPointsToWin}";
    }

    protected override void Init()
    {
        base.Init();
        _playerPoints.text = _opponentPoints.text = $"{poinstStartValue}";
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdatePoints();
    }
}
