namespace Kestrune.Client.Comms;

/// <summary>Signs what is posted to the services, with the word of the client's settings.</summary>
public static class RequestSignature
{
    /// <param name="requestJson">The text exactly as it is sent.</param>
    /// <param name="timeStamp">Milliseconds since 1970, sent beside it.</param>
    public static string Create(string requestJson, long timeStamp) =>
        RequestDigest.Create(requestJson, Bg.M.comms.url.signingSalt, timeStamp);
}
