namespace Kestrune.Client.Game;

/// <summary>Says across the cube what the opponent does with it: his name before it, the word behind it.</summary>
public class CubeWords : Component
{
    /// <summary>Between the words and what stands beside them.</summary>
    private const float Gap = 16;

    /// <summary>From the middle of the cube to the first letter behind it.</summary>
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

    /// <summary>What stands at the right of the cube shrinks until it is clear of this.</summary>
    public void KeepClearOf(Node neighbour)
    {
        var words = Node.MirrorsBelow ? _who.Node : _behind.Children[0];
        var room = Node.FromWorld(neighbour.WorldBounds.Location).X - Gap - Node.Width / 2 - BesideCube;
        words.Size = new(room, words.Height);
    }
}
