namespace Kestrune.Client.Economy;

/// <summary>A design for the board.</summary>
public sealed class GoodsItemView_Board : GoodsItemView
{
    [FromView]
    private readonly Picture _icon = null!;

    /// <summary>Its own picture replaces that of any board when it has come.</summary>
    public void Init(int boardId) =>
        LoaderTools
            .LoadSprite(Bg.C.dynamicAssets.ResolveDynamic3DGoodsBoardPath(boardId) + ".png", null, ImageCache.Ram)
            .Then(sprite =>
            {
                if (!IsDestroyed)
                    _icon.Sprite = sprite;
            })
            .Catch(error => Bg.Report($"board {boardId} has no picture: {error.Message}"));
}
