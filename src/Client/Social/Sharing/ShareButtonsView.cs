namespace Kestrune.Client.Social;

/// <summary>
/// A row of buttons that all send the same invitation, each by its channel. Channels that can't be used on this machine aren't
/// shown.
/// </summary>
public sealed class ShareButtonsView : BgViewBehaviour
{
    private const float Widest = 132;
    private const float Gap = 12;

    /// <summary>The text for people who aren't the player's friends yet. They need at least the code.</summary>
    private const string ForNewFriends = "share content body";

    private string _subject = "share content subject";
    private string _body = ForNewFriends;

    /// <summary>Called when the player has clicked the button of a channel.</summary>
    public Action<InviterBase>? onInviteClicked { get; set; }

    public bool haveButtonsToDisplay { get; private set; }

    /// <param name="subject">The key of the message's subject.</param>
    /// <param name="body">The key of the message's text; the link follows if there is one.</param>
    public void SetModel(string subject, string body)
    {
        (_subject, _body) = (subject, body);
        UpdateView();
    }

    public void UpdateView()
    {
        RemoveListeners();
        haveButtonsToDisplay = false;
        var text = Bg.M.text;
        foreach (var channel in Node.FindAll<InviterBase>(includeInactive: true))
        {
            var link = ResolveInviteLink(channel.ChannelName);
            if (link == "" && _body == ForNewFriends)
                link = "{1}";
            channel.Init(
                Bg.M.playWithFriends.inviteCode,
                text.GetText(_subject),
                $"{text.GetText(_body)}\n{link}".TrimEnd()
            );
            channel.Node.Active &= channel.button.Interactable;
            if (!channel.Node.Active)
                continue;
            haveButtonsToDisplay = true;
            listeners.Add(channel.button.OnClick, () => OnInvite(channel));
        }
        FitIn(Node.FindAll<InviterBase>());
    }

    /// <summary>
    /// The address in the player's invitation: a page that tells friends how to find the player. The server's settings may name
    /// another page. Empty while the address leads to this machine, where friends can't come.
    /// </summary>
    /// <param name="channel">The channel by which the invitation is sent.</param>
    public static string ResolveInviteLink(string channel)
    {
        var usual = Bg.initParams.social.inviteUrl + "?pid=Viral&c={0}&af_sub1={1}";
        var link = LocalDataController.Instance?.GetSetting("InviteLink", usual) ?? usual;
        if (Uri.TryCreate(link, UriKind.Absolute, out var address) && address.IsLoopback)
            return "";
        return link.Replace("{0}", channel).Replace("{1}", Bg.M.playWithFriends.inviteCode);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    private void FitIn(List<InviterBase> shown)
    {
        var room = (Node.Width + Gap) / Math.Max(1, shown.Count) - Gap;
        shown.ForEach(channel => channel.Node.Width = Math.Min(Widest, room));
    }

    private void OnInvite(InviterBase channel)
    {
        channel.OnClick();
        onInviteClicked?.Invoke(channel);
    }
}
