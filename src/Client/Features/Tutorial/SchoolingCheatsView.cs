/*
 * Builds the tutorial section of the developers' cheat panel. Init pairs each named button, input,
 * dropdown or toggle with a static method of SchoolingTester, so this class holds no tutorial
 * logic of its own. Dropdown cheats turn the chosen index back into an enum value before the
 * tester gets it. The toggle for point numbers is the exception to this one-way flow, as it also
 * mirrors a stored setting.
 */
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerBase;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameFive;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameFour;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameOne;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameThree;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameTwo;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>The buttons with which developers cheat in the tutorial.</summary>
public sealed class SchoolingCheatsView : BaseCheatsView
{
    /// <summary>
    /// Assigned near the end of Init; UpdateTriangleToggleState must not run before that.
    /// </summary>
    private Toggle _toggleSetTriangleIds = null!;

    protected override void Init()
    {
        AddButton("_sendPlanRequest", SchoolingTester.SendPlanRequest);
        AddButton("_sendProgressRequest", SchoolingTester.SendProgressRequest);
        AddButton("_sendSkipTutorial", SchoolingTester.SendSkipTutorial);
        AddButton("_btnOpenPopup", SchoolingTester.OpenSchoolingPopup);
        AddButton("_btnClosePopup", SchoolingTester.ExitFeature);
        AddButton("_btnPurge", SchoolingTester.PurgePlan);
        IntCheatCommand(
            AddButton("_setTutorialTierOrder"),
            AddInput("_inputTutorialTier"),
            SchoolingTester.SetTutorialTier
        );
        // GetNames and GetValues list an enum in the same order, so option 0 picks value 0 of the
        // array, whatever number that member has. Sorting or filtering only one of the lists would
        // send the wrong plan.
        DropdownCheatCommand(
            AddButton("_setTutorialPlan"),
            AddDropdown("_dropdownPlan", Enum.GetNames<ePlanType>()),
            dropdown => Enum.GetValues<ePlanType>()[dropdown.Value],
            SchoolingTester.SetTutorialPlan
        );
        TwoIntsCheatCommands(
            AddButton("_setDiceRoll"),
            AddInput("_inputFirstDiceValue"),
            AddInput("_inputSecondDiceValue"),
            SchoolingTester.SetRollDiceCheat
        );
        AddTooltips<eTooltipsGame1>("_btnTooltipGame1", SchoolingTester.TryShowTooltipGame1);
        AddTooltips<eTooltipsGame2>("_btnTooltipGame2", SchoolingTester.TryShowTooltipGame2);
        AddTooltips<eTooltipsGame3>("_btnTooltipGame3", SchoolingTester.TryShowTooltipGame3);
        AddTooltips<eTooltipsGame4>("_btnTooltipGame4", SchoolingTester.TryShowTooltipGame4);
        AddTooltips<eTooltipsGame5>("_btnTooltipGame5", SchoolingTester.TryShowTooltipGame5);
        AddTooltips<eTooltipsShared>("_btnTooltipShared", SchoolingTester.TryShowTooltipShared);
        AddButton("_btnClearTooltips", SchoolingTester.ClearTooltips);
        _toggleSetTriangleIds = AddToggle("_toggleSetTriangleIds");
        _toggleSetTriangleIds.OnChange.Add(isOn =>
        {
            // The tester acts first, then the toggle is read back from the stored setting, so it
            // shows what was really saved and not merely the click.
            SchoolingTester.SetTriangleText(isOn);
            UpdateTriangleToggleState();
        });
        UpdateTriangleToggleState();
    }

    /// <summary>Shows whether the points of the board are numbered, which can also be changed in the cheat panel.</summary>
    private void UpdateTriangleToggleState() =>
        _toggleSetTriangleIds.SetSilently(Bg.M.localData.LoadBool(GameController.SAVE_KEY_TRIANGLE_DEBUG_TEXT, false));

    /// <summary>
    /// The names are reformatted for display only. The choice goes by index, so the labels may
    /// change freely, but their order must stay that of GetValues.
    /// </summary>
    private void AddTooltips<T>(string name, Action<T> show)
        where T : struct, Enum =>
        DropdownCheatCommand(
            AddButton(name),
            AddDropdown("_dropdownTooltip", [.. Enum.GetNames<T>().Select(GeneralUtilities.ToTermFormat)]),
            dropdown => Enum.GetValues<T>()[dropdown.Value],
            show
        );
}
