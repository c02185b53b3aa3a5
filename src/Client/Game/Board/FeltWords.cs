namespace Kestrune.Client.Game;

/// <summary>Words on the felt: its ornaments make room for them.</summary>
public sealed class FeltWords : Component
{
    protected override void OnEnable() => Bg.V.game?.board.ShowOrnaments(false);

    protected override void OnDisable() => Bg.V.game?.board.ShowOrnaments(true);
}
