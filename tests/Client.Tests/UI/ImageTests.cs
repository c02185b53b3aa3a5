/*
 * Tests pictures through the sprite that is shown in the end: flags chosen by key, button pictures
 * that follow the pointer, pictures loaded at run time, and pooled nodes. Most tests build a small
 * node from markup on the shared client stage, change it, and compare the sprite's name. Where the
 * pointer or a load is involved, the client has to run before the result can be read.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Images that can change, such as flags and buttons under the pointer, and nodes that are used again.</summary>
public sealed class ImageTests : IDisposable
{
    private const string Flag = "<picture size='36 26'><MultiImage sprite-map-asset='flag' /></picture>";

    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// An unknown country and a missing one both end at the flag for nowhere instead of failing.
    /// </summary>
    [Theory]
    [InlineData("PT", "flag-pt")]
    [InlineData("QQ", "flag-zz")]
    [InlineData(null, "flag-zz")]
    public void A_flag_goes_by_its_country_and_has_one_for_nowhere(string? country, string expected)
    {
        var image = _client.Stage.Show<MultiImage>(Flag);
        image.SetFlagSprite(country);

        Assert.Equal(expected, $"{image.image.Sprite}");
    }

    [Fact]
    public void Changing_a_picture_of_a_shared_set_changes_it_for_one_image_only()
    {
        var (mine, other) = (_client.Stage.Show<MultiImage>(Flag), _client.Stage.Show<MultiImage>(Flag));
        mine.SetSprite("PT");
        other.SetSprite("PT");
        var coin = BgAssetsCollection.shipped.Sprite("coin");

        // The key matches although its case differs from "PT" above, and the picture on show
        // changes at once. The other image keeps its flag, so the remapping belongs to one image
        // and not to the set.
        Assert.True(mine.RemapByKey("pt", coin).isSuccess);
        Assert.Equal(("coin", "flag-pt"), ($"{mine.image.Sprite}", $"{other.image.Sprite}"));
        Assert.Equal("flag-pt", $"{other.GetSprite("PT")}");

        mine.SetSprite("FR");
        // This replaces by picture and not by key: PT was mapped to the coin before, so it now
        // gives the gem. The image shows FR at this moment and stays as it is.
        Assert.True(mine.RemapBySprite(BgAssetsCollection.shipped.Sprite("gem"), "coin").isSuccess);
        Assert.Equal(("flag-fr", "gem"), ($"{mine.image.Sprite}", $"{mine.GetSprite("PT")}"));
        Assert.True(mine.RemapByKey("none", coin).isFailure);
    }

    [Fact]
    public void A_button_may_look_different_under_the_pointer_and_a_skin_says_how()
    {
        var button = _client.Stage.Show<Button>(
            "<picture size='90 90' sprite='coin' component='Button'><ButtonPictures highlighted='gem' />"
                + "<FeatureDynamicImage sprite-name_button-pressed='squeezed' /></picture>"
        );
        var content = BgAssetsCollection.shipped;
        var skin = new Dictionary<string, Sprite>
        {
            ["gem"] = content.Sprite("star"),
            ["squeezed"] = content.Sprite("crown"),
        };
        Point(inside: true);
        Assert.Equal("gem", Shown());
        // The pointer already rests on the button, so its highlighted picture must change from gem
        // to star without another move. The crown takes the name "squeezed" and appears only when
        // the button is pressed.
        ImageUtils.PopulateDynamicImages(button.Node, skin);
        Assert.Equal("star", Shown());
        _client.Pointer.Press(button.Node.WorldCenter);
        _client.Run();
        Assert.Equal("crown", Shown());
        _client.Pointer.Release(button.Node.WorldCenter);
        // After the release the pointer is still over the button, so it has to leave before the
        // normal picture returns. The skin has no entry for the coin.
        Point(inside: false);
        Assert.Equal("coin", Shown());

        string Shown() => $"{button.Node.Get<Picture>()!.Sprite}";

        void Point(bool inside)
        {
            _client.Pointer.Move(inside ? button.Node.WorldCenter : new(1, 1));
            _client.Run();
        }
    }

    [Fact]
    public void A_picture_that_cant_be_had_leaves_a_dark_place_and_the_last_one_asked_for_wins()
    {
        var image = _client.Stage.Show<RuntimeImage>("<picture size='90 90' sprite='coin'><RuntimeImage /></picture>");
        var first = image.Load("http://127.0.0.1:1/a.png", new DeviceStorageOptions(90), showPreloader: true);
        var second = image.Load("http://127.0.0.1:1/b.png", new DeviceStorageOptions(90), showPreloader: false);
        // Both loads have to be settled before the checks, whatever their order, and the run after
        // it lets the scene take up the result.
        _client.Stage.RunUntilReal(() => first.State != PromiseState.Pending && second.State != PromiseState.Pending);
        _client.Run();

        Assert.Equal(PromiseState.Rejected, first.State);
        Assert.Equal(new SKColor(14, 14, 14, 77), image.image.Color);
        // The first load asked for a preloader, which must not be left behind when the load fails.
        Assert.Empty(image.Node.Children);
        // An empty address is rejected at once, without any waiting.
        Assert.Equal(PromiseState.Rejected, image.Load("", new DeviceStorageOptions(90), false).State);
    }

    [Fact]
    public void What_is_given_back_is_used_again()
    {
        var template = BgAssetsCollection.shipped.Template("spinner")!;
        var pool = new PoolingController();
        var first = pool.Spawn(template, new SKPoint(100, 50));
        pool.Despawn(first);
        // Giving the node back twice must not store it twice. Otherwise the last spawn of this
        // test would return a node that is already in use.
        pool.Despawn(first);
        // An animation may fade the node after it was given back.
        first.Alpha = 0;
        var second = pool.Spawn(template, new SKPoint(200, 50), Bg.V.floatLayer);

        Assert.Same(first, second);
        // The pool has to undo the fading as well as set the new place and parent, or the node
        // would come back invisible.
        Assert.Equal((1, new SKPoint(200, 50), true), (second.Alpha, second.WorldPosition, second.IsActiveInTree));
        Assert.NotSame(second, pool.Spawn(template, default));
    }
}
