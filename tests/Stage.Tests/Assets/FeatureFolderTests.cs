/*
 * Builds packages from files in memory and checks how names are resolved when features bring their
 * own views, parts, styles and pictures. Views are created beneath the root of a headless stage,
 * which Dispose ends. The two CloseView classes at the end share a simple name in different
 * namespaces, so the component tests have something to choose between.
 */
namespace Kestrune.Stage.Tests
{
    /// <summary>Tests that features have folders of their own and don't get in each other's way there.</summary>
    public sealed class FeatureFolderTests : IDisposable
    {
        private readonly Headless _stage = new();
        private readonly MemorySource _files = new();

        /// <summary>
        /// Runs once before the first test, since the views below can name only components whose
        /// assembly is registered.
        /// </summary>
        static FeatureFolderTests() => ComponentTypes.Register(typeof(FeatureFolderTests).Assembly);

        public void Dispose() => _stage.Dispose();

        [Fact]
        public void What_lies_in_a_features_folder_bears_its_name()
        {
            // A view directly in the feature's folder keeps its file name, here 'bell', while one
            // in its views folder gets the feature's name in front: 'bell/info'.
            _files["features/bell/bell.xml"] = """<view><picture sprite="bell-rope" size="40 10"/></view>""";
            _files["features/bell/views/info.xml"] = """<view style="loud"/>""";
            _files["features/bell/parts/clapper.xml"] = "<part><node/></part>";
            _files["features/bell/styles.xml"] = """<styles><style name="loud" size="9 9"/></styles>""";
            _files["features/bell/pictures.txt"] = "rope rope.svg";
            _files["features/bell/art/rope.svg"] = "<svg/>";
            _files["features/bell/texts.xml"] = "<texts/>";

            var package = new Package(_files);

            Assert.Equal(["bell", "bell/info"], package.Views);
            // The width comes from the size in the XML, so 40 tells that the view could be created
            // with the sprite 'bell-rope', which pictures.txt lists only as 'rope'.
            Assert.Equal(40, package.Template("bell")!.Create(_stage.Root).Children[0].Width);
            Assert.Equal(9, package.Template("bell/info")!.Create(_stage.Root).Width);
        }

        [Fact]
        public void Two_views_of_one_name_are_an_error()
        {
            _files["views/bell.xml"] = "<view/>";
            _files["features/bell/bell.xml"] = "<view/>";

            var error = Assert.Throws<ContentException>(() => new Package(_files));

            Assert.Equal("features/bell/bell.xml: 'bell' is also the name of views/bell.xml", error.Message);
        }

        [Theory]
        [InlineData("features/bell/close.xml", "CloseView", typeof(Bell.CloseView))]
        [InlineData("features/drum/close.xml", "CloseView", typeof(Drum.CloseView))]
        [InlineData("features/drum/close.xml", "Bell.CloseView", typeof(Bell.CloseView))]
        [InlineData("views/close.xml", "Drum.CloseView", typeof(Drum.CloseView))]
        public void Of_two_components_the_views_feature_or_the_view_itself_chooses(
            string file,
            string name,
            Type wanted
        )
        {
            // The name appears as an attribute and as an element, so the view gets two components
            // and both ways of naming must choose the same type.
            _files[file] = $"""<view component="{name}"><{name}/></view>""";

            var view = new Package(_files).Template("close")!.Create(_stage.Root);

            Assert.Equal([wanted, wanted], view.Components.Select(component => component.GetType()));
        }

        [Fact]
        public void An_ambiguous_component_is_reported_with_its_place()
        {
            _files["views/close.xml"] = "<view>\n  <CloseView/>\n</view>";

            var error = Assert.Throws<ContentException>(() => new Package(_files).Template("close"));

            Assert.StartsWith(
                "views/close.xml:2: 'CloseView' can be Kestrune.Stage.Tests.Bell.CloseView or",
                error.Message
            );
        }
    }
}

namespace Kestrune.Stage.Tests.Bell
{
    internal sealed class CloseView : Component;
}

namespace Kestrune.Stage.Tests.Drum
{
    internal sealed class CloseView : Component;
}
