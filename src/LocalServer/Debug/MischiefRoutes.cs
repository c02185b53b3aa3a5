/*
 * Maps GET addresses to actions on one Mischief object, which keeps the state they change. A
 * shared handler refuses unknown tricks, runs the address's action and replies with the help text.
 */
using System.Globalization;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Kestrune.LocalServer;

/// <summary>Web addresses by which a developer makes the server fail on purpose, from a browser or a shell.</summary>
internal static class MischiefRoutes
{
    private static readonly string Help = $"""
        /debug/now/TRICK            plays a trick on everybody who is online
        /debug/instead/CODE/TRICK   plays it instead of answering a code, L1 for instance
        /debug/delay/SECONDS        holds back the answer to every message
        /debug/off                  all is well again

        Tricks: {string.Join(", ", Mischief.Names)}

        """;

    public static void Map(IEndpointRouteBuilder routes, Mischief mischief)
    {
        Add("/debug", _ => { });
        Add("/debug/now/{trick}", value => mischief.Play(value("trick")));
        Add("/debug/instead/{code}/{trick}", value => mischief.Instead[value("code")] = value("trick"));
        Add("/debug/delay/{seconds}", value => mischief.Delay = Seconds(value("seconds")));
        Add("/debug/off", _ => mischief.Stop());

        void Add(string address, Action<Func<string, string>> act) =>
            routes.MapGet(
                address,
                context =>
                {
                    // Addresses without a trick have no such route value and skip this check.
                    // Unknown names must stop here: Mischief looks tricks up by key and would
                    // throw, for Instead only when a player's message with that code arrives.
                    if (context.Request.RouteValues["trick"] is string trick && !Mischief.Names.Contains(trick))
                        return context.Response.WriteAsync($"There is no trick {trick}.\n\n{Help}");
                    // The value is never null as long as each action asks only for names in its
                    // own address.
                    act(name => (string)context.Request.RouteValues[name]!);
                    return context.Response.WriteAsync(Help);
                }
            );
    }

    /// <summary>
    /// Reads 0.5 as half a second under any system culture; text that isn't a number throws before
    /// Delay changes.
    /// </summary>
    private static TimeSpan Seconds(string text) =>
        TimeSpan.FromSeconds(double.Parse(text, CultureInfo.InvariantCulture));
}
