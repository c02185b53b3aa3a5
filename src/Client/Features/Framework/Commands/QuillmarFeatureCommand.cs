namespace Kestrune.Client.Features.Framework;

/// <summary>Base of the commands that read a feature's messages.</summary>
public abstract class FeatureCommand : Command;

/// <summary>A feature whose messages are read by commands.</summary>
public interface ICommandReceiver
{
    IBaseFeature baseFeature { get; }

    /// <summary>Called when the server has refused something, or its answer couldn't be read or handled.</summary>
    void OnErrorReceived(string code, string error);
}

/// <summary>
/// Parses a message and passes the result to the feature. If the message's status isn't 0, the feature gets an error instead.
/// Other messages wait meanwhile.
/// </summary>
public class QuillmarFeatureCommand<T> : FeatureCommand
{
    public const int STATUS = 0;

    private ICommandReceiver _feature = null!;
    private string _code = "";
    private Action<MMessage> _execute = null!;
    private bool _hasStatus;

    public override string Code => _code;

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message)
    {
        _feature.baseFeature.LockComms();
        try
        {
            var status = _hasStatus ? message.GetInt(STATUS) : 0;
            if (status == 0)
                _execute(message);
            else
                _feature.OnErrorReceived(Code, GetStatusString(status));
        }
        catch (Exception error)
        {
            QuillmarLogger.Error(
                $"{GetType().Name} parsing for command with code:{Code} failed with exception:{error}"
            );
            _feature.OnErrorReceived(Code, $"{error}");
        }
        finally
        {
            _feature.baseFeature.UnlockComms();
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

    internal QuillmarFeatureCommand<T> Bind(
        ICommandReceiver feature,
        string code,
        Func<MMessage, T> parse,
        Action<T> receive,
        bool hasStatus
    )
    {
        (_feature, _code, _hasStatus) = (feature, code, hasStatus);
        _execute = message => receive(parse(message));
        return this;
    }
}
