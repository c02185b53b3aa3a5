using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Shows over a lounge what was bought there, until the player takes it.</summary>
public sealed class FeaturePurchaseSuccessfullView : Component
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _button = null!;

    public bool isActive => _container.IsActiveInTree;

    public void OnPurchaseSuccessful(QuillmarGoodsList goods, IBaseFeature baseFeature, Action? onComplete)
    {
        _container.Active = true;
        Node.Get<Animator>()?.Play("enter");
        baseFeature.PopulateGoods(_goodsContainer, goods, "purchaseSuccessful");
        _button.Interactable = true;
        _button.OnClick.RemoveAll();
        _button.OnClick.Add(() =>
        {
            _button.Interactable = false;
            baseFeature.StartRoutine(Accept());
        });

        IEnumerator Accept()
        {
            yield return baseFeature.DeliverGoods(_goodsContainer, goods);
            _container.Active = false;
            onComplete?.Invoke();
        }
    }
}
