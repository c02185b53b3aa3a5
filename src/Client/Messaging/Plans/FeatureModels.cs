namespace Kestrune.Client.Messaging;

/// <summary>An offer in steps that the server runs for this player for some days.</summary>
public sealed class FeatureBaseModel
{
    /// <summary>Steps that are bought or taken one after the other.</summary>
    public const string FEATURE_TYPE_FBB = "FBB";

    /// <summary>Days that are bought together, and then taken one by one.</summary>
    public const string FEATURE_TYPE_GIFT_CALENDAR = "GCAL";

    /// <summary>Nothing was bought yet: a calendar shows what it has on offer.</summary>
    public const char FEATURE_PLAN_STATUS_LOCKED = 'L';
    public const char FEATURE_PLAN_STATUS_IN_PROGRESS = 'I';
    public const char FEATURE_PLAN_STATUS_COMPLETED = 'C';

    public required string FeatureType { get; init; }

    public required int FeaturePlanId { get; init; }

    /// <summary>The message that has its offers.</summary>
    public string FeatureIZoneId { get; set; } = "";

    public long FeatureStartDate { get; set; }

    public long FeatureEndDate { get; set; }

    /// <summary>Until then a plan that was begun goes on after its end.</summary>
    public long FeatureGraceExpirationDate { get; set; }

    public char FeaturePlanStatus { get; set; }

    public List<FeatureTier> FeatureTiers { get; set; } = [];
}

/// <summary>A row of steps.</summary>
/// <param name="Stages">In their order.</param>
/// <param name="Multiplier">How much more this row of a calendar gives than the first one.</param>
public sealed record FeatureTier(List<FeatureStage> Stages, float Multiplier = 0);

/// <summary>A step of a plan.</summary>
public sealed class FeatureStage
{
    public const char FEATURE_STAGE_STATUS_LOCKED = 'L';
    public const char FEATURE_STAGE_STATUS_OPEN = 'O';
    public const char FEATURE_STAGE_STATUS_AWARDED = 'A';

    private readonly long _unlockTime;

    /// <summary>Its place among the offers of the plan's message.</summary>
    public int ActionIndex { get; init; }

    public char StageStatus { get; set; }

    /// <summary>What it gives, as long as nobody has bought it.</summary>
    public QuillmarGoodsList StageGoodsList { get; init; } = new();

    /// <summary>It has opened by itself.</summary>
    public Signal OnStageTimerEnd { get; } = new();

    /// <summary>In Unix seconds; 0 for a step that doesn't open by itself.</summary>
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

    private void StartStageUnlockTimer(int seconds)
    {
        if (seconds == 0)
            Open();
        else
            new Timer(1, seconds, Open).Start();
    }

    private void Open()
    {
        StageStatus = FEATURE_STAGE_STATUS_OPEN;
        OnStageTimerEnd.Raise();
    }
}
