namespace Kestrune.LocalServer;

/// <summary>The reason for which a signed command wasn't carried out, numbered as clients know it.</summary>
public enum CommandError
{
    NoPlan = 1,
    UnknownAction = 2,
    Unpaid = 3,
    WrongMoment = 4,
    Internal = 5,

    /// <summary>The player isn't logged in, or has logged in again from elsewhere.</summary>
    NotLoggedIn = 801,

    /// <summary>The command was written by somebody else, or changed on its way.</summary>
    WrongSignature = 804,
}
