using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The path through the stages. Reached stages are ivory, safe ones have a golden rim, and a cross marks the treasure at the end.
/// The player's picture marks the present stage. A flag marks the farthest stage that the player has ever reached, if that one
/// lies ahead.
/// </summary>
public sealed class MiniGameStagesView : MiniGameModule
{
    private const float Swing = 32;

    /// <summary>The horizontal distance between the last two stages.</summary>
    private const float BeforeLast = 86;

    private readonly List<MiniGameStageView> _stages = [];

    [FromView]
    private readonly Node _markers = null!;

    [FromView]
    private readonly Panel _way = null!;

    [FromView]
    private readonly Template _stage = null!;

    [FromView]
    private readonly MiniGameAvatar _avatar = null!;

    [FromView]
    private readonly MiniGameFlagView _flag = null!;

    protected override void OnGame()
    {
        Lay();
        SetAvatarPosition(animate: false);
        SetFlag(animate: false);
        Follow(model.onCurrentStageChanged, _ => SetAvatarPosition(animate: true));
        Follow(model.onMaxStageUpdated, () => SetFlag(animate: true));
        Follow(model.onStateChanged, _ => ShowPassed());
        Follow(model.onStateChanged, _ => SetFlag(animate: false));
    }

    private void Lay()
    {
        _markers.DestroyChildren();
        _stages.Clear();
        List<SKPoint> places = [];
        for (var i = 0; i < model.stagesAmount; i++)
        {
            var isLast = i == model.stagesAmount - 1;
            var along = isLast
                ? _markers.Width
                : i * (_markers.Width - BeforeLast) / Math.Max(1, model.stagesAmount - 2);
            places.Add(new(along, _markers.Height / 2 + Swing * MathF.Sin(i * 1.4f + 2.2f)));
            var stage = _stage.Create<MiniGameStageView>(_markers);
            var size = stage.Node.Size;
            stage.Node.At(places[i].X - size.Width / 2, places[i].Y - size.Height / 2, size.Width, size.Height);
            stage.Init(i, isCheckpoint: model.safeStages.Contains(i + 1), isLast);
            _stages.Add(stage);
        }
        _way.Painter = new TrailPainter { Way = Wind(places) };
    }

    private static string Wind(List<SKPoint> places) =>
        string.Concat(
            places.Select(
                (to, i) =>
                {
                    if (i == 0)
                        return FormattableString.Invariant($"M{to.X} {to.Y}");
                    var from = places[i - 1];
                    var middle = (from.X + to.X) / 2;
                    return FormattableString.Invariant($"C{middle} {from.Y} {middle} {to.Y} {to.X} {to.Y}");
                }
            )
        );

    private void SetAvatarPosition(bool animate)
    {
        if (_stages.Count == 0)
            return;
        var current = Math.Min(model.currentStage, _stages.Count - 1);
        _avatar.SetPosition(_stages[current].position, animate);
        ShowPassed();
    }

    private void ShowPassed()
    {
        foreach (var stage in _stages)
            stage.ShowPassed(model.isUnderWay ? model.currentStage : -1);
    }

    private void SetFlag(bool animate)
    {
        _flag.Node.Active = _stages.Count > 0 && model.maxStageReached > (model.isUnderWay ? model.currentStage : 0);
        if (!_flag.Node.Active)
            return;
        var farthest = Math.Min(model.maxStageReached, _stages.Count - 1);
        _flag.SetPosition(_stages[farthest].position, animate, enlarge: farthest == _stages.Count - 1);
    }
}

/// <summary>A stage on the path through the mini-game.</summary>
public sealed class MiniGameStageView : Component
{
    [FromView]
    private readonly Node _safe = null!,
        _last = null!;

    [FromView]
    private readonly Panel _disc = null!;

    [FromView]
    private readonly Label _number = null!;

    private int _idx;

    public SKPoint position => Node.LocalPosition;

    public void Init(int idx, bool isCheckpoint, bool isLast)
    {
        _idx = idx;
        _safe.Active = isCheckpoint;
        _last.Active = isLast;
        _number.Text = $"{idx + 1}";
    }

    public void ShowPassed(int currentStage)
    {
        var isPassed = _idx <= currentStage;
        _disc.Painter = Painters.Create(isPassed ? "ivory-checker" : "walnut-checker");
        _number.FontColor = isPassed ? Css.Color("#43240f") : Tone.Ivory;
    }
}

/// <summary>The player's picture, which hops from stage to stage.</summary>
public sealed class MiniGameAvatar : MiniGameModule
{
    private const double Hop = 30;

    /// <summary>The seconds that the player's picture takes to hop to the next stage.</summary>
    private const float _movementSpeed = 0.5f;

    [FromView]
    private readonly AvatarView _face = null!;

    /// <summary>Moves the player's picture on by as many stages as the chosen chest brings.</summary>
    public IEnumerator MoveAvatar()
    {
        for (var steps = model.nextSteps; steps > 0; steps--)
        {
            services.PlaySound("step");
            model.AddToCurrentStage(1);
            yield return Wait.Seconds(_movementSpeed);
        }
    }

    public void SetPosition(SKPoint place, bool animate)
    {
        Node.Tween().Kill();
        if (animate)
            Node.Tween().Jump(place, Hop, _movementSpeed, Ease.InOutCubic);
        else
            Node.LocalPosition = place;
    }

    protected override void OnGame()
    {
        _face.SetModel(Bg.M.player);
        Follow(model.onStateChanged, _ => UpdateState());
        UpdateState();
    }

    private void UpdateState() => Node.Active = model.isUnderWay;
}

/// <summary>A flag on the farthest stage that the player has ever reached.</summary>
public sealed class MiniGameFlagView : Component
{
    private const float _scaleLarge = 1.2f;

    public void SetPosition(SKPoint place, bool animate, bool enlarge)
    {
        if (Node.LocalPosition == place)
            return;
        Node.LocalPosition = place;
        var scale = enlarge ? _scaleLarge : 1;
        Node.Scale = new(scale, scale);
        if (animate)
            Node.Tween().Scale(scale, 0.3, Ease.OutBack, from: 0.4);
    }
}
