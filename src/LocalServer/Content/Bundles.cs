using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text.RegularExpressions;
using Kestrune.Content;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Content that clients fetch when they first need it, and then keep: an archive for each folder.</summary>
/// <param name="place">The path below <c>content/features</c> of the folders that are packed.</param>
/// <param name="names">The names that clients can ask for; the first group of the expression is the folder.</param>
internal sealed partial class Bundles(string place, Regex names)
{
    private readonly ConcurrentDictionary<string, byte[]> _archives = new();

    /// <summary>
    /// The archives of side games. Their names consist of the platform, the game, its machine and the version.
    /// </summary>
    public static Bundles SideGames { get; } = new("slots/machines", SideGame());

    /// <summary>The archives of boards and dice that aren't built into clients, by name and version.</summary>
    public static Bundles Skins { get; } = new("skins/later", Skin());

    public Task SendAsync(HttpContext context)
    {
        var name = names.Match((string)context.Request.RouteValues["bundle"]!).Groups[1].Value;
        var folder = Path.Combine(ContentFolder.Path, "features", place, name);
        if (name == "" || !Directory.Exists(folder))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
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

    [GeneratedRegex(@"^\d+_(Slots3|Slots5)_0_\d+$")]
    private static partial Regex SideGame();

    [GeneratedRegex(@"^((?:board|coloreddice)_\d+)-\d+$")]
    private static partial Regex Skin();
}
