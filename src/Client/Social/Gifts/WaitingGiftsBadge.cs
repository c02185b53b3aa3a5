/*
 * Redraws the count at each onRequestsChanged and when added, so gifts that came earlier are
 * counted too; at zero the badge is made transparent.
 */
namespace Kestrune.Client.Social;

/// <summary>Shows the number of gifts that wait to be collected.</summary>
public sealed class WaitingGiftsBadge : BgViewBehaviour
{
    [FromView]
    private readonly Label _count = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.gifts, nameof(GiftsModel.onRequestsChanged), Show);
        Show();
    }

    private void Show()
    {
        var waiting = Bg.M.gifts.requests.Count;
        _count.Text = $"{waiting}";
        Node.Alpha = waiting > 0 ? 1 : 0;
    }
}
