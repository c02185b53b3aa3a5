namespace Kestrune.Client.Game;

/// <summary>Hides the ornaments on the board's felt while this component's node is shown.</summary>
public sealed class FeltWords : Component
{
    protected override void OnEnable() => Bg.V.game?.board.ShowOrnaments(false);

    protected override void OnDisable() => Bg.V.game?.board.ShowOrnaments(true);
}
