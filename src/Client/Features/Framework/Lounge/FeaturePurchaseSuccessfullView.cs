using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Shows goods that were just bought, until the player takes them.</summary>
public sealed class FeaturePurchaseSuccessfullView : Component, ILaidOver
{
    private const string GOODS_LOCATION_PURCHASE_SUCCESSFUL = "purchaseSuccessful";

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _button = null!;

    /// <summary>Purchases that wait to be shown while the goods of the last one are flying.</summary>
    private readonly Queue<Action> _next = new();

    private GoodsOnShow? _owed;
    private bool _isFlying;

    /// <summary>
    /// Whether goods that the player takes are added to the balances at once. Set in popups that have no place to which goods
    /// could fly.
    /// </summary>
    public bool updateGoodsInsteadOfDelivery { get; set; }

    public bool isActive => _container.IsActiveInTree;

    public void OnPurchaseSuccessful(QuillmarGoodsList goods, IBaseFeature baseFeature, Action? onComplete)
    {
        _owed ??= new(baseFeature.UpdateGoods);
        if (!_isFlying)
            _owed.End();
        _owed.Add(goods);
        if (_isFlying)
            _next.Enqueue(Show);
        else
            Show();

        void Show()
        {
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
        }

        IEnumerator Accept()
        {
            _isFlying = true;
            try
            {
                if (updateGoodsInsteadOfDelivery)
                    _owed.End(goods);
                else if (_owed.HandOver(goods))
                    yield return baseFeature.PayGoods(_goodsContainer, goods);
            }
            finally
            {
                _isFlying = false;
            }
            _container.Active = false;
            onComplete?.Invoke();
            if (_next.TryDequeue(out var show))
                show();
        }
    }

    /// <summary>
    /// Called for the Escape key: takes the goods that are shown. What they were bought for lies below them, and must not be closed
    /// with the same key.
    /// </summary>
    public bool CloseIfOpen()
    {
        var isOpen = isActive;
        if (isOpen && _button.IsUsable)
            _button.Click();
        return isOpen;
    }

    /// <summary>Adds the goods that the player hasn't taken to the player's balances.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        _owed?.End();
    }
}
