using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>The commands that clients send over HTTP. Each reply stands under the name of its command.</summary>
public sealed class ApiTable(Sessions sessions, Action<string> log)
{
    private const int UnknownCommand = 1;
    private const int Failed = 2;

    private readonly Dictionary<string, Func<JsonObject, Session?, JsonObject>> _commands = [];

    /// <summary>The answer gets the request, and the player's connection when the request carries his login token.</summary>
    public void Add(string command, Func<JsonObject, Session?, JsonObject> answer) => _commands.Add(command, answer);

    public static JsonObject Success() => new() { ["sts"] = "S" };

    public static JsonObject Refusal(int error) => new() { ["sts"] = "F", ["eNr"] = error };

    /// <summary>What a command is answered, however it came.</summary>
    public JsonObject Answer(string command, JsonObject request, Session? session) =>
        _commands.TryGetValue(command, out var answer) ? answer(request, session) : Refusal(UnknownCommand);

    internal async Task AnswerAsync(HttpContext context)
    {
        // Some clients put a slash of their own before the command.
        var command = ((string)context.Request.RouteValues["command"]!).Trim('/');
        var name = command[(command.LastIndexOf('/') + 1)..];
        var reply = new JsonObject { [name] = await AnswerAsync(command, context.Request) };
        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(reply.ToJsonString());
    }

    private async Task<JsonObject> AnswerAsync(string command, HttpRequest request)
    {
        try
        {
            var body = await JsonNode.ParseAsync(request.Body) as JsonObject ?? [];
            return Answer(command, body, sessions.FindByToken(request.Headers["Auth-Token"].ToString()));
        }
        catch (Exception error)
        {
            log($"{command}: {error}");
            return Refusal(Failed);
        }
    }
}
