/*
 * Offers the picker's cheats as static methods, for the cheat panel and for views that bind
 * buttons to them. Each call looks up the current controller through Bg.C, so no state is kept
 * here. Requests that only read go straight to the communications object. Cheats that alter the
 * plan go through Change, which pairs them with a request for the progress.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>The picker's rows in the cheat panel.</summary>
[CheatClass("Picker")]
public sealed class PickerTester : FeatureTester<PickerTester>
{
    private static BgPickerController Picker => Bg.C.picker;

    private static IPickerCommunications Comms => Picker.comms;

    /// <summary>
    /// Falls back to 1 while no plan is active, so that the commands that need an id can still be
    /// sent.
    /// </summary>
    private static int PlanId => Picker.activePlan?.id ?? 1;

    /// <summary>
    /// ClosesPanel is set on the methods that open a view.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Picker.OpenPopup(show: true, fifo: false).Done();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfo() => Picker.OpenInfo();

    /// <summary>Opens a small window with the picker's most used cheats, which can stay open beside the lounge.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenCheatsWindow() => PickerCheatsView.Open();

    [CheatMethod]
    public static void GetPlan() => Comms.SendGetPickerPlanCommand();

    [CheatMethod]
    public static void GetTableConfig() => Comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void GetProgress() => Comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendCloseLoungeCommand() => Comms.SendCloseLoungeCommand();

    [CheatMethod]
    public static void PurgePickerPlan() => Change(comms => comms.SendPurgePlanCommand(PlanId));

    [CheatMethod]
    public static void SetPickersBalance(int balance) => Change(comms => comms.SendAddPickersCommand(PlanId, balance));

    [CheatMethod]
    public static void SetMiniJackpot(int type, int quantity) =>
        Change(comms => comms.SendSetMiniJackpotBalance(PlanId, type, quantity));

    [CheatMethod]
    public static void FillBar() => Change(comms => comms.SendFillupCommand(PlanId));

    [CheatMethod]
    public static void SetTier(int tier) => Change(comms => comms.SendSetTierCommand(PlanId, tier));

    [CheatMethod]
    public static void AlmostCompleteTier() => Change(comms => comms.SendAlmostCompleteTierCommand());

    /// <summary>Lets the introduction be shown again, if no box of the first tier is broken yet.</summary>
    [CheatMethod]
    public static void ResetLocalFtue() => Picker.SetFtueValue(false);

    /// <summary>
    /// Puts back both saved values, the count of openings and the mark that the introduction was
    /// seen, so that neither keeps its old state.
    /// </summary>
    [CheatMethod]
    public static void ResetMultiplierFtue()
    {
        Picker.baseFeature.SaveIntValue(PickerLounge.SAVE_KEY_OPEN_LOUNGE_COUNT_FOR_MULTIPLIER_FTUE, 0);
        Picker.baseFeature.SaveKeyValue(PickerLounge.SAVE_KEY_SEEN_MULTIPLIER_FTUE, false);
    }

    /// <summary>
    /// Comms is read inside the lambda, so the controller is looked up when Cheat runs it.
    /// GetProgress is passed along because these commands alter what the progress describes.
    /// </summary>
    private static void Change(Action<IPickerCommunications> cheat) => Cheat(() => cheat(Comms), GetProgress);
}
