namespace Kestrune.Client.Features.Tutorial;

/// <summary>Base of the tutorial's commands, each of which reads the messages with one code.</summary>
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

/// <summary>Reads how the player is taught, or that there is no tutorial for them.</summary>
public sealed class SchoolingGetPlanCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingPlanModel>(
        schooling,
        "S1",
        SchoolingParser.ParsePlanCommand,
        schooling.OnPlanMessageReceived
    )
{
    /// <summary>The status for a player who isn't taught.</summary>
    public const int NOT_ASSIGNED = 3;

    public override void Execute(MMessage message)
    {
        if (message.TryGetInt(STATUS) == NOT_ASSIGNED)
            Schooling.OnUserNotAssignedToPlan();
        else
            base.Execute(message);
    }
}

/// <summary>Reads the player's progress after a lesson.</summary>
public sealed class SchoolingEndGameCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingEndGameModel>(
        schooling,
        "S2",
        SchoolingParser.ParseEndGameCommand,
        schooling.OnEndGameMessageReceived
    );

/// <summary>Reads the player's progress, and the table of the next game.</summary>
public sealed class SchoolingGetPlanProgressCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingPlanProgressModel>(
        schooling,
        "S3",
        SchoolingParser.ParsePlanProgressCommand,
        schooling.OnPlanProgressMessageReceived
    );

/// <summary>Reads the prize that the player has collected for completing all lessons.</summary>
public sealed class SchoolingCollectPrizeCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingCollectPrizeModel>(
        schooling,
        "S4",
        SchoolingParser.ParsePlanCollectCommand,
        schooling.OnPrizeCollectMessageReceived
    );

/// <summary>Reads a move of the teacher.</summary>
public sealed class SchoolingTutorialMovementCommand(SchoolingController schooling)
    : SchoolingBaseCommands<SchoolingTutorialMovementModel>(
        schooling,
        "S5",
        SchoolingParser.ParseTutorialMovementCommand,
        schooling.OnTutorialMovementMessageReceived
    );

/// <summary>Reads whether the server has ended the tutorial, as the player wished.</summary>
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

/// <summary>Reads which kind of tutorial the player gets after having said how well they know backgammon.</summary>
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
