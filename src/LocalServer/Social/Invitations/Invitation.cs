namespace Kestrune.LocalServer;

/// <summary>An invitation from one friend to another to play at a table.</summary>
/// <param name="IsForFun">Whether no coins are played for, which both are told.</param>
/// <param name="IsForStakeAlone">Whether the two have played so often today that the game only brings its stake.</param>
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

    /// <summary>Whether the invited friend has agreed to play after the present game.</summary>
    public bool IsPutOff { get; set; }
}
