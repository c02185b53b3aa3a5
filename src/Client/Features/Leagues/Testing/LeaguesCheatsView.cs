/*
 * Builds the cheat page by binding named buttons and input fields to static methods of
 * LeaguesTester, which do the work.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>The page with cheats for the leagues.</summary>
public sealed class LeaguesCheatsView : BaseCheatsView<BgLeaguesController>
{
    protected override void Init()
    {
        AddButton("_btnOpenPopup", LeaguesTester.OpenPopup);
        AddButton("_btnClosePopup", LeaguesTester.ClosePopup);
        AddButton("_btnPurgePlan", LeaguesTester.PurgePlan);
        AddRow(
            "_btnSeedBucketWithOpponent",
            "_inputSeedNumOpponents",
            "_inputSeedLpBalance",
            LeaguesTester.SeedBucketWithOpponent
        );
        // An empty place field reads as 0, which this cheat takes as the player.
        AddRow("_btnAddLpByPosition", "_inputAddLpPosition", "_inputAddLpDelta", LeaguesTester.AddLpByPosition);
    }

    /// <summary>Adds a cheat with two numbers. An empty field counts as 0.</summary>
    private void AddRow(string name, string first, string second, Action<int, int> cheat)
    {
        var button = AddButton(name);
        var (one, other) = (AddInput(first), AddInput(second));
        // The fields are read at each click, not when the row is built.
        button.OnClick.Add(() => cheat(Read(one), Read(other)));

        // Text that isn't a whole number within the int range also gives 0.
        static int Read(TextInput field) => int.TryParse(field.Text, out var number) ? number : 0;
    }
}
