using System.Collections;
using Kestrune.Client.UI.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The way through the stages: those that are passed lie in the dark, safe ones have a golden rim. The player's face stands where he is,
/// and a flag where he has come farthest.
/// </summary>
public sealed class MiniGameStagesView : MiniGameModule
{
    private const float Swing = 38;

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
        Follow(model.onStateChanged, _ => SetFlag(animate: false));
    }

    private void Lay()
    {
        _markers.DestroyChildren();
        _stages.Clear();
        List<SKPoint> places = [];
        for (var i = 0; i < model.stagesAmount; i++)
        {
            var share = model.stagesAmount == 1 ? 0 : (float)i / (model.stagesAmount - 1);
            places.Add(new(_markers.Width * share, _markers.Height / 2 + Swing * MathF.Sin(i * 1.4f)));
            var stage = _stage.Create<MiniGameStageView>(_markers);
            stage.Node.LocalPosition = places[i];
            stage.Init(i, isCheckpoint: model.safeStages.Contains(i + 1));
            _stages.Add(stage);
        }
        _way.Painter = new StrapPainter { Way = string.Join(',', places.Select(Write)) };
    }

    private static string Write(SKPoint place) => FormattableString.Invariant($"{place.X} {place.Y}");

    private void SetAvatarPosition(bool animate)
    {
        if (_stages.Count == 0)
            return;
        var current = Math.Min(model.currentStage, _stages.Count - 1);
        _avatar.SetPosition(_stages[current].position, animate);
        foreach (var stage in _stages)
            stage.ShowPassed(model.isUnderWay ? current : 0);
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

/// <summary>A stage on the way.</summary>
public sealed class MiniGameStageView : Component
{
    private const float Passed = 0.45f;

    [FromView]
    private readonly Node _safe = null!;

    [FromView]
    private readonly Label _number = null!;

    private int _idx;

    public SKPoint position => Node.LocalPosition;

    public void Init(int idx, bool isCheckpoint)
    {
        _idx = idx;
        _safe.Active = isCheckpoint;
        _number.Text = $"{idx + 1}";
    }

    public void ShowPassed(int currentStage) => Node.Alpha = _idx < currentStage ? Passed : 1;
}

/// <summary>The player's face, which hops from stage to stage.</summary>
public sealed class MiniGameAvatar : MiniGameModule
{
    private const double Hop = 30;

    /// <summary>Seconds for a step.</summary>
    private const float _movementSpeed = 0.5f;

    [FromView]
    private readonly AvatarView _face = null!;

    /// <summary>As far as the chosen chest leads.</summary>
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

/// <summary>Stands where the player has come farthest.</summary>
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
