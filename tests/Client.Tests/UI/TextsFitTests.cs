/*
 * Hangs gallery exhibits in windows of several shapes and languages and measures each label that
 * has text against its node. Names picks the exhibits, and each becomes a test that goes through
 * all the windows with a new stage for each. The first label that doesn't fit ends the test, with
 * its language, window, text and path in the message.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>Checks that texts fit, in windows of several shapes, and in languages with long words or written from the right.</summary>
public sealed class TextsFitTests
{
    private static readonly (int Width, int Height, BgLang Lang)[] Windows =
    [
        (1280, 720, BgLang.English),
        (1280, 960, BgLang.German),
        (960, 540, BgLang.Arabic),
        (2520, 1080, BgLang.German),
    ];

    private static readonly Type[] Views =
    [
        typeof(Lobbies),
        typeof(Games),
        typeof(Endings),
        typeof(Bonuses),
        typeof(Profiles),
        typeof(Leaderboards),
        typeof(News),
        typeof(Piggies),
    ];

    /// <summary>
    /// Exhibits are chosen by the class that declares their Fill method, so those of a new class
    /// are tested only once it is added to Views.
    /// </summary>
    public static TheoryData<string> Names =>
        [.. Exhibit.All.Where(e => Views.Contains(e.Fill.Method.DeclaringType)).Select(e => e.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Nothing_is_cut_off(string name)
    {
        var exhibit = Exhibit.All.Single(e => e.Name == name);
        foreach (var (width, height, lang) in Windows)
        {
            using var stage = new Headless(width, height);
            exhibit.Hang(stage.Scene, lang);
            stage.Run(exhibit.After);
            foreach (var label in stage.Root.FindAll<Label>().Where(label => label.Text != ""))
                Check(label, $"{lang.iso} {width}x{height}: '{label.Text}' of {label.Node.Path}");
        }
    }

    private static void Check(Label label, string where)
    {
        var (room, text) = (label.Node.Size, label.Layout.Size);
        // One unit of overrun is allowed: in a room of 100, a text of 101 passes. Height counts
        // only for labels that wrap.
        Assert.True(text.Width <= room.Width + 1, $"{where} is {text.Width} wide in {room.Width}");
        Assert.True(!label.Wrap || text.Height <= room.Height + 1, $"{where} is {text.Height} high in {room.Height}");
    }
}
