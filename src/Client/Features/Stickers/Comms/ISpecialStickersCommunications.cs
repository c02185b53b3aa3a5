namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The requests of the special stickers. The server answers them, or the client itself for developers who play without a server.
/// The answers go to the controller. A request's promise is settled when its answer was handled, or when none has come.
/// </summary>
public interface ISpecialStickersCommunications
{
    void SendGetPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    IPromise SendUnlockDoorCommand(int doorIndex);

    // The requests of cheats.

    void PurgeUserPlan();

    void SetPickersBalance(int amount);

    void SetIngameItemsBalance(int amount);

    void SetLoungeTier(int tierNum);

    /// <param name="stickerId">
    /// The number of the album's set whose sticker is put behind a door of the present wall, from 1.
    /// </param>
    void SetLoungeTierSticker(int stickerId);

    void SetDuplicationBarProgress(int amount);

    /// <summary>Opens all doors of the present wall but the one with the sticker.</summary>
    void AlmostCompleteLoungeTier();

    /// <summary>Gives the player all gold stickers but one.</summary>
    void AlmostCompleteLoungePlan();
}
