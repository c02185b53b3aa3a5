namespace Kestrune.LocalServer;

/// <summary>The reasons for which a player's command over HTTP is refused, numbered as clients know them.</summary>
public enum CommandError
{
    NoPlan = 1,
    UnknownAction = 2,
    Unpaid = 3,
    WrongMoment = 4,
    Internal = 5,

    /// <summary>The player isn't logged in, or has logged in again from elsewhere.</summary>
    NotLoggedIn = 801,

    /// <summary>The command's signature is missing or wrong, or its time is off by more than a day.</summary>
    WrongSignature = 804,
}
