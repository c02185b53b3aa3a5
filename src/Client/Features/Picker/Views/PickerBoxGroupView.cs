/*
 * Builds the boxes from the states in the progress, and builds them anew whenever the plan
 * changes. The number of states decides whether this group is shown. A box keeps its index in that
 * list, which is how a break finds the box that was clicked. If the box holds a gem, it calls back
 * into DeliverGem.
 */
using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>
/// Places boxes of one size on two shelves. The lounge has several groups, and shows the one with room for the boxes of the tier.
/// </summary>
public sealed class PickerBoxGroupView : LoungeModule<PickerControllerBase>, IBoxesContainer
{
    private const int Shelves = 2;

    private const float GEM_MIN_DISTANCE = 200;
    private const float GEM_MAX_DISTANCE = 900;
    private const float PostGemCreationWait = 0.3f;
    private const double GemMinFlyingDuration = 0.35;
    private const double GemMaxFlyingDuration = 0.9;

    private readonly List<PickerBoxView> _boxes = [];

    public int minThresholdBoxes { get; set; }

    public int mostBoxes { get; set; }

    public BoxSize boxSize { get; set; }

    public bool isOn => Node.Active;

    public IEnumerator OnBoxBreakAsync(PickerActionModel action)
    {
        // Without a box at the clicked index the routine ends and shows nothing.
        if (_boxes.ElementAtOrDefault(controller.clickedBoxIndex) is { } box)
            yield return box.OnBoxBreak(action.awardedGoods);
    }

    /// <summary>Lets a gem fly to its jackpot. The farther the jackpot, the longer the flight takes.</summary>
    public IEnumerator DeliverGem(Node gem, PickerMiniJackpotView jackpot)
    {
        jackpot.WaitingForCollection();
        yield return Wait.Seconds(PostGemCreationWait);
        services.PlaySound("minijackpot gem fly");
        var slot = jackpot.NextItem;
        // Divided by the world scale, so that the distance limits hold at any scale of the lounge.
        var way = (slot.WorldCenter - gem.WorldCenter).Length / Node.WorldScale;
        // A way of 550 gives (550 - 200) / 700 = 0.5, so a time of 0.35 + 0.55 * 0.5 = 0.625
        // seconds. Ways under 200 take 0.35 and ways over 900 take 0.9.
        var share = Math.Clamp((way - GEM_MIN_DISTANCE) / (GEM_MAX_DISTANCE - GEM_MIN_DISTANCE), 0, 1);
        var time = GemMinFlyingDuration + (GemMaxFlyingDuration - GemMinFlyingDuration) * share;
        // Shrinks or grows the gem to the width of its place. It isn't waited for, so it runs
        // alongside the move, which takes the same time.
        gem.Tween().Scale(gem.Scale.X * slot.WorldBounds.Width / gem.WorldBounds.Width, time, Ease.InOutCubic);
        yield return gem.Tween().MoveWorld(slot.WorldCenter, time, Ease.InOutCubic);
        jackpot.TransitionToIdle();
        services.PlaySound("minijackpot gem hit");
        gem.Active = false;
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var looks = controller.progress?.boxesState ?? [];
        // Both limits are inclusive.
        Node.Active = looks.Count >= minThresholdBoxes && looks.Count <= mostBoxes;
        // Cleared even when the group is hidden, so that no old box can be found by its index.
        Node.DestroyChildren();
        _boxes.Clear();
        if (!isOn)
            return;
        // Rounds up: 7 boxes give (7 + 1) / 2 = 4 per row, so shelves of 4 and 3.
        Node.Get<CustomGridLayout>()!.itemsPerRow = Math.Max(1, (looks.Count + Shelves - 1) / Shelves);
        var template = controller.skin!.viewTemplates[$"box_{boxSize}"];
        for (var i = 0; i < looks.Count; i++)
        {
            var box = template.Create<PickerBoxView>(Node);
            box.Init(i, looks[i], controller, this);
            _boxes.Add(box);
        }
    }
}
