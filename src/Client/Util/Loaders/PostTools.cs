/*
 * Sends forms or JSON with one shared HTTP client. Both public methods only build the body, and
 * Post sends it in the background under a deadline for each request. Failures on the way reject
 * the returned promise.
 */
using System.Net;
using System.Net.Mime;
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Posts data to servers. The promises resolve when the server has accepted the data.</summary>
public static class PostTools
{
    private static readonly TimeSpan MostTime = TimeSpan.FromSeconds(30);

    private static readonly HttpClient Http = new(
        new HttpClientHandler { AutomaticDecompression = DecompressionMethods.GZip }
    )
    {
        // The client's own timeout is off, so that the token in Post alone sets the limit.
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = 10_000_000,
    };

    public static IPromise PostForm(string url, IReadOnlyDictionary<string, string> fields) =>
        Post(url, new FormUrlEncodedContent(fields));

    /// <summary>Posts JSON, and resolves with the server's answer.</summary>
    public static IPromise<string> PostJson(
        string url,
        string json,
        IReadOnlyDictionary<string, string>? headers = null
    ) => Post(url, new StringContent(json, Encoding.UTF8, MediaTypeNames.Application.Json), headers);

    private static IPromise<string> Post(
        string url,
        HttpContent content,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        // Taken before the work starts, so the deadline runs on the time source that is current at
        // the call.
        var time = Now.Source;
        return Errand.Run(async () =>
        {
            using var limit = new CancellationTokenSource(MostTime, time);
            using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = content };
            // Values are added without a check of their format, and a name that request headers
            // don't allow is skipped without an error.
            foreach (var (name, value) in headers ?? new Dictionary<string, string>())
                request.Headers.TryAddWithoutValidation(name, value);
            using var response = await Http.SendAsync(request, limit.Token);
            // A status outside 200 to 299 throws here, so its body never reaches the caller.
            return await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync(limit.Token);
        });
    }
}
