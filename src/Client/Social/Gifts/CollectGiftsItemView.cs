/*
 * Fills a list row from one gift and hands the click on its button back to the CollectGiftsView
 * that shows the list. The click handler reads the gift and view at the click, so a row that is
 * filled again collects its latest gift.
 */
namespace Kestrune.Client.Social;

/// <summary>A row with a gift of a friend, and the button that collects all gifts of that friend.</summary>
public sealed class CollectGiftsItemView : BgViewBehaviour
{
    private const string Anonymous = "Anonymous Player";

    [FromView]
    private readonly AvatarView _friendPicture = null!;

    [FromView]
    private readonly TextField _friendName = null!,
        _rewardText = null!,
        _giftAmt = null!;

    [FromView]
    private readonly Button _collectBtn = null!;

    private RequestModel? _gift;
    private CollectGiftsView? _view;

    public void SetModel(RequestModel gift, CollectGiftsView view)
    {
        (_gift, _view) = (gift, view);
        // A sender who isn't in the friends list has no known avatar, so null is passed for it.
        _friendPicture.SetModel(gift.fromId, Bg.M.gifts.FindFriend(gift.fromId)?.GetAvatarId());
        if (string.IsNullOrWhiteSpace(gift.fromName))
            _friendName.SetTextMapping(Anonymous);
        else
            _friendName.SetName(gift.fromName);
        _rewardText.SetTextMapping("sent you a gift");
        _giftAmt.text = Currency.Long(Bg.M.bonus.giftAmount);
        _collectBtn.SetTextMapping("collect gift button");
        // A gift that was asked for but not yet removed keeps its button off, even when the row is
        // filled again.
        _collectBtn.Interactable = !view.IsAsked(gift);
    }

    protected override void Init()
    {
        base.Init();
        _collectBtn.OnClick.Add(() => _view!.Collect(_gift!));
    }
}
