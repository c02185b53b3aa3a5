/*
 * Puts the tile matching lounge into one state per exhibit. Each exhibit starts with
 * SampleTiles.Open, which can take a function that changes the progress to be shown. What happens
 * after the opening, such as a tap on a booster or a drawn tile, is put off by 50 frames through
 * FrameHooks and then acts on the shared controller in Bg.C. Drawn tiles are built by
 * SampleTiles.Draw from texts such as C1 C4 C4x2 and handed to the controller as messages.
 */
namespace Kestrune.Gallery;

/// <summary>Tile matching in its lounge.</summary>
public static class Tiles
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 50;

    private static BaseTileMatchingController Controller => Bg.C.tileMatching;

    [Exhibit(After = 1.5)]
    public static void TileMatching(Node screen) => SampleTiles.Open();

    /// <summary>The player has won the plan, and plays further tiers.</summary>
    [Exhibit(After = 1.5)]
    public static void TileMatchingGoesOn(Node screen) =>
        SampleTiles.Open(progress =>
        {
            progress.planState = "R";
            (progress.currentTier, progress.maxTier) = (6, 6);
            progress.tierGoods = SamplePrizes.TilesAgain;
        });

    /// <summary>A drawn tile turns over on its way to the bar.</summary>
    [Exhibit(After = 1.12)]
    public static void TileMatchingDraw(Node screen) => Draw(3, "C1 C4 C4x2 C4x2 C3 C3x2", "C1 C3 C3x2", 5);

    /// <summary>Three tiles of a kind turn into stars.</summary>
    [Exhibit(After = 1.55, IsMoving = true)]
    public static void TileMatchingMatch(Node screen) => Draw(3, "C1 C4 C4x2 C4x2 C3 C3x2", "C1 C3 C3x2", 5);

    /// <summary>
    /// The same draw as in TileMatchingDraw, only looked at later, so the arguments must stay alike
    /// for the exhibits to show one sequence. Place 3, counted from 0, is the second C4x2. It is
    /// the third C4 tile in the list, and the second list, C1 C3 C3x2, is what remains without the
    /// three.
    /// </summary>
    [Exhibit(After = 1.95)]
    public static void TileMatchingStars(Node screen) => Draw(3, "C1 C4 C4x2 C4x2 C3 C3x2", "C1 C3 C3x2", 5);

    /// <summary>
    /// Controller is read here while the argument is built, before Later opens the lounge. The
    /// exhibits that pass a lambda read it only when the frames have passed.
    /// </summary>
    [Exhibit(After = 1.5)]
    public static void TileMatchingHammer(Node screen) => Later(Controller.OnBoosterButtonHammerClick);

    [Exhibit(After = 1.5)]
    public static void TileMatchingDie(Node screen) => Later(Controller.OpenSelectDieView);

    [Exhibit(After = 1.5)]
    public static void TileMatchingFull(Node screen) =>
        SampleTiles.Open(progress =>
        {
            // Seven tiles, none of whose kinds occurs three times, so no match is left in the bar.
            // The list and isBarFull are set separately and have to agree.
            progress.tileContainer.tiles = SampleTiles.Bar("C1 C4 C4x2 C3 C3x2 C2 C5");
            progress.tileContainer.isBarFull = true;
        });

    [Exhibit(After = 1.6)]
    public static void TileMatchingTierWon(Node screen) =>
        SampleTiles.Open(progress => progress.tierState = TileMatchingProgressModel.STATE_COMPLETE);

    [Exhibit(After = 1.6)]
    public static void TileMatchingPlanWon(Node screen) =>
        SampleTiles.Open(progress => progress.planState = TileMatchingProgressModel.STATE_COMPLETE);

    /// <summary>A notice says that the booster can't be used now.</summary>
    [Exhibit(After = 1.5)]
    public static void TileMatchingNote(Node screen) =>
        Later(Controller.OnBoosterButtonHammerClick, progress => progress.tileContainer.tiles = SampleTiles.Bar(""));

    [Exhibit(After = 3)]
    public static void TileMatchingGift(Node screen) =>
        Later(() =>
        {
            // Built here and not through Draw, because tileGood must be in the message before the
            // controller gets it. G is at place 5, the last of the six entries, and is absent from
            // the second list.
            var drawn = SampleTiles.Draw(5, "C1 C4 C4x2 C3 C3x2 G", "C1 C4 C4x2 C3 C3x2");
            drawn.tileGood = new(new GoodGem(1));
            Controller.OnTileDrawnMessageReceived(drawn);
        });

    /// <summary>
    /// Swaps the whole container for a new one, so nothing that the sample progress kept in the old
    /// one remains, while TileMatchingFull changes the old one.
    /// </summary>
    [Exhibit(After = 2.2)]
    public static void TileMatchingWelcome(Node screen) =>
        SampleTiles.Open(
            progress => (progress.currentTier, progress.tileContainer) = (1, new() { tiles = SampleTiles.Bar("") }),
            isNew: true
        );

    [Exhibit(After = 2.2)]
    public static void TileMatchingNewTile(Node screen) => DrawFirst("W");

    [Exhibit(After = 2.2)]
    public static void TileMatchingNewBooster(Node screen) => DrawFirst("B");

    /// <summary>The first match is explained.</summary>
    [Exhibit(After = 4)]
    public static void TileMatchingFirstMatch(Node screen)
    {
        // Opens the lounge itself, since Later has no way to pass isNew.
        SampleTiles.Open(isNew: true);
        FrameHooks.OnEnterFrame(
            Opened,
            () => Controller.OnTileDrawnMessageReceived(SampleTiles.Draw(3, "C1 C4 C4x2 C4x2 C3", "C1 C3", 5))
        );
    }

    /// <summary>The introduction explains the boosters.</summary>
    [Exhibit(After = 1.8)]
    public static void TileMatchingBoosters(Node screen) =>
        Later(() =>
            Controller
                .GetSubView<FeatureGuideView>()!
                .Point(
                    Controller.GetSubView<IHammerBoosterButtonView>()!.Node.Parent!.Child("hint")!,
                    "TileMatching info boosters"
                )
        );

    /// <summary>
    /// The tile becomes the sixth entry, which is place 5 counted from 0: W gives C1 C4 C4x2 C3
    /// C3x2 W. The blank at the end of the fixed text keeps the two apart.
    /// </summary>
    private static void DrawFirst(string tile)
    {
        SampleTiles.Open(isNew: true);
        FrameHooks.OnEnterFrame(
            Opened,
            () => Controller.OnTileDrawnMessageReceived(SampleTiles.Draw(5, "C1 C4 C4x2 C3 C3x2 " + tile))
        );
    }

    private static void Draw(int place, string placed, string after, int stars) =>
        Later(() => Controller.OnTileDrawnMessageReceived(SampleTiles.Draw(place, placed, after, stars)));

    /// <summary>
    /// The wait is a fixed number of frames, counted from the call of Open, and not a signal from
    /// the lounge. If the opening takes longer than Opened, act meets a lounge that is still on its
    /// way.
    /// </summary>
    private static void Later(Action act, Action<TileMatchingProgressModel>? change = null)
    {
        SampleTiles.Open(change);
        FrameHooks.OnEnterFrame(Opened, act);
    }
}
