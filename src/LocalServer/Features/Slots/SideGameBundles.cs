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
    private readonly Lazy<byte[]> _slots = new(() =>
        Pack(Path.Combine(ContentFolder.Path, "features", "slots", "machine"))
    );

    public Task SendAsync(HttpContext context)
    {
        if (!Slots().IsMatch((string)context.Request.RouteValues["bundle"]!))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        context.Response.ContentType = "application/zip";
        context.Response.ContentLength = _slots.Value.Length;
        return context.Response.Body.WriteAsync(_slots.Value).AsTask();
    }

    private static byte[] Pack(string folder)
    {
        using var archive = new MemoryStream();
        ZipFile.CreateFromDirectory(folder, archive);
        return archive.ToArray();
    }

    [GeneratedRegex(@"^\d+_Slots3_0_\d+$")]
    private static partial Regex Slots();
}
