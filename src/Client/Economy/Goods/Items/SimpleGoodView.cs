namespace Kestrune.Client.Economy;

/// <summary>Shows any good that is no more than a picture and an amount.</summary>
public sealed class SimpleGoodView : GoodsItemView
{
    private const string Board = "board";

    [FromView(Optional = true)]
    private readonly TextField? _amountText = null;

    [FromView]
    private readonly Picture _goodsImage = null!;

    public string goodName { get; private set; } = "";

    public void Init(string name, long amount, bool showAmount)
    {
        goodName = name;
        if (_amountText != null)
        {
            _amountText.Node.Active = showAmount;
            _amountText.text = Currency.Long(amount);
        }
        if (!TryAssignGoodSpriteFromCommonBundle(name, _goodsImage) && !TryLoadBoard(name))
            LoadFromCommonAtlas(name);
        Bg.C.goods.TryAssignGoodSpriteFromBanner(name, _goodsImage);
    }

    /// <summary>Loads a picture from the server, for goods that are newer than this version of the game.</summary>
    private void LoadFromCommonAtlas(string name) =>
        Bg
            .C.dynamicAssets.GetCommonAtlas()
            .Done(
                atlas =>
                {
                    if (!atlas.sprites.TryGetValue(name, out var sprite))
                        Bg.ReportError($"No Sprite Found For Good {name}");
                    else if (!IsDestroyed)
                        _goodsImage.Sprite = sprite;
                },
                error => Bg.ReportError($"No Sprite Found For Good {name}: {error.Message}")
            );

    private bool TryLoadBoard(string name)
    {
        if (!name.Contains(Board) || !int.TryParse(name.Replace(Board, "").Replace("_icon_", ""), out var id))
            return false;
        TryAssignGoodSpriteFromCommonBundle(Board, _goodsImage);
        var image = _goodsImage.Node.GetOrAdd<RuntimeImage>();
        image.useCurrentImageAsFallback = true;
        // If the board's own picture can't be loaded, the common one stays.
        image.LoadBoardImage(id).DoneQuietly();
        return true;
    }
}
