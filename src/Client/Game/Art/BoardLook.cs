namespace Kestrune.Client.Game.Art;

/// <summary>What is on the table: a board and the checkers that belong to it.</summary>
public sealed record BoardLook(Board Board, Stone Light, Stone Dark)
{
    /// <summary>By the number of the board, from 1; an unknown one is the first.</summary>
    private static readonly BoardLook[] All =
    [
        new(Board.Lisbon, Stone.Ivory, Stone.Walnut),
        new(Board.Athens, Stone.Ivory, Stone.Walnut),
        new(Board.Istanbul, Stone.Ivory, Stone.Walnut),
        new(Board.London, Stone.Ivory, Stone.Walnut),
        new(Board.Paris, Stone.Ivory, Stone.Walnut),
        new(Board.Tokyo, Stone.Ivory, Stone.Navy),
        new(Board.Kyoto, Stone.Ivory, Stone.Jade),
        new(Board.Vienna, Stone.Ivory, Stone.Wine),
    ];

    /// <summary>That of the present game.</summary>
    public static BoardLook Current => Bg.C.game?.loader.boardLook ?? Of(Bg.M.gameCollection.currentBoardId);

    public static BoardLook Of(int boardId) => All[Has(boardId) ? boardId - 1 : 0];

    public static bool Has(int boardId) => boardId >= 1 && boardId <= All.Length;

    public Stone OfColor(BgColor color) => color == BgColor.Black ? Dark : Light;
}
