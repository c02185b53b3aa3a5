/*
 * Shows fixed texts that depend on no table or player, so CreateAsync passes null where a step to
 * fill the popup could go, and OnAdded sets all texts by their keys.
 */
namespace Kestrune.Client.Economy;

/// <summary>Explains the tables at which every point is worth coins.</summary>
public sealed class CoinsForPointsInfoPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _yourPoints = null!;

    [FromView]
    private readonly TextField _opponentPoints = null!;

    [FromView]
    private readonly TextField[] _contentRows = null!;

    public static IPromise<CoinsForPointsInfoPopup> CreateAsync() =>
        BgViewFactory.CreateAsync<CoinsForPointsInfoPopup>(
            Bg.assets.templates.coinsForPointsInfo,
            (Action<CoinsForPointsInfoPopup>?)null,
            showPreloader: true
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        _yourPoints.SetTextMapping("coins for points info your points txt");
        _opponentPoints.SetTextMapping("coins for points info opponent points txt");
        // The keys count from 1 but the array from 0: with three rows in the view, the keys end in
        // row 1, row 2 and row 3.
        for (var i = 0; i < _contentRows.Length; i++)
            _contentRows[i].SetTextMapping($"coins for points info content row {i + 1} txt");
    }
}
