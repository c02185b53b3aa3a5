namespace Kestrune.Client.Lobby;

/// <summary>A layout for a special table. Its text fields decide which of the table's values it shows.</summary>
public sealed class SpecialTableViewState : Component
{
    [FromView(Optional = true)]
    private readonly TextField? _txtBetAmount = null,
        _txtMultiDie = null,
        _txtTimer = null,
        _txtC4PRate = null;

    public TableViewPermutations state { get; set; }

    public void Show(TableModel table)
    {
        Write(_txtBetAmount, Currency.Short(table.bet));
        Write(_txtMultiDie, $"{table.maxDoubleValue}");
        _txtTimer?.SetTextMapping("table turn time", table.turnTime);
        Write(_txtC4PRate, Currency.Short(table.coinsForPointsRate));
    }

    private static void Write(TextField? field, string text)
    {
        if (field != null)
            field.text = text;
    }
}
