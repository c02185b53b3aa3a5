using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Wire;

/// <summary>
/// Signs the requests that are posted to the services, with a secret that only the services and the client's settings know.
/// </summary>
public static class RequestDigest
{
    /// <param name="json">The request's text, exactly as it is sent.</param>
    /// <param name="salt">The shared secret.</param>
    /// <param name="timeStamp">The milliseconds since 1970 that are sent along with the request.</param>
    public static string Create(string json, string salt, long timeStamp) =>
        Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes($"{json}{salt}{timeStamp}")));
}
