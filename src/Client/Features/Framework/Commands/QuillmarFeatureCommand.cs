namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Base of a feature's commands: reads the status that stands first in a message, makes something of the rest, and hands it
/// to the feature. Until that is done, other messages wait.
/// </summary>
/// <param name="feature">Hears of everything that goes wrong, too.</param>
/// <param name="code">Two characters.</param>
/// <param name="parse">Reads the whole message; its data begin at 1, or at 0 when there is no status.</param>
/// <param name="receive">Takes what was read.</param>
/// <param name="hasStatus">Messages that nobody asked for mostly have none.</param>
public class QuillmarFeatureCommand<T>(
    FeatureControllerBase feature,
    string code,
    Func<MMessage, T> parse,
    Action<T> receive,
    bool hasStatus = true
) : Command
{
    public const int STATUS = 0;

    public override string Code => code;

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message)
    {
        feature.baseFeature.LockComms();
        try
        {
            var status = hasStatus ? message.GetInt(STATUS) : 0;
            if (status == 0)
                receive(parse(message));
            else
                feature.OnErrorReceived(Code, GetStatusString(status));
        }
        catch (Exception error)
        {
            QuillmarLogger.Error(
                $"{GetType().Name} parsing for command with code:{Code} failed with exception:{error}"
            );
            feature.OnErrorReceived(Code, error.Message);
        }
        finally
        {
            feature.baseFeature.UnlockComms();
        }
    }

    public virtual string GetStatusString(int status) =>
        status switch
        {
            0 => "ok status",
            1 => "no active plan",
            2 => "internal server error",
            _ => "unknown error",
        };
}
