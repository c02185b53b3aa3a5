namespace Kestrune.Client.Features.Stickers;

/// <summary>The messages of cheats that change a player's special stickers on the server.</summary>
public sealed class SpecialStickersDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XD";
    private const int PURGE_USER_PLAN = 0;
    private const int SET_PICKERS_BALANCE = 1;
    private const int SET_INGAME_ITEMS_BALANCE = 2;
    private const int SET_DUPLICATION_BAR_PROGRESS = 3;
    private const int ALMOST_COMPLETE_LOUNGE_TIER = 5;
    private const int SET_LOUNGE_TIER = 7;
    private const int SET_TIER_STICKER = 8;
    private const int ALMOST_COMPLETE_STICKERS = 10;

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, PURGE_USER_PLAN);

    public static MMessage SetPickersBalance(int quantity) => Create(SET_PICKERS_BALANCE, quantity);

    public static MMessage SetInGameItemsBalance(int quantity) => Create(SET_INGAME_ITEMS_BALANCE, quantity);

    public static MMessage SetDuplicationBarProgress(int quantity) => Create(SET_DUPLICATION_BAR_PROGRESS, quantity);

    public static MMessage AlmostCompleteLoungeTier() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_LOUNGE_TIER);

    /// <summary>A cheat that leads the player to the wall with this number, from 1.</summary>
    public static MMessage SetLoungeTier(int tierNum) => Create(SET_LOUNGE_TIER, tierNum);

    /// <param name="stickerId">The number of the album's set whose sticker is put behind a door, from 1.</param>
    public static MMessage SetLoungeTierSticker(int stickerId) => Create(SET_TIER_STICKER, stickerId);

    public static MMessage AlmostCompleteStickers() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_STICKERS);

    /// <summary>Creates the message of a cheat whose value stands in a group of its own.</summary>
    private static MMessage Create(int command, int value) =>
        QuillmarMessages.Create(CODE, command, QuillmarMessages.Group(value));
}
