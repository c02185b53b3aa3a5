/*
 * Checks sliding panels, buttons, localised texts and animator states by driving real components
 * on a ClientStage. Tests build nodes in code or from markup, send pointer input or switch the
 * language, and then read back the positions, styles and values. Sliders come from MakeSlider,
 * which reports each change of state to _told, and the button test writes to the same list.
 * Language tests change the shared Bg.M.text.lang, so the order of switching and refreshing
 * matters in them.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Sliding panels, buttons, texts, and states of views.</summary>
public sealed class WidgetTests : IDisposable
{
    private readonly ClientStage _client = new();
    /// <summary>
    /// Holds slider states as "True" or "False" and button events by name, in the order in which
    /// they came.
    /// </summary>
    private readonly List<string> _told = [];

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    /// <summary>
    /// The panel measures 200 by 150 on a stage of 1280 by 720. Open on the right it starts at 1280
    /// - 200 = 1080, and at the bottom at 720 - 150 = 570. Closed, it lies just past its edge, for
    /// example at -200 on the left.
    /// </summary>
    [Theory]
    [InlineData(SliderView.Align.Left, 0, 100, -200, 100)]
    [InlineData(SliderView.Align.Right, 1080, 100, 1280, 100)]
    [InlineData(SliderView.Align.Top, 300, 0, 300, -150)]
    [InlineData(SliderView.Align.Bottom, 300, 570, 300, 720)]
    public void A_panel_slides_in_from_its_edge_and_out_again(
        SliderView.Align align,
        float openX,
        float openY,
        float closedX,
        float closedY
    )
    {
        var slider = MakeSlider(align);
        // A forced change puts the panel in its closed place at once and is reported too. It
        // accounts for the first "False" in _told.
        slider.SetSliderState(false, animate: false, forceChange: true);
        Assert.Equal((closedX, closedY, false), Place());

        Assert.True(slider.SetSliderState(true));
        Assert.True(slider.isEntering);
        _client.Run(0.5);
        Assert.Equal((openX, openY, true), Place());
        // Asking for the state it already has returns false and reports nothing, so _told holds
        // three entries and not four.
        Assert.False(slider.SetSliderState(true));

        slider.SetSliderState(false);
        Assert.Equal(["False", "True", "False"], _told);
        _client.Run(0.5);
        Assert.Equal((closedX, closedY, false), Place());

        (float, float, bool) Place()
        {
            var content = slider.sliderContent;
            // Only the axis along which the panel slides is measured. The other coordinate is
            // filled with the constant from the data rows so that one comparison fits all four
            // edges.
            return (
                align is SliderView.Align.Top or SliderView.Align.Bottom ? 300 : content.WorldBounds.Left,
                align is SliderView.Align.Top or SliderView.Align.Bottom ? content.WorldBounds.Top : 100,
                content.Active
            );
        }
    }

    [Theory]
    [InlineData(SliderView.AutoCloseClickMode.None, false, false)]
    [InlineData(SliderView.AutoCloseClickMode.InsideView, true, false)]
    [InlineData(SliderView.AutoCloseClickMode.OutsideView, false, true)]
    [InlineData(SliderView.AutoCloseClickMode.Always, true, true)]
    public void A_press_closes_an_open_panel(SliderView.AutoCloseClickMode mode, bool inside, bool outside)
    {
        // The open panel covers x from 0 to 200 and y from 100 to 250, so a press at 50 is inside
        // and one at 900 outside. Each turn uses its own slider and destroys it, or the next press
        // would reach the old one as well.
        foreach (var (x, closes) in new[] { (50, inside), (900, outside) })
        {
            var slider = MakeSlider(SliderView.Align.Left);
            slider.autoCloseMode = mode;
            slider.SetSliderState(true, animate: false);
            _client.Pointer.Press(new SKPoint(x, 150));
            _client.Run();
            _client.Pointer.Release(new SKPoint(x, 150));
            _client.Run();
            Assert.Equal(!closes, slider.sliderState);
            slider.Node.Destroy();
            _client.Run();
        }
    }

    [Fact]
    public void Whoever_waits_for_a_panel_hears_of_it_in_any_case()
    {
        var slider = MakeSlider(SliderView.Align.Left);
        var open = slider.AnimateSliderState(true);
        Assert.Equal(PromiseState.Pending, open.State);
        _client.Run(0.5);
        Assert.True(open.Value);
        // The panel is already open and no Run follows, so this promise has to carry its answer at
        // once instead of waiting for a slide.
        Assert.True(slider.AnimateSliderState(true).Value);
        Assert.False(slider.AnimateSliderState(false).Value);
    }

    [Fact]
    public void Buttons_tell_what_the_pointer_does()
    {
        var node = new Node("button", Bg.V.backLayer).At(100, 100, 80, 40);
        node.Add<HitArea>();
        var button = node.Add<CallbackButton>();
        node.Add<ButtonBehaviour>().onTouch.Add(touch => _told.Add(touch.ToString()));
        button.onDownCallback += () => _told.Add("down");
        button.onUpCallback += () => _told.Add("up");
        button.onClickCallback += () => _told.Add("click");
        // The point is the middle of the button, which spans 100 to 180 by 100 to 140. Moving
        // there first yields "Over" before the press. For down, up and click, the plain callback
        // is expected ahead of the touch event.
        _client.Pointer.Move(new SKPoint(140, 120));
        _client.Run();
        _client.Click(node);
        Assert.Equal(["Over", "down", "Down", "up", "Up", "click", "Click"], _told);

        // The list still holds the click from above, which would spoil the check below. Only the
        // click is ruled out for a disabled button, while other events may still come.
        _told.Clear();
        button.Interactable = false;
        _client.Click(node);
        Assert.DoesNotContain("click", _told);
    }

    [Fact]
    public void Texts_follow_their_key_and_the_direction_of_the_language()
    {
        var node = new Node("text", Bg.V.backLayer).At(0, 0, 300, 100);
        node.Add(new Label { Align = TextAlign.Left });
        var text = node.Add<TextField>();
        text.autoAlignLocale = true;
        text.SetTextMapping("RESIGN");
        Assert.Equal(Bg.M.text.GetText("RESIGN"), text.text);
        // An unknown key empties the text; neither the key nor the former text stays visible.
        text.SetTextMapping("no such key");
        Assert.Equal("", text.text);

        Bg.M.text.lang = BgLang.Hebrew;
        // The label starts out left-aligned. Hebrew turns it to the right and English brings it
        // back, provided that UpdateLocale runs after each change of language.
        text.UpdateLocale();
        Assert.Equal((true, TextAlign.Right), (text.IsRTL(), node.Get<Label>()!.Align));
        Bg.M.text.lang = BgLang.English;
        text.UpdateLocale();
        Assert.Equal((false, TextAlign.Left), (text.IsRTL(), node.Get<Label>()!.Align));
    }

    [Fact]
    public void A_language_may_show_a_font_in_another_one()
    {
        var settings = new InitParams
        {
            globalFontOverrides = new() { overrides = [new("he", Fonts.Latin, Fonts.Hebrew)] },
        };
        using var client = new ClientStage(settings: settings);
        var label = new Node("text", Bg.V.backLayer).Add<Label>();
        label.Node.Add<TextField>();
        foreach (var (lang, font) in new[] { (BgLang.Hebrew, Fonts.Hebrew), (BgLang.English, Fonts.Latin) })
        {
            Bg.M.text.lang = lang;
            // Switching the node off and on makes the label take up the language. The second round
            // shows that doing so again leaves the font as it is.
            for (var i = 0; i < 2; i++)
            {
                label.Node.Active = false;
                label.Node.Active = true;
                Assert.Equal(font, label.TextStyle.Family);
            }
        }
        // The second stage is disposed when this method ends, and _client is checked and disposed
        // after that, so its scene is made current again here.
        _client.Stage.Scene.MakeCurrent();
    }

    [Fact]
    public void A_text_may_have_another_style_in_a_language()
    {
        // Each entry pairs a language with a style. Hebrew picks "victory", the German entry must
        // be passed over, and English has none and falls back to "quiet".
        var label = _client.Stage.Show<Label>(
            "<text style='quiet'><FontOverride override-schemes='de money, he victory' /></text>"
        );
        foreach (var (lang, style) in new[] { (BgLang.Hebrew, "victory"), (BgLang.English, "quiet") })
        {
            Bg.M.text.lang = lang;
            label.Node.Active = false;
            label.Node.Active = true;
            Assert.Equal(Bg.assets.content.Value<TextStyle>(style), label.TextStyle);
        }
    }

    /// <summary>
    /// The value counts up and returns to 0 after 3, and a start of 5, beyond the maximum, also
    /// leads to 0. An empty expectation marks the random case, where only the rules can be checked.
    /// </summary>
    [Theory]
    [InlineData("", 0, "1 2 3 0 1")]
    [InlineData("", 5, "0 1 2 3 0")]
    [InlineData("is-random='true' dont-randomize-to-same-value='true'", 0, "")]
    public void A_state_can_lead_elsewhere_each_time(string how, int first, string expected)
    {
        var animator = _client.Stage.Show<Animator>(
            $"""
            <view>
              <AnimatorIntChanger int-paramater-name="mood" max-value="3" {how} />
              <state name="next" length="0"><call name="ChangeInt" /></state>
            </view>
            """
        );
        animator.Set("mood", first);
        // A hundred random changes make it all but certain that each of the four values turns up,
        // which the last assertion needs.
        var moods = Enumerable.Range(0, expected == "" ? 100 : 5).Select(_ => Change()).ToList();
        if (expected != "")
            Assert.Equal(expected, string.Join(' ', moods));
        else
            Assert.True(moods.Zip(moods.Skip(1)).All(pair => pair.First != pair.Second));
        Assert.Equal([0, 1, 2, 3], moods.Distinct().Order());

        double Change()
        {
            // The state has length 0 and its call must take effect within Play, as the value is
            // read without a Run in between.
            animator.Play("next");
            return animator.Get("mood");
        }
    }

    private SliderView MakeSlider(SliderView.Align align)
    {
        var node = new Node("slider", Bg.V.backLayer).Stretch();
        var content = new Node("sliderContent", node).At(300, 100, 200, 150);
        content.Add<HitArea>();
        // The content is handed over before the slider joins its node, so the component never
        // lives there without it.
        var slider = new Bar { sliderAlign = align }.With(content);
        node.Add(slider);
        slider.onSliderStateChange += open => _told.Add(open.ToString());
        _client.Run();
        return slider;
    }

    private sealed class Bar : SliderView
    {
        public Bar With(Node content)
        {
            sliderContent = content;
            return this;
        }
    }
}
