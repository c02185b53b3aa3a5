using System.Collections;
using Kestrune.Client.Meta.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The way through the stages: those that are passed lie in the dark, safe ones have a golden rim. The player's face stands where he is,
/// and a flag where he has come farthest.
/// </summary>
public sealed class MiniGameStagesView : LoungeModule<MiniGamesController>, IMiniGameStages
{
    /// <summary>Seconds for a step, and for the look at the new stage.</summary>
    private const double _movementSpeed = 0.5;
    private const double Hop = 30;
    private const float Swing = 38;
    private const float LargeFlag = 1.2f;
    private const float Passed = 0.45f;

    private readonly List<Node> _stages = [];

    [FromView]
    private readonly Node _markers = null!,
        _avatar = null!,
        _flag = null!;

    [FromView]
    private readonly Panel _way = null!;

    [FromView]
    private readonly Template _stage = null!;

    [FromView]
    private readonly AvatarView _face = null!;

    private MiniGameModel? _shown;

    public IEnumerator MoveAvatar(int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            services.PlaySound("step");
            controller.game!.AddToCurrentStage(1);
            var stage = _stages[controller.game.currentStage];
            yield return _avatar.Tween().Jump(PlaceOf(stage), Hop, _movementSpeed, Ease.InOutCubic);
            stage.Tween().PunchScale(0.2, 0.3);
            ShowPassed();
        }
        PlaceFlag(animate: true);
    }

    protected override void OnModel()
    {
        _face.SetModel(Bg.M.player);
        Listen(controller.onGameChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.game is not { } game)
            return;
        if (game.stagesAmount != _stages.Count || game.planId != _shown?.planId)
            Lay(game);
        _shown = game;
        _avatar.Active = game.isUnderWay;
        _avatar.LocalPosition = PlaceOf(_stages[Math.Min(game.currentStage, _stages.Count - 1)]);
        ShowPassed();
        PlaceFlag(animate: false);
    }

    private void Lay(MiniGameModel game)
    {
        _markers.DestroyChildren();
        _stages.Clear();
        List<SKPoint> places = [];
        for (var i = 0; i < game.stagesAmount; i++)
        {
            var share = game.stagesAmount == 1 ? 0 : (float)i / (game.stagesAmount - 1);
            places.Add(new(_markers.Width * share, _markers.Height / 2 + Swing * MathF.Sin(i * 1.4f)));
            var stage = _stage.Create(_markers);
            stage.LocalPosition = places[i];
            stage.Child("safe")!.Active = game.safeStages.Contains(i + 1);
            stage.Find<Label>()!.Text = $"{i + 1}";
            _stages.Add(stage);
        }
        _way.Painter = new StrapPainter { Way = string.Join(',', places.Select(Write)) };
    }

    private static string Write(SKPoint place) => FormattableString.Invariant($"{place.X} {place.Y}");

    private void ShowPassed()
    {
        var game = controller.game!;
        foreach (var (index, stage) in _stages.Index())
            stage.Alpha = game.isUnderWay && index < game.currentStage ? Passed : 1;
    }

    private void PlaceFlag(bool animate)
    {
        var game = controller.game!;
        _flag.Active = game.maxStageReached > (game.isUnderWay ? game.currentStage : 0);
        var place = PlaceOf(_stages[Math.Min(game.maxStageReached, _stages.Count - 1)]);
        if (_flag.LocalPosition == place)
            return;
        _flag.LocalPosition = place;
        var scale = game.maxStageReached == _stages.Count - 1 ? LargeFlag : 1;
        _flag.Scale = new(scale, scale);
        if (animate)
            _flag.Tween().Scale(scale, 0.3, Ease.OutBack, from: 0.4);
    }

    private static SKPoint PlaceOf(Node stage) => stage.LocalPosition;
}
