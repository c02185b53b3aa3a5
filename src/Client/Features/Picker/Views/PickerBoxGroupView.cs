using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Lays out the boxes of a tier, as large as there is room.</summary>
public sealed class PickerBoxGroupView : LoungeModule<PickerControllerBase>, IBoxesContainer
{
    private const float Gap = 8;

    private readonly List<PickerBoxView> _boxes = [];

    [FromView]
    private readonly GridLayout _grid = null!;

    public IEnumerator OnBoxBreakAsync(int index, PickerActionModel action)
    {
        if (_boxes.ElementAtOrDefault(index) is { } box)
            yield return box.OnBoxBreak(action.awardedGoods);
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var looks = controller.progress?.boxesState ?? [];
        _grid.Node.DestroyChildren();
        _boxes.Clear();
        var rows = Enumerable.Range(1, 3).MaxBy(rows => SideIn(rows, looks.Count));
        var side = SideIn(rows, looks.Count);
        (_grid.Cell, _grid.Gap, _grid.Columns) = (new(side, side), new(Gap, Gap), ColumnsIn(rows, looks.Count));
        var template = controller.skin!.viewTemplates["box"];
        for (var i = 0; i < looks.Count; i++)
        {
            var box = template.Create<PickerBoxView>(_grid.Node);
            box.Init(i, looks[i], controller);
            _boxes.Add(box);
        }
    }

    private static int ColumnsIn(int rows, int count) => Math.Max(1, (count + rows - 1) / rows);

    private float SideIn(int rows, int count) =>
        Math.Min((Node.Height + Gap) / rows, (Node.Width + Gap) / ColumnsIn(rows, count)) - Gap;
}
