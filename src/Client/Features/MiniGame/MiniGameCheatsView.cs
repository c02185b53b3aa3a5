/*
 * Ties three controls of the cheat page to the methods of MiniGameTester, which send the cheat and
 * then ask for the progress.
 */
namespace Kestrune.Client.Features.MiniGame;

/// <summary>The page with cheats for the mini-games.</summary>
public sealed class MiniGameCheatsView : BaseCheatsView
{
    protected override void Init()
    {
        AddButton("_purgePlanBtn", MiniGameTester.PurgePlan);
        IntCheatCommand(AddButton("_setTierBtn"), AddInput("_tierInput"), MiniGameTester.SetTier);
        IntCheatCommand(AddButton("_setStageBtn"), AddInput("_stageInput"), MiniGameTester.SetStage);
    }
}
