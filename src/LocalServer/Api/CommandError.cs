namespace Kestrune.LocalServer;

/// <summary>Why a signed command wasn't carried out, numbered as clients know it.</summary>
public enum CommandError
{
    NoPlan = 1,
    UnknownAction = 2,
    Unpaid = 3,
    WrongMoment = 4,
    Internal = 5,

    /// <summary>The player isn't here, or has come again from elsewhere.</summary>
    NotLoggedIn = 801,

    /// <summary>Somebody else has written it, or it was changed on its way.</summary>
    WrongSignature = 804,
}
