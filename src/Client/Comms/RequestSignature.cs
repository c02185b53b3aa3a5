using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Client.Comms;

/// <summary>Signs what is posted to the services, with a word that only they and the client's settings know.</summary>
public static class RequestSignature
{
    /// <param name="requestJson">The text exactly as it is sent.</param>
    /// <param name="timeStamp">Milliseconds since 1970, sent beside it.</param>
    public static string Create(string requestJson, long timeStamp) =>
        Convert.ToBase64String(
            SHA1.HashData(Encoding.UTF8.GetBytes($"{requestJson}{Bg.M.comms.url.signingSalt}{timeStamp}"))
        );
}
