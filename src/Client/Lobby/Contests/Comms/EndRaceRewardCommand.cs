namespace Kestrune.Client.Lobby;

/// <summary>
/// Received when a race is over in which the player took part. No server sends it now, and its code has gone to another
/// message.
/// </summary>
public sealed class EndRaceRewardCommand : CommandBase
{
    public const int RACE_SEGMENT_ID_IDX = 0;
    public const int RACE_PLAYERS_DATA_IDX = 1;

    public override string Code => "LS";

    public override void Execute(MMessage message) =>
        Bg.HandleError("deprecated EndRaceRewardCommand recevied!?", null);

    /// <summary>Creates the popup that tells what the player has won.</summary>
    public static EndRaceRewardPopup CreatePopup(MMessage message) =>
        EndRaceRewardPopup.Create(
            message.GetInt(RACE_SEGMENT_ID_IDX),
            ContestReader.ReadRanks(message.GroupAt(RACE_PLAYERS_DATA_IDX)).Find(row => row.isMe)!
        );
}
