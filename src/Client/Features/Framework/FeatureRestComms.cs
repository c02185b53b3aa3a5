using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Carries the commands of a feature over HTTP instead of the connection to the game server. A feature derives its own, with a
/// line for each command: its name, what it says, how the answer is read, and who gets it.
/// </summary>
/// <param name="host">The address before the commands.</param>
/// <param name="family">The feature's name in messages of errors.</param>
/// <param name="commandPrefix">The folder of its commands.</param>
public abstract class FeatureRestComms(string host, string family, string commandPrefix)
{
    private const string Refused = "E";

    protected QuillmarRestClient client { get; } = new(host);

    /// <summary>The program around the feature; the game itself needs none.</summary>
    private static IGeneralGameAdapter? Host => Scene.CurrentOrNull?.Single<IGeneralGameAdapter>();

    /// <summary>What is said when there is no answer at all.</summary>
    protected virtual string NoAnswer => $"Quillmar {family} Server response is null.";

    /// <summary>What an answer that isn't one means.</summary>
    public string GetErrorMessage(Response? response) =>
        response?.JsonNode is not JsonObject { Count: > 0 } answer
            ? NoAnswer
            : answer.Int("eNr") switch
            {
                1 => $"Quillmar {family} Server returned 'Plan Does Not Exist' error",
                2 => $"Quillmar {family} Server returned 'Unknown Action' error",
                3 => $"Quillmar {family} Server returned 'Insufficient Entry Fee' error",
                4 => $"Quillmar {family} Server returned 'Invalid Game Flow' error",
                5 => $"Quillmar {family} Server returned 'Internal Error'",
                var other =>
                    $"Quillmar {family} Server returned error status {other} which is unfamiliar to the client.",
            };

    /// <summary>Sends a command; the answer goes to <paramref name="dataCallback"/>, a refusal to <see cref="OnError"/>.</summary>
    /// <param name="commandKey">Its name.</param>
    /// <param name="parse">Reads the answer.</param>
    /// <param name="dataCallback">Gets what was read.</param>
    /// <param name="pairs">What it says; values that are missing are left out.</param>
    /// <returns>The answer, whatever it was.</returns>
    protected IPromise<Response> SendCommandTask<T>(
        string commandKey,
        Func<JsonObject, T>? parse,
        Action<T>? dataCallback,
        params (string Name, JsonNode? Value)[] pairs
    ) => SendCommandTask(commandKey, commandPrefix, parse, dataCallback, pairs);

    /// <summary>The same for commands whose answer needs nobody else.</summary>
    protected IPromise Send<T>(
        string commandKey,
        Func<JsonObject, T> parse,
        Action<T> dataCallback,
        params (string Name, JsonNode? Value)[] pairs
    )
    {
        var answer = SendCommandTask(commandKey, parse, dataCallback, pairs);
        answer.DoneQuietly();
        return answer;
    }

    /// <inheritdoc cref="SendCommandTask{T}(string, Func{JsonObject, T}?, Action{T}?, ValueTuple{string, JsonNode?}[])"/>
    protected IPromise<Response> SendCommandTask<T>(
        string commandKey,
        string prefix,
        Func<JsonObject, T>? parse,
        Action<T>? dataCallback,
        params (string Name, JsonNode? Value)[] pairs
    )
    {
        var said = pairs.Where(pair => pair.Value != null).Select(pair => KeyValuePair.Create(pair.Name, pair.Value));
        return SendCommandTask(commandKey, prefix, parse, dataCallback, new JsonObject(said));
    }

    /// <summary>The same for a command that says something else than values with names.</summary>
    protected async IPromise<Response> SendCommandTask<T>(
        string commandKey,
        string prefix,
        Func<JsonObject, T>? parse,
        Action<T>? dataCallback,
        JsonNode body
    )
    {
        var response = await client
            .SendRequest(
                commandKey,
                body,
                signRequest: true,
                commandPrefix: prefix,
                // The player may have come in anew.
                customLoginToken: Host?.GetLoginToken()
            )
            .Catch(error =>
            {
                QuillmarLogger.Error($"{commandKey} was answered with something else: {error.Message}");
                return new Response(false);
            });
        if (response is not { Success: true, JsonNode: JsonObject answer } || answer.Text("sts") == Refused)
        {
            OnError(commandKey, response, GetErrorMessage(response));
            return response;
        }
        try
        {
            if (parse != null)
                dataCallback?.Invoke(parse(answer));
        }
        catch (Exception error)
        {
            OnError(commandKey, response, error.Message);
        }
        return response;
    }

    /// <summary>
    /// A command was refused, or its answer can't be read: the host hears of it, or else the log. Features add their controller.
    /// </summary>
    protected virtual void OnError(string commandKey, Response response, string text)
    {
        if (Host is ICommsGameAdapter listener)
            listener.OnCommsError(text);
        else
            QuillmarLogger.Error($"failed to retrieve data from rest command : {text}");
    }
}
