/*
 * Links the special stickers' message codes with their parsers and the controller's handlers, and
 * sends the requests. The constructor registers the handlers; a request then goes out under its
 * code, and the answer with that code is parsed and handed to the controller. Requests of cheats
 * are built by SpecialStickersDebugCommand instead.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>Sends the requests of the special stickers to the game's server.</summary>
public sealed class SpecialStickersSocketComms : BaseSocketComms, ISpecialStickersCommunications
{
    public SpecialStickersSocketComms(BaseSpecialStickersController stickers)
        : base(stickers)
    {
        HasPlan("DA", SpecialStickersParser.ParseGetActivePlanCommand, stickers.OnPlanMessageReceived);
        HasTables("DB", message => BaseFeatureParser.ParseTableConfigs(message, stickers.name));
        On("DC", SpecialStickersParser.ParseUserPlanProgressCommand, stickers.OnPlanProgressMessageReceived);
        On("DD", SpecialStickersParser.ParseUnlockDoorResponseCommand, stickers.OnUnlockDoorMessageReceived);
        // This code and the next have no request in this class; their messages bring news from
        // games.
        On("DM", SpecialStickersParser.ParseGameNotificationCommand, stickers.OnAwardDataReceived);
        On(
            "DN",
            SpecialStickersParser.ParseNotifyAwardedPickersCommand,
            stickers.OnAwardedPicksMessageReceived,
            hasStatus: false
        );
    }

    public void SendGetPlanCommand() => Send("DA");

    /// <summary>
    /// The controller waits on this promise while it moves to the next wall.
    /// </summary>
    public IPromise SendGetPlanProgressCommand() => Send("DC");

    public void SendGetTableConfigCommand() => Send("DB");

    /// <summary>
    /// Door indexes start at 0, so the fifth door is sent as 4. The index isn't checked here; the
    /// controller first rules out opened doors and a lack of picks. It also compares failed
    /// requests with this code to ask for the progress again, so both places must change together.
    /// </summary>
    public IPromise SendUnlockDoorCommand(int doorIndex) => Send("DD", doorIndex);

    public void PurgeUserPlan() => Send(SpecialStickersDebugCommand.PurgeUserPlan());

    public void SetPickersBalance(int amount) => Send(SpecialStickersDebugCommand.SetPickersBalance(amount));

    public void SetIngameItemsBalance(int amount) => Send(SpecialStickersDebugCommand.SetInGameItemsBalance(amount));

    public void SetLoungeTier(int tierNum) => Send(SpecialStickersDebugCommand.SetLoungeTier(tierNum));

    public void SetLoungeTierSticker(int stickerId) =>
        Send(SpecialStickersDebugCommand.SetLoungeTierSticker(stickerId));

    public void SetDuplicationBarProgress(int amount) =>
        Send(SpecialStickersDebugCommand.SetDuplicationBarProgress(amount));

    public void AlmostCompleteLoungeTier() => Send(SpecialStickersDebugCommand.AlmostCompleteLoungeTier());

    public void AlmostCompleteLoungePlan() => Send(SpecialStickersDebugCommand.AlmostCompleteStickers());
}
