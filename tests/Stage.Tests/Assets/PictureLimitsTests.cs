/*
 * Generates small SVG files that are costly to draw and checks that Sprite.From refuses them with
 * a ContentException. Milder versions of the same shapes must still load, so that the limits don't
 * hit ordinary drawings.
 */
using System.Text;

namespace Kestrune.Stage.Tests;

/// <summary>
/// Tests that drawings from outside can't ask for more time and memory than a machine has, however small their files
/// are.
/// </summary>
public sealed class PictureLimitsTests
{
    [Theory]
    [InlineData("nested", 20_000, false)]
    [InlineData("nested", 30, true)]
    [InlineData("repeated", 6, false)]
    [InlineData("repeated", 2, true)]
    [InlineData("filled", 6, false)]
    [InlineData("endless", 1, false)]
    public void A_drawing_that_would_take_all_time_and_memory_is_refused(string kind, int levels, bool isFine)
    {
        var numbers = Enumerable.Range(1, levels);
        // Each level of 'repeated' and 'filled' refers ten times to the one before it: 2 levels of
        // 'repeated' give 10 * 10 = 100 rectangles, 6 give a million. 'nested' grows in depth
        // instead, and the last arm is a group that uses itself, where the number of levels plays
        // no part.
        var content = kind switch
        {
            "nested" => $"{Times("<g>", levels)}<rect width='9' height='9'/>{Times("</g>", levels)}",
            "repeated" => "<g id='a0'><rect width='9' height='9'/></g>"
                + string.Concat(numbers.Select(i => $"<g id='a{i}'>{Times($"<use href='#a{i - 1}'/>", 10)}</g>")),
            "filled" => "<pattern id='a0' width='1' height='1'><rect width='1' height='1'/></pattern>"
                + string.Concat(
                    numbers.Select(i =>
                        $"<pattern id='a{i}' width='1' height='1'>{Times($"<rect fill='url(#a{i - 1})'/>", 10)}</pattern>"
                    )
                ),
            _ => "<g id='a'><use href='#a'/></g>",
        };
        var file = Encoding.UTF8.GetBytes(
            $"<svg xmlns='http://www.w3.org/2000/svg' width='10' height='10'>{content}</svg>"
        );

        if (isFine)
            Assert.Equal(10, Sprite.From(file).Size.Width);
        else
            Assert.Throws<ContentException>(() => Sprite.From(file));
    }

    private static string Times(string text, int count) => string.Concat(Enumerable.Repeat(text, count));
}
