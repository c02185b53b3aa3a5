using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>
/// The wheel that brings steps on the milestone road. In a turn of the opponent it appears in the tray, turns to what the server
/// has drawn, and leaves: at most once in a game, even if the program was closed meanwhile. The game doesn't wait for it.
/// </summary>
public sealed class MilestoneInGameWheelView : BgViewBehaviour
{
    private const double SpinDuration = 4;
    private const int NumberOfSpins = 4;
    private const float ExitDelay = 1.5f;

    /// <summary>The seconds that the wheel takes to appear, and to leave.</summary>
    private const double Change = 0.3;

    /// <summary>How far the wheel's centre lies below the centre of the tray's panels.</summary>
    private const float Below = 4.5f;

    private static readonly Ease Ease = Ease.InOutCubic;

    [FromView]
    private readonly Node _container = null!,
        _wheelRoot = null!,
        _disc = null!,
        _pin = null!,
        _awardDeliveryParent = null!;

    [FromView]
    private readonly MilestoneInGameWheelAwardView[] _wedgeAwardViews = null!;

    private string _trackedGameId = "";
    private int _opponentTurnsSeen;
    private bool _spinning;

    /// <summary>
    /// The winning wedge while it is shown in the middle, with its parent and rotation on the wheel; otherwise null.
    /// </summary>
    private (Node Field, Node Home, float Rotation)? _won;

    private static BgMilestoneController Milestone => Bg.C.milestone;

    private static string GameId => Bg.M.game.gameId > 0 ? $"{Bg.M.game.gameId}" : "";

    private static MilestoneAwardDataModel? Award =>
        Milestone.awardDataModel is { } award && award.gameId == GameId ? award : null;

    private static InGamePanelParentView? Tray => Bg.V.game?.InGamePanelParentView.Get<InGamePanelParentView>();

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>The steps that a wedge brings at a table with this factor. Halves are rounded to the even number.</summary>
    public static int Multiply(int amount, float factor) => (int)MathF.Round(factor * amount, MidpointRounding.ToEven);

    protected override void OnAdded()
    {
        base.OnAdded();
        // The game's screen may have been hidden while the wheel turned, which has stopped it halfway.
        if (_container.Active)
        {
            PutAway();
            Tray?.Cover(false, Change);
        }
        listeners.Add(Bg.C.game, nameof(GameController.onTurnStart), () => Run(HandleTurnStartDeferred()));
        Milestone.DressForGame(Node);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _spinning = false;
    }

    /// <summary>Shows the wheel if it is due. Whose turn it is, is known only a frame after the turn has begun.</summary>
    private IEnumerator HandleTurnStartDeferred()
    {
        yield return null;
        var game = GameId;
        if (!Bg.M.game.isOpponentsTurn || game == "" || Milestone.lastWheelShownGameId == game)
            yield break;
        if (_trackedGameId != game)
            (_trackedGameId, _opponentTurnsSeen) = (game, Milestone.LoadOpponentTurnsSeen(game));
        Milestone.SaveOpponentTurnsSeen(game, ++_opponentTurnsSeen);
        QuillmarLogger.Debug(
            $"[Wheel] liveGameId={game} modelGameId={Milestone.awardDataModel?.gameId} turns={_opponentTurnsSeen} trigger={Milestone.awardDataModel?.showWheelOnOpponentTurn} persistedShown={Milestone.lastWheelShownGameId}"
        );
        if (!_spinning && Award is { showWheelOnOpponentTurn: > 0 and var turn } award && _opponentTurnsSeen >= turn)
            yield return SpinRoutine(award);
    }

