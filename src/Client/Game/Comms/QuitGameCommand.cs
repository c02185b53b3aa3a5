namespace Kestrune.Client.Game;

/// <summary>Received when a side has left the game; the end of the game comes with a message of its own.</summary>
public class QuitGameCommand : CommandBase
{
    public const int GAME_ID_IDX = 0;
    public const int QUITING_SIDE_IDX = 1;

    public override string Code => "G6";

    public override void Execute(MMessage message) { }
}
