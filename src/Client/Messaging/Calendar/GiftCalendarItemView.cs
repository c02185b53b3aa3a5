/*
 * Shows one day of the calendar and plays the collecting of its gift. Init must come first, since
 * it supplies the day, the goods and the popup that the other members read. A click goes to the
 * popup, which runs the message's action; claimed goods come back through the popup's CollectGoods
 * to the coroutine here. Which days are collected is kept in local data, so it outlasts the view.
 */
using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>A day of the gift calendar.</summary>
public sealed class GiftCalendarItemView : BgViewBehaviour
{
    private const string ANIMATION_NAME_COLLECT = "collect";
    private const string ANIMATION_NAME_COLLECTED = "collected";
    private const string ANIMATION_NAME_UNCOLLECTED = "uncollected";
    private const string ANIMATION_NAME_ALREADY_COLLECTED = "already_collected";
    private const string ANIMATION_LOCKED = "locked";

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Picture _bg = null!;

    [FromView]
    private readonly TextField _btnText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _today = null!;

    private IMSInteractionZone _iZone = null!;
    private GiftCalendarPopup _parent = null!;
    private QuillmarGoodsList _goods = new();
    private int _day;

    /// <summary>Whether the day is just showing how its gift is collected.</summary>
    public bool isCollecting { get; private set; }

    /// <summary>
    /// A day whose message holds no goods counts as collected even when nothing was saved for it.
    /// </summary>
    public bool IsCollected => IsCollectedOn(_day) || _goods.Goods.Count == 0;

    /// <summary>
    /// Days count from 1: when the present day is 3, days 1 to 3 can be taken and day 4 is locked.
    /// </summary>
    public bool IsLocked => _day > GiftCalendarPopup.currentDay;

    /// <summary>Whether the player has had the gift of a day in the present calendar.</summary>
    public static bool IsCollectedOn(int day) => Bg.M.localData.LoadBool(SaveKey(day));

    public void Init(IMSInteractionZone iZone, Sprite sprite, int day, GiftCalendarPopup parent)
    {
        (_iZone, _day, _parent) = (iZone, day, parent);
        // Must precede UpdateView, because IsCollected looks at the goods.
        _goods = IMSModelParser.ParseCashierItem(iZone, 0).GoodsList;
        _bg.Sprite = sprite;
        _btnText.SetTextMapping("calendar day txt", day);
        Bg.C.goods.PopulateGoods(_goodsContainer, _goods, new PickerMinijackpotGoodsTemplates());
        UpdateView();
    }

    /// <summary>Marks the day as collected, and lets its goods fly.</summary>
    public IEnumerator CollectGoods(QuillmarGoodsList goods)
    {
        // The popup reads this flag when the action is done: while it is true, clicks stay blocked
        // until this coroutine ends.
        isCollecting = true;
        // Saved before the first yield, so the day stays collected if the animation is cut short.
        Bg.M.localData.SaveBool(SaveKey(_day), true);
        _btn.Interactable = _today.Active = false;
        if (goods.Goods.Count > 0)
            yield return Bg.C.goods.DeliverGoods(_goodsContainer, goods);
        yield return animator.PlayOnce(
            goods.Goods.Count > 0 ? ANIMATION_NAME_COLLECT : ANIMATION_NAME_ALREADY_COLLECTED
        );
        isCollecting = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, () => _parent.OnItemClicked(this, _iZone));
    }

    private Animator animator => Node.Get<Animator>()!;

    /// <summary>
    /// The start date and user id keep calendars and players apart, so a new calendar starts with
    /// nothing collected.
    /// </summary>
    private static string SaveKey(int day) => $"GC_{Bg.M.lobby.GiftsCalendarStartDate}_{Bg.M.player.user_id}_{day}";

    private void UpdateView()
    {
        _btn.Interactable = !IsCollected && !IsLocked;
        _today.Active = !IsCollected && _day == GiftCalendarPopup.currentDay;
        // Collected is tested before locked, so a future day without goods looks collected.
        animator.Play(
            IsCollected ? ANIMATION_NAME_COLLECTED
            : IsLocked ? ANIMATION_LOCKED
            : ANIMATION_NAME_UNCOLLECTED
        );
    }
}
