using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Util;

/// <summary>Sends to servers. A promise resolves when the server has accepted, and nothing is tried twice.</summary>
public static class PostTools
{
    private static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(30) };

    public static IPromise PostForm(string url, IReadOnlyDictionary<string, string> fields) =>
        Post(url, new FormUrlEncodedContent(fields));

    /// <summary>Gives the server's answer.</summary>
    public static IPromise<string> PostJson(string url, JsonObject body) => Post(url, JsonContent.Create(body));

    private static IPromise<string> Post(string url, HttpContent content) =>
        Task.Run(async () =>
            {
                using var response = await Http.PostAsync(url, content);
                return await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
            })
            .ToPromise();
}
