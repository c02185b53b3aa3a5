namespace Kestrune.Client.Features.Tutorial;

/// <summary>Base of the tutorial's commands, of which each answers one code.</summary>
public abstract class SchoolingBaseCommands<T> : QuillmarFeatureCommand<T>
{
    protected SchoolingBaseCommands(
        SchoolingController schooling,
        string code,
        Func<MMessage, T> parse,
        Action<T> receive
    )
    {
        Schooling = schooling;
        Bind(schooling, code, parse, receive, hasStatus: true);
    }

    protected SchoolingController Schooling { get; }
}

/// <summary>What the player is to learn; it comes with each login.</summary>
public sealed class SchoolingGetPlanCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingPlanModel>(
        schooling,
        "S1",
        SchoolingParser.ParsePlanCommand,
        schooling.OnPlanMessageReceived
    )
{
    /// <summary>Nothing.</summary>
    public const int NOT_ASSIGNED = 3;

    public override void Execute(MMessage message)
    {
        if (message.TryGetInt(STATUS) == NOT_ASSIGNED)
            Schooling.OnUserNotAssignedToPlan();
        else
            base.Execute(message);
    }
}

/// <summary>A lesson is over.</summary>
public sealed class SchoolingEndGameCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingEndGameModel>(
        schooling,
        "S2",
        SchoolingParser.ParseEndGameCommand,
        schooling.OnEndGameMessageReceived
    );

/// <summary>How far the player is, and where the next lesson is held.</summary>
public sealed class SchoolingGetPlanProgressCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingPlanProgressModel>(
        schooling,
        "S3",
        SchoolingParser.ParsePlanProgressCommand,
        schooling.OnPlanProgressMessageReceived
    );

/// <summary>The prize for all lessons.</summary>
public sealed class SchoolingCollectPrizeCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingCollectPrizeModel>(
        schooling,
        "S4",
        SchoolingParser.ParsePlanCollectCommand,
        schooling.OnPrizeCollectMessageReceived
    );

/// <summary>What the teacher's side did.</summary>
public sealed class SchoolingTutorialMovementCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingTutorialMovementModel>(
        schooling,
        "S5",
        SchoolingParser.ParseTutorialMovementCommand,
        schooling.OnTutorialMovementMessageReceived
    );

/// <summary>The player isn't taught any more.</summary>
public sealed class SchoolingSkipTutorialCommand(SchoolingController schooling)
    : SchoolingBaseCommands<bool>(schooling, "S6", _ => true, schooling.OnSkipTutorialMessageReceived)
{
    public override void Execute(MMessage message)
    {
        if (message.TryGetInt(STATUS) != 0)
            Schooling.OnSkipTutorialMessageReceived(false);
        base.Execute(message);
    }
}

/// <summary>What the player's choice has led to.</summary>
public sealed class SchoolingTutorialUserPreferenceCommand(SchoolingController schooling)
    : SchoolingBaseCommands<ePlanType>(
        schooling,
        "S7",
        SchoolingParser.ParseUserPreferenceCommand,
        schooling.OnTutorialUserPreferenceReceived
    )
{
    public const int TUTORIAL_PREFERENCE_ALTERNATIVE = 0;
    public const int TUTORIAL_PREFERENCE_REGULAR = 1;
}
