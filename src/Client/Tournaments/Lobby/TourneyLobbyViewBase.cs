namespace Kestrune.Client.Tournaments;

/// <summary>The lobby of a tournament: a column for each round, and beside them the players who have won most often.</summary>
public abstract class TourneyLobbyViewBase<T> : BgViewBehaviour
    where T : TourneyLobbyRoundViewBase
{
    [FromView]
    private readonly TourneyFrameView _frame = null!;

    [FromView]
    private readonly TourneyLobbySideBarView _sideBar = null!;

    [FromView]
    private readonly Node _roundsContainer = null!;

    [FromView("separator")]
    private readonly Template _roundsSeparatorImg = null!;

    protected TournamentModel _model = null!;

    /// <summary>The columns of the lobby, one for each round in order.</summary>
    public IReadOnlyList<T> roundsViews { get; private set; } = [];

    /// <summary>The greatest width of a round's column.</summary>
    public float widestRound { get; set; } = 380;

    public float finalRise { get; set; } = 30;

    /// <summary>The distance between the columns of two rounds.</summary>
    public float separatorWidth { get; set; } = 46;

    public abstract T CreateRoundView(TournamentRoundModel round, Node parent);

    public override void OnBackButtonClick() => Close();

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.tournament.CheckIfBuyinAvailable();
        _sideBar.SetModel(_model);
        _frame.SetModel(_model);
        if (isFirstTimeAdded)
            CreateRoundViews();
        listeners.AddOnce(_frame.closeBtn.OnClick, Close);
    }

    private void CreateRoundViews()
    {
        var views = new List<T>();
        foreach (var round in _model.rounds ?? [])
        {
            if (views.Count > 0)
                _roundsSeparatorImg.Create(_roundsContainer);
            views.Add(CreateRoundView(round, _roundsContainer));
        }
        var room = (_roundsContainer.Width + separatorWidth) / views.Count - separatorWidth;
        foreach (var view in views)
            view.Node.Width = Math.Min(widestRound, room);
        views[^1].Node.Height += finalRise;
        roundsViews = views;
    }

    private static void Close() => Bg.V.ShowLobby();
}
