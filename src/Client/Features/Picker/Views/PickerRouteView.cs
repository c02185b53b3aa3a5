using System.Collections;
using SkiaSharp;
using State = Kestrune.Client.Features.Picker.PickerRoutePoint.State;

namespace Kestrune.Client.Features.Picker;

/// <summary>
/// The path up through the tiers, with the player's picture. It shows a few tiers around the present one, and the last. Between
/// the first and the last tier, the path moves down when the player climbs.
/// </summary>
public sealed class PickerRouteView : LoungeModule<PickerControllerBase>
{
    private const double AvatarMoveDuration = 0.8;
    private const double ContainerMoveDuration = 0.8;

    /// <summary>The points of the tiers, and the dots that stand for the tiers left out below the last one.</summary>
    [FromView]
    private readonly Node _pointsContainer = null!,
        _leftOut = null!;

    [FromView]
    private readonly PickerRoutePoint _bottomPoint = null!,
        _middlePoint = null!,
        _topPoint = null!,
        _nextPoint = null!,
        _finalPoint = null!;

    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly Label _stepText = null!;

    private int _currentTier;
    private bool _isShownPaid;
    private SKPoint _rest;
    private Routine? _move;

    /// <summary>Where the player is on the path, which decides what moves at the next tier.</summary>
    private enum eTierState
    {
        firstTier = 0,
        middle = 1,
        final = 2,
    }

    private int Tiers => controller.progress?.tiersAmount ?? 0;

    private bool IsPaid => controller.progress?.planState == PickerProgressModel.TIER_STATE_LOOP;

    protected override void OnModel()
    {
        controller.loungeHost.SetUserAvatar(_avatar);
        _rest = _pointsContainer.Position;
        Listen(controller.onLoungeReady, UpdateView);
        Show(Math.Min(controller.progress?.currentTier ?? 1, Tiers));
    }

    private eTierState StateOf(int tier) =>
        tier >= Tiers ? eTierState.final
        : tier <= 1 ? eTierState.firstTier
        : eTierState.middle;

    private PickerRoutePoint PointOf(eTierState state) =>
        state switch
        {
            eTierState.firstTier => _bottomPoint,
            eTierState.middle => _middlePoint,
            _ => _finalPoint,
        };

    private void UpdateView()
    {
        var next = Math.Min(controller.progress?.currentTier ?? 1, Tiers);
        var isJustPaid = IsPaid && !_isShownPaid;
        _move?.Stop();
        Show(_currentTier);
        if (next > _currentTier)
            _move = services.StartRoutine(MoveToNextTier(next));
        else
        {
            Show(next);
            if (isJustPaid)
                _move = services.StartRoutine(_finalPoint.Turn(State.Completed));
        }
    }

    private IEnumerator MoveToNextTier(int next)
    {
        var (from, to) = (StateOf(_currentTier), StateOf(_currentTier + 1));
        yield return PointOf(from).Turn(State.Completed);
        if (from == eTierState.middle && to == eTierState.middle)
        {
            var step = _middlePoint.Node.Position.Y - _topPoint.Node.Position.Y;
            yield return _pointsContainer.Tween().MoveBy(new SKPoint(0, step), ContainerMoveDuration, Ease.InOutCubic);
            yield return _topPoint.Turn(State.Current);
        }
        else
        {
            yield return _avatar.Node.Tween().MoveLocal(PlaceBeside(to), AvatarMoveDuration, Ease.InOutCubic);
            yield return PointOf(to).Turn(State.Current);
        }
        Show(next);
    }

    /// <summary>Shows the path for a player on this tier, without any movement.</summary>
    private void Show(int tier)
    {
        (_currentTier, _isShownPaid) = (tier, IsPaid);
        _pointsContainer.Position = _rest;
        var state = StateOf(tier);
        // The last tier has a place of its own above the others.
        var lowest = tier - (int)state;
        PickerRoutePoint[] points = [_bottomPoint, _middlePoint, _topPoint, _nextPoint];
        for (var i = 0; i < points.Length; i++)
            Show(points[i], lowest + i, tier);
        Show(_finalPoint, Tiers, tier);
        _leftOut.Active = lowest + 2 < Tiers - 1;
        _avatar.Node.LocalPosition = PlaceBeside(state);
        services.LocaliseText(_stepText, "picker step", tier, Tiers);
    }

    private void Show(PickerRoutePoint point, int number, int tier)
    {
        point.Node.Active = number >= 1 && (number < Tiers || point == _finalPoint);
        point.SetNumberText(number);
        point.SetState(
            number < tier || IsPaid ? State.Completed
            : number == tier ? State.Current
            : State.Unreached
        );
    }

    private SKPoint PlaceBeside(eTierState state)
    {
        var place = PointOf(state).Node.WorldCenter;
        return new(_avatar.Node.LocalPosition.X, Node.FromWorld(place).Y);
    }
}
