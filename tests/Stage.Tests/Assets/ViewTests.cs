/*
 * Writes views, parts and styles as XML in memory, creates them beneath the root of a headless
 * stage, and looks at the nodes and components that result. The first tests cover correct content:
 * fields filled from named nodes, parts with parameters, styles that build on others, and a skin
 * laid over a package. The theory feeds in wrong views and compares the start of the message,
 * which tells the place and the mistake. Shop, at the end, is the component whose fields and
 * setter these views use.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests how views in XML become nodes, and what is said about mistakes in them.</summary>
public sealed class ViewTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly MemorySource _files = new();

    /// <summary>
    /// Registers this assembly before the first test, so that XML can name the nested Shop.
    /// </summary>
    static ViewTests() => ComponentTypes.Register(typeof(ViewTests).Assembly);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_view_becomes_nodes_and_fills_the_fields_of_its_component()
    {
        _files["views/shop.xml"] = """
            <view component="Shop" size="400 300">
              <node name="window" anchor="top" at="0 20" size="200 100">
                <clip name="mask" margin="10 5"/>
              </node>
              <row name="goods" anchor="bottom-wide" height="50" margin="0 0 0 8" gap="4">
                <clip size="10 10"/><clip size="10 10" radius="3"/>
              </row>
              <template name="good"><node size="7 7"/></template>
            </view>
            """;

        var shop = new Package(_files).Template("shop")!.Create<Shop>(_stage.Root);

        Assert.Equal("shop", shop.Node.Name);
        // The window is 200 wide around x = 640, and its top at 230 is 20 below the view's top at
        // 210. The view of 400 by 300 thus lies around the point (640, 360).
        Assert.Equal(new SKRect(540, 230, 740, 330), shop.Window!.WorldBounds);
        // The margin '10 5' takes 10 from the left and right and 5 from the top and bottom: 200 -
        // 20 = 180 and 100 - 10 = 90.
        Assert.Equal(new SKSize(180, 90), shop.Mask!.Node.Size);
        // The array follows the order in the XML, and a clip without a radius has 0.
        Assert.Equal([0, 3], shop.Goods!.Select(g => g.Radius));
        Assert.Equal(7, shop.Good!.Create(_stage.Root).Width);
        Assert.Null(shop.Absent);
    }

    [Fact]
    public void Parts_and_styles_put_repeated_looks_in_one_place()
    {
        // 'softer' takes the size 40 by 40 from 'soft' and replaces only the radius.
        _files["styles.xml"] = """
            <styles>
              <style name="soft" radius="8" size="40 40"/>
              <style name="softer" like="soft" radius="20"/>
            </styles>
            """;
        // The radius on the part element is a default for {radius}. The badge exists only where
        // the user of the part gives a count, and the slot receives what is written inside the
        // card element.
        _files["views/parts/card.xml"] = """
            <part radius="2">
              <node size="100 100">
                <clip name="face" radius="{radius}"/>
                <node name="badge" if="count"/>
                <node name="inside"><slot/></node>
              </node>
            </part>
            """;
        _files["views/a.xml"] = """
            <view>
              <card name="one" at="10 10"><clip name="held"/></card>
              <card name="two" style="softer" count="3"/>
            </view>
            """;
        var below = new Package(_files);
        // The skin lies above the first package: its own 'softer' wins, while the card part and
        // the view 'a' are still found below.
        var skin = new MemorySource { ["styles.xml"] = """<styles><style name="softer" radius="30"/></styles>""" };
        skin["views/b.xml"] = """<view><card name="two" style="softer"/><include view="a" name="again"/></view>""";

        var root = below.Template("a")!.Create(_stage.Root);
        var skinned = new Package(skin, below).Template("b")!.Create(_stage.Root);

        Assert.Equal(2, root.Child("one/face")!.Get<Clip>()!.Radius);
        Assert.NotNull(root.Child("one/inside/held"));
        Assert.Null(root.Child("one/badge"));
        Assert.Equal(20, root.Child("two/face")!.Get<Clip>()!.Radius);
        // The size from the style replaces the 100 by 100 that the part gives its own node.
        Assert.Equal(new SKSize(40, 40), root.Child("two")!.Size);
        Assert.NotNull(root.Child("two/badge"));
        Assert.Equal(30, skinned.Child("two/face")!.Get<Clip>()!.Radius);
        Assert.NotNull(skinned.Child("again/one"));
    }

    [Fact]
    public void Views_name_painters_and_texts_by_the_role_that_they_play()
    {
        _files["styles.xml"] = """
            <styles>
              <painter name="chest" is="wood-frame" rail="24"/>
              <text name="title" size="40" shadows="0 3 #0a2a34"/>
              <text name="big-title" like="title" size="50"/>
            </styles>
            """;
        _files["views/a.xml"] = """
            <view>
              <panel name="chest" style="chest"/><panel name="plain" style="plate"/>
              <text name="title" style="big-title" key="HELLO"/>
            </view>
            """;
        var root = new Package(_files).Template("a")!.Create(_stage.Root);
        var title = root.Child("title")!.Get<Label>()!;

        Assert.Equal(new WoodFramePainter { Rail = 24 }, root.Child("chest")!.Get<Panel>()!.Painter);
        // 'plate' is not in styles.xml, so a painter can also be named without an entry there.
        Assert.Equal(new PlatePainter(), root.Child("plain")!.Get<Panel>()!.Painter);
        // 'big-title' has its own size of 50 but inherits the one shadow of 'title'.
        Assert.Equal((50, 1), (title.TextStyle.Size, title.TextStyle.Shadows.Count));
        Assert.Equal("HELLO", title.Text);
        // Until somebody speaks a language the label shows its key; Speak also changes labels that
        // already exist.
        _stage.Scene.System<Texts>().Speak(key => key == "HELLO" ? "Hallo" : null);
        Assert.Equal("Hallo", title.Text);
    }

    /// <summary>
    /// Each expected text is only the start of the message, so a case can stop at the place where
    /// the rest comes from the XML parser or the number conversion. The line breaks in the XML move
    /// the mistake to a line other than 1.
    /// </summary>
    [Theory]
    [InlineData("<view>\n<clip radius='x'/></view>", "views/v.xml:2: radius: 'x' is not a number")]
    [InlineData("<view>\n<clip colour='red'/></view>", "views/v.xml:2: 'clip' has no attribute 'colour'")]
    [InlineData("<view>\n\n<lamp/></view>", "views/v.xml:3: there is no element 'lamp'")]
    [InlineData("<view><node anchor='middle'/></view>", "views/v.xml:1: 'middle' is none of the anchors")]
    [InlineData("<view><picture sprite='nothing'/></view>", "views/v.xml:1: sprite: there is no picture 'nothing'")]
    [InlineData("<view><text style='huge'/></view>", "views/v.xml:1: text-style: there is no text style 'huge'")]
    [InlineData("<view><panel style='velvet'/></view>", "views/v.xml:1: painter: there is no painter 'velvet'")]
    [InlineData("<view>\n<node></view>", "views/v.xml:2: ")]
    [InlineData("<!DOCTYPE v [<!ENTITY e SYSTEM 'file:///etc/passwd'>]><view>&e;</view>", "views/v.xml: ")]
    [InlineData("<view>\n<node hittable='no'/></view>", "views/v.xml:2: hittable: 'no' is not true or false")]
    [InlineData("<view><node margin='1 2 3'/></view>", "views/v.xml:1: '1 2 3' is not one, two or four numbers")]
    [InlineData("<view><node size='NaN 9'/></view>", "views/v.xml:1: size: 'NaN 9' is not two numbers")]
    [InlineData("<view><node order='99999999999'/></view>", "views/v.xml:1: order: ")]
    [InlineData("<view>\n<Shop level='5'/></view>", "views/v.xml:2: Shop: no level is ever right")]
    [InlineData("<view><include view='v'/></view>", "views/v.xml: the view contains itself")]
    [InlineData("<view><loop/></view>", "views/parts/loop.xml:1: 'loop' lies more than 100 deep")]
    [InlineData("<view><grow0/></view>", "views/parts/grow0.xml:1: 'grow1' has more than 50000 nodes")]
    [InlineData("<view><room>\n<node component='Shp'/></room></view>", "views/v.xml:2: there is no component 'Shp'")]
    [InlineData(
        "<view>\n<room seller='Shp'/></view>",
        "views/parts/room.xml:1: there is no component 'Shp' (used in views/v.xml:2)"
    )]
    [InlineData("<view component='Shop'/>", "views/v.xml: Shop._window finds no Node on a node 'window'")]
    public void A_wrong_view_says_where_and_what(string xml, string expected)
    {
        // The component comes from the attribute 'seller', so a wrong name fails inside the part.
        // The message must then also name the place that used the part, views/v.xml:2, because the
        // mistake is there.
        _files["views/parts/room.xml"] = "<part><node component='{seller}'><slot/></node></part>";
        _files["views/parts/loop.xml"] = "<part><node><loop/></node></part>";
        // Each part holds ten of the next, so grow0 would end in 10^6 nodes of grow6. It is only a
        // few levels deep and must be stopped by the limit of 50000 nodes, not by the depth of 100
        // that stops 'loop'.
        for (var i = 0; i < 6; i++)
            _files[$"views/parts/grow{i}.xml"] =
                $"<part><node>{string.Concat(Enumerable.Repeat($"<grow{i + 1}/>", 10))}</node></part>";
        _files["views/parts/grow6.xml"] = "<part><node/></part>";
        _files["views/v.xml"] = xml;
        // Reading and creating both stand inside the lambda, so a mistake may come to light in
        // either step.
        var error = Assert.Throws<ContentException>(() => new Package(_files).Template("v")!.Create(_stage.Root));
        Assert.StartsWith(expected, error.Message);
        // A view that fails halfway must leave nothing beneath the root.
        Assert.Empty(_stage.Root.Children);
    }

    private sealed class Shop : Component
    {
        public int Level
        {
            get;
            // Refuses anything but 0, so level='5' shows that an exception from a setter is
            // reported with the file, the line and the component.
            set => field = value == 0 ? value : throw new ArgumentException("no level is ever right");
        }

        /// <summary>
        /// Filled when the view is created, from the node named like the field without its
        /// underscore. If that node is missing, creation fails, as the last case of the theory
        /// shows.
        /// </summary>
        [FromView]
        private readonly Node? _window = null;

        [FromView]
        private readonly Clip? _mask = null;

        [FromView]
        private readonly Clip[]? _goods = null;

        [FromView]
        private readonly Template? _good = null;

        /// <summary>
        /// Optional, so the field stays null when no node 'absent' exists.
        /// </summary>
        [FromView(Optional = true)]
        private readonly Clip? _absent = null;

        public Node? Window => _window;

        public Clip? Mask => _mask;

        public Clip[]? Goods => _goods;

        public Template? Good => _good;

        public Clip? Absent => _absent;
    }
}
