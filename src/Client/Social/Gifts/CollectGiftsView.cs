/*
 * Lists the gifts in GiftsModel.requests and asks the server to pay out one or all of them.
 * Collect notes the senders in _asked, which keeps their buttons off until the gifts are gone from
 * the model. Changes in the model come back through onRequestsChanged to Refresh. OnAdded draws
 * the gifts that are already known and then asks the server for the latest.
 */
namespace Kestrune.Client.Social;

/// <summary>The gifts of friends that the player can collect.</summary>
public sealed class CollectGiftsView : BgViewBehaviour
{
    [FromView]
    private readonly Node _giftsContainer = null!,
        _comeBackLaterContainer = null!;

    [FromView]
    private readonly ResizableListAdapter _list = null!;

    [FromView]
    private readonly Button _inviteBtn = null!,
        _collectAllBtn = null!;

    [FromView]
    private readonly TextField _comeBackLaterTxt1 = null!,
        _comeBackLaterTxt2 = null!;

    /// <summary>The ids of friends whose gifts the player is collecting.</summary>
    private readonly HashSet<string> _asked = [];

    private static GiftsModel model => Bg.M.gifts;

    public void Refresh()
    {
        // Forgets senders whose gifts are gone, so that a later gift of theirs can be collected.
        // If a and b were asked for and gifts of b and c remain, only b is kept.
        _asked.IntersectWith(model.requests.Select(gift => gift.fromId!));
        var hasGifts = model.requests.Count > 0;
        _giftsContainer.Active = hasGifts;
        _comeBackLaterContainer.Active = !hasGifts;
        _list.SafeResetItems(model.requests.Count, keepPlace: true);
        // With no gifts at all this is false too, so the button is also off for an empty list.
        _collectAllBtn.Interactable = model.requests.Exists(gift => !IsAsked(gift));
    }

    public bool IsAsked(RequestModel gift) => _asked.Contains(gift.fromId!);

    public void Collect(RequestModel gift) => Collect([gift]);

    protected override void Init()
    {
        base.Init();
        _list.list.ItemAt = index => model.requests[index].fromId;
        _list.SetOnModelViewChange(
            (row, index) => row.Get<CollectGiftsItemView>()!.SetModel(model.requests[index], this)
        );
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Gifts that were asked for when the view was last open, and are still listed, can be
        // collected again.
        _asked.Clear();
        _inviteBtn.SetTextMapping("CollectGiftsView InviteBtn");
        _collectAllBtn.SetTextMapping("CollectGiftsView CollectAll");
        _comeBackLaterTxt1.SetTextMapping("collectgiftscontainercomebacklater1");
        _comeBackLaterTxt2.SetTextMapping("collectgiftscontainercomebacklater2");
        listeners.Add(_inviteBtn.OnClick, () => Node.FindAbove<SocialPopup>()?.SwitchTab(SocialPopup.Tab.Invite));
        listeners.Add(_collectAllBtn.OnClick, () => Collect(model.requests.FindAll(gift => !IsAsked(gift))));
        listeners.Add(model, nameof(GiftsModel.onRequestsChanged), Refresh);
        Refresh();
        Bg.C.gifts.SendGetUserGifts();
    }

    private void Collect(List<RequestModel> gifts)
    {
        // Must come before Refresh, which reads _asked to switch the buttons off.
        _asked.UnionWith(gifts.Select(gift => gift.fromId!));
        Bg.C.sound.PlaySfx("ACCEPT_GIFT");
        Refresh();
        Bg.C.gifts.CollectGifts(gifts);
    }
}