    private IEnumerator SpinRoutine(MilestoneAwardDataModel award)
    {
        _spinning = true;
        PopulateWedges(award);
        // Without a loaded skin, the wheel would make no sound.
        yield return Milestone.LoadSkin();
        _container.Active = true;
        LieOverPlaces();
        Tray?.Cover(true, Change);
        Play("featurewheel_enter");
        yield return Anim.PlaySingleState("Enter");
        Milestone.MarkWheelShownForGameId(award.gameId);
        Milestone.onInGameWheelEntered.Raise(error =>
            QuillmarLogger.Warn($"[Wheel] onInGameWheelEntered subscriber threw, continuing: {error.Message}")
        );

        var index = Math.Clamp(award.selectedWheelIndex, 0, _wedgeAwardViews.Length - 1);
        Play("featurewheel_start_spin");
        var end = NumberOfSpins * 360 + 360f / _wedgeAwardViews.Length * index;
        Run(AnimatePinRoutine());
        yield return _wheelRoot.Tween().Rotate(end, SpinDuration, Ease, from: 0);
        Play("featurewheel_prize_collect");
        yield return Deliver(_wedgeAwardViews[index]);
        PutAway();
        _spinning = false;
        Milestone.onInGameWheelLeft.Raise();
    }

    private void LieOverPlaces()
    {
        if (Tray is not { } tray)
            return;
        var middle = tray.cells.WorldCenter;
        _disc.WorldPosition = new(middle.X, middle.Y + Below * Node.WorldScale);
    }

    /// <summary>Shows the winning wedge in the middle, and lets its steps fly to the milestone road's panel.</summary>
    private IEnumerator Deliver(MilestoneInGameWheelAwardView won)
    {
        _won = (won.Node, won.Node.Parent!, won.Node.Rotation);
        won.Node.MoveTo(_awardDeliveryParent);
        won.Node.Rotation = 0;
        yield return won.PlayDeliverRoutine();
        yield return Wait.Seconds(ExitDelay);
        Tray?.Cover(false, Change);
        if (Tray?.Node.Descendant("milestone") is { } own)
            won.LandIn(own, Change);
        yield return Anim.PlaySingleState("Exit");
    }

    private void PutAway()
    {
        _container.Active = false;
        if (_won is not var (field, home, rotation))
            return;
        field.MoveTo(home);
        field.Rotation = rotation;
        _won = null;
    }

    private void PopulateWedges(MilestoneAwardDataModel award)
    {
        foreach (var (index, wedge) in _wedgeAwardViews.Index())
            if (index < award.wheelConfiguration.Count)
            {
                var amount = award.wheelConfiguration[index];
                wedge.Init(
                    amount,
                    index == award.selectedWheelIndex ? award.eventAwardedItems : Multiply(amount, award.inGameFactor)
                );
            }
    }

    /// <summary>Lets the pin swing while the wheel turns. It swings less as the wheel slows down.</summary>
    private IEnumerator AnimatePinRoutine()
    {
        const float maxAngle = 15,
            swingsPerTurn = 12,
            fullSwingSpeed = 720;
        var last = _wheelRoot.Rotation;
        while (_spinning)
        {
            yield return null;
            var turned = Math.Abs(_wheelRoot.Rotation - last);
            last = _wheelRoot.Rotation;
            var strength = Math.Clamp(turned / (float)Math.Max(Scene.Clock.Delta, 0.0001) / fullSwingSpeed, 0, 1);
            _pin.Rotation = MathF.Sin(last * swingsPerTurn / 360 * 2 * MathF.PI) * maxAngle * strength;
        }
        _pin.Rotation = 0;
    }

    private static void Play(string sound) => Milestone.baseFeature.PlaySound(sound);
}

/// <summary>
/// A wedge of the milestone road's wheel. The winning one also shows its steps multiplied by the table's factor.
/// </summary>
public sealed class MilestoneInGameWheelAwardView : Component
{
    [FromView]
    private readonly Label _amountText = null!,
        _multipliedAmountText = null!;

    [FromView]
    private readonly Node _medal = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(int amount, int multipliedAmount)
    {
        (_amountText.Text, _multipliedAmountText.Text) = ($"+{amount}", $"+{multipliedAmount}");
        _medal.At(-24, 20, 76, 76);
        Anim.Play("Idle");
    }

    /// <summary>Lets the wedge's steps fly to a panel of the tray.</summary>
    public void LandIn(Node place, double seconds)
    {
        _medal.Tween().MoveWorld(place.WorldCenter, seconds, Ease.InSine);
        _medal.Tween().Scale(0.35, seconds);
    }

    /// <summary>Shows the steps that the winning wedge brings.</summary>
    public IEnumerator PlayDeliverRoutine() => Anim.PlaySingleState("Deliver");
}
