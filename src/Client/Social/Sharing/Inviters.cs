namespace Kestrune.Client.Social;

/// <summary>Copies the invitation, to be pasted wherever the player talks to friends.</summary>
public sealed class NativeInviter : InviterBase
{
    public override MediaOptions option => MediaOptions.Native;

    public override string ChannelName => "native";

    protected override void Send(string body) => Scene.System<Clipboard>().Text = body;
}

/// <summary>Begins a mail with the invitation in the player's mail program.</summary>
public sealed class MailInviter : InviterBase
{
    public override MediaOptions option => MediaOptions.Mail;

    public override string ChannelName => "mail";

    protected override void Send(string body) => Browser.WriteMail(title, body);
}

/// <summary>Begins a short message with the invitation, if this machine has a program for them.</summary>
public sealed class SmsInviter : InviterBase
{
    private const string Scheme = "sms";

    public override MediaOptions option => MediaOptions.Sms;

    public override string ChannelName => "sms";

    public override bool IsAppInstalled => Browser.HasProgramFor(Scheme);

    protected override void Send(string body) => Browser.OpenProgram($"{Scheme}:?body={Uri.EscapeDataString(body)}");
}

/// <summary>Begins a message with the invitation in the player's WhatsApp program.</summary>
public sealed class WhatsAppInviter : InviterBase
{
    private const string Scheme = "whatsapp";

    public override MediaOptions option => MediaOptions.Whatsapp;

    public override string ChannelName => "whatsapp";

    public override bool IsAppInstalled => Browser.HasProgramFor(Scheme);

    protected override void Send(string body) =>
        Browser.OpenProgram($"{Scheme}://send?text={Uri.EscapeDataString(body)}");
}

/// <summary>Begins a post with the invitation in the browser.</summary>
public sealed class TwitterInviter : InviterBase
{
    public override MediaOptions option => MediaOptions.Twitter;

    public override string ChannelName => "twitter";

    public override bool IsAppInstalled => Pages.twitterUrl != "";

    protected override void Send(string body) =>
        Browser.Open($"{Pages.twitterUrl}/intent/tweet?text={Uri.EscapeDataString(body)}");
}

/// <summary>Begins a mail with the invitation in the browser. This channel isn't offered, so nobody sees the button now.</summary>
public sealed class GMailInviter : InviterBase
{
    public override MediaOptions option => MediaOptions.GMail;

    public override string ChannelName => "gmail";

    public override bool IsAppInstalled => false;

    protected override void Send(string body) =>
        Browser.Open(
            $"{Pages.gmailUrl}/mail/u/0/?view=cm&fs=1&su={Uri.EscapeDataString(title)}"
                + $"&body={Uri.EscapeDataString(body)}&tf=1"
        );
}
