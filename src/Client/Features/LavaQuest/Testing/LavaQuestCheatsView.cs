/*
 * Wires the buttons of the cheat page to the static cheats of LavaQuestTester when Init runs; the
 * stage cheat is the one that also takes an input, from which its number comes.
 */
namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The page with cheats for the lava quest.</summary>
public sealed class LavaQuestCheatsView : BaseCheatsView<BgLavaQuestController>
{
    protected override void Init()
    {
        IntCheatCommand(AddButton("_btnSetProgress"), AddInput("_curStageInput"), LavaQuestTester.SetCurrentStage);
        AddButton("_btnPurgePlan", LavaQuestTester.PurgePlan);
        AddButton("_openPopup", LavaQuestTester.OpenPopup);
        AddButton("_closePopup", LavaQuestTester.ClosePopup);
        AddButton("_btnInstantWin", LavaQuestTester.Win);
        AddButton("_btnInstantLose", LavaQuestTester.Fall);
    }
}
