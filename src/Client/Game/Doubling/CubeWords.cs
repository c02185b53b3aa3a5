namespace Kestrune.Client.Game;

/// <summary>
/// The words beside the cube while a double is offered: the opponent's name on one side, what the opponent does on the other.
/// </summary>
public class CubeWords : Component
{
    [FromView]
    private readonly Label _who = null!;

    protected override void OnCreate()
    {
        Node.Mirrors = Bg.M.text.dir == LangDir.RTL;
        _who.SetName(Bg.M.opponent.nickname?.ToUpperInvariant());
    }
}
