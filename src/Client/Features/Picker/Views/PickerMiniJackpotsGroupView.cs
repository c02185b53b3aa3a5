/*
 * Keeps one view for each small jackpot in the progress, in the same order, so that an index means
 * the same jackpot in both. A plan change moves the views off the screen, and when the lounge is
 * ready they are updated and enter one by one. CollectionRoutine shows new gems and, if a prize
 * was won, the payment and the jackpot that follows.
 */
using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The row of small jackpots above the boxes.</summary>
public sealed class PickerMiniJackpotsGroupView : LoungeModule<PickerControllerBase>, IMiniJackpotGroup
{
    private const double MoveToCenterDuration = 0.6;
    private const double ShadeTime = 0.3;

    /// <summary>The seconds from one jackpot to the next as they enter.</summary>
    private const float Distance = 0.09f;

    private readonly List<PickerMiniJackpotView> _views = [];

    [FromView]
    private readonly Node _row = null!;

    [FromView]
    private readonly Node _awardCenter = null!;

    [FromView]
    private readonly Node _shade = null!;

    public IEnumerator CollectionRoutine(int index, QuillmarGoodsList awardedGoods, int gems)
    {
        if (_views.ElementAtOrDefault(index) is not { } view)
            yield break;
        yield return view.OnMiniJackpotChangedRoutine(gems);
        // No goods means that no prize was won, so lighting the places was all.
        if (awardedGoods.Goods.Count == 0)
            yield break;
        _shade.Active = true;
        // Not waited for: the shade darkens while the jackpot moves to the middle.
        _shade.Tween().Fade(1, ShadeTime, from: 0);
        yield return view.OnMiniJackpotAward(awardedGoods, _awardCenter, MoveToCenterDuration);
        _shade.Tween().Fade(0, ShadeTime).OnDone(() => _shade.Active = false);
        // The progress is read only now, after the payment, to show the jackpot that it holds at
        // this index by then.
        if (controller.progress?.miniJackpots.ElementAtOrDefault(index) is not { } jackpot)
            yield break;
        view.Init(jackpot, controller);
        view.Entrance();
        services.PlaySound("minijackpot entrance");
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, ResetMiniJackpotOutOfScreen);
        Listen(controller.onLoungeReady, () => services.StartRoutine(Enter()));
        // The views must exist before they can be moved off the screen.
        UpdateView();
        ResetMiniJackpotOutOfScreen();
    }

    private void ResetMiniJackpotOutOfScreen() => _views.ForEach(view => view.SetToOutOfScreen());

    private IEnumerator Enter()
    {
        UpdateView();
        ResetMiniJackpotOutOfScreen();
        services.PlaySound("minijackpot entrance");
        // Loops over a copy, since UpdateView may change the list during the waits, and that would
        // make the loop throw.
        foreach (var view in _views.ToArray())
        {
            view.Entrance();
            yield return Wait.Seconds(Distance);
        }
    }

    private void UpdateView()
    {
        var jackpots = controller.progress?.miniJackpots ?? [];
        // With an unchanged count the views are reused and only get new data below.
        if (jackpots.Count != _views.Count)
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
