using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Sends the commands of a feature over HTTP instead of the connection to the game server. A feature derives its own, with a line
/// for each command: its name, its values, how the answer is read, and who gets it.
/// </summary>
/// <param name="host">The address to which the commands' paths are added.</param>
/// <param name="family">The feature's name in error messages.</param>
/// <param name="commandPrefix">The path of the feature's commands.</param>
public abstract class FeatureRestComms(string host, string family, string commandPrefix)
{
    private const string Refused = "E";

    /// <summary>
    /// How often a command is sent when no answer comes. The service carries it out only once, unless it is a cheat.
    /// </summary>
    private const int Attempts = 2;

    protected QuillmarRestClient client { get; } = new(host) { DuplicateLoginCallback = () => Host?.Relogin() };

    /// <summary>The program around the feature; null in the game itself.</summary>
    private static IGeneralGameAdapter? Host => Scene.CurrentOrNull?.Single<IGeneralGameAdapter>();

    /// <summary>The error message for a missing answer.</summary>
    protected virtual string NoAnswer => $"Quillmar {family} Server response is null.";

    /// <summary>The error message for an answer that is missing or refuses the command.</summary>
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

    /// <summary>Sends a command. <paramref name="dataCallback"/> gets the answer, <see cref="OnError"/> a refusal.</summary>
    /// <param name="commandKey">The command's name.</param>
    /// <param name="parse">Reads the answer.</param>
    /// <param name="dataCallback">Gets what was read.</param>
    /// <param name="pairs">The command's values by their names; those that are null are left out.</param>
    /// <returns>The response, also when the command was refused or has failed.</returns>
    protected IPromise<Response> SendCommandTask<T>(
        string commandKey,
        Func<JsonObject, T>? parse,
        Action<T>? dataCallback,
        params (string Name, JsonNode? Value)[] pairs
    ) => SendCommandTask(commandKey, commandPrefix, parse, dataCallback, pairs);

    /// <summary>Sends a command whose answer only <paramref name="dataCallback"/> needs.</summary>
    /// <inheritdoc cref="ToAnswer"/>
    protected IPromise Send<T>(
        string commandKey,
        Func<JsonObject, T> parse,
        Action<T> dataCallback,
        params (string Name, JsonNode? Value)[] pairs
    ) => ToAnswer(SendCommandTask(commandKey, parse, dataCallback, pairs));

    /// <summary>Returns a promise for callers who only wait for the answer to a command.</summary>
    /// <returns>A promise that fails when no answer has come. A refusal is an answer, too.</returns>
    protected IPromise ToAnswer(IPromise<Response> command)
    {
        var answer = command.Then(response =>
        {
            if (!response.Success)
                throw new RejectedException(NoAnswer);
        });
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

    /// <summary>Sends a command whose body can be any JSON.</summary>
    protected async IPromise<Response> SendCommandTask<T>(
        string commandKey,
        string prefix,
        Func<JsonObject, T>? parse,
        Action<T>? dataCallback,
        JsonNode body
    )
    {
        QuillmarLogger.Info(
            $"requested data :  {body.ToJsonString()} command prefix : {prefix} command key : {commandKey}"
        );
        var response = await client
            .SendRequest(
                commandKey,
                body,
                signRequest: true,
                commandPrefix: prefix,
                // The player may have logged in anew, with another token.
                customLoginToken: Host?.GetLoginToken(),
                customRetryAmount: prefix == commandPrefix ? Attempts : null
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
    /// Called when a command was refused or has failed: reports it to the program around the feature, or else to the log. Most
    /// features also tell their controller.
    /// </summary>
    protected virtual void OnError(string commandKey, Response response, string text)
    {
        if (Host is ICommsGameAdapter listener)
            listener.OnCommsError(text);
        else
            QuillmarLogger.Error($"failed to retrieve data from rest command : {text}");
    }
}
