namespace Kestrune.LocalServer;

/// <summary>The codes of messages that tell a client what went wrong.</summary>
public static class ServerError
{
    public const string Internal = "E1";
    public const string MessageFormat = "E2";
    public const string BadParams = "E3";
    public const string UnknownCommand = "E4";
    public const string NotLoggedIn = "E5";
    public const string BadFlow = "E6";
}
