using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Serves what clients and browsers read: configuration, texts, pictures, bundles and pages.</summary>
/// <param name="config">The configuration with which every client starts.</param>
/// <param name="options">The server's options. Only visitors from this machine are told where accounts and log are kept.</param>
internal sealed class ContentPages(ConfigDocument config, Pictures pictures, ServerOptions options)
{
    public void Map(WebApplication host)
    {
        host.MapGet("/config.xml", config.SendAsync);
        host.MapGet("/consts.json", () => Results.Stream(EmbeddedFile.Open("consts.json"), "application/json"));
        host.MapGet("/app_assets/lang/{version}/textmap_{iso}.xml", SendTexts);
        MapPage("/privacy", (texts, _) => Pages.Privacy(texts));
        MapPage("/support", Support);
        host.MapPost("/support", TakeWords);
        MapPage("/support/home", (texts, _) => Pages.Help(texts));
        MapPage(
            "/invite",
            (texts, context) => Pages.Invitation(texts, $"{context.Request.Host}", context.Request.Query["af_sub1"])
        );
        MapPage(
            "/support_m.html",
            (texts, context) => Pages.Leave(texts, IsHere(context) ? Path.GetFullPath(options.DataFolder) : null)
        );
        host.MapGet("/platform/orvel_assets/miniGames/{bundle}", Bundles.SideGames.SendAsync);
        host.MapGet("/platform/orvel_assets/bundles/{platform}/rollDice/{bundle}", Bundles.Skins.SendAsync);
        host.MapGet("/platform/orvel_assets/bundles/{platform}/boards/{format}/{bundle}", Bundles.Skins.SendAsync);
        host.MapGet("/{**picture}", SendPicture);

        void MapPage(string address, Func<PageTexts, HttpContext, Page> write) =>
            host.MapGet(address, context => write(PageTexts.For(context), context).SendAsync(context));
    }

    private Page Support(PageTexts texts, HttpContext context) =>
        Pages.Support(texts, IsHere(context), options.LogFile);

    /// <summary>Writes to the log what a player has written on the page for support.</summary>
    private async Task TakeWords(HttpContext context)
    {
        // A line break could fake an entry of the log, and other control characters could change the console that shows it.
        var letters = (await Page.ReadFieldAsync(context, Pages.Words))
            .ReplaceLineEndings(" ")
            .Where(letter => !char.IsControl(letter))
            .Take(Pages.MostLetters);
        var words = string.Concat(letters).Trim();
        var texts = PageTexts.For(context);
        if (words == "")
        {
            await Support(texts, context).SendAsync(context);
            return;
        }
        _ = long.TryParse(context.Request.Query["uid"], out var player);
        options.Log($"Player {player} has written: {words}");
        await Pages.Thanks(texts, IsHere(context)).SendAsync(context);
    }

    /// <summary>Whether the visitor is at the machine on which the server runs.</summary>
    private static bool IsHere(HttpContext context) =>
        context.Connection.RemoteIpAddress is { } visitor && visitor.Equals(context.Connection.LocalIpAddress);

    private static Task SendTexts(HttpContext context)
    {
        if (TextMaps.Find(Asked(context, "iso")) is not { } texts)
            return Refuse(context);
        context.Response.ContentType = "text/xml; charset=utf-8";
        return context.Response.WriteAsync($"{texts}");
    }

    private Task SendPicture(HttpContext context)
    {
        if (pictures.Find(Asked(context, "picture")) is not { } file)
            return Refuse(context);
        context.Response.ContentType = "image/webp";
        return context.Response.SendFileAsync(file);
    }

    private static string Asked(HttpContext context, string part) => (string?)context.Request.RouteValues[part] ?? "";

    private static Task Refuse(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
