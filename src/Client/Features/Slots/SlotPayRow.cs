using System.Globalization;

namespace Kestrune.Client.Features.Slots;

/// <summary>A row of the pay table: what a symbol pays, in coins for the chosen stake.</summary>
public sealed class SlotPayRow : Component
{
    private const float PictureSize = 62;

    [FromView]
    private readonly Node _picture = null!;

    /// <summary>The texts with what the symbol pays, one for each number of equal symbols that wins.</summary>
    [FromView]
    private readonly TextField[] _pays = null!;

    public string Symbol { get; set; } = "";

    /// <summary>
    /// What the symbol pays, as multiples of a line's stake, such as "50 300 2000" for three, four and five equal symbols.
    /// </summary>
    public string Times { get; set; } = "";

    /// <summary>The number of lines among which the stake is divided.</summary>
    public int Lines { get; set; } = 1;

    protected override void OnEnable()
    {
        var game = Node.FindAbove<SlotGameManager>()!;
        foreach (var (text, times) in _pays.Zip(Times.Split(' ')))
            text.text = Currency.Long(long.Parse(times, CultureInfo.InvariantCulture) * game.Bet / Lines);
        if (_picture.Children.Count > 0 || game.SpriteByName(Symbol)?.Create(_picture) is not { } symbol)
            return;
        var scale = PictureSize / symbol.Width;
        symbol.Scale = new(scale, scale);
    }
}
