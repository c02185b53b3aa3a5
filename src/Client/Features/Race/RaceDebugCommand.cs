namespace Kestrune.Client.Features.Race;

/// <summary>What the server can be asked to change in a player's race.</summary>
public sealed class RaceDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "RX";

    public static MMessage PurgePlan() => QuillmarMessages.Create(CODE, 0);

    public static MMessage InstantWin() => QuillmarMessages.Create(CODE, 1);

    public static MMessage InstantLose() => QuillmarMessages.Create(CODE, 2);

    public static MMessage SetUserItems(int amount) => QuillmarMessages.Create(CODE, 3, amount);

    /// <param name="balances">One for each opponent, in the order of the lanes.</param>
    public static MMessage SetOpponentsItemsBalance(List<int> balances) => QuillmarMessages.Create(CODE, 4, balances);

    public static MMessage SetTimer(int minutes) => QuillmarMessages.Create(CODE, 5, minutes);

    public static MMessage RaceNotification() => QuillmarMessages.Create(CODE, 6);
}
