using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Tournaments;

/// <summary>Received with the boards that the player owns, and the one that they have chosen.</summary>
public class GetBoardsCommand : CommandBase
{
    public const int BOARDS_LIST_IDX = 0;
    public const int SELECTED_BOARD_ID_IDX = 1;
    public const int BOARD_ID_IDX = 0;
    public const int BOARD_NAME_IDX = 1;
    public const int BOARD_ASSET_INDEX_IDX = 2;

    public override string Code => "O2";

    public override void Execute(MMessage message)
    {
        var boards = new List<BoardModel>();
        if (message.ContainsComp(BOARDS_LIST_IDX) && !message.IsEmptyComp(BOARDS_LIST_IDX))
            foreach (var entry in message.GetComp(BOARDS_LIST_IDX).Params.Cast<CompositeParam>())
            {
                var board = new BoardModel
                {
                    id = entry.GetInt(BOARD_ID_IDX),
                    name = entry.GetString(BOARD_NAME_IDX),
                    assetIndex = entry.GetInt(BOARD_ASSET_INDEX_IDX),
                };
                boards.Insert(board.id == 0 ? 0 : boards.Count, board);
            }
        if (!boards.Exists(board => board.id == 0))
            boards.Insert(0, new BoardModel { name = "DEFAULT BOARD" });
        Bg.M.trophies.boards = boards;
        // Missing pictures are loaded now, before the trophy room or a game needs them.
        foreach (var board in boards.Where(board => board.id > 0 && !BoardLook.Has(board.id)))
            LaterSkins.Current.LoadBoard(board.id).DoneQuietly();
        var favourite = message.GetInt(SELECTED_BOARD_ID_IDX);
        Bg.M.player.selectedBoardId = boards.Exists(board => board.id == favourite) ? favourite : 0;
    }
}

/// <summary>The answer to a player's choice of a board: whether it was accepted.</summary>
public class SetFavoredBoardCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int FAVORED_BOARD_ID_IDX = 1;
    public const int STATUS_OK = 0;

    public override string Code => "O3";

    public override void Execute(MMessage message)
    {
        if (message.GetInt(STATUS_IDX) == STATUS_OK)
            Bg.M.player.selectedBoardId = message.GetInt(FAVORED_BOARD_ID_IDX);
    }
}

/// <summary>Received with the dice that the player owns, and those that they have chosen.</summary>
public class GetDiceCommand : CommandBase
{
    public const int DICE_LIST_IDX = 0;
    public const int FAVORED_DICE_ID_IDX = 1;
    public const int DICE_ID_IDX = 0;

    public override string Code => "D2";

    public override void Execute(MMessage message)
    {
        var dice = new List<DiceModel> { new() };
        if (message.ContainsComp(DICE_LIST_IDX) && !message.IsEmptyComp(DICE_LIST_IDX))
            dice.AddRange(
                message.GetComp(DICE_LIST_IDX).Select(entry => new DiceModel { id = entry.GetInt(DICE_ID_IDX) })
            );
        Bg.M.trophies.dice = dice;
        foreach (var pair in dice.Where(pair => !Die.HasSkin(pair.id)))
            LaterSkins.Current.LoadDice(pair.id).DoneQuietly();
        Bg.M.player.diceSkinId = message.GetInt(FAVORED_DICE_ID_IDX);
    }
}

/// <summary>The answer to a player's choice of dice: whether it was accepted.</summary>
public class SetFavoredDiceCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int FAVORED_DICE_ID_IDX = 1;
    public const int STATUS_OK = 0;

    public override string Code => "D3";

    public override void Execute(MMessage message)
    {
        if (message.GetInt(STATUS_IDX) == STATUS_OK)
            Bg.M.player.diceSkinId = message.GetInt(FAVORED_DICE_ID_IDX);
    }
}
