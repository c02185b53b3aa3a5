using System.Globalization;

namespace Kestrune.Client.Social;

/// <summary>A button that sends the player's invitation by one channel, such as mail.</summary>
public abstract class InviterBase : Component
{
    /// <summary>The channels whose buttons may be shown.</summary>
    public const MediaOptions INVITER_OPTIONS_SET =
        MediaOptions.Facebook
        | MediaOptions.Whatsapp
        | MediaOptions.Mail
        | MediaOptions.Twitter
        | MediaOptions.Sms
        | MediaOptions.Native
        | MediaOptions.Instagram;

    private string _user = "";

    /// <summary>Called when the player has clicked the button, before the invitation is sent.</summary>
    public Action? InviterClick { get; set; }

    public abstract MediaOptions option { get; }

    /// <summary>The name of the channel in the invite link.</summary>
    public abstract string ChannelName { get; }

    /// <summary>Whether the channel can be used on this machine.</summary>
    public virtual bool IsAppInstalled => true;

    public Button button => Node.Get<Button>()!;

    protected static SocialParams Pages => Bg.initParams.social;

    protected string title { get; private set; } = "";

    private string _body = "";

    /// <param name="user">The code that the invited friend enters to find the player.</param>
    /// <param name="title">The subject of the message.</param>
    /// <param name="body">The text of the message; {0} is replaced by the channel, {1} by the player's code.</param>
    public void Init(string user, string title, string body)
    {
        (_user, this.title, _body) = (user, title, body);
        Node.Active = (option & INVITER_OPTIONS_SET) != 0;
        button.Interactable = IsAppInstalled;
    }

    public void OnClick()
    {
        InviterClick?.Invoke();
        Send(BuildInviterBody());
    }

    public string BuildInviterBody() => string.Format(CultureInfo.InvariantCulture, _body, ChannelName, _user);

    protected abstract void Send(string body);
}
