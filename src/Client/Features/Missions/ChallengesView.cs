namespace Kestrune.Client.Features.Missions;

/// <summary>
/// The challenges of a mission: a row for each, and a fuse that burns towards a safe as they are collected. After the last one
/// the safe opens.
/// </summary>
public sealed partial class ChallengesView : BgViewBehaviour
{
    [FromView]
    private readonly Node _challengesContainer = null!,
        _noChallengesContainer = null!,
        _titlesContainer = null!,
        _safe = null!,
        _fuse = null!,
        _safeGoods = null!,
        _clock = null!;

    [FromView("content")]
    private readonly Node _rowContainer = null!;

    [FromView]
    private readonly Template _row = null!;

    [FromView]
    private readonly Button _infoButton = null!;

    [FromView]
    private readonly TextField _mainTitle = null!,
        _subtitle = null!,
        _timerTitle = null!,
        _challengesTimerTxt = null!,
        _roomTitle = null!,
        _typeTitle = null!,
        _prizeTitle = null!,
        _progressTitle = null!,
        _noChallengesTitle = null!,
        _noChallengesSubtitle = null!,
        _noChallengesTimerTitle = null!,
        _noChallengesTimerTxt = null!;

    private readonly List<ChallengesItemView> _rows = [];
    private ChallengesPopup.State _state;
    private MissionModel? _mission;
    private Timer? _countdown;

    public ChallengesItemView? FindRow(int missionId, int challengeId) =>
        _mission?.id == missionId ? _rows.Find(row => row.challenge.id == challengeId) : null;

    /// <summary>Shows what there is to play for or to collect. Tables that the client doesn't know are asked for first.</summary>
    public void ShowMissions()
    {
        _state = Bg.C.missions.ResolveState(out _mission);
        var tables = _mission?.GetTableIds().ToList();
        if (_state == ChallengesPopup.State.None || Bg.C.tables.ValidateTables(tables))
        {
            Redraw();
            return;
        }
        Bg.V.preloader.Show();
        // The challenges are shown even if a table can't be found.
        Bg.C.tables.ResquestTablesAsync(tables!)
            .OnSettled(() =>
            {
                Bg.V.preloader.Hide();
                if (isDisplayed)
                    Redraw();
            });
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _challengesContainer.Active = _noChallengesContainer.Active = _safe.Active = _completed.Active = false;
        ResetFuse();
        _roomTitle.SetTextMapping("challenges view room title");
        _typeTitle.SetTextMapping("challenges view type title");
        _prizeTitle.SetTextMapping("challenges view prize title");
        _progressTitle.SetTextMapping("challenges view progress title");
        _mainTitle.SetTextMapping("challenges view title");
        _subtitle.SetTextMapping("challenges view subtitle");
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onMissionsDataUpdate), ShowMissions);
        listeners.Add(_infoButton.OnClick, OpenInfo);
        listeners.Add(_collectButton.OnClick, Collect);
        // The known missions are shown until the server has answered.
        ShowMissions();
        Bg.C.missions.GetMissionData(0);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _countdown);
        StopFuse();
        Bg.C.sound.StopFXSound(Explosion);
    }

    private void Redraw()
    {
        var hasMission = _state != ChallengesPopup.State.None;
        _challengesContainer.Active = _titlesContainer.Active = _fuse.Active = _subtitle.Node.Active = hasMission;
        _noChallengesContainer.Active = !hasMission;
        _completed.Active = false;
        _safe.Active = hasMission;
        ShowTimeLeft();
        if (hasMission)
            ShowMission(_mission!);
        else
        {
            ResetFuse();
            _noChallengesTitle.SetTextMapping("challenges completed title txt");
            _noChallengesSubtitle.SetTextMapping("challenges completed subtitle txt");
            _noChallengesTimerTitle.SetTextMapping("challenges completed next challenge txt");
        }
    }

    private void ShowMission(MissionModel mission)
    {
        Bg.Report(
            $"_mission.id == {mission.id}, _mission.startDate == {mission.startDate}, _mission.endDate == {mission.endDate}"
        );
        var goods = new QuillmarGoodsList(mission.goods?.Goods ?? []);
        Bg.C.goods.PopulateGoods(_safeGoods, goods, new PromotionGoodsTemplates_OneSizeWithCoins());
        ShowRows(mission);
        if (_state == ChallengesPopup.State.Active)
            Bg.M.lobby.missionCompletedAnimationPlayed = false;
        if (_state == ChallengesPopup.State.Completed && Bg.M.lobby.missionCompletedAnimationPlayed)
            ShowCompleted(isNew: false);
        else
            Burn(
                (float)mission.challenges.Count(challenge => challenge.state == ChallengeModel.STATE_AWARDED)
                    / mission.challenges.Count
            );
    }

    private void ShowRows(MissionModel mission)
    {
        var count = mission.challenges.Count;
        foreach (var row in _rows.Skip(count))
            row.Node.Destroy();
        _rows.RemoveRange(Math.Min(count, _rows.Count), Math.Max(0, _rows.Count - count));
        while (_rows.Count < count)
            _rows.Add(_row.Create<ChallengesItemView>(_rowContainer));
        for (var i = 0; i < count; i++)
            _rows[i].SetModel(mission, i);
    }

    /// <summary>Shows how long the mission still runs or, if none is shown, how long it is until the next one.</summary>
    private void ShowTimeLeft()
    {
        Timer.Dispose(ref _countdown);
        var text = _state == ChallengesPopup.State.None ? _noChallengesTimerTxt : _challengesTimerTxt;
        _timerTitle.Node.Active = _state == ChallengesPopup.State.Active;
        // A player who has collected the prizes of all challenges doesn't need the clock.
        _clock.Active = _state != ChallengesPopup.State.Completed;
        _timerTitle.SetTextMapping("challenges view time left txt");
        var left = _state switch
        {
            ChallengesPopup.State.None => Bg.M.lobby.GetSecondsToNextMission(),
            ChallengesPopup.State.Active => _mission!.timeLeft,
            _ => 0,
        };
        if (left <= 0)
        {
            _timerTitle.Node.Active = false;
            text.SetTextMapping("challenge expired txt");
            return;
        }
        // One more second, so that a new mission has really begun.
        _countdown = new Timer(1, (int)left + 1, OnTimeOver, Show).Start();
        Show();

        void Show() => text.text = Dates.ConvertToHHMMSS(_countdown!.remainingCount - 1);
    }

    private void OnTimeOver()
    {
        Timer.Dispose(ref _countdown);
        Bg.C.missions.GetMissionData(3);
    }

    /// <summary>Opens the explanation over the popup in which this view lies, or by itself when it is part of a screen.</summary>
    private void OpenInfo()
    {
        if (Node.FindAbove<BgPopupBase>() is not { } popup)
            Bg.C.popups.ShowPopup(ChallengesInfoPopup.Create(), removeCurrent: true, fifo: true);
        else if (popup.Node.Find<ChallengesInfoPopup>() == null)
            Bg.C.popups.OpenPopupOnTop(ChallengesInfoPopup.Create(), popup.Node, 100, true);
    }
}
