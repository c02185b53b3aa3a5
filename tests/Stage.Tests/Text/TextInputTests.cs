/*
 * Drives one focused text field through simulated keys, typed text, compositions and pointer
 * presses, and checks its text, its caret and what it tells its listeners. The constructor builds
 * the stage, the field and the focus that the tests rely on. Keys go through Press, which turns a
 * short script into key strokes and then runs the stage; typed characters go to the keyboard
 * directly. Since the selection isn't read, several tests type an X and see where it lands or what
 * it replaces.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests typing, selecting and editing in a text field.</summary>
public sealed class TextInputTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Keyboard _keyboard;
    private readonly TextInput _input;

    public TextInputTests()
    {
        _keyboard = _stage.Scene.System<Keyboard>();
        // The field spans 100 to 300 across and 100 to 130 down; the pointer and caret checks
        // below count on these numbers.
        _input = new Node("input", _stage.Root).At(100, 100, 200, 30).Add<TextInput>();
        _stage.Run();
        _input.Focus();
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// In Shift+Home, Shift is held while Home is pressed. An X typed at the end shows where the caret is.
    /// </summary>
    [Theory]
    [InlineData("", "one two, threeX")]
    [InlineData("Left Left Backspace", "one two, thXee")]
    [InlineData("Home Delete Right", "nXe two, three")]
    [InlineData("Home Word+Right Word+Right", "one twoX, three")]
    [InlineData("Word+Left Word+Left", "one Xtwo, three")]
    [InlineData("Word+Backspace", "one two, X")]
    [InlineData("Home Word+Delete", "X two, three")]
    [InlineData("Home Shift+Right Shift+Right", "Xe two, three")]
    [InlineData("Shift+Home", "X")]
    [InlineData("Home Shift+End Left", "Xone two, three")]
    [InlineData("Command+A Right", "one two, threeX")]
    [InlineData("Home Shift+Word+Right Command+C End Command+V", "one two, threeoneX")]
    [InlineData("Home Shift+Word+Right Command+X End Command+V", " two, threeoneX")]
    [InlineData("Command+Left", "Xone two, three")]
    [InlineData("Up", "one two, threeX")]
    public void Keys_move_select_and_edit(string keys, string expected)
    {
        // Setting the text leaves the caret at its end, as the row without keys shows. For "Left
        // Left Backspace" it then goes back before "ee", the r is removed, and X gives "thXee".
        _input.Text = "one two, three";

        Press(keys);
        _keyboard.Text("X");
        _stage.Run();

        Assert.Equal(expected, _input.Text);
    }

    [Fact]
    public void A_visible_character_goes_as_a_whole()
    {
        // The last letter is an e with a combining accent, two chars; the picture before it joins
        // a woman, a skin tone and a rocket, seven chars. One Backspace must take each of them
        // whole.
        _input.Text = "a👩🏽‍🚀e\u0301";
        Press("Backspace");
        Assert.Equal("a👩🏽‍🚀", _input.Text);
        Press("Backspace");
        Assert.Equal("a", _input.Text);
    }

    [Theory]
    [InlineData(1, 0, "Xtwo three")]
    [InlineData(1, 55, "one two threeX")]
    [InlineData(2, 5, "one X three")]
    [InlineData(3, 5, "X")]
    public void Presses_place_the_caret_and_select(int presses, int at, string expected)
    {
        _input.Text = "one two three";
        // Measures the same text in the field's own style, so that an index can be turned into a
        // place to press.
        using var layout = new TextLayout(_input.Text, _input.TextStyle, new TextFrame());
        // An index above 13, the length of the text, stands for the empty room behind it: x is
        // 290, still inside the field. Otherwise the press lands one unit right of the caret.
        var x = 100 + (at > 13 ? 190 : layout.CaretAt(at).Left + 1);
        for (var i = 0; i < presses; i++)
            new Hand(_stage).Click(x, 115);
        // Selects "one " by dragging from the start to index 4, so the X replaces those four
        // characters.
        if (at == 0)
            new Hand(_stage).Drag(new SKPoint(x, 115), new SKPoint(100 + layout.CaretAt(4).Left, 115));

        _keyboard.Text("X");
        _stage.Run();

        Assert.Equal(expected, _input.Text);
    }

    [Fact]
    public void Only_the_players_own_edits_are_told()
    {
        var told = new List<string>();
        _input.OnChange.Add(t => told.Add("change " + t));
        _input.OnSubmit.Add(t => told.Add("submit " + t));
        _input.Filter = t => t.Replace("{", "");
        _input.MaxLength = 5;

        // Text set by code is not told. Then "{c" is filtered to "c", "{" to nothing, and of
        // "defg" only "de" fits into five characters. The line feed submits, and neither the "h"
        // nor the later Enter is told.
        _input.Text = "ab";
        _keyboard.Text("{c");
        _keyboard.Text("{");
        _keyboard.Text("defg\n");
        _keyboard.Text("h");
        Press("Left Enter");

        Assert.Equal(["change abc", "change abcde", "submit abcde"], told);
    }

    [Fact]
    public void A_composed_text_shows_at_once_but_counts_only_when_it_is_chosen()
    {
        _input.Text = "ab";
        Press("Left");
        var before = _input.CaretArea.Left;

        _keyboard.Composition("にほ", 1, 0);
        // While the composition is open, Backspace must not touch the "b" or the "a" of the real
        // text.
        Press("Backspace");
        Assert.Equal("ab", _input.Text);
        Assert.True(_input.CaretArea.Left > before + 10);

        _keyboard.Composition("");
        _keyboard.Text("日本");
        _stage.Run();
        Assert.Equal("a日本b", _input.Text);
    }

    [Fact]
    public void A_long_text_moves_so_that_its_caret_stays_in_the_field()
    {
        _input.Text = string.Concat(Enumerable.Repeat("long ", 40));
        foreach (var key in (string[])["End", "Home", "Word+Right", "End"])
        {
            Press(key);
            // A frame is drawn after each key, before the caret is measured; the picture itself
            // isn't needed.
            _stage.Draw().Dispose();
            Assert.InRange(_input.CaretArea.MidX, 99, 301);
        }
    }

    /// <summary>
    /// Strokes are parted by spaces, and the last name in a stroke is the key: "Shift+Word+Right"
    /// presses Right with Shift and Word held. Names must match the enums exactly, or parsing
    /// throws. An empty script only runs the stage.
    /// </summary>
    private void Press(string keys)
    {
        foreach (var stroke in keys.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = stroke.Split('+');
            var held = parts[..^1].Aggregate(KeyModifiers.None, (all, m) => all | Enum.Parse<KeyModifiers>(m));
            _keyboard.Down(Enum.Parse<Key>(parts[^1]), held);
        }
        _stage.Run();
    }
}
