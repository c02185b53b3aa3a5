/*
 * Draws the challenge header of a game's summary. When the view is added, Draw looks up the
 * mission and challenge by the ids that the missions controller keeps, and picks the expired
 * container, the running one or none. The running container starts a countdown and the Fill
 * coroutine, which animates the bar and may move on to the completed and then the mission
 * container. When the countdown runs out, it calls Draw again, which then finds the mission
 * expired. The two model fields are shared by all these steps, so Draw must set them first.
 */
using System.Collections;

namespace Kestrune.Client.Features.Missions;

/// <summary>
/// Shows the player's progress in a challenge at the end of a game that counts for it. Once the challenge is met, its prize is
/// shown. After a mission's last challenge, a button leads to the mission's prize in the lobby.
/// </summary>
public class SummaryChallengeHeaderView : GainShowView
{
    /// <summary>
    /// Fill uses FillTime both for the animation and for the wait after it, so the result is
    /// checked only when the bar has arrived.
    /// </summary>
    private const float FillDelay = 0.5f;
    private const float FillTime = 1;
    private const float CompletionTime = 1.5f;
    private const double TooltipTime = 3;

    /// <summary>
    /// Show lets at most one of the four containers be active; the tooltip is switched separately.
    /// </summary>
    [FromView]
    private readonly Node _runningContainer = null!,
        _expiredContainer = null!,
        _missionContainer = null!,
        _completedContainer = null!,
        _tooltip = null!;

    [FromView]
    private readonly MultiImage _icon = null!;

    [FromView]
    private readonly TextField _runningLeftTopTxt = null!,
        _runningLeftBottomTxt = null!,
        _runningRightTopTxt = null!,
        _runningRightBottomTxt = null!,
        _tooltipTxt = null!,
        _expiredLeftTxt = null!,
        _expiredRightTxt = null!,
        _missionTopLeftTxt = null!,
        _missionBottomLeftTxt = null!,
        _completedLeftTopTxt = null!,
        _completedLeftBottomTxt = null!,
        _completedRightTopTxt = null!;

    [FromView]
    private readonly GoodsGroupBase _runningGoods = null!,
        _completedGoods = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _claimButton = null!;

    /// <summary>
    /// Draw sets both models, to null when the lobby doesn't have the ids.
    /// </summary>
    private MissionModel? _missionModel;
    private ChallengeModel? _challengeModel;
    private Timer? _challengeTimer;

    public Action? onClaimClick { get; set; }

    private bool IsMissionComplete =>
        Bg.M.lobby.isMultiChallengesOpen && _missionModel?.status == MissionModel.MissionStatus.COMPLETED;

    private bool IsChallengeComplete =>
        _challengeModel is { } challenge && challenge.currentCount == challenge.totalCount;

    /// <summary>
    /// Needs a challenge model, so it may be read only after Draw has ruled out null.
    /// </summary>
    private string Task =>
        Bg.M.text.GetText(
            $"challenge type {(int)_challengeModel!.challengeTypeId}",
            Currency.Short((long)_challengeModel.totalCount)
        );

    /// <summary>
    /// May be called without a running timer, as StartTimer does on the first draw.
    /// </summary>
    public void StopChallengeTimer() => Timer.Dispose(ref _challengeTimer);

    protected override void OnAdded()
    {
        base.OnAdded();
        // The handler is looked up at the click, so onClaimClick can also be assigned after the
        // view was added; without one the click does nothing.
        listeners.Add(_claimButton.OnClick, () => onClaimClick?.Invoke());
        Draw();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopChallengeTimer();
    }

    private void Draw()
    {
        var missions = Bg.C.missions;
        _missionModel = Bg.M.lobby.GetMissionById(missions.gameMissionId);
        _challengeModel = Bg.M.lobby.GetChallengeById(missions.gameMissionId, missions.gameChallengeId);
        Bg.Report(
            $"{Scene.Clock.Frame} SummaryChallengeHeader Added. _missionModel:{_missionModel} _challengeModel{_challengeModel} hasExpired:{_missionModel?.hasExpired} IsChallengeComplete:{IsChallengeComplete} IsMissionComplete:{IsMissionComplete}"
        );
        // The countdown can call Draw while the hint is still up.
        _tooltip.Active = false;
        // Null has to be ruled out first, since both other branches need the challenge. Expiry is
        // tested before progress, so a mission past its end is drawn as expired even if the
        // challenge was met.
        if (_missionModel == null || _challengeModel == null)
            Show(null);
        else if (_missionModel.hasExpired)
            ShowExpired();
        else
            ShowRunning(_missionModel, _challengeModel);
    }

