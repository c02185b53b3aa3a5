namespace Kestrune.LocalServer;

/// <summary>One friend asks another to play at a table.</summary>
/// <param name="IsForFun">No coins are played for, and they know it.</param>
/// <param name="IsForStakeAlone">They have played so often today that nothing else comes of it.</param>
internal sealed record Invitation(
    Account From,
    Account To,
    Table Table,
    bool IsForFun,
    bool IsForStakeAlone,
    Alarm Alarm
)
{
    public DateTimeOffset Until { get; set; }

    /// <summary>The other one wants to, once the game is over that he is in.</summary>
    public bool IsPutOff { get; set; }
}
