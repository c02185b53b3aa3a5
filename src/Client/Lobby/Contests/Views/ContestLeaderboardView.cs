/*
 * Shows the players of the contest that the shared leaderboard model holds as current. Opening the
 * view fills the header, clock and prizes from the contest itself and sends a request for the
 * rows. These arrive later through the model's update signal, which hides the preloader and
 * refills the list. The list and the separate controller for the player's own row draw through the
 * same fill method. The clock runs only for a live leaderboard and is disposed of when the view is
 * removed.
 */
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>The list of one contest's players, and beside it the prizes while the contest runs.</summary>
public sealed class ContestLeaderboardView : BgViewBehaviour
{
    private static readonly SKColor LateColor = new(0xffffae00);

    [FromView]
    private readonly Button _backButton = null!,
        _contestInfoButton = null!;

    [FromView]
    private readonly TextField _headerTxt = null!,
        _liveContestTimerTxt = null!,
        _titleRankTxt = null!,
        _titlePlayerTxt = null!,
        _titlePointsTxt = null!,
        _titlePrizeTxt = null!;

    /// <summary>The flag of the room in which the contest is played.</summary>
    [FromView]
    private readonly MultiImage _contestIcon = null!;

    [FromView]
    private readonly RecyclingList _leaderboardList = null!;

    [FromView]
    private readonly ContestPaytableView _paytable = null!;

    private ListPlayerItemViewBehaviour _meRowController = null!;
    /// <summary>
    /// Decided once per opening and handed to each row, which shows its prize only for Completed.
    /// </summary>
    private ContestModel.Status _contestStatusType;
    private Timer? _liveContestTimer;

    /// <summary>The popup in which the list is shown; null in another view.</summary>
    public ContestPopup? contestView => Node.FindAbove<ContestPopup>();

    private static LeaderBoardModel Model => Bg.M.leaderboard;

    private static List<LeaderBoardRowModel> Rows => Model.currentContestLeaderBoardData;

    protected override void Init()
    {
        base.Init();
        _meRowController = _leaderboardList.Node.GetOrAdd<ListPlayerItemViewBehaviour>();
        _meRowController.SetInitItemViewHandler(Fill);
        _leaderboardList.Bind = Fill;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Model.currentLiveContestModel is not { } contest)
            return;
        // The grace interval still counts as running: with an end at 1000 and a grace of 60, the
        // contest is over from 1061, not at 1060.
        var isOver = contest.endDate + contest.graceInterval < Now.Seconds;
        _contestStatusType = isOver ? ContestModel.Status.Completed : ContestModel.Status.Running;
        listeners.Add(_contestInfoButton.OnClick, ShowInfo);
        listeners.Add(_backButton.OnClick, GoBack);
        ShowHeader(contest);
        ShowTimer(contest);
        _paytable.SetModel(contest.payTable);
        _paytable.Node.Active = !isOver;
        listeners.Add(Model, nameof(LeaderBoardModel.onCurrentContestLeaderboardUpdate), OnRows);
        // Empties the list so that rows from an earlier opening don't stay visible while the new
        // ones are awaited.
        _leaderboardList.Reset(0);
        // The listener above is registered first, so the reply can't arrive unheard. The preloader
        // appears only if the message went out, because otherwise no reply would come to hide it.
        if (Bg.C.comms.Send(QuillmarMessages.Create("C3", contest.id)))
            Bg.V.preloader.Show();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _liveContestTimer);
        // If the view closes before the rows arrive, OnRows can't be relied on to hide the
        // preloader.
        Bg.V.preloader.Hide();
    }

    private void ShowHeader(ContestModel contest)
    {
        var tables = Model.contestTableIdsList ?? contest.tableIdsList;
        var room = Bg.M.lobby.GetRoomByTableId(tables.FirstOrDefault());
        _contestIcon.SetFlagSprite(RoomLook.Of(room).Country);
        var name = room == null ? "" : LangTools.ToCapitals(room.GetLocalName());
        // The bet is added only if the contest has exactly one table and the lobby knows it;
        // otherwise the header names the whole room.
        _headerTxt.text =
            tables is [var only] && Bg.M.lobby.GetTableById(only) is { } table
                ? $"{name} {Currency.Long(table.bet)}"
                : $"{name} ROOM";
        _titleRankTxt.SetTextMapping("contest title rank txt");
        _titlePlayerTxt.SetTextMapping("contest title player txt");
        _titlePointsTxt.SetTextMapping("contest title points txt");
    }

    private void ShowTimer(ContestModel contest)
    {
        // True in the popup's LiveLeaderboard state and also without a popup, since the inner
        // pattern fails on null.
        var isLive = contestView is not { currentState: not ContestPopup.State.LiveLeaderboard };
        _titlePrizeTxt.SetTextMapping("contest title prizes txt");
        ShowPrizes(!isLive);
        if (!isLive)
            return;
        Count();
        _liveContestTimer = new Timer(1, 0, null, Count).Start();

        void Count()
        {
            var left = contest.endDate - Now.Seconds;
            // This changes the shared contest model, not a copy. Only Running turns into Grace
            // here; Completed has to be set elsewhere, and the next tick then swaps the clock for
            // the prize title.
            if (left < 1 && contest.status == ContestModel.Status.Running)
                contest.status = ContestModel.Status.Grace;
            ShowPrizes(contest.status == ContestModel.Status.Completed);
            var isRunning = contest.status == ContestModel.Status.Running;
            _liveContestTimerTxt.fontColor = isRunning ? SKColors.White : LateColor;
            // After the end, left is negative, so adding the grace interval gives the rest of it:
            // -10 with a grace of 60 shows 50 seconds, and never less than 0.
            _liveContestTimerTxt.SetTextMapping(
                isRunning ? "live running contest timer txt" : "live grace contest timer txt",
                Dates.ConvertToHHMMSS(isRunning ? left : Math.Max(0, left + contest.graceInterval))
            );
        }

        void ShowPrizes(bool areKnown) =>
            (_titlePrizeTxt.Node.Active, _liveContestTimerTxt.Node.Active) = (areKnown, !areKnown);
    }

    private void OnRows()
    {
        Bg.V.preloader.Hide();
        // The index is -1 if the player isn't among the rows. It is set before the own row is
        // redrawn, which would otherwise use the old place.
        _meRowController.playerIndex = Rows.FindIndex(row => row.isMe);
        _meRowController.Invalidate();
        _leaderboardList.Reset(Rows.Count);
        _meRowController.UpdateView();
    }

    private void Fill(Node item, int index)
    {
        // An index outside the list, -1 included, gives null, which the item view draws as an
        // empty row.
        var row = Rows.ElementAtOrDefault(index);
        item.Get<ContestLeaderboardItemView>()!
            .SetModel(
                row,
                row?.rank ?? 0,
                _contestStatusType,
                ContestLeaderboardItemView.LeaderboardType.Contest,
                medalId: index
            );
    }

    private void ShowInfo()
    {
        var info = InfoContestPopup.Create(Node);
        Bg.C.popups.OpenPopupOnTop(info, Node, 100, addCanvas: true);
    }

    private void GoBack() =>
        contestView?.SetState(
            contestView.currentState == ContestPopup.State.PastLeaderboard
                ? ContestPopup.State.PastContest
                : ContestPopup.State.LiveContest
        );
}
