namespace Kestrune.Client.Features.Stickers;

/// <summary>The messages of the special stickers to the game's server.</summary>
public sealed class SpecialStickersSocketComms : BaseSocketComms, ISpecialStickersCommunications
{
    public SpecialStickersSocketComms(BaseSpecialStickersController stickers)
        : base(stickers)
    {
        On("DA", SpecialStickersParser.ParseGetActivePlanCommand, stickers.OnPlanMessageReceived);
        On("DB", SpecialStickersParser.ParseTableConfig, stickers.OnConfigDataReceived);
        On("DC", SpecialStickersParser.ParseUserPlanProgressCommand, stickers.OnPlanProgressMessageReceived);
        On("DD", SpecialStickersParser.ParseUnlockDoorResponseCommand, stickers.OnUnlockDoorMessageReceived);
        On("DM", SpecialStickersParser.ParseGameNotificationCommand, stickers.OnAwardDataReceived);
        On(
            "DN",
            SpecialStickersParser.ParseNotifyAwardedPickersCommand,
            stickers.OnAwardedPicksMessageReceived,
            hasStatus: false
        );
    }

    public void SendGetPlanCommand() => Send("DA");

    public void SendGetPlanProgressCommand() => Send("DC");

    public void SendGetTableConfigCommand() => Send("DB");

    public void SendUnlockDoorCommand(int doorIndex) => Send("DD", doorIndex);

    public void PurgeUserPlan() => Bg.C.comms.Send(SpecialStickersDebugCommand.PurgeUserPlan());

    public void SetPickersBalance(int amount) => Bg.C.comms.Send(SpecialStickersDebugCommand.SetPickersBalance(amount));

    public void SetIngameItemsBalance(int amount) =>
        Bg.C.comms.Send(SpecialStickersDebugCommand.SetInGameItemsBalance(amount));

    public void SetLoungeTier(int tierNum) => Bg.C.comms.Send(SpecialStickersDebugCommand.SetLoungeTier(tierNum));

    public void SetLoungeTierSticker(int stickerId) =>
        Bg.C.comms.Send(SpecialStickersDebugCommand.SetLoungeTierSticker(stickerId));

    public void SetDuplicationBarProgress(int amount) =>
        Bg.C.comms.Send(SpecialStickersDebugCommand.SetDuplicationBarProgress(amount));

    public void AlmostCompleteLoungeTier() => Bg.C.comms.Send(SpecialStickersDebugCommand.AlmostCompleteLoungeTier());

    public void AlmostCompleteLoungePlan() => Bg.C.comms.Send(SpecialStickersDebugCommand.AlmostCompleteStickers());
}
