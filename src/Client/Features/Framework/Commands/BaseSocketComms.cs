namespace Kestrune.Client.Features.Framework;

/// <summary>Base of the requests that a feature sends. Each gets one answer: the reply, or a failure with its reason.</summary>
public abstract class BaseSocketComms(FeatureControllerBase feature)
{
    /// <summary>Lets the feature's commands answer their codes.</summary>
    protected static void RegisterCommands(params Command[] commands)
    {
        foreach (var command in commands)
            Bg.C.commander.Create(command);
    }

    protected void Send(string code, params object?[] values) =>
        Bg
            .C.comms.SendAsync(QuillmarMessages.Create(code, values))
            .Done(_ => { }, error => feature.OnRequestFailed(code, error.Message));
}
