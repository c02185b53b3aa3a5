/*
 * Checks tooltips and the bubbles that draw them: how long they stay, what they say, how wide they
 * are and where they point. The first tests drive a bubble or the tooltip view on a client stage,
 * where time passes only through Run. The last ones open a gallery exhibit of a game with Look and
 * compare places on the board or ask which tooltips are shown. Many reach the views through the
 * shared Bg.V, so what one step leaves open is still there for the next.
 */
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Bubbles with explanations: where they appear, and when they go.</summary>
public sealed class TooltipTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        // Disposing comes first, so that problems reported while the client shuts down also fail
        // the test.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void A_bubble_hangs_where_it_is_put_and_leaves_by_itself_or_at_a_press()
    {
        var target = new Node("lock", Bg.V.backLayer).At(600, 400, 60, 60);
        var bubble = ToolTipBase.Create();
        var presses = 0;
        Show("Unlocks at Lvl. 12");
        _client.Save("tooltip");
        _client.Run(4);
        Show("Unlocks at Lvl. 13");
        // Showing the bubble again starts its 5 seconds anew. It is still there 8.5 after the
        // first call, and gone 5.1 after the second.
        _client.Run(4.5);
        Assert.True(bubble.IsDisplayed());

        _client.Run(0.6);
        // When its time is up, the bubble is switched off and moved to the effects layer. That is
        // why Show has to put it back on its target and activate it each time.
        Assert.Equal(Bg.V.effectsLayer, bubble.Node.Parent);
        Assert.False(bubble.Node.Active);

        Show("Unlocks at Lvl. 14");
        _client.Run();
        _client.Click(bubble.Node.Find<Button>()!.Node);
        // One press after three showings: leaving by itself doesn't run the callback, and a click
        // runs it and hides the bubble at once.
        Assert.Equal((1, false), (presses, bubble.Node.Active));

        void Show(string text)
        {
            bubble.Node.MoveTo(target);
            bubble.Node.Position = default;
            bubble.Node.Active = true;
            bubble.Show("", text, new() { timeToShow = 5, isClickClose = true }, () => presses++);
        }
    }

    [Fact]
    public void One_explanation_is_shown_at_a_time_with_its_own_texts()
    {
        Bg.M.player.maxlevelXp = 1000;
        Bg.M.player.xp = 880;
        // The values come sorted, and the lowest is skipped. Nothing is hidden between the rounds,
        // so each call has to replace the explanation before it, and a new id without texts fails
        // here.
        foreach (var id in Enum.GetValues<TooltipId>().Skip(1))
        {
            Bg.V.tooltips.ShowTooltip(id, 0);
            _client.Run();
            _client.Save($"tooltip {id}");
            var texts = Bg.V.tooltips.Node.FindAll<TextField>();
            Assert.NotEmpty(texts);
            Assert.DoesNotContain(texts, t => t.text == "");
        }

        Bg.V.tooltips.ShowTooltip(TooltipId.XP_BAR_TOOLTIP, 2, new SKPoint(640, 360));
        // The number is what is missing to the next level: 1000 - 880 = 120.
        Assert.Equal("120 XP to your next level", Bg.V.tooltips.Node.Find<TextField>()!.text);
        _client.Run(2.1);
        Assert.Null(Bg.V.tooltips.Node.Find<TextField>());

        // An explanation that has gone by itself can be opened again.
        for (var i = 0; i < 2; i++)
        {
            Bg.C.tooltip.ShowTooltip(TooltipId.BET_AMOUNT_TOOLTIP);
            Assert.NotNull(Bg.V.tooltips.Node.Find<TextField>());
            _client.Run(2.1);
        }

        // A tooltip that is shown again stays for its whole time.
        Bg.V.tooltips.ShowTooltip(TooltipId.BUYIN_TOOLTIP, 8);
        _client.Run(5);
        Bg.V.tooltips.HideTooltips();
        Bg.V.tooltips.ShowTooltip(TooltipId.BUYIN_TOOLTIP, 8);
        // By now 12 seconds have passed since the first call but only 7 since the second. If
        // hiding didn't cancel the first timer, it would have closed the new tooltip after 8.
        _client.Run(7);
        Assert.NotNull(Bg.V.tooltips.Node.Find<TextField>());

        // Tooltips don't stay when another screen is shown.
        Bg.V.ClearViews(BgViewState.Game);
        Assert.Null(Bg.V.tooltips.Node.Find<TextField>());
    }

    [Fact]
    public void A_bubble_is_as_wide_as_the_text_that_it_shows()
    {
        var bubble = ToolTipBase.Create();
        bubble.Node.MoveTo(Bg.V.backLayer);
        // The width follows the text between two limits: a short word gets the minimum, and a long
        // sentence stops at the maximum and wraps into several lines.
        bubble.Show("", "Soon");
        Assert.Equal(bubble.minWidth, bubble.Node.Find<Button>()!.Node.Width);

        bubble.Show("", "Reach the next level to sit down at this table and play for more coins than ever before");
        _client.Run();
        Assert.Equal(bubble.maxWidth, bubble.Node.Find<Button>()!.Node.Width);
        Assert.True(bubble.Node.Find<Label>()!.GetLineCount() > 1);
    }

    [Theory]
    [InlineData("find game versus")]
    [InlineData("control sound")]
    [InlineData("control back")]
    public void The_name_of_a_control_points_at_its_middle_however_short_it_is(string text)
    {
        var control = new Node("control", Bg.V.backLayer).At(600, 400, 60, 60);
        control.Add<HitArea>();
        control.Add<ControlLabel>().Text = text;
        _client.Pointer.Move(control.WorldCenter);
        // The name appears only after the pointer has rested on the control for a while, so the
        // bubble can't be looked up before this.
        _client.Run(0.6);
        var bubble = Bg.V.effectsLayer.Descendant("controlLabel")!;
        _client.Stage.Draw().Dispose();
        _client.Save(text);
        var tip = ((BubblePainter)bubble.Find<Panel>()!.Painter!).TipAt(bubble.Width);
        // TipAt gives the tip's distance from the bubble's left edge, so the sum is where it
        // points on the stage. A short text makes a narrow bubble, whose tip must still meet the
        // control's middle.
        Assert.Equal(control.WorldCenter.X, bubble.WorldBounds.Left + tip, 1f);
    }

    [Theory]
    [InlineData(nameof(Games.GameHurry), true)]
    [InlineData(nameof(Games.GameHurryToRoll), false)]
    public void Who_must_hurry_is_told_where_no_dice_lie(string game, bool isAtLeft) =>
        Exhibit
            .Find(game)!
            .Look(stage =>
            {
                // The resting place of the doubling cube serves as the dividing line: the words
                // must be centred left of it in one exhibit and not in the other.
                var words = stage.Root.Descendant("hurry")!.WorldCenter.X;
                Assert.Equal(
                    isAtLeft,
                    words < Bg.V.game!.board.Node.Find<DoubleCube>()!.Node.Child("rest")!.WorldCenter.X
                );
            });

    [Fact]
    public void What_doubling_means_is_said_before_any_advice_to_double() =>
        Exhibit
            .Find(nameof(Games.GameFirstDouble))!
            .Look(stage =>
            {
                Assert.Equal((true, false), Shown());
                // Hiding and showing the buttons again stands for the next time the player may
                // double. The rule has been told by then, so the advice takes its place; the two
                // are never expected together.
                Bg.V.game!.buttons.HideStartTurnButtonsContainer();
                Bg.V.game.buttons.ShowStartTurnButtonsContainer();
                Assert.Equal((false, true), Shown());

                static (bool Rule, bool Advice) Shown() =>
                    (
                        Bg.V.tooltips.IsShown(TooltipId.DOUBLING_TOOLTIP),
                        Bg.V.tooltips.IsShown(TooltipId.CLICK_DOUBLE_TOOLTIP)
                    );
            });

    [Fact]
    public void The_advice_to_double_leaves_the_clocks_free_in_a_wide_window_too() =>
        Exhibit
            .Find(nameof(Games.GameRollOrDouble))!
            .Look(
                stage =>
                {
                    var words = stage.Root.Descendant("advice")!.WorldBounds;
                    var board = Bg.V.game!.board.Node;
                    var cube = board.Find<DoubleCube>()!.Node.Child("rest")!.WorldBounds;
                    var well = board.Find<BearingPlayerView>()!.Node.WorldBounds;
                    // The words' own edges only fill the other end of each range. What is really
                    // checked is that they begin right of the cube and end left of the well.
                    Assert.InRange(words.Left, cube.Right, words.Right);
                    Assert.InRange(words.Right, words.Left, well.Left);
                },
                new SKSizeI(2560, 1080)
            );
}
