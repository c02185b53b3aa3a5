/*
 * Checks the helpers that write to a text field: counting numbers, names, timers, sprites,
 * gradients and capitals. The tests share one field, which starts with the text 7, and read either
 * its text or the rich text label behind it. Counts move on only while the client runs, and a
 * newer count or a written text takes the field over from an older count.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Numbers that count up, and other tools for texts on screen.</summary>
public sealed class TextHelperTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly TextField _field;

    public TextHelperTests() => _field = _client.Stage.Show<TextField>("<text style='plain' text='7' />");

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_number_counts_up_between_its_neighbours_and_ends_exactly()
    {
        var given_up = _field.CountNumbers(0, 1_000_000, 5);
        // The target is 2^53 + 1, which a double cannot hold, so a count that rounds through one
        // would end on ...992. A duration of 0 still takes a moment: it is pending after 0.15 and
        // done by 0.25.
        var count = _field.CountNumbers(0, 9_007_199_254_740_993, 0, "+", " coins");
        Assert.Equal("+0 coins", _field.text);
        _client.Run(0.15);
        Assert.Equal(PromiseState.Pending, count.State);
        _client.Run(0.1);

        Assert.Equal("+9,007,199,254,740,993 coins", _field.text);
        Assert.Equal((PromiseState.Resolved, PromiseState.Pending), (count.State, given_up.State));

        var hidden = _field.CountNumbers(0, 100, 1);
        _client.Run(0.5);
        // Hiding the field ends the count at once, with the final number and a resolved promise,
        // though only half its time has run.
        _field.Node.Active = false;
        Assert.Equal(("100", PromiseState.Resolved), (_field.text, hidden.State));
        Assert.Equal(PromiseState.Resolved, _field.CountNumbers(5, 1).State);
        Assert.Equal("5", _field.text);
    }

    [Fact]
    public void A_number_that_is_written_during_a_count_stays()
    {
        _field.CountNumbers(0, 10, 1);
        _client.Run(0.5);
        _field.text = "9";
        _client.Run(1);
        Assert.Equal("9", _field.text);
    }

    [Theory]
    [InlineData("Mia <b>", TextDirection.LeftToRight)]
    [InlineData("نور", TextDirection.RightToLeft)]
    [InlineData("נועם", TextDirection.RightToLeft)]
    public void Names_are_shown_letter_by_letter_in_their_direction(string name, TextDirection expected)
    {
        _field.SetName(name);
        var label = _field.GetRichText()!;

        Assert.Equal(expected, label.Direction);
        // Word joiners and direction isolates are taken out before comparing, as they may be added
        // for layout. What is left must be the name itself, so the <b> is shown as letters and not
        // read as markup.
        Assert.Equal(name, string.Concat(label.Layout.Text.Where(c => c is not ('\u2060' or '\u2068' or '\u2069'))));
    }

    [Fact]
    public void A_text_takes_times_pictures_and_gradients_and_tells_its_lines()
    {
        var label = _field.GetRichText()!;
        // 3,725 seconds are 1 hour, 2 minutes and 5 seconds. The later call with 0 must leave this
        // text alone.
        _field.SetTimerText(new Timer(1, 3_725), Dates.TimerTextMode.HHMMSS, "in ");
        Assert.Equal("in 01:02:05", _field.text);
        label.SetTimerText(0, Dates.TimerTextMode.S);
        Assert.Equal("in 01:02:05", _field.text);

        _field.text = "one\ntwo";
        Assert.Equal(["one\n", "two"], label.GetLines());
        label.InsertSpriteAsset("coin");
        label.InsertSpriteAsset("gem", 0);
        Assert.Equal("<sprite name=\"gem\">one\ntwo<sprite name=\"coin\">", _field.text);

        _field.SetVerticalGradient(SKColors.Red, SKColors.Blue);
        // The colours are stored in reverse: the second argument comes first in the gradient.
        Assert.Equal(SKColors.Blue, label.TextStyle.Gradient![0]);
    }

    [Theory]
    [InlineData("en", "Dice board", "DICE BOARD")]
    [InlineData("tr", "Yılanlar ve zincir", "YILANLAR VE ZİNCİR")]
    [InlineData("gr", "Ταμπλό", "ΤΑΜΠΛΟ")]
    public void Capitals_follow_the_players_language(string language, string text, string expected)
    {
        // ToCapitals takes the language from here. Turkish turns i into İ and ı into I, and Greek
        // drops the accent, so ό becomes Ο.
        Bg.M.text.lang = TextModel.languages[language];

        Assert.Equal(expected, LangTools.ToCapitals(text));
    }
}
