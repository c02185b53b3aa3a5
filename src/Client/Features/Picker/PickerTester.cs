namespace Kestrune.Client.Features.Picker;

/// <summary>The picker's rows in the cheat panel.</summary>
[CheatClass("Picker")]
public sealed class PickerTester : FeatureTester<PickerTester>
{
    private static BgPickerController Picker => Bg.C.picker;

    private static int PlanId => Picker.activePlan?.id ?? 1;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Picker.OpenPopup(show: true, fifo: false).Done();

    [CheatMethod]
    public static void GetPlan() => Picker.comms.SendGetPickerPlanCommand();

    [CheatMethod]
    public static void GetProgress() => Picker.comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void PurgePickerPlan() => Cheat(PickerDebugCommand.PurgeUserPlan(PlanId), GetPlan);

    [CheatMethod]
    public static void SetPickersBalance(int balance) =>
        Cheat(PickerDebugCommand.SetItemBalance(PlanId, balance), GetProgress);

    [CheatMethod]
    public static void SetMiniJackpot(int type, int quantity) =>
        Cheat(PickerDebugCommand.SetMiniJackpotItem(PlanId, type, quantity), GetProgress);

    [CheatMethod]
    public static void FillBar() => Cheat(PickerDebugCommand.FillBar(PlanId), GetProgress);

    [CheatMethod]
    public static void SetTier(int tier) => Cheat(PickerDebugCommand.SetTier(PlanId, tier), GetProgress);

    [CheatMethod]
    public static void AlmostCompleteTier() => Cheat(PickerDebugCommand.AlmostCompleteTier(), GetProgress);
}
