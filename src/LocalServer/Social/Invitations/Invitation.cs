namespace Kestrune.LocalServer;

/// <summary>An invitation from one friend to another to play at a table.</summary>
/// <param name="IsForFun">Whether the game is played without coins.</param>
/// <param name="IsForStakeAlone">Whether the two players have met so often today that they can win nothing but the stake.</param>
internal sealed record Invitation(
    Account From,
    Account To,
    Table Table,
    bool IsForFun,
    bool IsForStakeAlone,
    Alarm Alarm
)
{
    /// <summary>The timestamp of the moment in which the invitation was sent, by the server's <see cref="TimeProvider"/>.</summary>
    public required long Sent { get; init; }

    public DateTimeOffset Until { get; set; }

    /// <summary>Whether the invitation waits for the end of the invited friend's game.</summary>
    public bool IsPutOff { get; set; }
}
