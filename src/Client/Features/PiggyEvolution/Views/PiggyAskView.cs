namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Asks whether to break a piggy bank that isn't full yet, and shows what a full one would hold.</summary>
public sealed class PiggyAskView : LoungeModule<BgPiggyEvolutionController>
{
    [FromView]
    private readonly Node _container = null!,
        _nowGoods = null!,
        _nowRow = null!,
        _cost = null!,
        _fullGoods = null!;

    [FromView]
    private readonly Label _costTxt = null!,
        _nowTitle = null!,
        _nowTxt = null!,
        _fullTxt = null!;

    [FromView]
    private readonly Button _breakIt = null!,
        _playOn = null!,
        _closeButton = null!;

    /// <summary>How far the row of coins moves up to make room for goods below it.</summary>
    private const float RowUp = -22;

    private Action? _confirmed;

    public void Ask(Action confirmed)
    {
        _confirmed = confirmed;
        _cost.Active = !controller.isFree;
        _costTxt.Text = controller.GetLocalPriceStr();
        services.LocaliseText(
            _nowTitle,
            controller.isBoostActive ? "piggy evolution inside boosted" : "piggy evolution inside"
        );
        _nowTxt.WriteSum(controller.GetBalanceWithBoost(controller.balance), most: 38);
        // A boost will mostly be over by then.
        _fullTxt.WriteSum(controller.cap, most: 42);
        var now = controller.GetPreviewGoods();
        _nowRow.Offset = new(0, now.Goods.Count == 0 ? 0 : RowUp);
        Show(_nowGoods, now);
        Show(_fullGoods, controller.GetAllGoods());
        _container.Active = true;
        Node.Get<Animator>()!.Play("enter");
    }

    protected override void OnModel()
    {
        _breakIt.OnClick.Add(() =>
        {
            _container.Active = false;
            _confirmed?.Invoke();
        });
        _playOn.OnClick.Add(controller.PlayOn);
        _closeButton.OnClick.Add(() => _container.Active = false);
        // Otherwise the question could promise what the next piggy bank, or this one without its boost, doesn't hold.
        foreach (var change in new[] { controller.onPlanChanged, controller.onBoostTimerEnd })
            Listen(change, () => _container.Active = false);
    }

    private static void Show(Node place, QuillmarGoodsList goods) =>
        Bg.C.goods.PopulateGoods(place, goods, new PickerMinijackpotGoodsTemplates());
}
