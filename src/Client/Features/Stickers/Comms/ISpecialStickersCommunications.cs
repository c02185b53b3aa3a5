namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The requests of the special stickers, which are answered by the game's server or by the client itself. The answers go to the
/// controller, and a promise is settled when they were handled, or none came.
/// </summary>
public interface ISpecialStickersCommunications
{
    void SendGetPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    /// <param name="doorIndex">The number of the door, from 0.</param>
    IPromise SendUnlockDoorCommand(int doorIndex);

    // The requests of cheats.

    void PurgeUserPlan();

    void SetPickersBalance(int amount);

    void SetIngameItemsBalance(int amount);

    void SetLoungeTier(int tierNum);

    /// <param name="stickerId">The set whose sticker lies behind a door of the present wall, from 1.</param>
    void SetLoungeTierSticker(int stickerId);

    void SetDuplicationBarProgress(int amount);

    /// <summary>Opens all doors but the one with the sticker.</summary>
    void AlmostCompleteLoungeTier();

    /// <summary>Finds all stickers but one.</summary>
    void AlmostCompleteLoungePlan();
}
