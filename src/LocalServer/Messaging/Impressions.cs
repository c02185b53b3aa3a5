using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>
/// Notes which messages players have seen. Clients report that without a login, so each report carries a seal that came with the
/// message.
/// </summary>
internal sealed class Impressions(Store store)
{
    public const string Address = "/impressions";

    private const int LongestRecord = 4096;

    // The key of the seals. It is new with each start of the server, so older reports are ignored, and the player sees those
    // messages once more.
    private readonly byte[] _key = RandomNumberGenerator.GetBytes(32);

    public static bool HasSeen(Transaction work, long player, string message) =>
        work.FindKey(Name(player, message)) is not null;

    public void Map(WebApplication host) => host.MapPost(Address, TakeAsync);

    /// <summary>Makes a client report when it has shown a popup.</summary>
    public void AskFor(JsonObject popup, string message, long player)
    {
        popup["trg"] = new JsonObject { ["iEe"] = 1, ["cEe"] = 0 };
        popup["tDa"] = new JsonObject { ["player"] = player, ["seal"] = Seal(player, message) };
    }

    private async Task TakeAsync(HttpContext context)
    {
        try
        {
            var report = await JsonNode.ParseAsync(context.Request.Body);
            var record = JsonNode.Parse(Unpack((string?)report?["d"] ?? ""));
            var (player, message) = ((long?)record?["player"] ?? 0, (string?)record?["mDa"] ?? "");
            if ((string?)record?["seal"] == Seal(player, message))
                store.Do(work =>
                {
                    Tact.HasSpoken(work, player);
                    return work.AddKey(Name(player, message), 0);
                });
        }
        catch (Exception error)
            when (error is JsonException or FormatException or InvalidOperationException or InvalidDataException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
    }

    private static string Unpack(string packed)
    {
        using var gzip = new GZipStream(new MemoryStream(Convert.FromBase64String(packed)), CompressionMode.Decompress);
        var text = new byte[LongestRecord];
        return Encoding.UTF8.GetString(text, 0, gzip.ReadAtLeast(text, LongestRecord, throwOnEndOfStream: false));
    }

    private static string Name(long player, string message) => $"shown {message} to {player}";

    private string Seal(long player, string message) =>
        Convert.ToHexString(HMACSHA256.HashData(_key, Encoding.UTF8.GetBytes(Name(player, message))));
}
