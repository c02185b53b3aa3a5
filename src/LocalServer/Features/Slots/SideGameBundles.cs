using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text.RegularExpressions;
using Kestrune.Content;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The content of side games, which clients fetch when a game is first opened: an archive for each, under its platform, name, machine
/// and version. The client says which version it wants, and keeps it.
/// </summary>
internal sealed partial class SideGameBundles
{
    /// <summary>By the names of the games.</summary>
    private readonly ConcurrentDictionary<string, byte[]> _archives = new();

    public Task SendAsync(HttpContext context)
    {
        var name = Slots().Match((string)context.Request.RouteValues["bundle"]!);
        if (!name.Success)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        var archive = _archives.GetOrAdd(
            name.Groups[1].Value,
            game => Pack(Path.Combine(ContentFolder.Path, "features", "slots", "machines", game))
        );
        context.Response.ContentType = "application/zip";
        context.Response.ContentLength = archive.Length;
        return context.Response.Body.WriteAsync(archive).AsTask();
    }

    private static byte[] Pack(string folder)
    {
        using var archive = new MemoryStream();
        ZipFile.CreateFromDirectory(folder, archive);
        return archive.ToArray();
    }

    [GeneratedRegex(@"^\d+_(Slots3|Slots5)_0_\d+$")]
    private static partial Regex Slots();
}
