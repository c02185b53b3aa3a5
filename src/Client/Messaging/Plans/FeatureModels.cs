namespace Kestrune.Client.Messaging;

/// <summary>A plan: an offer in steps that the server runs for this player for some days.</summary>
public sealed class FeatureBaseModel
{
    /// <summary>The type of a plan whose steps are bought or taken one after another.</summary>
    public const string FEATURE_TYPE_FBB = "FBB";

    /// <summary>The type of a plan whose days are bought together, and then taken one by one.</summary>
    public const string FEATURE_TYPE_GIFT_CALENDAR = "GCAL";

    /// <summary>The status of a calendar from which the player has bought no row yet.</summary>
    public const char FEATURE_PLAN_STATUS_LOCKED = 'L';
    public const char FEATURE_PLAN_STATUS_IN_PROGRESS = 'I';
    public const char FEATURE_PLAN_STATUS_COMPLETED = 'C';

    public required string FeatureType { get; init; }

    public required int FeaturePlanId { get; init; }

    /// <summary>The id of the message with the plan's offers.</summary>
    public string FeatureIZoneId { get; set; } = "";

    public long FeatureStartDate { get; set; }

    public long FeatureEndDate { get; set; }

    /// <summary>
    /// The time, in Unix seconds, to which a bought calendar counts down after its end; 0 for none.
    /// </summary>
    public long FeatureGraceExpirationDate { get; set; }

    public char FeaturePlanStatus { get; set; }

    public List<FeatureTier> FeatureTiers { get; set; } = [];
}

/// <summary>A row of steps in a plan.</summary>
/// <param name="Stages">The steps, in their order.</param>
/// <param name="Multiplier">How many times as much this row of a calendar gives as the first row.</param>
public sealed record FeatureTier(List<FeatureStage> Stages, float Multiplier = 0);

/// <summary>A step of a plan: goods that the player can buy or take.</summary>
public sealed class FeatureStage
{
    public const char FEATURE_STAGE_STATUS_LOCKED = 'L';
    public const char FEATURE_STAGE_STATUS_OPEN = 'O';
    public const char FEATURE_STAGE_STATUS_AWARDED = 'A';

    private readonly long _unlockTime;
    private Timer? _timer;

    /// <summary>The index of the step's offer in the plan's message.</summary>
    public int ActionIndex { get; init; }

    public char StageStatus { get; set; }

    /// <summary>
    /// The goods of a calendar's day while the calendar is for sale. Empty for other steps: their goods stand in their offers.
    /// </summary>
    public QuillmarGoodsList StageGoodsList { get; init; } = new();

    /// <summary>Raised when the step has opened by itself.</summary>
    public Signal OnStageTimerEnd { get; } = new();

    /// <summary>The time at which the step opens by itself, in Unix seconds; 0 when it doesn't.</summary>
    public long StageUnlockTime
    {
        get => _unlockTime;
        init
        {
            _unlockTime = value;
            if (value > 0 && StageStatus == FEATURE_STAGE_STATUS_LOCKED)
                StartStageUnlockTimer((int)Math.Clamp(value - Now.Seconds, 0, int.MaxValue));
        }
    }

    /// <summary>Stops waiting for the time at which the step opens, since a newer state of the plan has replaced the step.</summary>
    public void StopTimer() => Timer.Dispose(ref _timer);

    private void StartStageUnlockTimer(int seconds)
    {
        if (seconds == 0)
            Open();
        else
            _timer = new Timer(1, seconds, Open).Start();
    }

    private void Open()
    {
        StageStatus = FEATURE_STAGE_STATUS_OPEN;
        OnStageTimerEnd.Raise();
    }
}
