namespace Kestrune.Client.Game.Art;

/// <summary>What is on the table: a board and the checkers that belong to it.</summary>
public sealed record BoardLook(Board Board, Stone Light, Stone Dark)
{
    /// <summary>The boards that come with the client, in the order of their numbers from 1.</summary>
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

    private static readonly BoardLook OfShortGames = new(Board.Short, Stone.Ivory, Stone.Navy);

    /// <summary>The look of the board in the present game.</summary>
    public static BoardLook Current => Bg.C.game?.loader.boardLook ?? Of(Bg.M.gameCollection.currentBoardId);

    public static BoardLook Of(int boardId) => Find(boardId) ?? All[0];

    public static bool Has(int boardId) => Find(boardId) != null;

    /// <summary>Reads the look of a board from the styles of its package on the content server.</summary>
    public static BoardLook Read(string name, IReadOnlyDictionary<string, string>? look)
    {
        return new(
            new Board(
                name,
                Value("wood"),
                Value("bar"),
                Value("felt"),
                Value("well"),
                new Leather(Value("odd"), Value("odd-thread")),
                new Leather(Value("even"), Value("even-thread"))
            ),
            StoneOf("light"),
            StoneOf("dark")
        );

        string Value(string part) =>
            look?.GetValueOrDefault(part) ?? throw new FormatException($"the board '{name}' has no {part}");

        Stone StoneOf(string side) =>
            Stone.All.FirstOrDefault(stone => stone.Name == Value(side))
            ?? throw new FormatException($"there are no checkers of {Value(side)}");
    }

    private static BoardLook? Find(int boardId) =>
        boardId >= 1 && boardId <= All.Length ? All[boardId - 1]
        : boardId == TableModelExtensions.ShortGameBoard ? OfShortGames
        : LaterSkins.Current.FindBoard(boardId);

    public Stone OfColor(BgColor color) => color == BgColor.Black ? Dark : Light;
}
