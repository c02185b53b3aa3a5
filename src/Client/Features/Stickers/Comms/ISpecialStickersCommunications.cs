namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// What the special stickers ask, whoever answers: the game's server, or nobody but the client itself. The answers go to the
/// controller; a promise settles when that was done.
/// </summary>
public interface ISpecialStickersCommunications
{
    void SendGetPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    /// <param name="doorIndex">Counted from 0.</param>
    IPromise SendUnlockDoorCommand(int doorIndex);

    // What developers can change.

    void PurgeUserPlan();

    void SetPickersBalance(int amount);

    void SetIngameItemsBalance(int amount);

    void SetLoungeTier(int tierNum);

    /// <param name="stickerId">The set whose sticker lies behind a door of the present wall, counted from 1.</param>
    void SetLoungeTierSticker(int stickerId);

    void SetDuplicationBarProgress(int amount);

    /// <summary>Leaves one door, behind which the sticker lies.</summary>
    void AlmostCompleteLoungeTier();

    /// <summary>Leaves one sticker to be found.</summary>
    void AlmostCompleteLoungePlan();
}
