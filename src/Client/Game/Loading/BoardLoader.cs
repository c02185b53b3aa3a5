/*
 * Turns a board's number into a BoardAsset, whose pictures are painted from the board's BoardLook.
 * GetCachedAsset and CacheAsset connect the loader to its store, and LoadAsset supplies a board
 * that isn't there yet. The default board is made together with the loader and kept apart from the
 * dictionary, so it is at hand even when every load fails. GameLoader relies on this for its last
 * resort.
 */
using System.Diagnostics.CodeAnalysis;
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Loads the look of a board by its number. The client has the usual boards; later ones come from the content server.
/// </summary>
public sealed class BoardLoader : LoaderBase<int, BoardAsset, bool>
{
    private const int Default = 1;
    private const int IconWidth = 76;

    private readonly Dictionary<int, BoardAsset> _cachedBoards = [];

    public BoardAsset defaultBoard { get; } = Make(Default);

    /// <summary>
    /// Null means that the board hasn't been loaded yet; this method never starts a load.
    /// </summary>
    public BoardAsset? GetBoard(int id) => IsDefault(id) ? defaultBoard : _cachedBoards.GetValueOrDefault(id);

    public bool IsDefault(int id) => id == defaultBoard.id;

    public bool IsInternal(int id) => BoardLook.Has(id);

    /// <summary>
    /// Returns false for the default board, which CacheAsset never puts into the dictionary, so it
    /// can't be removed.
    /// </summary>
    public bool RemoveCache(int id) => _cachedBoards.Remove(id);

    /// <summary>Returns the pictures of a board, or an error if some are missing.</summary>
    public static Result<SpriteMap> ValidateMap(SpriteMap? map)
    {
        // Problems come back as error values and aren't thrown. The checks go from no map, to an
        // empty one, to entries without a picture, whose names are listed in the message.
        if (map == null)
            return new InvalidDataException("board sprites are null after successfull loading");
        if (map.Count == 0)
            return new InvalidDataException("board sprites length is zero after successfull loading");
        var missing = map.Where(entry => entry.Value == null).Select(entry => entry.Key).ToList();
        return missing.Count == 0
            ? map
            : new InvalidDataException($"board sprites are missing sprites. missing:{string.Join(',', missing)}");
    }

    protected override IPromise<BoardAsset> LoadAsset(int id, Action<float>? onProgress)
    {
        Bg.Report(
            $"GameLoader Board Loading sprite atlas with id:{id} cached:{defaultBoard.id},{string.Join(',', _cachedBoards.Keys)}"
        );
        // Make looks the materials up by number, so for a board that the client doesn't have it
        // may run only after LoadBoard has succeeded.
        return IsInternal(id) ? Promise.Resolved(Make(id)) : LaterSkins.Current.LoadBoard(id).Then(_ => Make(id));
    }

    protected override bool GetCachedAsset(int id, bool options, [MaybeNullWhen(false)] out BoardAsset value)
    {
        value = GetBoard(id);
        return value != null;
    }

    protected override void CacheAsset(int id, BoardAsset value, bool options)
    {
        if (IsDefault(id))
            return;
        Bg.Report($"GameLoader caching board. id{id} asset:{value}");
        _cachedBoards[id] = value;
    }

    /// <summary>
    /// Paints the same set of parts for each board, under the names by which
    /// GameViewLoader.GetBoardImage finds them. Only the background and the stones depend on the
    /// look; the icon, the highlights and the targets are the same for all boards.
    /// </summary>
    private static BoardAsset Make(int id)
    {
        var look = BoardLook.Of(id);
        var map = new SpriteMap
        {
            [BoardImage.background.name] = new PaintedSprite(new BoardPainter(look.Board), BoardGeometry.Frame.Size),
            [BoardImage.icon.name] = Checker(new WatermarkPainter(), IconWidth),
            [BoardImage.play_cube_highlight.name] = Checker(new DieFramePainter(), BoardGeometry.Die),
            [BoardImage.play_cube_highlight_double.name] = Checker(new DieFramePainter(), BoardGeometry.Die),
            [BoardImage.triangle_top.name] = Checker(new TargetPainter(13), BoardGeometry.Checker),
            [BoardImage.triangle_bottom.name] = Checker(new TargetPainter(1), BoardGeometry.Checker),
        };
        AddStone(look.Light, BoardImage.checker_light, BoardImage.checker_light_over, BoardImage.checker_bearoff_light);
        AddStone(look.Dark, BoardImage.checker_dark, BoardImage.checker_dark_over, BoardImage.checker_bearoff_dark);
        return new BoardAsset(id, map, look);

        static Sprite Checker(Painter painter, float side) => new PaintedSprite(painter, new SKSize(side, side));

        // Adds the three pictures of one colour to the map: lying, lifted and borne off. The first
        // two differ only in Lift.
        void AddStone(Stone stone, BoardImage lying, BoardImage over, BoardImage off)
        {
            map[lying.name] = Checker(new CheckerPainter(stone), BoardGeometry.Checker);
            map[over.name] = Checker(new CheckerPainter(stone) { Lift = 4 }, BoardGeometry.Checker);
            map[off.name] = new PaintedSprite(new SlabPainter(stone), BoardGeometry.SlabAt(true, 0).Size);
        }
    }
}
