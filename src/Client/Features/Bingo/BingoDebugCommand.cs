/*
 * Builds messages that all carry the same feature code, followed by a number that selects the
 * operation and then by its arguments. The methods only create a message and leave sending it to
 * the caller. A number and the order of its arguments form a contract with the receiver, so
 * neither can be changed on this side alone.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>Creates the messages with which cheats change a player's bingo on the server.</summary>
public sealed class BingoDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XH";

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetBingoItems(int amount) => SetInventory(GoodBingoItem.CODE, 0, amount);

    public static MMessage SetBingoBoosters(int boosterId, int amount) =>
        SetInventory(GoodBingoBooster.CODE, boosterId, amount);

    /// <summary>
    /// The list is passed on as it is, without Group, which the operations with a fixed set of
    /// values use.
    /// </summary>
    public static MMessage DrawBalls(List<int> numbers) => QuillmarMessages.Create(CODE, 2, numbers);

    public static MMessage SetRandomBomb(int tierIndex, int bombPatternId, int tileNumber) =>
        QuillmarMessages.Create(CODE, 3, QuillmarMessages.Group(tierIndex, bombPatternId, tileNumber));

    public static MMessage TriggerTierBomb(int tierIndex, int tileNumber) =>
        QuillmarMessages.Create(CODE, 4, QuillmarMessages.Group(tierIndex, tileNumber));

    public static MMessage SetDuplicationBarPoints(int points) =>
        QuillmarMessages.Create(CODE, 5, QuillmarMessages.Group(points));

    public static MMessage ResetDuplicationBar() => QuillmarMessages.Create(CODE, 6);

    public static MMessage ResetFtue() => QuillmarMessages.Create(CODE, 7);

    public static MMessage SetDuplicationBarBooster(string type, int id) =>
        QuillmarMessages.Create(CODE, 8, QuillmarMessages.Group(type, id));

    public static MMessage AwardTiers(List<int> numbers) => QuillmarMessages.Create(CODE, 9, numbers);

    /// <summary>
    /// Balls and boosters share operation 1 and are told apart by the type's code. Balls have no
    /// kinds, so their id is 0.
    /// </summary>
    private static MMessage SetInventory(string type, int id, int amount) =>
        QuillmarMessages.Create(CODE, 1, QuillmarMessages.Group(type, id, amount));
}
