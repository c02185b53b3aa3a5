/*
 * Opens a game and feeds it chat messages as if the server had sent them, then reads which
 * balloons are visible. Hear delivers a message through the commander, and Balloons sums up the
 * screen as one text, so a test can compare sides, kinds and words at once. The panel test presses
 * the real buttons instead. The client is shared by a test's helpers and made anew for each case.
 */
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Game;

/// <summary>Words and faces during a game, and the panel from which they come.</summary>
public sealed class ChatTests : IDisposable
{
    private readonly ClientStage _client = new();

    /// <summary>
    /// Waits up to five seconds for the game to be displayed, because Chat can't be reached before.
    /// </summary>
    public ChatTests()
    {
        Games.Open(_ => { });
        Assert.True(_client.Stage.RunUntil(() => Bg.V.game is { isDisplayed: true }, 5));
        _client.Run(0.2);
    }

    private static ChatView Chat => Bg.V.game!.chat;

    /// <summary>
    /// Checking here makes every test fail on a problem that the client has noted.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Theory]
    [InlineData(0, 103, "player messages Nice move!")]
    [InlineData(1, 111, "opponent messages Well played!")]
    [InlineData(0, 500, "player emojies")]
    [InlineData(1, 505, "opponent emojies")]
    [InlineData(1, 110, "")]
    [InlineData(1, 508, "")]
    public void Each_side_speaks_in_its_own_balloon(int side, int what, string shown)
    {
        Hear(side, what);
        Assert.Equal(shown, Balloons());
        // A balloon is still there after 3.3 seconds and gone by 3.8.
        _client.Run(3.3);
        Assert.Equal(shown, Balloons());
        _client.Run(0.5);
        Assert.Equal("", Balloons());
    }

    [Fact]
    public void The_next_word_takes_the_place_of_the_last()
    {
        Hear(1, 111);
        _client.Run(2);
        Hear(1, 502);
        _client.Run(2);
        // Four seconds after the first message its own time would be over, but the second is only
        // two seconds old and must still show.
        Assert.Equal("opponent emojies", Balloons());
        _client.Run(2);
        Assert.Equal("", Balloons());
    }

    [Fact]
    public void Who_wants_to_hear_nothing_hears_nothing()
    {
        Bg.C.chat.DisableChat();
        Hear(1, 111);
        Assert.Equal("", Balloons());
    }

    [Fact]
    public void The_panel_closes_when_something_was_said_or_the_board_or_its_own_button_is_pressed()
    {
        // The panel is closed at first, so its buttons are found only with the inactive ones
        // included.
        var entry = Chat.Node.FindAll<ChatButtonView>(includeInactive: true)[2];
        Assert.Equal((103, 14), (entry.id, Chat.Node.FindAll<ChatButtonView>(includeInactive: true).Count));
        OpenMenu();
        _client.Click(entry.Node);
        _client.Run(0.6);
        Assert.False(Chat.sliderContent.Active);
        OpenMenu();
        _client.Click(Bg.V.game!.board.Node);
        _client.Run(0.6);
        Assert.False(Chat.sliderContent.Active);
        OpenMenu();
        ClickButton();
        _client.Run(0.6);
        Assert.False(Chat.sliderContent.Active);

        // The open panel covers the upper part of the button.
        void ClickButton()
        {
            var button = Bg.V.game!.footer.Node.Descendant("chatButton")!.WorldBounds;
            var (pointer, place) = (_client.Stage.Scene.System<Pointer>(), new SKPoint(button.MidX, button.Bottom - 8));
            pointer.Press(place);
            _client.Run(0.1);
            pointer.Release(place);
        }

        // The same button opens and closes the panel, so this must be called only while it is
        // closed.
        void OpenMenu()
        {
            ClickButton();
            _client.Run(0.6);
            Assert.True(Chat.sliderContent.Active && entry.button.Node.Hittable);
        }
    }

    /// <summary>
    /// Side 0 is the player and 1 the opponent.
    /// </summary>
    private void Hear(int side, int what)
    {
        Bg.C.commander.ExecuteCommand(QuillmarMessages.Create("G7", 1204, side, what));
        _client.Run();
    }

    /// <summary>
    /// Gives, for example, "opponent messages Well played!". A face has no label, so Trim removes
    /// the space left at the end; with no balloon active the text is empty.
    /// </summary>
    private static string Balloons() =>
        string.Join(
            ", ",
            from side in Chat.Node.FindAll<ChatBallon>()
            from balloon in new[] { side.messages, side.emojies }
            where balloon.Active
            select $"{side.Node.Name} {balloon.Name} {balloon.Find<Label>()?.Text}".Trim()
        );
}
