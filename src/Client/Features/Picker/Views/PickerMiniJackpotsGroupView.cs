using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The row of small jackpots above the boxes.</summary>
public sealed class PickerMiniJackpotsGroupView : LoungeModule<PickerControllerBase>, IMiniJackpotGroup
{
    private readonly List<PickerMiniJackpotView> _views = [];

    [FromView]
    private readonly Node _row = null!;

    public IEnumerator CollectionRoutine(int index, QuillmarGoodsList awardedGoods, int gems)
    {
        if (_views.ElementAtOrDefault(index) is not { } view)
            yield break;
        yield return view.AddGems(gems);
        if (awardedGoods.Goods.Count > 0)
            yield return view.Pay(awardedGoods);
        view.Show(controller.progress!.miniJackpots[index]);
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var jackpots = controller.progress?.miniJackpots ?? [];
        if (!jackpots.Select(jackpot => jackpot.type).SequenceEqual(_views.Select(view => view.type)))
        {
            _row.DestroyChildren();
            _views.Clear();
            var template = controller.skin!.viewTemplates["miniJackpot"];
            _views.AddRange(jackpots.Select(_ => template.Create<PickerMiniJackpotView>(_row)));
        }
        foreach (var (view, jackpot) in _views.Zip(jackpots))
            view.Init(jackpot, controller);
    }
}
