namespace Kestrune.Client.Social;

/// <summary>Copies the invitation, to be put wherever the player talks to his friend.</summary>
public sealed class NativeInviter : InviterBase
{
    public override MediaOptions option => MediaOptions.Native;

    public override string ChannelName => "native";

    protected override void Send(string body) => Scene.System<Clipboard>().Text = body;
}

/// <summary>Begins a letter in the player's mail program.</summary>
public sealed class MailInviter : InviterBase
{
    public override MediaOptions option => MediaOptions.Mail;

    public override string ChannelName => "mail";

    protected override void Send(string body) => Browser.WriteMail(title, body);
}
