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

    private GoodsOnShow? _owed;

    /// <summary>The goods are counted at once and don't fly: for places in which there is nothing to fly to.</summary>
    public bool updateGoodsInsteadOfDelivery { get; set; }

    /// <summary>What is shown and not counted yet; none when there is nothing.</summary>
    public QuillmarGoodsList? waiting => _owed?.all.FirstOrDefault();

    public bool isActive => _container.IsActiveInTree;

    public void OnPurchaseSuccessful(QuillmarGoodsList goods, IBaseFeature baseFeature, Action? onComplete)
    {
        _owed?.End();
        _owed = new(baseFeature.UpdateGoods);
        _owed.Add(goods);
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
                _owed.End();
            else if (_owed.HandOver(goods))
                yield return baseFeature.PayGoods(_goodsContainer, goods);
            _container.Active = false;
            onComplete?.Invoke();
        }
    }

    /// <summary>Whoever leaves without taking it has it all the same.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        _owed?.End();
    }
}
