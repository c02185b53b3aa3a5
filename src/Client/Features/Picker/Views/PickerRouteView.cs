using SkiaSharp;

namespace Kestrune.Client.Features.Picker;

/// <summary>The way up through the tiers to the plan's prize, with the player where he is, and what the present tier pays.</summary>
public sealed class PickerRouteView : LoungeModule<PickerControllerBase>
{
    private const double ClimbTime = 0.9;
    private const float PointSide = 40;

    [FromView]
    private readonly Node _planGoods = null!;

    [FromView]
    private readonly Node _points = null!;

    [FromView]
    private readonly Template _point = null!;

    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly Label _tierText = null!;

    [FromView]
    private readonly Node _tierGoods = null!;

    private int _shownTier;

    protected override void OnModel()
    {
        _avatar.SetModel(Bg.M.player);
        Listen(controller.onLoungeReady, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.progress is not { } progress)
            return;
        var tier = Math.Min(progress.currentTier, progress.tiersAmount);
        var isPaid = progress.planState == PickerProgressModel.TIER_STATE_LOOP;
        ShowPoints(progress.tiersAmount, tier, isPaid);
        var place = new SKPoint(_avatar.Node.LocalPosition.X, PlaceOf(tier, progress.tiersAmount).Y);
        if (_shownTier == 0)
            _avatar.Node.LocalPosition = place;
        else if (_shownTier != tier)
            _avatar.Node.Tween().MoveLocal(place, ClimbTime, Ease.InOutCubic);
        _shownTier = tier;
        services.LocaliseText(_tierText, "picker_lounge_tier_header", tier);
        services.PopulateGoods(_tierGoods, progress.tierJackpotGoods, eGoodsPrize.tier);
        services.PopulateGoods(_planGoods, progress.planJackpotGoods, eGoodsPrize.plan);
        _planGoods.Alpha = isPaid ? 0.35f : 1;
    }

    private void ShowPoints(int tiers, int current, bool isPaid)
    {
        _points.DestroyChildren();
        for (var tier = 1; tier <= tiers; tier++)
        {
            var point = _point.Create(_points);
            point.LocalPosition = PlaceOf(tier, tiers) - new SKPoint(0, _points.LocalPosition.Y - _points.Height / 2);
            point.Find<Label>()!.Text = $"{tier}";
            point.Child("completed")!.Active = tier < current || isPaid;
            point.Child("current")!.Active = tier == current && !isPaid;
        }
    }

    /// <summary>From the first tier at the foot to the last one at the top, in the plate's own places.</summary>
    private SKPoint PlaceOf(int tier, int tiers)
    {
        var room = _points.Height - PointSide;
        var up = tiers < 2 ? 0 : (float)(tier - 1) / (tiers - 1);
        return new(_points.Width / 2, _points.LocalPosition.Y + _points.Height / 2 - PointSide / 2 - room * up);
    }
}
