using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Wire;

/// <summary>Signs what is posted to the services, with a word that only they and the client's settings know.</summary>
public static class RequestDigest
{
    /// <param name="json">The text exactly as it is sent.</param>
    /// <param name="salt">The word.</param>
    /// <param name="timeStamp">Milliseconds since 1970, sent beside it.</param>
    public static string Create(string json, string salt, long timeStamp) =>
        Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes($"{json}{salt}{timeStamp}")));
}
