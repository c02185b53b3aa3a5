using System.Globalization;

namespace Kestrune.Client.Social;

/// <summary>A button that sends the player's invitation on one way.</summary>
public abstract class InviterBase : Component
{
    /// <summary>The ways that are offered at all.</summary>
    public const MediaOptions INVITER_OPTIONS_SET =
        MediaOptions.Facebook
        | MediaOptions.Whatsapp
        | MediaOptions.Mail
        | MediaOptions.Twitter
        | MediaOptions.Sms
        | MediaOptions.Native
        | MediaOptions.Instagram;

    private string _user = "";

    /// <summary>Raised at the start of every click.</summary>
    public Action? InviterClick { get; set; }

    public abstract MediaOptions option { get; }

    /// <summary>How the invite link names the way.</summary>
    public abstract string ChannelName { get; }

    /// <summary>Whether this machine has what it takes.</summary>
    public virtual bool IsAppInstalled => true;

    public Button button => Node.Get<Button>()!;

    protected static SocialParams Pages => Bg.initParams.social;

    protected string title { get; private set; } = "";

    private string _body = "";

    /// <param name="user">What the invited one enters to find the player.</param>
    /// <param name="title">What the message is about.</param>
    /// <param name="body">What it says; {0} is the way on which it goes, {1} the player.</param>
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
