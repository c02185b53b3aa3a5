namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The controller of a feature with a plan and the player's progress in it. Both are asked for and stored here; views that show
/// them listen to <see cref="FeatureControllerBase.onPlanChanged"/>.
/// </summary>
/// <param name="name">
/// The feature's name, by which <c>Bg.C.GetFeature</c> finds the controller. The feature's folder in the content has the same
/// name.
/// </param>
/// <param name="featureType">The number by which boosters know the feature; -1 when it can't have any.</param>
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
        // The same plan comes again after a login, without the player's progress.
        if (activePlan?.id == plan.id)
            plan.progress ??= progress;
        activePlan = plan;
        OnPlan(plan.dates.endDate);
        // The badge in the lobby needs the progress, too; an open lounge has already asked for it.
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

    /// <summary>Names the message that brings the plan.</summary>
    /// <param name="parse">Reads the message; not needed when <see cref="BaseFeatureParser.ParsePlan"/> reads all of it.</param>
    protected void HasPlan(string code, Func<MMessage, TPlan>? parse = null)
    {
        _planCode = code;
        HasPlan(code, parse ?? BaseFeatureParser.ParsePlan<TPlan, TProgress>, OnPlanMessageReceived);
    }

    /// <summary>Names the message that tells the player's progress. A feature without one opens with the plan alone.</summary>
    protected void HasProgress(
        string code,
        Func<MMessage, TProgress> parse,
        QuillmarFeatureCommand<TProgress>? command = null
    )
    {
        _progressCode = code;
        On(code, parse, OnPlanProgressMessageReceived, command: command);
    }

    /// <summary>Names the message that tells, during games, what the player has got for the feature.</summary>
    protected void HasAwards(string code, Func<MMessage, AwardDataModel> parse) =>
        On(code, parse, OnAwardDataReceived, hasStatus: false);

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
