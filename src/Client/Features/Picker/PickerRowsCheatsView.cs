/*
 * Binds the names of a cheat page's buttons and number inputs to the static methods of
 * PickerTester, which do the work. One button is different: it starts a short sequence kept here,
 * which asks for the plan first and, after a delay, for the table configuration and the progress.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>The page with cheats for the picker.</summary>
public sealed class PickerRowsCheatsView : BaseCheatsView<BgPickerController>
{
    /// <summary>The seconds between the request for the plan and the requests that need the plan.</summary>
    private const float PlanTime = 0.5f;

    public override string title => "Picker";

    protected override void Init()
    {
        AddButton("_initializePicker", InitializePicker);
        AddButton("_openPicker", PickerTester.OpenPopup);
        AddButton("_sendMessage_p1", PickerTester.GetPlan);
        AddButton("_sendMessage_p3", PickerTester.GetTableConfig);
        AddButton("_sendMessage_p4", PickerTester.GetProgress);
        AddButton("_sendMessage_p8", PickerTester.SendCloseLoungeCommand);
        AddButton("_btnPurge", PickerTester.PurgePickerPlan);
        AddButton("_resetFtue", PickerTester.ResetLocalFtue);
        AddButton("_resetMultiplierFtue", PickerTester.ResetMultiplierFtue);
        AddButton("_fillBar", PickerTester.FillBar);
        // A button is paired with an input here, because the method needs an integer as its
        // argument.
        IntCheatCommand(AddButton("_setItems"), AddInput("_pickersAmountInput"), PickerTester.SetPickersBalance);
        IntCheatCommand(AddButton("_setTier"), AddInput("_tierAmountInput"), PickerTester.SetTier);
        AddButton("_almostCompleteTier", PickerTester.AlmostCompleteTier);
    }

    private static void InitializePicker()
    {
        PickerTester.GetPlan();
        // The two later requests go out when PlanTime is over. Nothing here checks that the plan
        // has arrived.
        Timer.Delay(
            PlanTime,
            () =>
            {
                PickerTester.GetTableConfig();
                PickerTester.GetProgress();
            }
        );
    }
}
