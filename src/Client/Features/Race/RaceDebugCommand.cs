/*
 * Builds cheat messages that all carry the same code, followed by a number for the cheat and then
 * its value, if it takes one. RaceSocketComms sends them; nothing is sent or stored here.
 */
namespace Kestrune.Client.Features.Race;

/// <summary>Creates the messages that the race's cheats send to the server.</summary>
public sealed class RaceDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "RX";
    /// <summary>
    /// The server tells the cheats apart by these numbers alone, so renumbering one would ask for
    /// another cheat. SetTimer(30), for example, creates RX with 5 and 30.
    /// </summary>
    private const int PURGE_USER_PLAN = 0;
    private const int INSTANT_WIN = 1;
    private const int INSTANT_LOSE = 2;
    private const int SET_RACE_ITEM_BALANCE = 3;
    private const int SET_OPPONENTS_ITEMS_BALANCE = 4;
    private const int SET_TIMER = 5;
    private const int RACE_NOTIFICATION = 6;

    public static MMessage PurgePlan() => QuillmarMessages.Create(CODE, PURGE_USER_PLAN);

    public static MMessage InstantWin() => QuillmarMessages.Create(CODE, INSTANT_WIN);

    public static MMessage InstantLose() => QuillmarMessages.Create(CODE, INSTANT_LOSE);

    public static MMessage SetUserItems(int amount) => QuillmarMessages.Create(CODE, SET_RACE_ITEM_BALANCE, amount);

    /// <param name="balances">The items of each opponent, in the order of the lanes.</param>
    public static MMessage SetOpponentsItemsBalance(List<int> balances) =>
        QuillmarMessages.Create(CODE, SET_OPPONENTS_ITEMS_BALANCE, balances);

    public static MMessage SetTimer(int minutes) => QuillmarMessages.Create(CODE, SET_TIMER, minutes);

    public static MMessage RaceNotification() => QuillmarMessages.Create(CODE, RACE_NOTIFICATION);
}
