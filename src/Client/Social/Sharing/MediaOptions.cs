namespace Kestrune.Client.Social;

/// <summary>Channels for invitations. Some of them have no button in the game.</summary>
[Flags]
public enum MediaOptions
{
    None = 0,
    Facebook = 1,
    Whatsapp = 2,
    Messenger = 4,
    Mail = 8,
    Twitter = 16,
    Sms = 32,
    Native = 64,
    GMail = 128,
    Instagram = 256,
}
