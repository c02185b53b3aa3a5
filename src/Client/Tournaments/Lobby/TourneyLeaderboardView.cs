namespace Kestrune.Client.Tournaments;

/// <summary>
/// The list of the players who have won a tournament most often, with the number of their rings. The player's own row always
/// stays in view, if there is one.
/// </summary>
public class TourneyLeaderboardView : BgViewBehaviour
{
    /// <summary>The number of rows at the top. A line is drawn below them when the next row skips some ranks.</summary>
    private const int Best = 20;

    [FromView]
    private readonly ResizableListAdapter _list = null!;

    [FromView]
    private readonly Node _seperator = null!;

    private ListPlayerItemViewBehaviour _meRowController = null!;

    private static List<TourneyPlayerModel> Entries => Bg.M.tournament.leaderboardEntries ?? [];

    /// <param name="count">The most players to show; -1 for all.</param>
    public void ShowLeaderboard(int count)
    {
        _meRowController.playerIndex = Entries.FindIndex(entry => entry.isUser);
        _meRowController.Invalidate();
        _list.SafeResetItems(count != -1 && count < Entries.Count ? count : Entries.Count);
        _meRowController.UpdateView();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _seperator.Active = false;
        _meRowController = _list.Node.GetOrAdd<ListPlayerItemViewBehaviour>();
        _meRowController.SetInitItemViewHandler(Fill);
        _list.list.MakeRow = parent => Bg.assets.templates.tourneyLBEntry.Instantiate<TourneyLBEntryView>(parent).Node;
        _list.SetOnModelViewChange(OnModelViewChange);
    }

    private static void Fill(Node row, int index) => row.Get<TourneyLBEntryView>()!.SetModel(Entries[index]);

    /// <summary>Fills a row, and shows a line where ranks are left out.</summary>
    private void OnModelViewChange(Node row, int index)
    {
        Fill(row, index);
        if (index == Best && Entries[index].rank > Best + 1)
        {
            _seperator.MoveTo(row);
            _seperator.Active = true;
        }
        else if (_seperator.Parent == row)
            _seperator.Active = false;
    }
}
