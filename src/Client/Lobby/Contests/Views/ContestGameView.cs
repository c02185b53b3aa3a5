/*
 * Runs the sliding contest panel beside a game. OnAdded takes the contest from the game's model,
 * picks a face through ChoosePanel, starts the countdown and opens the panel for a moment; after
 * that, updates of the model refresh the time and the face. SetPanel is where the faces are
 * swapped, and it refills the one it shows. OnWin can instead run Join, which plays the entry
 * animation before the ranks appear. The slider's state, the startup routine and the flag for the
 * played animation are shared by these paths.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The panel at the left edge of a running game that counts for a contest: how to enter the contest, or who leads.
/// </summary>
public sealed class ContestGameView : BgViewBehaviour
{
    private const float _startupOpenDuration = 5;
    private const float StartupDelay = 0.5f;
    private const float SlideTime = 0.5f;
    private const float FlightTime = 2;
    private const float JoinTime = 3.5f;
    private const int HurrySeconds = 300;

    [FromView]
    private readonly SliderView _sliderView = null!;

    [FromView]
    private readonly TextField _timerTxt = null!,
        _enterTxt = null!;

    [FromView]
    private readonly Button _openBtn = null!,
        _closeBtn = null!,
        _paytableBtn = null!,
        _backBtn = null!;

    [FromView]
    private readonly PaytableView _Paytable_notInContest = null!;

    [FromView]
    private readonly Node _joinAnimation = null!,
        _notInContest = null!,
        _inContest = null!,
        _timerImage = null!;

    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly ContestGameRankItemView[] _topRanks = null!,
        _ranks = null!;

    private ContestModel? _model;
    private Timer? _contestTimer;
    private Routine? _startup;
    /// <summary>
    /// Set by Join and not reset, so the entry animation plays at most once for this view. Until
    /// then ChoosePanel holds back the ranks of a player who has just entered.
    /// </summary>
    private bool _enterAnimationHasPlayed;

    /// <summary>The two faces of the panel: for players who have yet to enter the contest, and for those in it.</summary>
    public enum Panel
    {
        NotInContest = 0,
        InContest = 1,
    }

    public SKColor normalColor { get; set; }

    public SKColor redColor { get; set; }

    public Panel currentPanel { get; private set; }

    /// <summary>
    /// Shows what a won game changes: the first one brings the player into the contest. Only a cheat calls this; in games, the panel
    /// follows the contest's model.
    /// </summary>
    public void OnWin()
    {
        if (_model is not { userInContest: true })
            return;
        if (_enterAnimationHasPlayed || !_model.userEnteredToContest)
            SetPanel(Panel.InContest);
        else
            Run(Join());
    }

    protected override void Init()
    {
        base.Init();
        _sliderView.sliderAlign = SliderView.Align.Left;
        _sliderView.sliderTransitionDuration = SlideTime;
        _sliderView.setInactiveOnClose = false;
        // Forces the closed state without animation, so that ShowArrow below reads a settled state
        // and shows the button that opens the panel.
        _sliderView.SetSliderState(false, animate: false, forceChange: true);
        ShowArrow();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _model = Bg.M.game.contestGameModel;
        ChoosePanel();
        _paytableBtn.SetTextMapping("contest game pay table join button");
        _backBtn.SetTextMapping("contest game back button");
        _enterTxt.SetTextMapping("contest game enter text");
        listeners.Add(_openBtn.OnClick, Toggle);
        listeners.Add(_closeBtn.OnClick, Toggle);
        listeners.Add(_paytableBtn.OnClick, () => ShowPaytable(true));
        listeners.Add(_backBtn.OnClick, () => ShowPaytable(false));
        // Without a contest the buttons still work and the entry face is shown, but there is
        // nothing to count down or to listen to.
        if (_model == null)
            return;
        listeners.Add(_model, nameof(ContestModel.onDataUpdate), OnDataUpdate);
        StartTimer(_model);
        _startup = Run(OpenForAMoment());
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _contestTimer);
    }

    private void OnDataUpdate()
    {
        ShowTime();
        ChoosePanel();
    }

    private void StartTimer(ContestModel contest)
    {
        Timer.Dispose(ref _contestTimer);
        // Ticks once a second for the whole seconds left, calling ShowTime each time. When no time
        // is left, no timer is made and ShowTime leaves the text empty.
        if (contest.timeLeft > 0)
            _contestTimer = new Timer(1, (int)contest.timeLeft, OnTimerComplete, ShowTime).Start();
        ShowTime();
    }

    private void ShowTime()
    {
        var left = _contestTimer?.remainingCount ?? 0;
        _timerTxt.text = _contestTimer == null ? "" : Dates.ConvertToHHMMSS(left);
        // The last five minutes are red: 300 seconds left is red, 301 is not.
        _timerTxt.fontColor = left <= HurrySeconds ? redColor : normalColor;
    }

    private void OnTimerComplete()
    {
        // The countdown has ended in red, so the colour is put back before the closing text
        // replaces the time.
        _timerTxt.fontColor = normalColor;
        _timerTxt.SetTextMapping("contest game over");
        _timerImage.Active = false;
    }

    private void ChoosePanel()
    {
        // A player with rank 4 who has just entered, and whose animation hasn't played, still gets
        // the entry face. Once the flag is set, the same data leads to the ranks.
        var isEntering = _model is { userEnteredToContest: true } && !_enterAnimationHasPlayed;
        SetPanel(_model is { playerRank: > 0 } && !isEntering ? Panel.InContest : Panel.NotInContest);
    }

    private void SetPanel(Panel panel)
    {
        currentPanel = panel;
        (_notInContest.Active, _inContest.Active) = (panel == Panel.NotInContest, panel == Panel.InContest);
        // The ranks need a model. Both ways to InContest ensure one: ChoosePanel asks for a rank
        // above 0 on a contest that isn't null, and OnWin returns early without a contest.
        if (panel == Panel.NotInContest)
            ShowPaytable(false);
        else
            ShowRanks(_model!);
    }

    private void ShowRanks(ContestModel contest)
    {
        Show(_topRanks, contest.leaderboardTop, ContestGameRankItemView.TYPE_TOP_RANK);
        Show(_ranks, contest.leaderboardUser, ContestGameRankItemView.TYPE_RANK);

        void Show(ContestGameRankItemView[] items, List<LeaderBoardRowModel> rows, int type)
        {
            for (var i = 0; i < items.Length; i++)
            {
                // Slots beyond the last row are hidden, and rows beyond the last slot are not
                // shown.
                items[i].Node.Active = i < rows.Count;
                if (i < rows.Count)
                    items[i].SetModel(rows[i], type, contest);
            }
        }
    }

    private void ShowPaytable(bool isShown)
    {
        // The prizes are set again at each call, so the list follows the current model; without a
        // contest it is empty. The list and its back button are visible exactly when the
        // invitation is not.
        _Paytable_notInContest.SetModel(_model?.payTable ?? []);
        _Paytable_notInContest.Node.Active = _backBtn.Node.Active = isShown;
        _joinAnimation.Active = _paytableBtn.Node.Active = _enterTxt.Node.Active = _avatar.Node.Active = !isShown;
    }

    private void Toggle()
    {
        // Once the player uses the buttons, the startup routine must not go on, or it would later
        // slide the panel shut on its own.
        _startup?.Stop();
        Slide(!_sliderView.sliderState);
    }

    private IPromise Slide(bool isOpen) =>
        _sliderView
            .AnimateSliderState(isOpen)
            .Then(_ =>
            {
                // Waits for the slide to end, so the arrow matches the state reached. An opened
                // panel also picks its face again, in case the contest has changed.
                ShowArrow();
                if (isOpen)
                    ChoosePanel();
            });

    private void ShowArrow() =>
        (_closeBtn.Node.Active, _openBtn.Node.Active) = (_sliderView.sliderState, !_sliderView.sliderState);

    private IEnumerator OpenForAMoment()
    {
        // Only players who are still on the entry face get the panel opened for them; for those
        // with a rank the routine ends here and the panel stays closed.
        if (currentPanel == Panel.NotInContest)
            _avatar.SetModel(Bg.M.player);
        else if (_model!.playerRank > 0)
            yield break;
        yield return Wait.Seconds(StartupDelay);
        yield return Slide(true);
        yield return Wait.Seconds(_startupOpenDuration);
        yield return Slide(false);
    }

    private IEnumerator Join()
    {
        // Stops the opening routine first, as its closing slide would hide the animation.
        _startup?.Stop();
        SetPanel(Panel.NotInContest);
        yield return Slide(true);
        Bg.C.cometEffects.controller.CreateTrail(
            "firefly",
            _avatar.Node.WorldCenter,
            _timerTxt.Node.WorldCenter,
            cometAmount: 1
        );
        yield return Wait.Seconds(FlightTime);
        // Set only after the slide, because Slide calls ChoosePanel at its end and would switch to
        // the ranks too early if the flag were already true.
        _enterAnimationHasPlayed = true;
        Node.Get<Animator>()!.Play("JoinContest");
        // The ranks follow 3.5 seconds after the animation starts, which is 5.5 seconds after the
        // panel has opened.
        yield return Wait.Seconds(JoinTime);
        SetPanel(Panel.InContest);
    }
}
