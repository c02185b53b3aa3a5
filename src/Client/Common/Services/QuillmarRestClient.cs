using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>
/// Posts the commands of features to the game's services. The <see cref="Response"/> to a request tells whether a usable answer
/// came; the <see cref="ResponseDelegate"/> is told whether the service has accepted the command.
/// </summary>
public sealed class QuillmarRestClient : IDisposable
{
    public const int ERROR_DUPLICATE_LOGIN = 801;
    public const int ERROR_DUPLICATE_MESSAGE = 802;
    public const int ERROR_USER_BANNED = 803;
    public const int ERROR_MAINTENANCE = 5002;
    public const int ERROR_DUPLICATE_COMMAND = 10101;

    /// <summary>A token that keeps clients from sending requests.</summary>
    public const string INVALID_LOGIN_TOKEN = "INVALID_LOGIN_TOKEN";

    public const int DefaultRetryAmount = 1;

    private const string EMPTY_JSON_OBJECT = "{}";
    private const string TimedOut = "Request timeout";

    private static readonly HttpClient Http = new(new HttpClientHandler { UseCookies = false })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = 10_000_000,
    };

    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    private readonly RestSession _session = RestSession.Current;

    public QuillmarRestClient(string baseURL)
    {
        URL = baseURL;
        (connTimeoutSec, shortConnTimeoutSec) = (_session.defaultTimeoutSeconds, _session.defaultShortTimeoutSeconds);
        _session.OnGlobalTimeoutChange.Add(TakeTimeouts);
    }

    /// <summary>The token of the player; null before the login.</summary>
    public static string? LoginToken
    {
        get => RestSession.Current.LoginToken;
        set => RestSession.Current.LoginToken = value;
    }

    /// <summary>The secret with which requests are signed. The services have it, too.</summary>
    public static string dp
    {
        get => RestSession.Current.SigningSalt;
        set => RestSession.Current.SigningSalt = value;
    }

    /// <summary>The address of the service, without the name of a command.</summary>
    public string URL { get; private set; }

    public int connTimeoutSec { get; private set; }

    public int shortConnTimeoutSec { get; private set; }

    /// <summary>The time at which the last request began, in real seconds since the scene began.</summary>
    public double Last_communication { get; private set; }

    /// <summary>
    /// The commands whose failures are told only to their callers. For these commands, the client's own callbacks are called
    /// only when the player is banned or the server is being maintained.
    /// </summary>
    public HashSet<string> ErrorIgnoreCommands { get; } = [];

    public HashSet<string> LogIgnoreCommands { get; } = [];

    public HashSet<string> ShortTimeoutCommands { get; } = [];

    public Action? DuplicateLoginCallback { get; set; }

    public Action? BannedUserCallback { get; set; }

    public Action? MaintainanceProcedureCallback { get; set; }

    /// <summary>
    /// Called with the command, the HTTP status (0 without an answer) and the reason, when all attempts of a request have failed.
    /// </summary>
    public Action<string, long, string>? NetworkErrorCallback { get; set; }

    /// <summary>Keeps all clients from sending requests until there is another token.</summary>
    public static void InvalidateLoginToken() => LoginToken = INVALID_LOGIN_TOKEN;

    /// <summary>Sets the timeouts of all clients, also of those that exist already.</summary>
    public static void SetTimeoutDurationsGlobally(int defaultSeconds, int shortSeconds)
    {
        if (!AreTimeouts(defaultSeconds, shortSeconds))
            return;
        var session = RestSession.Current;
        (session.defaultTimeoutSeconds, session.defaultShortTimeoutSeconds) = (defaultSeconds, shortSeconds);
        session.OnGlobalTimeoutChange.Raise((defaultSeconds, shortSeconds));
    }

    public void SetTimeoutDurations(int defaultSeconds, int shortSeconds)
    {
        if (AreTimeouts(defaultSeconds, shortSeconds))
            TakeTimeouts((defaultSeconds, shortSeconds));
    }

    public void SetURL(string url) => URL = url;

    public void Dispose() => _session.OnGlobalTimeoutChange.Remove(TakeTimeouts);

    /// <param name="command">The name of the command, which the answer has to contain.</param>
    /// <param name="respDelegate">Called with whether the service has accepted the command.</param>
    /// <param name="signRequest">Whether the request is signed, so that the service knows that it comes from the client.</param>
    /// <param name="commandPrefix">The folder of the command in the address.</param>
    /// <param name="urlParams">Parameters for the end of the address.</param>
    /// <param name="customLoginToken">The token to use in place of the player's.</param>
    /// <param name="customRetryAmount">The largest number of attempts.</param>
    /// <param name="customTimeout">The timeout in seconds.</param>
    public async IPromise<Response> SendRequest(
        string command,
        JsonNode requestData,
        ResponseDelegate? respDelegate = null,
        bool signRequest = false,
        string? commandPrefix = null,
        IReadOnlyDictionary<string, string>? urlParams = null,
        string? customLoginToken = null,
        int? customRetryAmount = null,
        int? customTimeout = null
    )
    {
        var timeout = customTimeout ?? (ShortTimeoutCommands.Contains(command) ? shortConnTimeoutSec : connTimeoutSec);
        var token = customLoginToken ?? LoginToken;
        var attempts = customRetryAmount ?? DefaultRetryAmount;
        // A repeated request keeps its signature, so that the service can tell again what it has answered to it before.
        var signedAt = signRequest ? Now.Miliseconds : 0;
        var last = new Answer(0, "", "");
        for (var attempt = 1; attempt <= attempts; attempt++)
        {
            if (token == INVALID_LOGIN_TOKEN || LoginToken == INVALID_LOGIN_TOKEN)
            {
                QuillmarLogger.Debug("Tried sending request with invalid login token. Aborting.");
                continue;
            }
            var json = requestData.ToJsonString(Indented);
            Log(command, $"Request '{commandPrefix}/{command}' sent:\n\t{Shown(json)}");
            var address = Address(command, commandPrefix, urlParams, attempt > 1);
            Last_communication = Scene.Current.Clock.RealTime;
            last = await Post(address, Headers(json, token, signedAt, attempt > 1), json, timeout);
            if (last.Status == ERROR_DUPLICATE_LOGIN)
            {
                TellDuplicateLogin(command);
                return new Response(false);
            }
            if (last.Error == null)
                return Read(command, last.Text, respDelegate);
            QuillmarLogger.Error(
                last.Error == TimedOut
                    ? $"Request timed out, request: {command}, data: {json}"
                    : $"Error response for '{command}': {last.Error}"
            );
        }
        QuillmarLogger.Debug($"Request failed after {attempts} attempts.");
        if (ErrorIgnoreCommands.Contains(command))
            respDelegate?.Invoke(false, null);
        else
            NetworkErrorCallback?.Invoke(command, last.Status, last.Error ?? "");
        return new Response(false);
    }

    private static bool AreTimeouts(int defaultSeconds, int shortSeconds)
    {
        if (defaultSeconds >= shortSeconds)
            return true;
        QuillmarLogger.Warn(
            "Cannot set a short timeout higher than default timeout. Rest clients timeouts were not updated."
        );
        return false;
    }

    private void TakeTimeouts((int Default, int Short) seconds) =>
        (connTimeoutSec, shortConnTimeoutSec) = (seconds.Default, seconds.Short);

    private string Address(string command, string? prefix, IReadOnlyDictionary<string, string>? urlParams, bool isRetry)
    {
        var parameters = new Dictionary<string, string>(urlParams ?? new Dictionary<string, string>());
        if (isRetry)
            parameters.TryAdd("retry", "1");
        var path = string.IsNullOrEmpty(prefix) ? command : $"{prefix}/{command}";
        return $"{URL}/{path}{HttpUtils.CreateQueryParamsString(parameters)}";
    }

    private static Dictionary<string, string> Headers(string json, string? token, long signedAt, bool isRetry)
    {
        var headers = new Dictionary<string, string> { ["Cache-Control"] = "no-cache", ["Accept-Encoding"] = "gzip" };
        if (!string.IsNullOrEmpty(token))
            (headers["Auth-Token"], headers["Cookie"]) = (token, $"lt={token}");
        if (isRetry)
            headers["Retry"] = "1";
        if (signedAt > 0)
            (headers["utp"], headers["Digest"]) = ($"{signedAt}", RequestDigest.Create(json, dp, signedAt));
        return headers;
    }

    /// <summary>Posts a request once, on another thread. The answer has the error, if there was one.</summary>
    private static IPromise<Answer> Post(string address, Dictionary<string, string> headers, string json, int timeout)
    {
        var clock = Now.Source;
        return Errand.Run(async () =>
        {
            using var time = new CancellationTokenSource(TimeSpan.FromSeconds(timeout), clock);
            try
            {
                using var request = new HttpRequestMessage(HttpMethod.Post, address);
                request.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(json));
                request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
                foreach (var (name, value) in headers)
                    request.Headers.TryAddWithoutValidation(name, value);
                using var response = await Http.SendAsync(request, time.Token);
                var status = (int)response.StatusCode;
                return response.IsSuccessStatusCode
                    ? new Answer(status, Text(await response.Content.ReadAsByteArrayAsync(time.Token)), null)
                    : new Answer(status, "", $"HTTP/1.1 {status} {response.ReasonPhrase}");
            }
            catch (Exception error) when (error is not OutOfMemoryException)
            {
                var reason = time.IsCancellationRequested ? TimedOut : error.Message;
                return new Answer((int)((error as HttpRequestException)?.StatusCode ?? (HttpStatusCode)0), "", reason);
            }
        });
    }

    private static string Text(byte[] body) =>
        GZipCompressor.IsGZipCompressedData(body)
            ? GZipCompressor.DecompressBytes(body)
            : Encoding.UTF8.GetString(body);

    private Response Read(string command, string text, ResponseDelegate? respDelegate)
    {
        var document = string.IsNullOrWhiteSpace(text) ? null : JsonNode.Parse(text);
        if (document == null)
        {
            QuillmarLogger.Error($"Cannot parse response for command {command}:\n{text}");
            return new Response(false);
        }
        if (document is not JsonObject members || !members.TryGetPropertyValue(command, out var answer))
        {
            QuillmarLogger.Error(
                $"Command {command} does not meet the Kestrune rest requirement of having the command name in the "
                    + $"response JSON, so parsing has failed.\nResponse data:\n{text}"
            );
            return new Response(false);
        }
        if (answer is not (JsonObject { Count: > 0 } or JsonArray { Count: > 0 }))
        {
            QuillmarLogger.Error($"Response '{command}' is empty");
            respDelegate?.Invoke(false, answer);
            return new Response(false, answer);
        }
        Log(command, $"Response '{command}' received:\n\t{Shown(answer.ToJsonString(Indented))}");
        var accepted = (answer as JsonObject)?.Text("sts").ToUpperInvariant() == "S";
        if (!accepted)
            Route(command, (answer as JsonObject)?.Int("eNr") ?? 0);
        respDelegate?.Invoke(accepted, answer);
        return new Response(true, answer);
    }

    /// <summary>Calls back for errors that concern more than one request.</summary>
    private void Route(string command, int error)
    {
        switch (error)
        {
            case ERROR_DUPLICATE_LOGIN:
                TellDuplicateLogin(command);
                break;
            case ERROR_DUPLICATE_MESSAGE or ERROR_DUPLICATE_COMMAND:
                QuillmarLogger.Warn($"A command with the same action was already processed, errorCode: {error}");
                break;
            case ERROR_USER_BANNED:
                BannedUserCallback?.Invoke();
                break;
            case ERROR_MAINTENANCE:
                MaintainanceProcedureCallback?.Invoke();
                break;
        }
    }

    private void TellDuplicateLogin(string command)
    {
        if (!ErrorIgnoreCommands.Contains(command))
            DuplicateLoginCallback?.Invoke();
    }

    private void Log(string command, string line)
    {
        if (!LogIgnoreCommands.Contains(command))
            QuillmarLogger.Debug(line);
    }

    private static string Shown(string json) =>
        string.IsNullOrWhiteSpace(json) ? EMPTY_JSON_OBJECT : json.ReplaceLineEndings("\n\t");

    /// <param name="Status">The status code of HTTP; 0 without an answer.</param>
    /// <param name="Text">The body of the answer.</param>
    /// <param name="Error">The error; null when there was none.</param>
    private readonly record struct Answer(int Status, string Text, string? Error);
}
