using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>What the screen of a game is created from: its view and its board.</summary>
public sealed class GameAssets(int boardId, Template gameTemplate)
{
    public int boardId { get; set; } = boardId;

    public Template gameTemplate { get; } = gameTemplate;

    public BoardAsset? board { get; set; }

    public override string ToString() => $"boardId:{boardId} template:{gameTemplate.Name} board:{board}";
}

/// <summary>A board: its materials, and pictures of its parts by their names.</summary>
public sealed record BoardAsset(int id, SpriteMap map, BoardLook atlas)
{
    public override string ToString() => $"id:{id} atlas:{atlas.Board.Name} map:{map.Count}";
}

/// <summary>The parts of a board that have a picture.</summary>
public sealed class BoardImage : Enumeration
{
    public static readonly BoardImage background = new("bkg_c_1");
    public static readonly BoardImage icon = new("board_icon");
    public static readonly BoardImage checker_light = new("checker_c_light");
    public static readonly BoardImage checker_light_over = new("checker_c_light_over");
    public static readonly BoardImage checker_bearoff_light = new("checker_c_bearoff_light");
    public static readonly BoardImage checker_dark = new("checker_c_dark");
    public static readonly BoardImage checker_dark_over = new("checker_c_dark_over");
    public static readonly BoardImage checker_bearoff_dark = new("checker_c_bearoff_dark");
    public static readonly BoardImage play_cube_highlight = new("play_cube_highlight");
    public static readonly BoardImage play_cube_highlight_double = new("play_cube_highlight_double");
    public static readonly BoardImage triangle_bottom = new("triangle_bottom");
    public static readonly BoardImage triangle_top = new("triangle_top");

    private BoardImage(string name)
        : base(name) { }
}
