namespace Kestrune.Client.Debug;

/// <summary>The page with cheats that set a position in the running game, or log the allowed moves.</summary>
public sealed class BoardQaView : BaseCheatsView
{
    protected override void Init()
    {
        AddButton("Win Regular", BoardTester.SetWinBoard);
        AddButton("Win Gammon", BoardTester.SetWinGammonBoard);
        AddButton("Win Backgammon", BoardTester.SetWinBackgammonBoard);
        AddButton("Set Winning Board", BoardTester.SetWinningBoard);
        AddButton("Lose Regular", BoardTester.SetLoseBoard);
        AddButton("Lose Gammon", BoardTester.SetLoseGammonBoard);
        AddButton("Lose Backgammon", BoardTester.SetLoseBackgammonBoard);
        foreach (var board in Enum.GetValues<QABoard>())
            AddButton($"{board}", () => BoardTester.SetBoard(board));
        AddButton("Monitor Rules", BoardTester.MonitorRules);
    }
}
