/*
 * Shows a jackpot as a row of places made from a template. Init must come first, since it supplies
 * the data and the controller that the routines use. New gems light places through
 * OnMiniJackpotChangedRoutine, and a won prize is then paid by OnMiniJackpotAward. After that,
 * another Init sets the view up for the next jackpot.
 */
using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>A small jackpot: the places for its gems, and its prize.</summary>
public sealed class PickerMiniJackpotView : Component
{
    private const float PresentationTime = 0.5f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _itemsContainer = null!;

    [FromView]
    private readonly Template _item = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    private readonly List<PickerMiniJackpotItem> _items = [];
    private PickerControllerBase _picker = null!;
    private PickerMiniJackpot _jackpot = new();
    /// <summary>
    /// The number of lit places. It starts at currentItems and grows as gems are shown, while
    /// _jackpot itself isn't changed, so NextItem points to the first unlit place.
    /// </summary>
    private int _shown;

    public int type => _jackpot.type;

    public bool hasGems => _shown > 0;

    /// <summary>The place for the next gem.</summary>
    public Node NextItem => _items[Math.Min(_shown, _items.Count - 1)].Node;

    private Animator Anim => Node.Get<Animator>()!;

    private IBaseFeature Services => _picker.baseFeature;

    public void Init(PickerMiniJackpot jackpot, PickerControllerBase picker)
    {
        (_jackpot, _picker, _shown) = (jackpot, picker, jackpot.currentItems);
        var sprites = picker.skin!.sprites;
        // The old places go first, so that Init can be repeated on the same view.
        _itemsContainer.DestroyChildren();
        _items.Clear();
        for (var i = 0; i < jackpot.totalItems; i++)
        {
            var item = _item.Create<PickerMiniJackpotItem>(_itemsContainer);
            item.Init(
                sprites[$"miniJackpotItem_{type}"],
                sprites[$"miniJackpotItemEmpty_{type}"],
                i < jackpot.currentItems
            );
            _items.Add(item);
        }
        Services.PopulateGoods(_goodsContainer, jackpot.goods, eGoodsPrize.miniJackpot);
        Anim.KeepsState = true;
    }

    public void SetToOutOfScreen() => Anim.Play("OutOfScreen");

    public void Entrance() => Anim.Play("Entrance");

    /// <summary>Shows that a gem is on its way.</summary>
    public void WaitingForCollection() => Anim.Play("Waiting");

    public void TransitionToIdle() => Anim.Play("Idle");

    /// <summary>Lights the places of new gems. The first gem, the last one and those between have different animations.</summary>
    public IEnumerator OnMiniJackpotChangedRoutine(int gems)
    {
        // Kept from before the loop, which raises _shown, because the choice of animation depends
        // on it.
        var (before, all) = (_shown, _jackpot.totalItems);
        // Gems beyond the last place are ignored: with 3 of 5 lit, 4 new gems light places 3 and 4
        // and the loop stops.
        for (; gems > 0 && _shown < all; gems--)
            _items[_shown++].TurnOn();
        // With 5 places, a count before of 0 plays Left, 4 plays Right, and 1 to 3 play Center.
        yield return Anim.PlaySingleState(
            before == 0 ? "CollectionLeft"
            : before == all - 1 ? "CollectionRight"
            : "CollectionCenter"
        );
    }

    /// <summary>Called when the jackpot is full: it moves to the middle of the lounge, pays its prize, and falls.</summary>
    public IEnumerator OnMiniJackpotAward(QuillmarGoodsList awardedGoods, Node center, double moveToCenterDuration)
    {
        // Lifts the jackpot over its neighbours while it moves; the last step takes this back.
        Node.SortingOrder = 1;
        // Replaces the goods that Init has shown with those really awarded, which Deliver then
        // takes from the same container.
        Services.PopulateGoods(_goodsContainer, awardedGoods, eGoodsPrize.miniJackpot);
        Anim.Play("MoveToForground");
        yield return _container.Tween().MoveWorld(center.WorldPosition, moveToCenterDuration, Ease.InOutCubic);
        Services.PlaySound("minijackpot completion goods presentation");
        yield return Wait.Seconds(PresentationTime);
        yield return _picker.Deliver(_goodsContainer, awardedGoods);
        Services.PlaySound("minijackpot completion fall");
        yield return Anim.PlaySingleState("ExitAfterCollection");
        // The move has left the container in the middle of the lounge. It returns to its place
        // here, so that the next entrance starts from the row.
        _container.Position = default;
        (_container.Rotation, _container.Scale) = (0, new(1, 1));
        Node.SortingOrder = null;
    }
}
