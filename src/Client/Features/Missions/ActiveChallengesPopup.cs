/*
 * Fills one of two containers when the popup is added, depending on whether the lobby has an
 * active challenge at that moment. OnAdded takes the mission and the challenge from the lobby once
 * and keeps them, so later changes of the lobby's active challenge don't switch the container.
 * Both cases share one countdown in _timer, which closes the popup when it runs out.
 * OnTimeStateChange and OnRemoved dispose of that timer, and StartTimer reads the time left afresh
 * each time.
 */
namespace Kestrune.Client.Features.Missions;

/// <summary>Shows the present challenge, with a button that leads to it, or the time until there is another one.</summary>
public sealed class ActiveChallengesPopup : BgPopupBase, ITimerOwner
{
    [FromView]
    private readonly Node _challengeContainer = null!,
        _noChallengeContainer = null!;

    [FromView]
    private readonly Button _actionButton = null!;

    [FromView]
    private readonly TextField _mainTitle = null!,
        _subtitle = null!,
        _timerTitleTxt = null!,
        _timerTxt = null!,
        _getTxt = null!,
        _coinsTxt = null!,
        _tablesTitleTxt = null!,
        _tablesTxt = null!,
        _timerRunningTitleTxt = null!,
        _timerRunningTxt = null!,
        _progressTitleTxt = null!,
        _progressTxt = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private MissionModel? _missionModel;
    private ChallengeModel? _challengeModel;
    private Timer? _timer;

    public ActiveChallengesPopup()
    {
        transitionIn = NO_TRANSITION;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Whether there is a challenge to play for. A mission whose challenges are all met has none.</summary>
    public bool hasCurrentChallenge => _challengeModel != null;

    public static IPromise<ActiveChallengesPopup> CreateAsync(Node? parent = null) =>
        BgViewFactory.CreateAsync<ActiveChallengesPopup>(
            Bg.assets.templates.activeChallenges,
            initialiser: (Action<ActiveChallengesPopup>?)null,
            showPreloader: true,
            parent
        );

    /// <summary>Called when the connection is lost (false) or back (true): stops the countdown or starts it again.</summary>
    public void OnTimeStateChange(bool isRunning)
    {
        // Disposing first means that a repeated call with true replaces the countdown instead of
        // leaving two of them running.
        Timer.Dispose(ref _timer);
        if (isRunning)
            StartTimer();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _missionModel = Bg.M.lobby.GetActiveMission();
        _challengeModel = Bg.M.lobby.GetActiveChallenge();
        _challengeContainer.Active = hasCurrentChallenge;
        _noChallengeContainer.Active = !hasCurrentChallenge;
        listeners.Add(_actionButton.OnClick, Act);
        if (_challengeModel != null)
            Show(_challengeModel);
        else
        {
            _actionButton.SetTextMapping("challenge button txt");
            _mainTitle.SetTextMapping("challenge popup title");
            _subtitle.SetTextMapping("challenge popup subtitle");
            _timerTitleTxt.SetTextMapping("next challenge in txt");
        }
        StartTimer();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // A countdown left running would go on writing to the text and finally call Close on a
        // popup that is already gone.
        Timer.Dispose(ref _timer);
    }

    private void Show(ChallengeModel challenge)
    {
        var isRoom = challenge.GetKindOfPlace() == ChallengesItemView.CHALLENGE_TYPE_ROOM;
        _actionButton.SetTextMapping("lets play btn");
        _mainTitle.SetTextMapping($"challenge type {challenge.challengeTypeId}");
        _getTxt.SetTextMapping("summary_banner_get");
        // A challenge without goods shows a prize of 0 coins.
        _coinsTxt.text = Currency.Long(challenge.goods?.GetGoodsCoinsValue() ?? 0);
        _tablesTitleTxt.SetTextMapping(isRoom ? "challenge popup room txt" : "challenge popup table txt");
        _tablesTxt.text = challenge.DescribePlace();
        _timerRunningTitleTxt.SetTextMapping("challenge popup time left txt");
        _progressTitleTxt.SetTextMapping("challenge progress txt");
        // The cast forces a fractional division: 3 of 4 gives 0.75, where whole numbers would give
        // 0.
        _progressBar.value = (float)challenge.currentCount / challenge.totalCount;
        _progressTxt.text = $"{Currency.Short(challenge.currentCount)}/{Currency.Short(challenge.totalCount)}";
    }

    /// <summary>
    /// Counts down to the end of the mission or, without a challenge to play for, to the next mission, and then closes the popup.
    /// </summary>
    private void StartTimer()
    {
        var text = hasCurrentChallenge ? _timerRunningTxt : _timerTxt;
        var left = hasCurrentChallenge ? _missionModel!.timeLeft : Bg.M.lobby.GetSecondsToNextMission();
        // At least one second is counted, so a time left of 0 or less still ends in Close after a
        // moment instead of starting an empty countdown.
        _timer = new Timer(1, (int)Math.Max(1, left), Close, ShowTime).Start();
        // Shows the time at once. It has to follow the assignment above, because ShowTime reads
        // _timer.
        ShowTime();

        void ShowTime() => text.text = Dates.ConvertToDDHHMMSS(_timer!.remainingCount);
    }

    /// <summary>
    /// Closes the popup whatever Visit returns, even if the player couldn't enter the table.
    /// Without a challenge the button does nothing but close.
    /// </summary>
    private void Act()
    {
        Bg.Report("onPlayClick challenges popup");
        _challengeModel?.Visit();
        OnCloseClick();
    }
}
