namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A feature whose server tells a plan, and how far the player is in it. Both are asked for, kept, and forgotten when another
/// player comes; whoever shows them listens to <see cref="FeatureControllerBase.onPlanChanged"/>. A feature says in its
/// constructor which codes it has, and overrides what is different.
/// </summary>
/// <param name="name">Of its folder in the content, its controller in <c>Bg.C</c>, and its level in the configuration.</param>
/// <param name="featureType">The number by which boosters know it, if there are any.</param>
public abstract class FeatureController<TPlan, TProgress>(
    string name,
    int featureType = FeatureControllerBase.noFeatureType
) : FeatureControllerBase(name, featureType)
    where TPlan : FeaturePlan<TProgress>, new()
    where TProgress : class
{
    private string? _planCode;
    private string? _progressCode;

    public TPlan? activePlan { get; private set; }

    public TProgress? progress => activePlan?.progress;

    public override bool isPlanActive => activePlan?.isActive == true;

    protected override AssetsPaths? assetPaths => activePlan?.assetPaths;

    public virtual void OnPlanMessageReceived(TPlan plan)
    {
        // The same plan comes after each login, and the player is as far as he was.
        if (activePlan?.id == plan.id)
            plan.progress ??= progress;
        activePlan = plan;
        OnPlan(plan.dates.endDate);
        // The badge in the lobby shows it, too; an open lounge has asked by itself.
        if (progress == null && _progressCode != null && !isLoungeOpen)
            SendGetProgressCommand();
    }

    public virtual void OnPlanProgressMessageReceived(TProgress received)
    {
        if (activePlan == null || isTimeUp)
        {
            Free();
            return;
        }
        activePlan.progress = received;
        OnProgress();
    }

    protected override bool IsPutOff(object? told) => told is TPlan && IsTooEarly();

    /// <summary>The code of the plan.</summary>
    /// <param name="parse">Not needed when the message says no more than <see cref="BaseFeatureParser.ParsePlan"/> reads.</param>
    protected void HasPlan(
        string code,
        Func<MMessage, TPlan>? parse = null,
        QuillmarFeatureCommand<TPlan>? command = null
    )
    {
        _planCode = code;
        On(code, parse ?? BaseFeatureParser.ParsePlan<TPlan, TProgress>, OnPlanMessageReceived, command: command);
    }

    /// <summary>The code that tells how far the player is. A feature without it opens with what the plan says.</summary>
    protected void HasProgress(
        string code,
        Func<MMessage, TProgress> parse,
        QuillmarFeatureCommand<TProgress>? command = null
    )
    {
        _progressCode = code;
        On(code, parse, OnPlanProgressMessageReceived, command: command);
    }

    /// <summary>The code that comes during games, when something there has counted.</summary>
    protected void HasAwards(
        string code,
        Func<MMessage, AwardDataModel> parse,
        QuillmarFeatureCommand<AwardDataModel>? command = null
    ) => On(code, parse, OnAwardDataReceived, hasStatus: false, command);

    protected override void SendGetPlanCommand() => Ask(_planCode);

    public override void SendGetTableConfigCommand() => Ask(tablesCode);

    protected override void SendGetProgressCommand()
    {
        if (_progressCode == null)
            OnProgress();
        else
            Send(_progressCode);
    }

    protected override void ResetUserData()
    {
        activePlan = null;
        base.ResetUserData();
    }

    private void Ask(string? code)
    {
        if (code != null)
            Send(code);
    }
}

/// <summary>A feature whose plan is like that of any other one.</summary>
/// <inheritdoc/>
public abstract class FeatureController<TProgress>(string name, int featureType = FeatureControllerBase.noFeatureType)
    : FeatureController<FeaturePlan<TProgress>, TProgress>(name, featureType)
    where TProgress : class;
