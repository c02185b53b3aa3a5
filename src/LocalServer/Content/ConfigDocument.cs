using System.Xml.Linq;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;

namespace Kestrune.LocalServer;

/// <summary>The configuration with which every client starts: where the game server is, and what is switched on.</summary>
/// <param name="purse">The coins that a player who has lost everything gets again.</param>
internal sealed class ConfigDocument(ServerOptions options, Func<int> gamePort, MessagePlan plan, long purse)
{
    private const int SecondsOfDay = 24 * 60 * 60;

    private readonly XElement _template = Load();

    public Task SendAsync(HttpContext context)
    {
        context.Response.ContentType = "text/xml; charset=utf-8";
        context.Response.Headers.CacheControl = "no-cache";
        return context.Response.WriteAsync(Build(context));
    }

    private string Build(HttpContext context)
    {
        var document = new XElement(_template);
        document.AddFirst(
            // Without a country here, clients keep the one for which their own machine is set up.
            Element("client", ("ip", context.Connection.RemoteIpAddress?.ToString() ?? "")),
            Element("signIn", ("sts", options.CanSignIn ? 1 : 0)),
            Element("pvf", ("sts", options.CanFriendsCome ? 1 : 0)),
            Element("newPurse", ("value", purse)),
            new XElement(
                "serverList",
                Element(
                    "server",
                    ("id", 1),
                    // Clients on other machines find the server only under the name by which they have reached it.
                    ("host", context.Request.Host.Host.Trim('[', ']')),
                    ("port", gamePort()),
                    // Clients that use a web socket reach the game on the same port as this document.
                    ("wsPort", new Uri(context.Request.GetEncodedUrl()).Port)
                )
            ),
            Element(
                "impressionUrl",
                ("url", $"{context.Request.Scheme}://{context.Request.Host}{Impressions.Address}")
            ),
            new XElement(
                "cacheVersions",
                Element("cacheVersion", ("assetName", "langFolder"), ("ver", TextMaps.Version))
            )
        );
        if (plan.CalendarStart(options.Time.GetUtcNow()) is { } start)
            document.Add(
                Element("giftsCalendar", ("startDate", start.ToUnixTimeSeconds()), ("graceDays", 0)),
                Element("QA_GiftsCalendarDayLengthInSeconds", ("value", SecondsOfDay))
            );
        return document.ToString();
    }

    private static XElement Element(string name, params IEnumerable<(string Name, object Value)> attributes) =>
        new(name, attributes.Select(attribute => new XAttribute(attribute.Name, attribute.Value)));

    private static XElement Load()
    {
        using var file = EmbeddedFile.Open("config.xml");
        return XDocument.Load(file).Root!;
    }
}
