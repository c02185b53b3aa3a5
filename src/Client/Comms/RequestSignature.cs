namespace Kestrune.Client.Comms;

/// <summary>Signs requests to the services, with the secret in the client's settings.</summary>
public static class RequestSignature
{
    /// <param name="requestJson">The text of the request, exactly as it is sent.</param>
    /// <param name="timeStamp">The milliseconds since 1970 that are sent with the request.</param>
    public static string Create(string requestJson, long timeStamp) =>
        RequestDigest.Create(requestJson, Bg.M.comms.url.signingSalt, timeStamp);
}
