/*
 * Connects the page's buttons and number fields to static methods of QuestsTester, which pass the
 * commands on; the page itself keeps no state and sends nothing directly.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>The page with cheats for the dice quest.</summary>
public sealed class QuestsCheatsView : BaseCheatsView
{
    protected override void Init()
    {
        IntCheatCommand(AddButton("btnUserLevel"), AddInput("setLevelInputField"), QuestsTester.SetUserLevel);
        AddButton("btnClearQuest", QuestsTester.ClearQuest);
        TwoIntsCheatCommands(
            AddButton("btnAlmostFullStage"),
            AddInput("questIdInputField"),
            AddInput("stageIdInputField"),
            QuestsTester.AlmostFullStage
        );
    }
}
