/*
 * Fills a popup's card for one table through the base class's SetTable and InitializePlayButtons,
 * without its choice among layouts, and hides the turn time and cube while an occupier takes their
 * space.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The view of a table in a popup. It looks like a table in the lobby.</summary>
public sealed class SpecialTableLikeLobbyView : SpecialTableView
{
    [FromView]
    private readonly TextField _betAmountTxt = null!,
        _turnTimeText = null!,
        _txtC4PRate = null!;

    [FromView]
    private readonly Panel _maxDoubleImage = null!;

    [FromView]
    private readonly Node _cashInfoContainer = null!,
        _pointsSign = null!;

    [FromView]
    private readonly TableAchievementsBadgeView _tableAchievementsBadgeView = null!;

    private readonly Listeners _listeners = new();

    public override void Init(TableModel tableModel, OpenTableRequestOrigin origin)
    {
        SetTable(tableModel, origin);
        _tableAchievementsBadgeView.SetModel(tableModel);
        _betAmountTxt.text = Currency.Short(tableModel.bet);
        _pointsSign.Active = tableModel.coinsForPointsRate >= 1;
        _txtC4PRate.text = Currency.Short(tableModel.coinsForPointsRate);
        LobbyTableView.ShowRules(tableModel, _turnTimeText, _maxDoubleImage);
        InitializePlayButtons();
        // Drops the subscriptions of an earlier Init, so that a repeated call doesn't run
        // ShowCashInfo twice for one signal; the buttons' listeners are in the base class's own
        // list and stay.
        _listeners.Remove();
        // Hidden occupiers are included, since one may take the space only later.
        foreach (var occupier in Node.FindAll<ICashInfoOccupier>(includeInactive: true))
            _listeners.Add(occupier.onOccupationStateChange, ShowCashInfo);
        ShowCashInfo();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _listeners.Remove();
    }

    private void ShowCashInfo() => _cashInfoContainer.Active = LobbyTableView.HasRoomForRules(Node);
}
