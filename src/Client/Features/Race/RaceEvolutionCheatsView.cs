/*
 * Connects the page's buttons and inputs to the static methods of RaceEvolutionTester, which do
 * the work, so a cheat acts the same from here and from the cheat panel.
 */
namespace Kestrune.Client.Features.Race;

/// <summary>The page with cheats for the race.</summary>
public sealed class RaceEvolutionCheatsView : BaseCheatsView<BgRaceEvolutionController>
{
    protected override void Init()
    {
        AddButton("_sendMessage_r1", RaceEvolutionTester.SendMessage_R1);
        AddButton("_sendMessage_r4", RaceEvolutionTester.SendMessage_R4);
        AddButton("_btnPurgePlan", RaceEvolutionTester.PurgePlan);
        AddButton("_btnInstantWin", RaceEvolutionTester.InstantWin);
        AddButton("_btnInstantLose", RaceEvolutionTester.InstantLose);
        AddButton("_btnOpenPopup", RaceEvolutionTester.OpenPopup);
        AddButton("_btnClosePopup", RaceEvolutionTester.ClosePopup);
        AddButton("_btnRaceNotification", RaceEvolutionTester.RaceNotification);
        // A cheat with a value needs a button and an input, which are handed over together with
        // the method that takes the number.
        IntCheatCommand(AddButton("_btnSetTimer"), AddInput("_inputTimer"), RaceEvolutionTester.SetTimer);
        IntCheatCommand(
            AddButton("_btnSetRaceBalance"),
            AddInput("_inputUserItemBalance"),
            RaceEvolutionTester.SetUserItems
        );
        // The opponents' items are passed on as text, since one input holds several numbers;
        // SetOpponentsItems splits and checks them.
        StringCheatCommand(
            AddButton("_btnSetOpponentProgress"),
            AddInput("_inputOpponentProgress"),
            RaceEvolutionTester.SetOpponentsItems
        );
    }
}
