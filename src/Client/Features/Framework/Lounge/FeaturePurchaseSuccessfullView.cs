using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Shows over a lounge what was bought there, until the player takes it.</summary>
public sealed class FeaturePurchaseSuccessfullView : Component
{
    private const string GOODS_LOCATION_PURCHASE_SUCCESSFUL = "purchaseSuccessful";

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _button = null!;

    /// <summary>Counts what was shown, and the player hasn't taken.</summary>
    private Action? _settle;

    /// <summary>The goods are counted at once and don't fly: for places in which there is nothing to fly to.</summary>
    public bool updateGoodsInsteadOfDelivery { get; set; }

    /// <summary>What is shown and not counted yet; none when there is nothing.</summary>
    public QuillmarGoodsList? waiting { get; private set; }

    public bool isActive => _container.IsActiveInTree;

    public void OnPurchaseSuccessful(QuillmarGoodsList goods, IBaseFeature baseFeature, Action? onComplete)
    {
        Settle();
        waiting = goods;
        _settle = () => baseFeature.UpdateGoods(goods);
        _container.Active = true;
        Node.Get<Animator>()?.Play("enter");
        baseFeature.PopulateGoods(_goodsContainer, goods, GOODS_LOCATION_PURCHASE_SUCCESSFUL);
        _button.Interactable = true;
        _button.OnClick.RemoveAll();
        _button.OnClick.Add(() =>
        {
            _button.Interactable = false;
            baseFeature.StartRoutine(Accept());
        });

        IEnumerator Accept()
        {
            if (updateGoodsInsteadOfDelivery)
                Settle();
            else if (_settle != null)
            {
                _settle = null;
                waiting = null;
                yield return baseFeature.DeliverGoods(_goodsContainer, goods);
            }
            _container.Active = false;
            onComplete?.Invoke();
        }
    }

    protected override void OnEnable() => Bg.C.onReconnected += Forget;

    protected override void OnDisable() => Bg.C.onReconnected -= Forget;

    /// <summary>Whoever leaves without taking it has it all the same.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        Settle();
    }

    /// <summary>The player logs in again, and his balances hold it.</summary>
    private void Forget() => (_settle, waiting) = (null, null);

    private void Settle()
    {
        var settle = _settle;
        _settle = null;
        waiting = null;
        settle?.Invoke();
    }
}
