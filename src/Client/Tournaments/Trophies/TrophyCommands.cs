/*
 * Turns the server's lists of rings and cups into models and stores them in Bg.M.trophies, where
 * the trophy room reads them. The same command types are used to ask for the lists, as
 * TrophiesController and TrophyTester do. Each answer replaces the whole list, so it has to hold
 * every ring or cup and not just the changes.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Received with the rings of all tournaments, and how many wins the player has on the way to each.</summary>
public class GetTrophiesCommand : CommandBase
{
    /// <summary>
    /// This is a place in the message, while the constants below are places within one row; that is
    /// why two of them are 0.
    /// </summary>
    public const int TROPHIES_LIST_IDX = 0;
    public const int TROPHIE_ID_IDX = 0;
    public const int TROPHIE_ROOM_ID_IDX = 1;
    public const int TROPHIE_ROOM_NAME_IDX = 2;
    public const int TROPHIE_NAME_IDX = 3;
    public const int TROPHIE_MIN_LEVEL_IDX = 4;
    public const int TROPHIE_BEST_OF_IDX = 5;
    public const int TROPHIE_TOTAL_STEPS_IDX = 6;
    public const int TROPHIE_CURRENT_STEP_IDX = 7;
    public const int TROPHIE_COMPLETE_TROPHIES_IDX = 8;
    public const int TROPHIE_IS_ROOM_LOCKED_IDX = 9;

    public override string Code => "T7";

    /// <summary>
    /// Params that aren't composites are skipped by OfType. The new list is complete before it is
    /// assigned, so if a row can't be read and throws, the former rings stay.
    /// </summary>
    public override void Execute(MMessage message) =>
        Bg.M.trophies.trophies = [
            .. message
                .GetComp(TROPHIES_LIST_IDX)
                .Params.OfType<CompositeParam>()
                .NoneEmpty()
                .Select(row => new TrophyModel
                {
                    tableId = row.GetInt(TROPHIE_ID_IDX),
                    roomId = row.GetInt(TROPHIE_ROOM_ID_IDX),
                    roomName = row.GetString(TROPHIE_ROOM_NAME_IDX),
                    name = row.GetString(TROPHIE_NAME_IDX),
                    minLevel = row.GetInt(TROPHIE_MIN_LEVEL_IDX),
                    bestOf = row.GetInt(TROPHIE_BEST_OF_IDX),
                    totalSteps = row.GetInt(TROPHIE_TOTAL_STEPS_IDX),
                    currentStep = row.GetInt(TROPHIE_CURRENT_STEP_IDX),
                    completeTrophies = row.GetInt(TROPHIE_COMPLETE_TROPHIES_IDX),
                    locked = row.GetBool(TROPHIE_IS_ROOM_LOCKED_IDX),
                }),
        ];
}

/// <summary>Received with the cups that the player holds.</summary>
public class GetCupsCommand : CommandBase
{
    /// <summary>
    /// As with the rings, this is a place in the message and the others are places in a row.
    /// </summary>
    public const int CUPS_LIST_IDX = 0;
    public const int CUP_ID_IDX = 0;
    public const int CUP_TYPE_IDX = 1;
    public const int CUP_TITLE_IDX = 2;
    public const int CUP_RANK_IDX = 3;
    public const int CUP_QUANTITY_IDX = 4;

    public override string Code => "LV";

    /// <summary>
    /// Replacing the list also removes the placeholder cup that TrophiesPopup adds to an empty one.
    /// If the player still has no cups, the popup adds it again at its next build.
    /// </summary>
    public override void Execute(MMessage message) =>
        Bg.M.trophies.cups = [
            .. message
                .GetComp(CUPS_LIST_IDX)
                .Params.OfType<CompositeParam>()
                .NoneEmpty()
                .Select(row => new CupModel
                {
                    id = row.GetInt(CUP_ID_IDX),
                    type = row.GetString(CUP_TYPE_IDX),
                    title = row.GetString(CUP_TITLE_IDX),
                    rank = row.GetInt(CUP_RANK_IDX),
                    quantity = row.GetInt(CUP_QUANTITY_IDX),
                }),
        ];
}
