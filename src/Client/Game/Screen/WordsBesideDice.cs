using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Puts a text on the half of the board on which no dice lie.</summary>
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
