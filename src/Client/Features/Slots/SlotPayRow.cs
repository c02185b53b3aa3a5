using System.Globalization;

namespace Kestrune.Client.Features.Slots;

/// <summary>A row of the pay table, in coins for the stake that is chosen.</summary>
public sealed class SlotPayRow : Component
{
    private const float SymbolScale = 0.26f;

    [FromView]
    private readonly Node _picture = null!;

    [FromView]
    private readonly TextField _pays = null!;

    public string Symbol { get; set; } = "";

    /// <summary>The stake.</summary>
    public int Times { get; set; }

    protected override void OnEnable()
    {
        var game = Node.FindAbove<SlotGameManager>()!;
        _pays.text = ((long)Times * game.Bet).ToString("N0", CultureInfo.InvariantCulture);
        if (_picture.Children.Count == 0 && game.SpriteByName(Symbol)?.Create(_picture) is { } symbol)
            symbol.Scale = new(SymbolScale, SymbolScale);
    }
}
