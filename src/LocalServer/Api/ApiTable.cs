using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Kestrune.Wire;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>The commands that clients send over HTTP. Each reply stands under the name of its command.</summary>
/// <param name="time">Tells how old a signature is.</param>
/// <param name="salt">The word that clients sign with.</param>
public sealed class ApiTable(Sessions sessions, Action<string> log, TimeProvider time, string salt = "")
{
    /// <summary>Stands in every reply to a command that was carried out.</summary>
    public const string Succeeded = "S";

    private const int UnknownCommand = 1;
    private const int Failed = 2;

    /// <summary>Who has listened can't use it for ever. Clocks of players may be in another time zone than they believe.</summary>
    private static readonly TimeSpan SignatureLasts = TimeSpan.FromDays(1);

    private readonly Dictionary<string, Func<JsonObject, Session?, JsonObject>> _commands = [];
    private readonly HashSet<string> _forPlayers = [];
    private readonly HashSet<string> _signed = [];
    private readonly ConditionalWeakTable<Session, Answered> _answered = [];

    internal IReadOnlyCollection<string> Commands => _commands.Keys;

    /// <summary>The answer gets the request, and the player's connection when the request carries his login token.</summary>
    public void Add(string command, Func<JsonObject, Session?, JsonObject> answer) => _commands.Add(command, answer);

    /// <summary>
    /// The same for a command that gives something: a client that hasn't heard the answer asks again by the same name (<c>rId</c>), and
    /// gets it once more.
    /// </summary>
    public void AddOnce(string command, Func<JsonObject, Session?, JsonObject> answer) =>
        Add(
            command,
            (request, session) =>
            {
                if (session == null || (string?)request["rId"] is not { } name)
                    return answer(request, session);
                if (_answered.TryGetValue(session, out var last) && last.Name == name)
                    return JsonNode.Parse(last.Reply)!.AsObject();
                var reply = answer(request, session);
                _answered.AddOrUpdate(session, new(name, reply.ToJsonString()));
                return reply;
            }
        );

    /// <summary>A command for a player who is logged in; the answer gets his id.</summary>
    public void AddForPlayer(string command, Func<JsonObject, long, JsonObject> answer)
    {
        _forPlayers.Add(command);
        Add(
            command,
            (request, session) =>
                session is { IsLoggedIn: true } ? answer(request, session.PlayerId) : Error(CommandError.NotLoggedIn)
        );
    }

    /// <summary>The same for a command that only a client can have written.</summary>
    public void AddSigned(string command, Func<JsonObject, long, JsonObject> answer)
    {
        _signed.Add(command);
        AddForPlayer(command, answer);
    }

    /// <param name="values">What is answered beside that.</param>
    public static JsonObject Success(params ReadOnlySpan<(string Name, JsonNode? Value)> values)
    {
        var reply = new JsonObject { ["sts"] = Succeeded };
        foreach (var (name, value) in values)
            reply[name] = value;
        return reply;
    }

    public static JsonObject Refusal(int error) => new() { ["sts"] = "F", ["eNr"] = error };

    /// <summary>The same for a command of a player who is logged in.</summary>
    public static JsonObject Error(CommandError error) => new() { ["sts"] = "E", ["eNr"] = (int)error };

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
        var token = request.Headers["Auth-Token"].ToString();
        try
        {
            using var reader = new StreamReader(request.Body);
            var text = await reader.ReadToEndAsync();
            if (_signed.Contains(command) && !IsSigned(text, request.Headers))
                return Error(CommandError.WrongSignature);
            var body = JsonNode.Parse(text) as JsonObject ?? [];
            return AnswerInTurn(command, body, token);
        }
        catch (Exception error) when (error is not BadHttpRequestException)
        {
            log($"{command}: {(IsBadValue(error) ? error.Message : error)}");
            // What a refusal means to the player, each view knows; that the server can save nothing, he hears at once.
            if (error is IOException)
                sessions.FindByToken(token)?.Send(ServerError.Internal);
            return _forPlayers.Contains(command) ? Error(CommandError.Internal) : Refusal(Failed);
        }
    }

    /// <summary>
    /// A player's commands wait for each other, and for his login and his deletion: a token may be an old one by then.
    /// </summary>
    private JsonObject AnswerInTurn(string command, JsonObject body, string token)
    {
        if (sessions.FindByToken(token) is not { } session)
            return Answer(command, body, session: null);
        lock (session.Gate)
            return Answer(command, body, sessions.FindByToken(token) == session ? session : null);
    }

    /// <summary>What clients write is none of the server's own failures.</summary>
    internal static bool IsBadValue(Exception error) =>
        error is FormatException or OverflowException || error.Source == "System.Text.Json";

    private bool IsSigned(string text, IHeaderDictionary headers) =>
        long.TryParse(headers["utp"], out var signedAt)
        && Math.Abs(time.GetUtcNow().ToUnixTimeMilliseconds() - signedAt) <= SignatureLasts.TotalMilliseconds
        && headers["Digest"] == RequestDigest.Create(text, salt, signedAt);

    private sealed record Answered(string Name, string Reply);
}
