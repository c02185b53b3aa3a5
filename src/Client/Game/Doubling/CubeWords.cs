namespace Kestrune.Client.Game;

/// <summary>
/// The words beside the cube while a double is offered: the opponent's name on one side, what the opponent does on the other.
/// </summary>
public class CubeWords : Component
{
    /// <summary>The gap between the words beside the cube and the next node.</summary>
    private const float Gap = 16;

    /// <summary>The distance from the middle of the cube to the first letter beside it.</summary>
    private const float BesideCube = 46;

    [FromView]
    private readonly Label _who = null!;

    [FromView]
    private readonly Node _behind = null!;

    protected override void OnCreate()
    {
        Node.Mirrors = Bg.M.text.dir == LangDir.RTL;
        _who.SetName(Bg.M.opponent.nickname?.ToUpperInvariant());
    }

    /// <summary>Sets the width of the words at the right of the cube, so that they end before another node.</summary>
    public void KeepClearOf(Node neighbour)
    {
        var words = Node.MirrorsBelow ? _who.Node : _behind.Children[0];
        var room = Node.FromWorld(neighbour.WorldBounds.Location).X - Gap - Node.Width / 2 - BesideCube;
        words.Size = new(room, words.Height);
    }
}
