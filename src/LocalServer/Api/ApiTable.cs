using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Kestrune.Wire;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>
/// The commands that clients send over HTTP. In the returned JSON, each reply stands under the name of its command.
/// </summary>
/// <param name="time">The clock that tells how old a signature is.</param>
/// <param name="salt">The secret word with which clients sign their commands.</param>
public sealed class ApiTable(Sessions sessions, Action<string> log, TimeProvider time, string salt = "")
{
    /// <summary>The status that tells a client that its command was carried out.</summary>
    public const string Succeeded = "S";

    private const int UnknownCommand = 1;
    private const int Failed = 2;

    /// <summary>
    /// How long a signature is valid, so that an intercepted one can't be used for ever. It is a whole day, since a player's
    /// clock may be set to a wrong time zone.
    /// </summary>
    private static readonly TimeSpan SignatureLasts = TimeSpan.FromDays(1);

    private readonly Dictionary<string, Func<JsonObject, Session?, JsonObject>> _commands = [];
    private readonly HashSet<string> _forPlayers = [];
    private readonly HashSet<string> _signed = [];

    /// <summary>The last reply to each player by the name of its command, for a client that has missed it.</summary>
    private readonly ConditionalWeakTable<Session, Dictionary<string, Answered>> _answered = [];

    internal IReadOnlyCollection<string> Commands => _commands.Keys;

    /// <summary>
    /// Adds a command. Its handler gets the request, and the player's connection, or null without a valid login token.
    /// </summary>
    public void Add(string command, Func<JsonObject, Session?, JsonObject> answer) => _commands.Add(command, answer);

    /// <summary>
    /// Adds a command that gives something: the last reply to each connection is kept, and a client that missed it gets it
    /// again by repeating the request with the same id (<c>rId</c>).
    /// </summary>
    public void AddOnce(string command, Func<JsonObject, Session?, JsonObject> answer) =>
        Add(
            command,
            (request, session) => AnswerOnce(command, (string?)request["rId"], session, () => answer(request, session))
        );

    /// <summary>Adds a command for players who are logged in; its handler gets the player's id.</summary>
    public void AddForPlayer(string command, Func<JsonObject, long, JsonObject> answer)
    {
        _forPlayers.Add(command);
        Add(
            command,
            (request, session) =>
                session is { IsLoggedIn: true } ? answer(request, session.PlayerId) : Error(CommandError.NotLoggedIn)
        );
    }

    /// <summary>
    /// Adds a command that must carry a client's signature. It is for players who are logged in, and its handler gets the
    /// player's id. A client that missed the reply gets it again by repeating the request with the same signature.
    /// </summary>
    public void AddSigned(string command, Func<JsonObject, long, JsonObject> answer)
    {
        _signed.Add(command);
        AddForPlayer(command, answer);
    }

    /// <param name="values">What the reply contains beside the status.</param>
    public static JsonObject Success(params ReadOnlySpan<(string Name, JsonNode? Value)> values)
    {
        var reply = new JsonObject { ["sts"] = Succeeded };
        foreach (var (name, value) in values)
            reply[name] = value;
        return reply;
    }

    public static JsonObject Refusal(int error) => new() { ["sts"] = "F", ["eNr"] = error };

    /// <summary>The reply that refuses a command for players who are logged in.</summary>
    public static JsonObject Error(CommandError error) => new() { ["sts"] = "E", ["eNr"] = (int)error };

    /// <summary>Carries out a command and returns its reply, without HTTP and its checks.</summary>
    public JsonObject Answer(string command, JsonObject request, Session? session) =>
        _commands.TryGetValue(command, out var answer) ? answer(request, session) : Refusal(UnknownCommand);

    internal async Task AnswerAsync(HttpContext context)
    {
        // Some clients put an additional slash before the command.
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
            var isSigned = _signed.Contains(command);
            if (isSigned && !IsSigned(text, request.Headers))
                return Error(CommandError.WrongSignature);
            var body = JsonNode.Parse(text) as JsonObject ?? [];
            return AnswerInTurn(command, body, token, isSigned ? $"{request.Headers["Digest"]}" : null);
        }
        catch (Exception error) when (error is not BadHttpRequestException)
        {
            log($"{command}: {(IsBadValue(error) ? error.Message : error)}");
            // A refusal is explained by the client's view; only when the server can't save anything, the player is told at once.
            if (error is IOException)
                sessions.FindByToken(token)?.Send(ServerError.Internal);
            return _forPlayers.Contains(command) ? Error(CommandError.Internal) : Refusal(Failed);
        }
    }

    /// <summary>
    /// Carries out a command while no other request of the player is answered. The token is checked again after the wait, since a
    /// login or a deletion may have made it invalid.
    /// </summary>
    /// <param name="signature">The request's signature; null for a command that needs none.</param>
    private JsonObject AnswerInTurn(string command, JsonObject body, string token, string? signature)
    {
        if (sessions.FindByToken(token) is not { } session)
            return Answer(command, body, session: null);
        lock (session.Gate)
        {
            var present = sessions.FindByToken(token) == session ? session : null;
            return AnswerOnce(command, signature, present, () => Answer(command, body, present));
        }
    }

    /// <summary>Carries out a request, or tells its reply again if it is the last one that was carried out.</summary>
    /// <param name="name">What tells the request from others of the same command; null if it is always carried out.</param>
    private JsonObject AnswerOnce(string command, string? name, Session? session, Func<JsonObject> answer)
    {
        if (session == null || name == null)
            return answer();
        var known = _answered.GetOrCreateValue(session);
        if (known.TryGetValue(command, out var last) && last.Name == name)
            return JsonNode.Parse(last.Reply)!.AsObject();
        var reply = answer();
        known[command] = new(name, reply.ToJsonString());
        return reply;
    }

    /// <summary>
    /// Whether an error is of a kind that bad values in requests cause, so that the log needs no more than its message.
    /// </summary>
    internal static bool IsBadValue(Exception error) =>
        error is FormatException or OverflowException || error.Source == "System.Text.Json";

    private bool IsSigned(string text, IHeaderDictionary headers) =>
        long.TryParse(headers["utp"], out var signedAt)
        && Math.Abs(time.GetUtcNow().ToUnixTimeMilliseconds() - signedAt) <= SignatureLasts.TotalMilliseconds
        && headers["Digest"] == RequestDigest.Create(text, salt, signedAt);

    private sealed record Answered(string Name, string Reply);
}
