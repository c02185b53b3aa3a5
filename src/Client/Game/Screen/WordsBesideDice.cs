using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Puts words on that half of the board where no dice lie; the player's own lie at the right, the opponent's at the left.
/// </summary>
public class WordsBesideDice : Component
{
    protected override void OnEnable()
    {
        var hasThrown = Bg.M.game.isPlayersTurn && Bg.M.game.dices.Count > 0;
        Node.Position = new SKPoint(
            hasThrown != Node.IsMirrored ? 0 : Node.Parent!.Width - Node.Width,
            Node.Position.Y
        );
    }
}
