/*
 * Picks the contest for a room and hides the badge if there is none. The model may be set before
 * or after the badge joins the hierarchy: both ways lead to the same update, which drops the
 * earlier listeners and clock before it wires up the current contest.
 */
namespace Kestrune.Client.Lobby;

/// <summary>
/// The badge beside a room's name with the prize pool and the remaining time of the contest at its tables. A click
/// opens the contests.
/// </summary>
public sealed class RoomContestBadge : BgViewBehaviour
{
    [FromView]
    private readonly Button _badgeBtn = null!;

    [FromView]
    private readonly TextField _prizeTxt = null!,
        _timerTxt = null!;

    private Timer? _contestTimer;
    private ContestModel? _contestModel;

    /// <summary>Raised when the contest is over.</summary>
    public Signal onTimerComplete { get; } = new();

    public void SetModel(RoomModel room)
    {
        // The badge's contest id only tells whether there is a contest; the lookup goes by the
        // room's first table, which must exist if the id isn't 0.
        _contestModel =
            room.roomBadgeContestId == 0 ? null : Bg.M.leaderboard.GetContestModelByTableId(room.tables[0].id);
        Node.Active = _contestModel != null;
        if (isAddedToHierarchy)
            UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _contestTimer);
    }

    private void UpdateView()
    {
        listeners.Remove();
        Timer.Dispose(ref _contestTimer);
        if (_contestModel is not { } contest)
            return;
        listeners.Add(_badgeBtn.OnClick, OnClick);
        listeners.Add(contest, nameof(ContestModel.onContestPoolPrizeUpdate), ShowPrize);
        ShowPrize();
        ShowTime();
        // Ticks once for each second left, then raises onTimerComplete. With 90 seconds left that
        // is 90 ticks; with 0 or fewer it is still one.
        _contestTimer = new Timer(1, (int)Math.Max(1, contest.timeLeft), onTimerComplete.Raise, ShowTime).Start();

        void ShowPrize() => _prizeTxt.text = contest.DescribePrizePool();

        void ShowTime() => _timerTxt.text = Dates.ConvertToHHMMSS(Math.Max(0, contest.timeLeft));
    }

    private static void OnClick() =>
        Bg.C.popups.DisplayPopup(ContestPopup.Create(ContestPopup.Tab.Live), PopupDisplayMode.ShowAndRemove);
}
