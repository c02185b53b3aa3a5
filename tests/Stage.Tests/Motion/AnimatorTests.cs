/*
 * Writes small views with animation states as XML, builds an Animator from them and steps the time
 * of a headless stage to compare values on the way. Package wraps the given states in a view file
 * held in memory and adds a sound file with one sound; Make creates the view under the root.
 * Faults in the XML come as exceptions while the view is being made, and faults found while
 * playing arrive through the scene's Failed event in the list of problems.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests the states that an animator plays, and how one leads to another.</summary>
public sealed class AnimatorTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];
    private readonly List<string> _log = [];

    public AnimatorTests() => _stage.Scene.Failed += _problems.Add;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_state_moves_what_it_names_and_leaves_the_rest()
    {
        var view = Make(
            """
            <node name="window" size="100 100" alpha="0.3"/>
            <picture name="bar" size="100 10" fill="0"/>
            <state name="enter" length="1">
              <scale of="window" from="0.5" to="1"/>
              <move of="window" from="0 400" to="0 0" at="0.5" ease="in-quad"/>
              <fill of="bar" to="1" for="0.5"/>
              <fill of="bar" to="0.5" at="0.5"/>
              <color of="bar" keys="0 #000000; 0.5 #ffffff; 1 #ff0000"/>
              <set of="bar" fit="stretch" active="false" at="0.75"/>
              <rotate keys="0 0; .5 720 linear; 1 0"/>
            </state>
            """
        );
        var (window, bar) = (view.Node.Child("window")!, view.Node.Child("bar")!.Get<Picture>()!);

        view.Play("enter");
        // The first values hold as soon as the state is played, before a frame has passed. The
        // move starts only at 0.5 but already holds its start of 400.
        Assert.Equal((0.5f, 400), (window.Scale.X, window.Offset.Y));
        _stage.Run(0.5);
        // Halfway the scale is midway between 0.5 and 1. The first fill has just reached 1 and the
        // second takes over from there.
        Assert.Equal((0.75f, 400, 1f), (Round(window.Scale.X), window.Offset.Y, Round(bar.Fill)));
        Assert.Equal((SKColors.White, 720), (bar.Color, MathF.Round(view.Node.Rotation)));
        _stage.Run(0.25);
        // The move is halfway through its own half second; in-quad squares that to 0.25, so 100 of
        // the 400 are gone. The fill is midway between 1 and 0.5.
        Assert.Equal((300, 0.75f), (MathF.Round(window.Offset.Y), Round(bar.Fill)));
        Assert.Equal((PictureFit.Stretch, false), (bar.Fit, bar.Node.Active));
        _stage.Run(1);
        // The alpha of 0.3 is named by no part of the state and must come through untouched.
        Assert.Equal((1, 0, 0.5f, 0.3f), (window.Scale.X, window.Offset.Y, bar.Fill, window.Alpha));
        _stage.Draw().Dispose();
        // A finished state must not keep the scene awake.
        Assert.Null(_stage.Scene.NextFrameIn);
        Assert.Empty(_problems);
    }

    [Fact]
    public void Without_a_start_a_state_sets_out_from_the_present_look()
    {
        var view = Make(
            """<state name="dim"><fade to="0.2"/></state><state name="lit" length="1"><fade to="1"/></state>"""
        );
        view.Play("dim");
        // A state without a length shows its end at once.
        Assert.Equal(0.2f, view.Node.Alpha);
        view.Play("lit");
        _stage.Run(0.5);
        // The fade sets out from 0.2 and is halfway to 1, which makes 0.6.
        Assert.Equal(0.6f, view.Node.Alpha, 0.01f);
    }

    [Fact]
    public void Waiting_ends_when_the_state_does_or_another_begins_or_nobody_sees_it()
    {
        var view = Make(
            """<state name="a" length="1"><fade to="0"/></state><state name="b" length="1" loop="true"/>"""
        );
        var done = view.PlayOnce("a");
        _stage.Run(0.9);
        Assert.False(done.IsCompleted);
        _stage.Run(0.1);
        Assert.True(done.IsCompleted);

        var left = view.PlayOnce("a");
        var looped = view.PlayOnce("b");
        // Starting another state ends the wait for the first at once, though it has not played to
        // its end.
        Assert.True(left.IsCompleted);
        _stage.Run(1);
        Assert.True(looped.IsCompleted);
        // For a loop the wait covers one round only; the state itself goes on.
        Assert.True(view.Layer().IsMoving);

        looped = view.PlayOnce("b");
        view.Node.Active = false;
        Assert.True(looped.IsCompleted);
        // Set to 1 first, so that the 0 below proves that a state played while hidden jumps to its
        // end.
        view.Node.Alpha = 1;
        Assert.True(view.PlayOnce("a").IsCompleted);
        Assert.Equal(0, view.Node.Alpha);
    }

    [Fact]
    public void An_unknown_state_is_reported_once_and_counts_as_played()
    {
        var package = Package("""<state name="a" length="1"/>""");
        // Three views from the same package ask for the same missing state, and still one report
        // comes.
        for (var i = 0; i < 3; i++)
            Assert.True(Make(package).PlayOnce("b").IsCompleted);
        Assert.Contains("'b'", Assert.Single(_problems).Error.Message);
    }

    [Fact]
    public void Layers_play_side_by_side_and_tell_where_they_are()
    {
        var view = Make(
            """
            <state name="spin" length="2" loop="true"><rotate from="0" to="360"/></state>
            <state name="pulse" length="1" layer="1"><scale to="2"/></state>
            """
        );
        // The start is a share of the length: a quarter of 2 seconds is 0.5, and half a second
        // later the turn stands at 1 of 2, or 180 degrees.
        view.Play("spin", 0, from: 0.25);
        view.Play("pulse");
        // This state belongs to layer 1, so asking for it on layer 0 is reported and leaves the
        // spin there running.
        view.Play("pulse", 0);
        Assert.Single(_problems);
        _stage.Run(0.5);
        Assert.Equal((180, 1.5f), (MathF.Round(view.Node.Rotation), Round(view.Node.Scale.X)));
        _stage.Run(2);
        // Time counts rounds and goes on past 1 in a loop: 3 seconds of a 2-second state are 1.5.
        // A state without a loop stops at 1.
        Assert.Equal(("spin", 1.5f), (view.Layer().State!.Name, Round(view.Layer().Time)));
        Assert.Equal((1, false), (view.Layer(1).Time, view.Layer(1).IsMoving));
    }

    [Theory]
    [InlineData(false, "start", 0)]
    [InlineData(true, "go", 0.5)]
    public void Hiding_begins_anew_unless_the_state_is_kept(bool keeps, string state, double time)
    {
        var view = Make("""<state name="start" start="true" length="0"/><state name="go" length="1"/>""");
        view.KeepsState = keeps;
        view.Play("go");
        _stage.Run(0.5);
        view.Node.Active = false;
        // Time spent hidden does not count: a kept state goes on at 0.5, where it was left.
        _stage.Run(5);
        view.Node.Active = true;
        Assert.Equal(state, view.Layer().State!.Name);
        // The starting state has no length, so its time is not compared.
        Assert.Equal(time, state == "go" ? view.Layer().Time : 0, 0.01);
    }

    [Fact]
    public void Parameters_lead_from_state_to_state()
    {
        var view = Make(
            """
            <state name="off" when="!on"/>
            <state name="on" when="on" length="0.1"><go to="shine"/></state>
            <state name="shine" length="1" loop="true"><go to="third" when="tier=3"/><go to="next" when="tier=2"/></state>
            <state name="third"/>
            <state name="next"><go to="shine" when="tier=3"/></state>
            """
        );
        // No state was played by hand; the condition of "off" already holds when the view is made.
        Assert.Equal("off", State());
        view.Set("on", true);
        _stage.Run();
        Assert.Equal("on", State());
        _stage.Run(0.2);
        // After 0.1 seconds "on" passes to "shine" without a condition. The parameter stays true,
        // yet it does not pull the animator back.
        Assert.Equal("shine", State());
        view.Set("tier", 2);
        _stage.Run(0.1);
        Assert.Equal("next", State());
        view.Set("tier", 3);
        _stage.Run(0.1);
        // Two steps within one run: "next" leads to "shine", and there the first way out fits the
        // tier and leads on to "third".
        Assert.Equal("third", State());

        string State() => view.Layer().State!.Name;
    }

    [Fact]
    public void Cues_come_in_time_once_a_round_and_may_begin_another_state()
    {
        var view = Make(
            """
            <state name="a" length="1" loop="true">
              <call name="first"/><call name="middle" at="0.5"/><sound name="click" at="0.5"/><call name="last" at="1"/>
            </state>
            <state name="b"/>
            """
        );
        foreach (var name in (string[])["first", "middle", "last"])
            view.On(name, () => _log.Add(name));
        view.Play("a");
        _stage.Run(1.6);
        // The second round begins at 1, so in 1.6 seconds the first two cues come twice and the
        // last one once. The click started at 1.5 and lasts 0.3, so it is still heard.
        Assert.Equal("first middle last first middle", string.Join(' ', _log));
        Assert.True(_stage.Scene.System<Sounds>().IsPlaying("click"));
        // Adds a second handler beside the logging one. As it changes the state at the end of the
        // round, the old loop must not go on to call "first".
        view.On("last", () => view.Play("b"));
        _stage.Run(1);
        Assert.Equal("b", view.Layer().State!.Name);
        Assert.Equal("last", _log[^1]);
        Assert.Empty(_problems);
    }

    [Theory]
    [InlineData("""<state name="a"><scale from="0"/></state>""", "'scale' needs a 'to'")]
    [InlineData("""<state name="a"><scale to="wide"/></state>""", "wide")]
    [InlineData("""<state name="a"><scale to="1" ease="out-wards"/></state>""", "out-wards")]
    [InlineData("""<state name="a"><scale keys=" ; "/></state>""", "no keys")]
    [InlineData("""<state name="a"><go to="b"/></state>""", "'b'")]
    [InlineData("""<state name="a"><sound name="silence"/></state>""", "silence")]
    [InlineData("""<state length="soon" name="a"/>""", "soon")]
    public void A_wrong_state_names_its_line(string state, string what)
    {
        var error = Assert.Throws<ContentException>(() => Make(state));
        // The states begin on the second line of the view file that Package puts together, hence
        // the 2.
        Assert.StartsWith("views/a.xml:2: ", error.Message);
        Assert.Contains(what, error.Message);
    }

    [Theory]
    [InlineData("""<scale of="absent" to="2"/>""", "no node 'absent'")]
    [InlineData("""<shine to="2"/>""", "no 'shine'")]
    [InlineData("""<set fit="7"/>""", "no 'fit'")]
    public void What_a_state_asks_for_in_vain_is_reported_and_the_rest_plays(string part, string what)
    {
        var view = Make($"""<state name="a">{part}<fade to="0.5"/></state>""");
        view.Play("a");
        // Playing again must not report the same fault again. The fade after the faulty part still
        // has its effect.
        view.Play("a");
        Assert.Equal(0.5f, view.Node.Alpha);
        var message = Assert.Single(_problems).Error.Message;
        Assert.StartsWith("views/a.xml:2: ", message);
        Assert.Contains(what, message);
    }

    private static Package Package(string content)
    {
        var files = new MemorySource { ["views/a.xml"] = $"<view size='100 100'>\n{content}\n</view>" };
        files["sounds/a.xml"] =
            """<sounds><sound name="click" length="0.3"><struck pitch="640" modes="1" levels="1" rings="0.07" contact="0.0006"/></sound></sounds>""";
        return new Package(files);
    }

    private Animator Make(Package package) => package.Template("a")!.Create<Animator>(_stage.Root);

    private Animator Make(string content) => Make(Package(content));

    /// <summary>
    /// Two decimals hide the small errors that adding up frames leaves behind, so that whole tuples
    /// can be compared exactly.
    /// </summary>
    private static float Round(double value) => (float)Math.Round(value, 2);
}
