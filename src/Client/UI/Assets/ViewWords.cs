/*
 * Binds the names that view files use to the code behind them, so that a view can ask for a
 * component, a value or a painter by a plain string. One static method fills the registries in
 * turn: component types, the text element, the children of "features", the kinds of values in a
 * package, then the painters. Nothing is kept here, and a view can rely on these names only after
 * the method has run. The compiler can't check the strings against the views, so renaming one
 * means changing the views as well.
 */
using Kestrune.Client.Features.MiniGame;
using Kestrune.Client.Features.Quests;
using Kestrune.Client.Features.Race;
using Kestrune.Client.Game.Art;
using Kestrune.Client.Lobby.Art;
using Kestrune.Client.UI.Art;

namespace Kestrune.Client.UI;

/// <summary>Registers the elements, values and painters that the client adds to the language of views.</summary>
public static class ViewWords
{
    public static void Register()
    {
        // Hands over the whole assembly, so components such as MultiImage need no line of their
        // own here.
        ComponentTypes.Register(typeof(ViewWords).Assembly);
        // Much code changes texts through a text field, so each text gets one.
        ViewElements.Register(
            new ViewElement("text", typeof(Label), typeof(TextField))
            {
                StyleMeans = "text-style",
                OnDemand = [typeof(LocalText)],
            }
        );
        ViewElements.RegisterChildren("features", FeaturePlaces.Read);
        // The reader ignores the definition and collects by picture name: for a value named
        // "flag", the picture "flag-us" gets the key "us". Keys ignore case, so having both
        // "flag-us" and "flag-US" would make the map's constructor throw.
        Package.RegisterValue<SpriteMapAsset>("pictures", SpriteMapAsset.Read);
        Package.RegisterValue<BoardLook>("board", (_, name, look) => BoardLook.Read(name, look));
        Package.RegisterValue<Die>("die", (_, name, look) => Die.Read(name, look));
        // The two dice differ in look, number and the sign of Turn, so they are turned in opposite
        // directions.
        Painters.Register("my-die", new DiePainter(Die.White, 6) { Turn = 9 });
        Painters.Register("his-die", new DiePainter(Die.Walnut, 5) { Turn = -7 });
        Painters.Register("ivory-checker", new CheckerPainter(Stone.Ivory));
        Painters.Register("walnut-checker", new CheckerPainter(Stone.Walnut));
        Painters.Register("cube", new CubePainter(2));
        Painters.Register("halo", new HaloPainter());
        Painters.Register("resting-cube", new RestingCubePainter());
        Painters.Register("token", new TokenPainter());
        Painters.Register("finds-tray", new FindsTrayPainter());
        Painters.Register("die-ring", new DieFramePainter());
        Painters.Register("speech", new SpeechPainter());
        Painters.Register("table-light", new TableLightPainter());
        Painters.Register("prize-wheel", new WheelPainter());
        Painters.Register("golden-wedge", new WedgePainter());
        Painters.Register("wheel-veil", new WheelVeilPainter());
        Painters.Register("lamps", new LampsPainter());
        // The same painter class as "lamps"; the variant is fixed here, under a name of its own.
        Painters.Register("odd-lamps", new LampsPainter(IsOdd: true));
        Painters.Register("safe", new SafePainter());
        Painters.Register("fuse", new FusePainter());
        Painters.Register("fuse-spark", new SparkPainter());
        Painters.Register("strap", new StrapPainter());
        Painters.Register("line-arrow", new LineArrowPainter());
        Painters.Register("left-curtain", new CurtainPainter());
        // Wraps a second CurtainPainter, so a change to that class shows on both sides.
        Painters.Register("right-curtain", new MirrorPainter(new CurtainPainter()));
        Painters.Register("awning", new AwningPainter());
        Painters.Register("parrot-says", new ParrotSpeechPainter());
        Painters.Register("hanging-sign", new HangingSignPainter());
        Painters.Register("golden-plate", new GoldenPlatePainter());
        Painters.Register("golden-rim", new GoldenRimPainter());
        Painters.Register("way-out", new WayOutPainter());
        Painters.Register("share-tip", new ShareTipPainter());
        Painters.Register("boat", new BoatPainter());
        Painters.Register("sticker-pack", new PackPainter(1));
        // From here on, each group registers its own painters; look for their names in these
        // classes.
        PiecePainters.Register();
        BoardPainters.Register();
        SerpentPainters.Register();
        SlotPainters.Register();
        VillagePainters.Register();
        TilePainters.Register();
        FormulaPainters.Register();
        LavaPainters.Register();
        LeaguesPainters.Register();
        PassPainters.Register();
        MilestonePainters.Register();
        PiggyPainters.Register();
        PuzzlePainters.Register();
        DoorPainters.Register();
    }
}
