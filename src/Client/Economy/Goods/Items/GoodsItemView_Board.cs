using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Economy;

/// <summary>Shows a design for the board among other goods.</summary>
public sealed class GoodsItemView_Board : GoodsItemView
{
    [FromView]
    private readonly Picture _icon = null!;

    /// <summary>Shows the board's own picture in place of the common one.</summary>
    public void Init(int boardId)
    {
        if (SkinPictures.Board(boardId) is { } painted)
            _icon.Sprite = painted;
        else
            Load(boardId);
    }

    private void Load(int boardId) =>
        Bg
            .C.dynamicAssets.LoadTexture(Bg.C.dynamicAssets.ResolveDynamic3DGoodsBoardPath(boardId))
            .Then(sprite =>
            {
                if (!IsDestroyed)
                    _icon.Sprite = sprite;
            })
            .Catch(error => Bg.Report($"board {boardId} has no picture: {error.Message}"));
}
