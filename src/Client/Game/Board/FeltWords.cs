namespace Kestrune.Client.Game;

/// <summary>Hides the ornaments on the board's felt while the words of its own node are shown there.</summary>
public sealed class FeltWords : Component
{
    protected override void OnEnable() => Bg.V.game?.board.ShowOrnaments(false);

    protected override void OnDisable() => Bg.V.game?.board.ShowOrnaments(true);
}
