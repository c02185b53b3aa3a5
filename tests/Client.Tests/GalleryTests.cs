using Kestrune.Gallery;
using Kestrune.Stage.Tests;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Runs every exhibit of the gallery without a window. <c>tests/Gallery</c> writes their pictures.</summary>
public sealed class GalleryTests
{
    /// <summary>Whether all exhibits are checked in full size and frame by frame. Set by <c>KESTRUNE_EVERY_FRAME</c>.</summary>
    private static readonly bool IsThorough = Environment.GetEnvironmentVariable("KESTRUNE_EVERY_FRAME") != null;

    private static readonly SKSizeI Window = IsThorough ? new(1280, 720) : new(640, 360);

    public static TheoryData<string> Exhibits => [.. Exhibit.All.Select(e => e.Name)];

    public static TheoryData<string> SomeExhibits =>
        [.. Exhibit.All.Where((_, i) => IsThorough || i % 3 == 0).Select(e => e.Name)];

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void Every_exhibit_shows_something_that_can_be_read_and_reports_nothing(string name)
    {
        var (colors, faults) = (0, Enumerable.Empty<string>());
        var exhibit = Exhibit.All.Single(e => e.Name == name);
        var problems = exhibit.Look(
            stage =>
            {
                colors = CountColors(stage);
                if (!exhibit.IsMoving)
                    faults = Faults.In(stage.Scene);
            },
            Window
        );
        Assert.Empty(problems);
        Assert.Empty(faults);
        Assert.True(colors >= 20, $"{name} shows next to nothing");
    }

    /// <summary>On high levels, prizes have nine digits.</summary>
    [Theory]
    [InlineData("AlbumPrize")]
    [InlineData("Challenges")]
    [InlineData("DiceQuest")]
    [InlineData("SagaQuest")]
    [InlineData("Village")]
    public void Long_sums_find_room(string name) =>
        Exhibit
            .All.Single(e => e.Name == name)
            .Look(stage => Assert.Empty(Faults.In(stage.Scene)), Window, isRich: true);

    [Theory]
    [InlineData("DiceBoardDragged")]
    [InlineData("LavaJump")]
    [InlineData("LessonLounge")]
    [InlineData("MiniGameChest")]
    public void Markers_stand_at_their_places_also_on_a_page_that_is_read_from_the_right(string name) =>
        Exhibit
            .All.Single(e => e.Name == name)
            .Look(stage => Assert.Empty(Markers.Astray(stage.Root)), Window, BgLang.Hebrew);

    /// <summary>The first cards have begun the row at its far end, so that the next one doesn't cover them.</summary>
    [Theory]
    [InlineData("en")]
    [InlineData("he")]
    public void A_card_is_shown_in_the_light_of_its_pack_beside_those_before_it(string lang) =>
        Exhibit
            .All.Single(e => e.Name == "AlbumPackAce")
            .Look(
                stage =>
                {
                    var packs = Bg.C.album.popup!.Node.Find<AlbumMainViewInventoryPacksView>()!.Node;
                    var light = packs.Descendant("light")!.WorldCenter;
                    Assert.True(stage.RunUntil(() => ToLight() is [_, _, < 1], most: 5));
                    Assert.True(ToLight()[0] > ToLight()[1]);

                    List<float> ToLight() =>
                        packs.FindAll<DealtCardView>().ConvertAll(c => SKPoint.Distance(c.Node.WorldCenter, light));
                },
                Window,
                TextModel.languages[lang]
            );

    /// <summary>The lounge is mirrored only once it is open.</summary>
    [Theory]
    [InlineData("DiceBoard", "diceboard")]
    [InlineData("PuzzlePicture", "puzzle")]
    public void A_cup_stays_beside_the_goods_on_a_page_that_is_read_from_the_right(string name, string feature) =>
        Exhibit
            .All.Single(e => e.Name == name)
            .Look(
                stage =>
                {
                    var cup = stage.Root.Descendant("cup")!;
                    var place = cup.WorldCenter;
                    Bg.C.GetFeature(feature).onPlanChanged.Raise();
                    Assert.Equal(place, cup.WorldCenter);
                },
                Window,
                BgLang.Hebrew
            );

    /// <summary>A window draws only what has changed, so a change that isn't noticed leaves dirt.</summary>
    [Theory]
    [MemberData(nameof(SomeExhibits))]
    public void An_exhibit_moves_without_leaving_dirt(string name)
    {
        var (frames, rate, looks) = IsThorough ? (180, 60, 1) : (12, 12, 4);
        using var stage = new Headless(Window.Width, Window.Height);
        Exhibit.All.Single(e => e.Name == name).Hang(stage.Scene);
        using var pictures = new BothWays(stage.Scene);
        var pointer = stage.Scene.System<Pointer>();
        for (var frame = 1; frame <= frames; frame++)
        {
            // Buttons below the mouse light up, which also has to be drawn.
            pointer.Move(new SKPoint(1280 * (frame * 0.37f % 1), 720 * (frame * 0.23f % 1)));
            stage.Run(1.0 / rate, 1.0 / rate);
            pictures.Draw();
            if (frame % looks != 0 || pictures.FindDirt() is null)
                continue;
            // Another test may have painted a shared image more sharply between the two pictures. Only real dirt is still there
            // after another one.
            pictures.Draw();
            if (pictures.FindDirt() is not { } dirt)
                continue;
            var file = Path.Combine(AppContext.BaseDirectory, "pictures", $"{name}-dirt.png");
            pictures.Save(file);
            Assert.Fail($"Frame {frame}: {dirt}; see {file}");
        }
    }

    /// <summary>Counts the colours in a sample of the picture, up to twenty.</summary>
    private static int CountColors(Headless stage)
    {
        using var image = stage.Draw();
        using var pixels = image.PeekPixels();
        var seen = new HashSet<SKColor>();
        for (var i = 0; i < image.Width * image.Height && seen.Count < 20; i += 29)
            seen.Add(pixels.GetPixelColor(i % image.Width, i / image.Width));
        return seen.Count;
    }
}
