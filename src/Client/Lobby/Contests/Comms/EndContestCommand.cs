namespace Kestrune.Client.Lobby;

/// <summary>
/// Received when a contest is over in which the player took part. No server sends it now, so the client doesn't listen
/// for it.
/// </summary>
public sealed class EndContestCommand : CommandBase
{
    public const int CONTEST_ID_IDX = 0;
    public const int TABLE_IDS_IDX = 1;
    public const int TOP_USERS_IDX = 2;
    public const int USER_IDX = 3;
    public const int RACE_DATA_IDX = 5;

    public override string Code => "C6";

    public override void Execute(MMessage message) => Bg.HandleError("deprecated EndContestCommand recevied!?", null);

    /// <summary>Creates the popup that tells what the player has won.</summary>
    public static ContestRewardsPopup CreatePopup(MMessage message) =>
        ContestRewardsPopup.Create(
            message.GetInt(CONTEST_ID_IDX),
            ContestReader.ReadTables(message.GroupAt(TABLE_IDS_IDX)),
            message.GroupAt(TOP_USERS_IDX),
            message.GetComp(USER_IDX),
            message.GroupAt(RACE_DATA_IDX)
        );
}
