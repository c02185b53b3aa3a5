namespace Kestrune.Client.Social;

/// <summary>The ways on which an invitation can go out.</summary>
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
