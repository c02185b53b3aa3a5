namespace Kestrune.Client.Comms;

/// <summary>Sends messages to the game server, and waits for the answers.</summary>
public static class CommExtensions
{
    /// <summary>Sends a message. Resolves with the next message of the same code, after its command has run.</summary>
    public static IPromise<MMessage> SendAsync(this CommsController comms, MMessage message) =>
        comms.Send(message)
            ? comms.commander.OnNextExecution(message.Code)
            : Promises.Reject<MMessage>($"Message Send Failed:{WireLog.Sending(message)}");

    /// <summary>Waits until the next message with a code was handled. Rejected when that fails or takes too long.</summary>
    public static IPromise<MMessage> OnNextExecution(this BgCommander registry, string code)
    {
        var promise = new Promise<MMessage>();
        registry.OnNextExecution(code, promise.Resolve, promise.Reject);
        return promise.SetTimeout(registry.GetCommandTimeoutDuration(code));
    }

    /// <summary>Calls back when a request of this kind next fails. Meant for requests whose answer has another code.</summary>
    public static void OnNextFailure<T>(this BgCommander registry, Action failed)
        where T : Command => registry.OnNextExecution(registry.GetCode<T>(), _ => { }, _ => failed());

    /// <summary>
    /// Sends a message and waits for the answer. Does nothing when a message with the same code was sent a short while ago and
    /// hasn't failed.
    /// </summary>
    public static IPromise SendAsyncLazy(
        this CommsController comms,
        MMessage message,
        float maxSecondsElapsedSinceLastSend
    )
    {
        var last = comms.commander.GetCommandSendTime(message.Code);
        if (last > 0 && comms.commander.GetNow() - last <= maxSecondsElapsedSinceLastSend)
            return Promise.Resolved();
        return comms
            .SendAsync(message)
            .ToPromise()
            .Catch(error =>
            {
                comms.commander.SetCommandSendTime(message.Code, 0);
                return Promise.Rejected(error);
            });
    }
}
