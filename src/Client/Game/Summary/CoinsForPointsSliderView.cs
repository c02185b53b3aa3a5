/*
 * Fills a small table with the points difference, the coins per point and the total, read from the
 * game model once, when the view is added. The winner and the coin amounts must therefore be in
 * the model by then, as no listener refreshes them. Init leaves the slider inactive and out of
 * place, so nothing is seen until SetState shows it.
 */
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Explains the coins for the points of a game, at a table where each point is worth coins. It slides in from the left.
/// </summary>
public class CoinsForPointsSliderView : BgViewBehaviour
{
    public const string TYPE_WINNER = "win";
    public const string TYPE_LOSER = "loss";

    private const string Coin = "<sprite=0>";

    [FromView]
    private readonly Node _slider = null!;

    [FromView]
    private readonly TextField _pointsDifference = null!;

    [FromView]
    private readonly TextField _ratio = null!;

    [FromView]
    private readonly TextField _totalTitle = null!;

    [FromView]
    private readonly TextField _totalAmount = null!;

    [FromView]
    private readonly MultiImage _boxBg = null!;

    /// <summary>The seconds in which the panel slides in.</summary>
    public float speed { get; set; } = 0.4f;

    private static GameModel game => Bg.M.game;

    public void SetState(bool isShown)
    {
        // With a rate of 0 the table has nothing to explain, so the slider stays hidden whatever
        // the caller asks, and no tween is started.
        if (game.coinsForPointsRate < 1)
        {
            _slider.Active = false;
            return;
        }
        _slider.Active = isShown;
        _slider.Tween().MoveX(isShown ? 0 : _slider.Width, speed, Ease.OutQuad);
    }

    protected override void Init()
    {
        base.Init();
        // One full width left of its resting place at 0, so that the first show has a distance to
        // slide.
        _slider.Position = new SKPoint(-_slider.Width, 0);
        _slider.Active = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The box is chosen from the player's side: the same game gives "win" to one player and
        // "loss" to the other.
        _boxBg.SetSprite(game.winner == game.playerColor ? TYPE_WINNER : TYPE_LOSER);
        _pointsDifference.SetTextMapping("coins for points end game txt 1", game.coinsForPointsDeltaPoints);
        var unit = Bg.M.text.GetText("coins for points end game txt 2");
        _ratio.text = $"{unit} {Coin} {Currency.Short(game.coinsForPointsRate)}";
        _totalTitle.SetTextMapping("coins for points end game txt 3");
        _totalAmount.text = $"{Coin} {Currency.Short(game.coinsForPointsDeltaBalance)}";
    }
}
