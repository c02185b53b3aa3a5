namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Base of the tutorial's commands: reads the status that stands first, then the rest, and hands it over. Other messages wait
/// meanwhile.
/// </summary>
public abstract class SchoolingBaseCommands : Command
{
    private const int STATUS = 0;

    protected static SchoolingController Schooling => Bg.C.schooling;

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        try
        {
            var status = message.GetInt(STATUS);
            if (status == 0)
                OnMessage(message);
            else
                OnRefused(status);
        }
        catch (Exception error)
        {
            QuillmarLogger.Error(
                $"{GetType().Name} parsing for command with code:{Code} failed with exception:{error}"
            );
            Schooling.OnErrorReceived(Code, error.Message);
        }
        finally
        {
            Bg.C.commander.Unlock();
        }
    }

    protected abstract void OnMessage(MMessage message);

    protected virtual void OnRefused(int status) =>
        Schooling.OnErrorReceived(
            Code,
            status switch
            {
                1 => "no active plan",
                2 => "internal server error",
                _ => "unknown error",
            }
        );
}

/// <summary>What the player is to learn; it comes with each login.</summary>
public sealed class SchoolingGetPlanCommand : SchoolingBaseCommands
{
    /// <summary>Nothing.</summary>
    public const int NOT_ASSIGNED = 3;

    public override string Code => "S1";

    protected override void OnMessage(MMessage message) =>
        Schooling.OnPlanMessageReceived(SchoolingParser.ParsePlanCommand(message));

    protected override void OnRefused(int status)
    {
        if (status == NOT_ASSIGNED)
            Schooling.OnUserNotAssignedToPlan();
        else
            base.OnRefused(status);
    }
}

/// <summary>A lesson is over.</summary>
public sealed class SchoolingEndGameCommand : SchoolingBaseCommands
{
    public override string Code => "S2";

    protected override void OnMessage(MMessage message) =>
        Schooling.OnEndGameMessageReceived(SchoolingParser.ParseEndGameCommand(message));
}

/// <summary>How far the player is, and where the next lesson is held.</summary>
public sealed class SchoolingGetPlanProgressCommand : SchoolingBaseCommands
{
    public override string Code => "S3";

    protected override void OnMessage(MMessage message) =>
        Schooling.OnPlanProgressMessageReceived(SchoolingParser.ParsePlanProgressCommand(message));
}

/// <summary>The prize for all lessons.</summary>
public sealed class SchoolingCollectPrizeCommand : SchoolingBaseCommands
{
    public override string Code => "S4";

    protected override void OnMessage(MMessage message) =>
        Schooling.OnPrizeCollectMessageReceived(SchoolingParser.ParsePlanCollectCommand(message));
}

/// <summary>What the teacher's side did.</summary>
public sealed class SchoolingTutorialMovementCommand : SchoolingBaseCommands
{
    public override string Code => "S5";

    protected override void OnMessage(MMessage message) =>
        Schooling.OnTutorialMovementMessageReceived(SchoolingParser.ParseTutorialMovementCommand(message));
}

/// <summary>The player isn't taught any more.</summary>
public sealed class SchoolingSkipTutorialCommand : SchoolingBaseCommands
{
    public override string Code => "S6";

    protected override void OnMessage(MMessage message) => Schooling.OnSkipTutorialMessageReceived(true);

    protected override void OnRefused(int status)
    {
        Schooling.OnSkipTutorialMessageReceived(false);
        base.OnRefused(status);
    }
}

/// <summary>What the player's choice has led to.</summary>
public sealed class SchoolingTutorialUserPreferenceCommand : SchoolingBaseCommands
{
    public const int TUTORIAL_PREFERENCE_ALTERNATIVE = 0;
    public const int TUTORIAL_PREFERENCE_REGULAR = 1;

    public override string Code => "S7";

    protected override void OnMessage(MMessage message) =>
        Schooling.OnTutorialUserPreferenceReceived(SchoolingParser.ParseUserPreferenceCommand(message));
}
