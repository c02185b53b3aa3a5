/*
 * Builds each picture from a package view and adds by code only what has to move or react.
 * LookLobby ties the dots to the carousel, and LookDouble lets its popup leave and return.
 * LookDouble and LookWin first call ShowGameBehind, which lays a blurred game and a scrim on the
 * screen, and then create their own view over it.
 */
namespace Kestrune.Gallery;

/// <summary>The look of the game in five pictures, alive. What is new is held beside them.</summary>
public static class Look
{
    [Exhibit]
    public static void LookGame(Node screen) => Views.Create("lookGame", screen);

    [Exhibit]
    public static void LookLobby(Node screen)
    {
        var lobby = Views.Create("lookLobby", screen);
        var tables = lobby.Find<Carousel>()!;
        var dots = lobby.Descendant("dots")!;
        tables.OnTurn.Add(Light);
        tables.GoTo(2, animated: false);
        // Sets the dots for the starting page directly, so they don't depend on the unanimated
        // jump raising OnTurn.
        Light(2);

        void Light(int page)
        {
            screen.Scene.System<Sounds>().Play("ROOM_MOVE");
            // Repaints all dots on each turn, so the earlier one goes dark without being
            // remembered. Page 2 lights the third dot.
            for (var i = 0; i < dots.Children.Count; i++)
                dots.Children[i].Find<Panel>()!.Painter = new SunkPainter
                {
                    Face = i == page ? Tone.Ivory : Css.Rgba(6, 21, 27, .7f),
                    Shade = SKColors.Transparent,
                };
        }
    }

    [Exhibit]
    public static void LookAlbum(Node screen) => Views.Create("lookAlbum", screen);

    [Exhibit]
    public static void LookDouble(Node screen)
    {
        ShowGameBehind(screen, "scrim", board => (board.Selected, board.IsOver) = (0, true));
        var popup = Views.Create("lookDouble", screen);
        foreach (var button in popup.FindAll<Button>())
            button.OnClick.Add(() => _ = ComeBack());

        // Runs unawaited from the click: the popup leaves, stays away for 0.6 seconds and enters
        // again, so the exhibit can be clicked repeatedly.
        async Task ComeBack()
        {
            await popup.Get<Animator>()!.PlayOnce("leave");
            await Promise.Delay(0.6);
            popup.Get<Animator>()!.Play("enter");
        }
    }

    [Exhibit]
    public static void LookWin(Node screen)
    {
        ShowGameBehind(
            screen,
            "win-scrim",
            board =>
                (board.Mine, board.His, board.Off, board.Selected, board.IsOver) = (
                    "",
                    "8:1 12:3 15:2 17:3 19:4 20:2",
                    15,
                    0,
                    true
                )
        );
        new Node("rays", screen).At(0, -390, 1280, 1280).Add(new Panel { Painter = new RaysPainter() });
        Views.Create("lookWin", screen);
    }

    private static void ShowGameBehind(Node screen, string scrim, Action<LooseBoard> change)
    {
        // It rests until it is in the tree, so that its board can still be told what to show.
        var behind = new Node("behind", screen) { Active = false }.Stretch();
        // The parent is still inactive, so the search must include inactive nodes to find the
        // board.
        change(Views.Create("lookGame", behind).Find<LooseBoard>(includeInactive: true)!);
        behind.Add(new Still { Blur = 1.6f, Margin = 0 });
        behind.Active = true;
        foreach (var name in (string[])["undo", "done"])
            behind.Descendant(name)!.Get<Button>()!.Interactable = false;
        new Node("scrim", screen).Stretch().Add(new Panel { Painter = Views.Package.Value<Painter>(scrim) });
    }
}