    private void Show(Node? container)
    {
        // Null equals none of the containers, so Show(null) hides all four.
        foreach (var other in new[] { _runningContainer, _expiredContainer, _missionContainer, _completedContainer })
            other.Active = other == container;
    }

    private void ShowExpired()
    {
        Show(_expiredContainer);
        _icon.SetSprite("icon_expired");
        _expiredLeftTxt.text = Task;
        _expiredRightTxt.SetTextMapping("challenge expired txt");
    }

    private void ShowRunning(MissionModel mission, ChallengeModel challenge)
    {
        Show(_runningContainer);
        _icon.SetSprite("icon");
        // Starts empty, so that Fill has a way to animate up to the present share.
        _progressBar.value = 0;
        StartTimer(mission);
        _runningLeftTopTxt.text = Task;
        _runningLeftBottomTxt.text =
            $"{Currency.Short((long)challenge.currentCount)}/{Currency.Short((long)challenge.totalCount)}";
        _runningRightTopTxt.SetTextMapping("challenge_get");
        _runningGoods.Init(challenge.goods);
        // The cast comes before the division, so 3 of 4 gives 0.75 even for whole numbers.
        BeginShow(Fill((float)challenge.currentCount / challenge.totalCount));
    }

    private IEnumerator Fill(float part)
    {
        yield return InSight;
        yield return Wait.Seconds(FillDelay);
        _progressBar.SetValueAnimated(part, FillTime);
        yield return Wait.Seconds(FillTime);
        // The mission has ended meanwhile.
        if (!_runningContainer.Active)
            yield break;
        if (IsChallengeComplete)
        {
            // Holds the completed container for CompletionTime before the mission's status is read
            // and its container may take over.
            yield return SetChallengeComplete();
            if (IsMissionComplete)
                SetMissionComplete();
        }
        else if (_missionModel!.challenges[^1] == _challengeModel && Bg.C.missions.ShowChallengesTooltip())
        {
            // Reached only for the mission's last challenge while it is unmet. The controller is
            // asked after that test, so other challenges don't use up its limited number of hints.
            _tooltipTxt.SetTextMapping("challenge end game tooltip txt");
            // The next row would otherwise cover the hint.
            Node.MoveToFront();
            _tooltip.Active = true;
            yield return Wait.Seconds(TooltipTime);
            _tooltip.Active = false;
        }
    }

    private IPromise SetChallengeComplete()
    {
        Show(_completedContainer);
        // Otherwise the countdown's end would call Draw, which would replace the completed
        // container with the expired one.
        StopChallengeTimer();
        _icon.SetSprite("icon_completed");
        _completedLeftTopTxt.text = Task;
        _completedLeftBottomTxt.SetTextMapping("challenge completed txt");
        _completedRightTopTxt.SetTextMapping("challenge you got txt");
        _completedGoods.Init(_challengeModel!.goods);
        Bg.C.sound.PlaySfx("missions-challenge-complete");
        Node.Get<Animator>()?.Play("CompletedChallenge");
        // Fill yields this promise, so the delay decides how long the prize is seen before a
        // mission's end is shown.
        return Timer.Delay(CompletionTime);
    }

    private void SetMissionComplete()
    {
        Show(_missionContainer);
        _icon.SetSprite("icon_completed");
        _missionTopLeftTxt.SetTextMapping("mission all challenges txt");
        _missionBottomLeftTxt.SetTextMapping("challenge completed txt");
        _claimButton.SetTextMapping("mission claim button");
    }

    private void StartTimer(MissionModel mission)
    {
        // A redraw would otherwise leave the earlier timer running beside the new one. With 10
        // seconds left, the new timer gets 11 ticks: after the last, endDate lies 1 second back
        // and hasExpired, a strict comparison, is true.
        StopChallengeTimer();
        // One more second, since the mission still counts as running at the moment of its end.
        _challengeTimer = new Timer(1, (int)Math.Max(0, mission.timeLeft) + 1, Draw, ShowTime).Start();
        // Fills the text at once instead of leaving it stale until the first tick.
        ShowTime();

        // In the extra second timeLeft is -1; the limit keeps the text at zero.
        void ShowTime() => _runningRightBottomTxt.text = Dates.ConvertToHHMMSS(Math.Max(0, mission.timeLeft));
    }
}
