namespace Kestrune.Client.Game;

/// <summary>Marks words on the felt, for which the board's ornaments make room.</summary>
public sealed class FeltWords : Component
{
    protected override void OnEnable() => Bg.V.game?.board.ShowOrnaments(false);

    protected override void OnDisable() => Bg.V.game?.board.ShowOrnaments(true);
}
