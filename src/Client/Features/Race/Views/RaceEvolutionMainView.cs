/*
 * Shows the race first as the player last saw it, then moving to its present state. OnModel only
 * builds the track; each time the lounge becomes ready, UpdateView stops a running animation,
 * rebuilds the lanes through ShowTrack and starts MoveRacers. That routine moves the progress bar
 * and the boats together, lets each lane show its prize, and finally reports the end to the
 * controller. The lanes in _racers stand in the order of the controller's racer indexes, so
 * USER_INDEX finds the player's lane. Without known racers there are only empty boats and no
 * animation.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// Shows the race: a lane for each racer, the player's task, and how far the player is. When the racers' items change, the
/// boats sail on from where the player last saw them.
/// </summary>
public sealed class RaceEvolutionMainView : LoungeModule<BaseRaceEvolutionController>, IProgressRequester
{
    private const int EmptyLanes = 5;

    /// <summary>The seconds before the boats move.</summary>
    private const float _waitBeforeMovingRacers = 1;
    private const float _waitAfterMovingRacers = 1;
    private const float MedalDelay = 0.08f;

    private static readonly SKColor IvoryLip = Css.Color("#b79a6d");
    private static readonly SKColor GoldenLip = Css.Color("#eda02b");

    private readonly List<RacerView> _racers = [];
    private readonly BaseProgressUpdater _progressUpdater = new();

    [FromView]
    private readonly Panel _task = null!,
        _track = null!;

    [FromView]
    private readonly Node _racersParent = null!,
        _facts = null!,
        _gains = null!,
        _winGames = null!;

    [FromView]
    private readonly Label _raceCta = null!,
        _playGameText = null!,
        _winGameText = null!,
        _winCoinText = null!;

    [FromView]
    private readonly Picture _item = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private Routine? _moveRacerRoutine;

    /// <summary>
    /// Whether the player is in a race and its racers are known. The server sends them separately, after the race's plan.
    /// </summary>
    private bool HasRacers => controller.isInRace && controller.racersAmount > 0;

    /// <summary>
    /// MoveRacers hands this object to the progress updater, which can so read the player's current
    /// values; ShowFacts passes the previous ones itself.
    /// </summary>
    float IProgressRequester.progression => controller.GetRacerProgression(BaseRaceEvolutionController.USER_INDEX);

    int IProgressRequester.balance => controller.GetRacerBalance(BaseRaceEvolutionController.USER_INDEX);

    int IProgressRequester.cap => controller.raceThreshold;

    IBaseFeature IProgressRequester.baseFeature => services;

    protected override void OnModel()
    {
        (_progressUpdater.progressBar, _progressUpdater.amountText) = (_progressBar, _progressBar.txtField);
        Listen(controller.onLoungeReady, UpdateView);
        ShowTrack();
    }

    private void UpdateView()
    {
        // The player still looks at the prize, or another player has logged in and the skin is gone.
        if (controller.raceStatus == RacePlanModel.RACE_STATUS_AWARDED || controller.skin == null)
            return;
        // The old routine must end before ShowTrack clears _racers: it may be paused in a loop
        // over that list, which would throw on its next step, and it would otherwise still report
        // the end of a movement that was cut short.
        if (_moveRacerRoutine != null)
            services.StopRoutine(_moveRacerRoutine);
        ShowTrack();
        if (HasRacers)
            _moveRacerRoutine = services.StartRoutine(MoveRacers());
    }

    private void ShowTrack()
    {
        var isInRace = HasRacers;
        _task.Node.Active = _facts.Active = isInRace;
        _racersParent.DestroyChildren();
        _racers.Clear();
        var lanes = isInRace ? controller.racersAmount : EmptyLanes;
        _track.Painter = new TrackPainter(lanes);
        for (var i = 0; i < lanes; i++)
            AddRacer(i, lanes, isInRace);
        if (isInRace)
            ShowFacts();
    }

    private void AddRacer(int index, int lanes, bool isInRace)
    {
        // The skin must be loaded here, since each lane is made from its "racer" template.
        var racer = controller.skin!.viewTemplates["racer"].Create<RacerView>(_racersParent);
        var height = _racersParent.Height / lanes;
        // Centres the racer in its lane: with a parent 500 high, 5 lanes and a racer 80 high,
        // index 2 gets 2 * 100 + 10 = 210.
        racer.Node.At(0, index * height + (height - racer.Node.Height) / 2, racer.Node.Width, racer.Node.Height);
        if (isInRace)
            racer.Init(controller, index);
        else
            racer.InitEmpty(index);
        _racers.Add(racer);
    }

    private void ShowFacts()
    {
        var (isForCoins, item) = (controller.isEarnCoinsRace, controller.itemTag);
        var cap = Currency.Short(controller.raceThreshold);
        _item.Sprite = controller.itemSprite;
        _winCoinText.Node.Active = isForCoins;
        // A server over HTTP doesn't say how many items games bring.
        _winGames.Active = !isForCoins && controller.winScore > 0;
        _gains.Active = isForCoins || _winGames.Active;
        _playGameText.Node.Active = controller.loseScore > 0;
        // The skin's colour for the race type wins; without one, coin races get the golden edge
        // and the others the ivory one.
        var lip = RaceColorsTypes.Find(controller.skin, controller.raceType) ?? (isForCoins ? GoldenLip : IvoryLip);
        _task.Painter = new CardPainter { Radius = 16, Lip = lip };
        services.LocaliseText(_raceCta, isForCoins ? "race earn coins cta new" : "race win games cta new", cap, item);
        services.LocaliseText(_winCoinText, "race earn coins text");
        services.LocaliseText(_playGameText, "race play game to win items", Large(controller.loseScore), Large(item));
        services.LocaliseText(_winGameText, "race win game to win items", Large(controller.winScore), Large(item));
        const int user = BaseRaceEvolutionController.USER_INDEX;
        // Starts the bar at the values the player last saw, so that MoveRacers has a distance to
        // fill.
        UpdateProgress(
            controller.GetRacerPreviousProgression(user),
            controller.GetRacerPreviousBalance(user),
            animate: false
        );
    }

    private static string Large(object text) => $"<size=32>{text}</size>";

    private void UpdateProgress(float progression, int balance, bool animate) =>
        _progressUpdater.UpdateProgress(
            animate,
            progression,
            balance,
            controller.raceThreshold,
            services,
            FormatType.SHORT
        );

    private IEnumerator MoveRacers()
    {
        // The slowest boat sets the wait. A boat that goes from 0.25 to 0.75 without finishing
        // sails 0.5 * 2.6 = 1.3 seconds, and with 0.2 before and 0.3 after it takes 1.8. When no
        // boat has moved the result is 0, and the prizes appear without the waits.
        var longest = _racers.Select(racer => racer.GetTotalEstimatedMoveTime()).DefaultIfEmpty().Max();
        if (longest > 0)
        {
            yield return Wait.Seconds(_waitBeforeMovingRacers);
            _progressUpdater.fillDuration = _racers[BaseRaceEvolutionController.USER_INDEX].MoveTime;
            _progressUpdater.UpdateProgress(animate: true, this, FormatType.SHORT);
            foreach (var racer in _racers)
                services.StartRoutine(racer.MoveRacer());
            yield return Wait.Seconds(longest);
        }
        foreach (var racer in _racers)
        {
            // The pause follows each lane, with or without a prize, so five lanes take 0.4
            // seconds.
            racer.UpdatePostMovingViews();
            yield return Wait.Seconds(MedalDelay);
        }
        yield return Wait.Seconds(_waitAfterMovingRacers);
        controller.OnRacersMoveEnd();
    }
}
