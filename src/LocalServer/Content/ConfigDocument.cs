using System.Xml.Linq;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;

namespace Kestrune.LocalServer;

/// <summary>The document with which every client starts: where the game server is, and what is switched on.</summary>
internal sealed class ConfigDocument(ServerOptions options, Func<int> gamePort, MessagePlan plan)
{
    private const int SecondsOfDay = 24 * 60 * 60;

    private readonly XElement _template = Load();

    public Task SendAsync(HttpContext context)
    {
        context.Response.ContentType = "text/xml; charset=utf-8";
        context.Response.Headers.CacheControl = "no-cache";
        return context.Response.WriteAsync(Build(context));
    }

    // The game server is named as the client named this one, so that it is found from another machine too.
    private string Build(HttpContext context)
    {
        var document = new XElement(_template);
        document.AddFirst(
            new XElement(
                "client",
                new XAttribute("ip", context.Connection.RemoteIpAddress?.ToString() ?? ""),
                new XAttribute("country", options.Country)
            ),
            new XElement("signIn", new XAttribute("sts", options.CanSignIn ? 1 : 0)),
            new XElement(
                "serverList",
                new XElement(
                    "server",
                    new XAttribute("id", 1),
                    new XAttribute("host", context.Request.Host.Host.Trim('[', ']')),
                    new XAttribute("port", gamePort()),
                    // Players who come through the web find the game where they found this.
                    new XAttribute("wsPort", new Uri(context.Request.GetEncodedUrl()).Port)
                )
            ),
            new XElement(
                "impressionUrl",
                new XAttribute("url", $"{context.Request.Scheme}://{context.Request.Host}{Impressions.Address}")
            ),
            new XElement(
                "cacheVersions",
                new XElement(
                    "cacheVersion",
                    new XAttribute("assetName", "langFolder"),
                    new XAttribute("ver", TextMaps.Version)
                )
            )
        );
        if (plan.CalendarStart(options.Time.GetUtcNow()) is { } start)
            document.Add(
                new XElement(
                    "giftsCalendar",
                    new XAttribute("startDate", start.ToUnixTimeSeconds()),
                    new XAttribute("graceDays", 0)
                ),
                new XElement("QA_GiftsCalendarDayLengthInSeconds", new XAttribute("value", SecondsOfDay))
            );
        return document.ToString();
    }

    private static XElement Load()
    {
        using var file = EmbeddedFile.Open("config.xml");
        return XDocument.Load(file).Root!;
    }
}
