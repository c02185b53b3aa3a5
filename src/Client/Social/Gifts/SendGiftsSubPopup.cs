namespace Kestrune.Client.Social;

/// <summary>A short message about gifts, over the page from which they are sent.</summary>
public sealed class SendGiftsSubPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _titleText = null!,
        _bodyText = null!;

    /// <param name="title">The title, which may be empty.</param>
    /// <param name="text">The text itself, not a key.</param>
    /// <param name="parent">The page from which gifts are sent.</param>
    public static SendGiftsSubPopup Create(string title, string text, Node parent)
    {
        var popup = Bg.assets.templates.sendGiftsSub.Instantiate<SendGiftsSubPopup>(parent);
        popup._titleText.text = title;
        popup._titleText.Node.Active = title != "";
        popup._bodyText.text = text;
        return popup;
    }
}
