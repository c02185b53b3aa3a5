namespace Kestrune.Client.Features.Stickers;

/// <summary>The rows of the special stickers in the cheat panel. Tiers and sets are counted from 1.</summary>
[CheatClass("SpecialStickers")]
public sealed class SpecialStickersTester : FeatureTester<SpecialStickersTester>
{
    /// <summary>The state from which the client answers when a developer plays without a server.</summary>
    public TestProgress testProgress { get; } = new();

    private static BgSpecialStickersController Stickers => Bg.C.specialStickers;

    private static ISpecialStickersCommunications Comms => Stickers.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup()
    {
        if (Stickers.activePlan == null)
            Cheat(SendPlanRequest, Stickers.OpenPopup);
        else
            Stickers.OpenPopup();
    }

    [CheatMethod]
    public static void ClosePopup() => Stickers.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Stickers.OpenInfo();

    [CheatMethod]
    public static void SendPlanRequest() => Comms.SendGetPlanCommand();

    [CheatMethod]
    public static void SendProgressRequest() => Comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendGetTableConfig() => Comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(Comms.PurgeUserPlan, SendPlanRequest);

    [CheatMethod]
    public static void SetPickersBalance(int balance) =>
        Cheat(() => Comms.SetPickersBalance(balance), SendProgressRequest);

    /// <summary>Sets how many items are in the bar that games fill.</summary>
    [CheatMethod]
    public static void SetInGameItemsBalance(int balance) => Comms.SetIngameItemsBalance(balance);

    [CheatMethod]
    public static void SetLoungeTier(int tierNum) => Cheat(() => Comms.SetLoungeTier(tierNum), SendProgressRequest);

    /// <summary>Chooses the set whose sticker lies behind a door of the present wall.</summary>
    [CheatMethod]
    public static void SetLoungeTierSticker(int stickerId) =>
        Cheat(() => Comms.SetLoungeTierSticker(stickerId), SendProgressRequest);

    [CheatMethod]
    public static void SetDuplicationBarProgress(int balance) =>
        Cheat(() => Comms.SetDuplicationBarProgress(balance), SendProgressRequest);

    /// <summary>Opens all doors but the one with the sticker.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void AlmostCompleteLoungeTier() => Cheat(Comms.AlmostCompleteLoungeTier, SendProgressRequest);

    /// <summary>Gives the player all gold stickers but one. A plan that was already won goes on.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void AlmostCompleteLoungePlan() => Cheat(Comms.AlmostCompleteLoungePlan, SendPlanRequest);

    [CheatMethod]
    public static void ResetStickersFtuePrefs()
    {
        Stickers.ResetStickersFtueStoredList();
        Stickers.LockDoorsForFtue(false);
    }

    /// <summary>Switches between answers of the server and of the client itself.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Stickers.comms = Switch(Comms, () => new TestSpecialStickersComms(Stickers, testProgress));
        SendPlanRequest();
        SendProgressRequest();
    }
}
