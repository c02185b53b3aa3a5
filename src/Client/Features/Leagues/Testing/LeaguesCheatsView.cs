namespace Kestrune.Client.Features.Leagues;

/// <summary>The cheats beside the leagues.</summary>
public sealed class LeaguesCheatsView : BaseCheatsView<BgLeaguesController>
{
    protected override void Init()
    {
        AddButton("_btnOpenPopup", LeaguesTester.OpenPopup);
        AddButton("_btnClosePopup", LeaguesTester.ClosePopup);
        AddButton("_btnPurgePlan", LeaguesTester.PurgePlan);
        TwoIntsCheatCommands(
            AddButton("_btnSeedBucketWithOpponent"),
            AddInput("_inputSeedNumOpponents"),
            AddInput("_inputSeedLpBalance"),
            LeaguesTester.SeedBucketWithOpponent
        );
        TwoIntsCheatCommands(
            AddButton("_btnAddLpByPosition"),
            AddInput("_inputAddLpPosition"),
            AddInput("_inputAddLpDelta"),
            LeaguesTester.AddLpByPosition
        );
    }
}
