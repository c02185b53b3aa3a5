namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Base of the classes that send the requests of a feature with many messages. A subclass has a method for each request, and
/// says in its constructor who handles each message of the server.
/// </summary>
public abstract class BaseSocketComms(FeatureControllerBase feature)
{
    /// <inheritdoc cref="FeatureControllerBase.On"/>
    protected void On<T>(
        string code,
        Func<MMessage, T> parse,
        Action<T> receive,
        bool hasStatus = true,
        QuillmarFeatureCommand<T>? command = null
    ) => feature.On(code, parse, receive, hasStatus, command);

    /// <inheritdoc cref="FeatureControllerBase.HasPlan"/>
    protected void HasPlan<T>(
        string code,
        Func<MMessage, T> parse,
        Action<T> receive,
        QuillmarFeatureCommand<T>? command = null
    ) => feature.HasPlan(code, parse, receive, command);

    /// <inheritdoc cref="FeatureControllerBase.HasTables"/>
    protected void HasTables(string code, Func<MMessage, TablePlanConfigModel>? parse = null) =>
        feature.HasTables(code, parse);

    /// <inheritdoc cref="FeatureControllerBase.Send"/>
    protected IPromise Send(string code, params object?[] values) => feature.Send(code, values);

    /// <summary>Sends a message, such as a cheat, without waiting for an answer.</summary>
    protected void Send(MMessage message) => feature.Send(message);

    /// <summary>Sends a request that needs a plan. Without one it fails at once, so that nobody waits for the answer.</summary>
    protected IPromise SendInPlan(object? plan, string code, params object?[] values)
    {
        if (plan != null)
            return Send(code, values);
        feature.OnRequestFailed(code, "model is null");
        return Promise.Resolved();
    }
}
