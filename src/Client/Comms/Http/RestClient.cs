using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Comms;

/// <summary>Posts commands to the services. Each request gets one answer: the reply, or a failure with the reason.</summary>
public sealed class RestClient : Component
{
    public const float SLOW_CONN_THRESHOLD_SEC = 5;
    public const string INVALID_LOGIN_TOKEN = "INVALID_LOGIN_TOKEN";
    public const int ERROR_DUPLICATE_LOGIN = 801;
    public const int ERROR_USER_BANNED = 803;
    public const int ERROR_MAINTENANCE = 5002;

    /// <summary>
    /// The members of requests that the log hides: with the ids and proofs of payments, others could claim the goods.
    /// </summary>
    private static readonly string[] Secrets = ["tId", "exa", "id"];

    /// <summary>
    /// The usual address of the service, without the command. A remote setting can replace it: see <see cref="APIServerUrl"/>.
    /// </summary>
    public string baseUrl { get; set; } = "";

    /// <summary>The name of the remote setting that can replace the service's address.</summary>
    public string prodUrlConfigKey { get; set; } = "";

    /// <summary>The address to which commands are sent now.</summary>
    public string APIServerUrl => LocalDataController.Instance?.GetSetting(prodUrlConfigKey, baseUrl) ?? baseUrl;

    /// <summary>The time at which the last request ended, in real seconds since the scene began.</summary>
    public double Last_communication { get; private set; }

    public string Login_token { get; set; } = "";

    /// <summary>Called with true when a reply takes long, and with false after every attempt to get one.</summary>
    public Action<bool>? SlowConnectionCallback { get; set; }

    /// <summary>
    /// Called with the command, the HTTP status (0 without a reply) and the reason, when a request has failed twice.
    /// </summary>
    public Action<string, int, string>? NetworkErrorCallback { get; set; }

    /// <summary>Called with the command when no reply came in time at the second attempt.</summary>
    public Action<string>? ConnectionTimeoutCallback { get; set; }

    public Action? DuplicateLoginCallback { get; set; }

    public Action? BannedUserCallback { get; set; }

    public Action? MaintainanceProcedureCallback { get; set; }

    /// <summary>Sends a command. If that fails, it is sent once more.</summary>
    /// <param name="command">The name of the command, which the reply has to contain.</param>
    /// <param name="signRequest">Whether the request is signed, so that the service knows that it comes from the client.</param>
    /// <param name="commandPrefix">The folder of the command in the address.</param>
    /// <param name="urlParams">Parameters for the end of the address.</param>
    /// <returns>
    /// The reply. If there is none, or it is a refusal, the promise is rejected with a <see cref="RestException"/>.
    /// </returns>
    public async IPromise<JsonObject> SendRequest(
        string command,
        JsonObject requestData,
        bool signRequest,
        string? commandPrefix = null,
        IReadOnlyDictionary<string, string>? urlParams = null
    )
    {
        if (Login_token == INVALID_LOGIN_TOKEN)
            throw new RestException(command, "nobody is logged in");
        var address = Address(command, commandPrefix);
        string text;
        try
        {
            text = await Post(address + HttpUtils.CreateQueryParamsString(urlParams), requestData, signRequest, false);
        }
        catch (Exception error)
        {
            Log($"Auto retrying command '{command}' after: {error.Message}");
            var retry = new Dictionary<string, string>(urlParams ?? new Dictionary<string, string>())
            {
                ["retry"] = "1",
            };
            text = await Post(address + HttpUtils.CreateQueryParamsString(retry), requestData, signRequest, true)
                .Catch<string>(last => throw GiveUp(command, last));
        }
        return Read(command, text);
    }

    private string Address(string command, string? prefix) =>
        string.Join(
            '/',
            new[] { APIServerUrl.TrimEnd('/'), prefix, command }.Where(part => !string.IsNullOrEmpty(part))
        );

    private IPromise<string> Post(string address, JsonObject data, bool isSigned, bool isRetry)
    {
        var json = data.ToJsonString();
        var time = Now.Miliseconds;
        var headers = new Dictionary<string, string> { ["Cache-Control"] = "no-cache" };
        if (Login_token != "")
            (headers["Auth-Token"], headers["Cookie"]) = (Login_token, $"lt={Login_token}");
        if (isSigned)
            (headers["utp"], headers["Digest"]) = ($"{time}", RequestSignature.Create(json, time));
        if (isRetry)
            headers["Retry"] = "1";
        Log($"Request '{address}' sent: {Shown(data)}, isRetry: {isRetry}");

        var reply = PostTools.PostJson(address, json, headers).Finally(() => Last_communication = Scene.Clock.RealTime);
        if (SlowConnectionCallback is not { } tell)
            return reply;
        var slow = Scene.After(SLOW_CONN_THRESHOLD_SEC, () => tell(true));
        return reply.Finally(() =>
        {
            slow.Cancel();
            tell(false);
        });
    }

    /// <summary>The request as the log shows it, without secrets.</summary>
    private static string Shown(JsonObject data)
    {
        var shown = (JsonObject)data.DeepClone();
        foreach (var name in Secrets.Where(shown.ContainsKey))
            shown[name] = "***";
        return shown.ToJsonString();
    }

    private RestException GiveUp(string command, Exception error)
    {
        LogError($"Error response for '{command}': {error.Message}");
        if (error is OperationCanceledException)
            ConnectionTimeoutCallback?.Invoke(command);
        NetworkErrorCallback?.Invoke(command, (int?)(error as HttpRequestException)?.StatusCode ?? 0, error.Message);
        return new RestException(command, error.Message);
    }

    private JsonObject Read(string command, string text)
    {
        JsonObject? reply;
        try
        {
            reply = JsonNode.Parse(text)?[command] as JsonObject;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            LogError($"Cannot parse response for command {command}:\n{text}");
            throw new RestException(command, "the response can't be read");
        }
        if (reply is not { Count: > 0 })
        {
            LogError($"Response '{command}' is empty");
            throw new RestException(command, "the response is empty");
        }
        // The reply itself isn't logged, as it may hold addresses that give access to an account.
        Log($"Response '{command}' received, status: {reply.Text("sts")}");
        if (reply.Text("sts").Equals("S", StringComparison.OrdinalIgnoreCase))
            return reply;
        CallListener(reply.Int("eNr"));
        throw new RestException(command, "the request was refused", reply);
    }

    /// <summary>Tells listeners of errors that concern more than one request.</summary>
    private void CallListener(int error)
    {
        var callback = error switch
        {
            ERROR_DUPLICATE_LOGIN => DuplicateLoginCallback,
            ERROR_USER_BANNED => BannedUserCallback,
            ERROR_MAINTENANCE => MaintainanceProcedureCallback,
            _ => null,
        };
        callback?.Invoke();
    }

    private static void Log(string line) => LoggerController.Instance?.Log(Module.Comm, line);

    private static void LogError(string line) => LoggerController.Instance?.LogError(Module.Comm, line);
}

/// <summary>Thrown when a service hasn't confirmed that a command was carried out.</summary>
/// <param name="reason">The reason, for the log.</param>
/// <param name="reply">The reply of the service, if there was one.</param>
public sealed class RestException(string command, string reason, JsonObject? reply = null)
    : Exception($"SendRequest Error command:{command} {reason} responseData:{reply?.ToJsonString()}")
{
    public JsonObject? Reply => reply;
}
