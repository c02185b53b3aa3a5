/*
 * Adds the factor of league points to what the base class does for a table of the lobby. SetModel
 * ties the view to a table and listens for changes of its lock, which lead to OnModelChanged.
 * OnSuccess then writes the factor and picks a picture for it.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>Marks an open table of the lobby whose games bring league points.</summary>
public sealed class LeaguesTableView : BaseQuestTableView
{
    private const int FACTOR_SMALL = 1;
    private const int FACTOR_MEDIUM = 2;

    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Picture _factorImage = null!;

    private readonly Listeners _tableListeners = new();

    protected override bool isPlanActiveAndNotNull =>
        base.isPlanActiveAndNotNull && tableModel?.IsTableActive() == true;

    public override void SetModel(TableModel model)
    {
        // The view can be given another table, so the listeners of the former one go first;
        // otherwise its changes would still reach this view.
        _tableListeners.Remove();
        _tableListeners.Add(model, nameof(TableModel.onLockModeChanged), OnModelChanged);
        _tableListeners.Add(model, nameof(TableModel.onUnlockTable), OnModelChanged);
        base.SetModel(model);
    }

    protected override void OnSuccess(BaseTableConfigData config)
    {
        var factor = ((TableConfigData)config).itemsFactor;
        _factorText.Text = FormattableString.Invariant($"x{factor}");
        // The picture goes by the whole part of the factor: 1 or less is small, 2 is medium, and 3
        // or more takes the last case.
        _factorImage.Sprite = Bg.assets.content.Sprite(ResolveFactorSprite((int)factor));
        base.OnSuccess(config);
    }

    protected override void OnDestroy()
    {
        _tableListeners.Remove();
        base.OnDestroy();
    }

    /// <summary>The name of the picture for a factor of league points: a laurel of bronze, silver or gold.</summary>
    private static string ResolveFactorSprite(int factor) =>
        factor switch
        {
            <= FACTOR_SMALL => "leagues-points-small",
            FACTOR_MEDIUM => "leagues-points-medium",
            _ => "leagues-points",
        };
}
