/*
 * Answers requests for skins with a zip of the matching folder, which is packed in memory on the
 * first request and kept from then on, so later changes to the folder don't show until a restart.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text.RegularExpressions;
using Kestrune.Content;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Boards and dice that clients don't have themselves: an archive for each, under its name and version.</summary>
internal sealed partial class SkinBundles
{
    private readonly ConcurrentDictionary<string, byte[]> _archives = new();

    public Task SendAsync(HttpContext context)
    {
        // "board_12-3" gives "board_12"; a name that doesn't match gives an empty string.
        var name = Skins().Match((string)context.Request.RouteValues["skin"]!).Groups[1].Value;
        var folder = Path.Combine(ContentFolder.Path, "features", "skins", "later", name);
        // An empty name would leave the path at "later" itself, so the folder check alone isn't
        // enough.
        if (name == "" || !Directory.Exists(folder))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        // Simultaneous first requests may each pack the folder, but only one result is kept.
        var archive = _archives.GetOrAdd(name, _ => Pack(folder));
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

    [GeneratedRegex(@"^((?:board|coloreddice)_\d+)-\d+$")]
    private static partial Regex Skins();
}
