/*
 * Drives the client's commander with small commands that write their code into a shared list, so
 * the order of that list shows what ran and when. The constructor registers one command that
 * locks, one plain, one that throws and one that doesn't wait for locks. Tests then let messages
 * arrive through Arrive, move the stage's clock or pause its scene, and compare the list. Further
 * tests check the command table, the writing and logging of messages, and the delays between
 * reconnect attempts.
 */
namespace Kestrune.Client.Tests;

/// <summary>How messages are handled: their order, locks, failures, pauses, and waiting for a certain code.</summary>
public sealed class CommanderTests : IDisposable
{
    private readonly ClientStage _client = new(hasTexts: false);
    private readonly List<string> _done = [];

    public CommanderTests()
    {
        // 91 takes the lock and doesn't give it back, so whatever follows it has to wait for
        // Unlock or for the time limit.
        Commander.Create(new Noted("91", _done, Commander.Lock));
        Commander.Create(new Noted("92", _done));
        Commander.Create(new Noted("93", _done, () => throw new FormatException("broken")));
        Commander.Create(new Noted("94", _done), executeImmedidately: true);
    }

    private static BgCommander Commander => Bg.C.comms.commander;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void All_codes_of_the_server_have_a_command_of_their_own()
    {
        Assert.Distinct(CommandTable.All.Select(entry => entry.Code));
        Assert.All(CommandTable.All, entry => Assert.Equal(entry.Code, CommandTable.Make(entry).Code));
        Assert.Equal("L3", Commander.GetCode<GetRoomsCommand>());
        // Noted is registered with the commander but isn't in the command table, so asking for its
        // code by type must throw.
        Assert.Throws<InvalidOperationException>(() => Commander.GetCode<Noted>());
    }

    /// <summary>
    /// In the first row 91 locks, both 92 wait and 94 runs at once; Unlock then runs 92 92. In the
    /// second, 93 throws, yet the 92 behind it still runs. In the third, Unlock releases only the
    /// second 91, which locks again and keeps 92 waiting.
    /// </summary>
    [Theory]
    [InlineData("91 92 94 92", "91 94 | 92 92")]
    [InlineData("92 93 92", "92 93 92 |")]
    [InlineData("91 91 92", "91 | 91")]
    public void Messages_wait_for_the_lock_but_not_for_a_failure(string arriving, string expected)
    {
        Arrive(arriving);
        _done.Add("|");
        Commander.Unlock();
        Assert.Equal(expected, string.Join(' ', _done));
    }

    [Fact]
    public void A_lock_that_is_never_given_back_is_opened_when_its_time_is_over()
    {
        Arrive("91 92");
        // After 9 seconds the lock still holds 92 back; at 10.1 seconds it is open. 92 runs as the
        // time passes, hence before the second 94.
        _client.Run(9);
        Arrive("94");
        Assert.Equal(["91", "94"], _done);
        _client.Run(1.1);
        Arrive("94");
        Assert.Equal(["91", "94", "92", "94"], _done);
    }

    [Fact]
    public void A_lock_keeps_its_time_while_the_player_is_away()
    {
        Arrive("91 92");
        _client.Stage.Scene.Pause(true);
        // The minute passes while the scene is paused and mustn't count towards the lock's time,
        // so 92 is still missing at the end.
        _client.Stage.Time.Advance(TimeSpan.FromMinutes(1));
        _client.Stage.Scene.Pause(false);
        Arrive("94");
        Assert.Equal(["91", "94"], _done);
    }

    [Fact]
    public void Nothing_runs_in_the_background_and_everything_runs_on_return()
    {
        _client.Stage.Scene.Pause(true);
        Arrive("92 94 92");
        Assert.Equal(["94"], _done);
        _client.Stage.Scene.Pause(false);
        Assert.Equal(["94", "92", "92"], _done);
    }

    [Fact]
    public void Who_waits_for_a_code_is_told_once_and_of_failures_only_when_asked()
    {
        // This callback throws, and the next one for 92 must be told all the same. The second 92
        // finds nobody waiting any more.
        Commander.OnNextExecution("92", _ => throw new IOException());
        Commander.OnNextExecution("92", _ => _done.Add("told"));
        Commander.OnNextExecution("93", _ => _done.Add("never"));
        Commander.OnNextExecution("93", _ => _done.Add("never"), error => _done.Add(error.Message));
        Arrive("92 92 93 93");
        Assert.Equal(["92", "told", "92", "93", "broken", "93"], _done);
    }

    [Fact]
    public void A_command_is_finished_before_the_next_begins()
    {
        Commander.Create(
            new Noted(
                "95",
                _done,
                () =>
                {
                    // Unlocking inside a running command mustn't start the waiting 92 at once, or
                    // it would come before "last words".
                    Commander.Lock();
                    Commander.Unlock();
                    _done.Add("last words");
                }
            )
        );
        // The lock makes both messages queue up, so that a single Unlock has to work through them
        // in order.
        Commander.Lock();
        Arrive("95 92");
        Commander.Unlock();
        Assert.Equal(["95", "last words", "92"], _done);
    }

    [Fact]
    public void Messages_keep_their_shape_whatever_a_link_or_a_profile_holds()
    {
        Bg.M.device.SetDeviceId("b_device-of-the-test");
        // Braces and commas separate the fields of a message, so they have to be dropped from
        // values: "7},{8" arrives as 78. Were they kept, the count of 24 and the positions read
        // below would shift.
        var player = Bg.M.player;
        (player.cid, player.country) = ("7},{8", "I,T");
        player.fbUserData = new FacebookData
        {
            user_id = "1",
            first_name = "A,B",
            email = "a@b.c",
        };
        var login = BgMessages.CreateLogin(true, "{FREE}", true);
        var decoded = new Decoder().Decode(new Encoder().Encode(login));

        Assert.Equal(
            (24, "78", "FREE", "IT"),
            (decoded.Count, decoded.GetString(7, 1), decoded.GetString(8), decoded.GetString(22))
        );
        // The text shown for a message can be read back, even behind a time and a direction.
        Assert.Equal(
            "G4{1,{5,3},7}",
            Text(BgMessages.FromDisplayString($"12:00 RCVD {BgMessages.FromString("G4{1,{5,3},7}")}")!)
        );
        Assert.DoesNotContain("a@b.c", WireLog.Sending(login));
        Assert.DoesNotContain("device-of-the-test", WireLog.Sending(login));
        Assert.DoesNotContain("FREE", WireLog.Sending(login));
        Assert.DoesNotContain("FREE", WireLog.Sending(BgMessages.FromString("B3{4,{},FREE}")!));
    }

    /// <summary>
    /// From the first attempt on, these delays follow 0.5 + 0.475 × attempts, so 10 gives 5.25
    /// seconds. Attempt 0 is the exception and has no delay.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0.975)]
    [InlineData(10, 5.25)]
    [InlineData(19, 9.525)]
    public void Waits_grow_with_the_attempts(int attempts, float seconds) =>
        Assert.Equal(seconds, new ReconnectProfile().GetDelay(attempts), 0.001f);

    private static string Text(MMessage message) => System.Text.Encoding.UTF8.GetString(new Encoder().Encode(message));

    private static void Arrive(string codes)
    {
        foreach (var code in codes.Split(' '))
            Commander.ExecuteCommand(new MMessage(code));
    }

    private sealed class Noted(string code, List<string> done, Action? act = null) : CommandBase
    {
        public override string Code => code;

        public override void Execute(MMessage message)
        {
            // The code is noted before the action runs, so a command that throws still leaves its
            // trace in the list.
            done.Add(code);
            act?.Invoke();
        }
    }
}
