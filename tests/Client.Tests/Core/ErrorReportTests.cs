/*
 * Checks what the error log holds and what a failure leaves behind. xUnit builds the class anew
 * for each test, so each starts with its own ClientStage, which the tests reach through the static
 * Bg. They cause a failure, run frames or real time until it has been dealt with, and then look at
 * the composed text, the stage's problems or a server's requests.
 */
namespace Kestrune.Client.Tests;

/// <summary>What an error report carries, and how the client goes on after a failure.</summary>
public sealed class ErrorReportTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_report_carries_the_last_thousand_lines_once()
    {
        for (var i = 0; i <= 1000; i++)
            Bg.Report($"line {i}.");
        var first = Compose(new InvalidOperationException("broken"));
        Assert.StartsWith("Error Log\nwhat\nError:System.InvalidOperationException: broken", first);
        Assert.Contains("line 1000.", first);
        Assert.DoesNotContain("line 0.", first);

        Bg.ReportError("later");
        // Composing the first report used up its lines, so this one holds only what was reported
        // since.
        var second = Compose(null);
        Assert.StartsWith("Error Log\nwhatError Missing\nState:\n", second);
        Assert.EndsWith("[ERROR]later", second);
        Assert.DoesNotContain("line 1000.", second);
    }

    [Fact]
    public void A_failure_in_somebodys_callback_is_reported_and_lets_messages_go_on()
    {
        // Nothing in the test unlocks the commander again, so the failing frame has to.
        Bg.C.commander.Lock();
        FrameHooks.OnEnterFrame(() => throw new IOException("lost"));
        _client.Run(0.1);
        Assert.False(Bg.C.commander.isLocked);
        Assert.Single(_client.Problems);
    }

    [Fact]
    public void A_report_that_cant_be_sent_brings_up_no_other()
    {
        Bg.HandleError("what", new IOException("lost"));
        _client.Run(0.1);
        // Sending takes real time; the frames after it let a failed sending show up as a problem.
        _client.Stage.RunUntilReal(() => !_client.Stage.Scene.Main.HasErrands);
        _client.Run(0.1);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Whoever_forbids_reports_sends_only_those_of_their_own()
    {
        using var server = new ScriptedServer();
        using var client = new ClientStage(
            settings: new()
            {
                urls = new()
                {
                    prod = new() { errorLogger = "http://192.0.2.1/errors", imsApi = $"{server.Address}/" },
                },
            }
        );
        Bg.C.sourcePoint.analyticsConsent = false;
        Bg.C.store.purchases.MakePurchase(
            new(PurchaseMethod.DirectInternal, 0, "unknown", default, "2") { InvoiceId = 1 }
        );
        client.Stage.RunUntilReal(() => !client.Stage.Scene.Main.HasErrands);
        // The scripted server stands behind imsApi only, so requests to errorLogger wouldn't be
        // counted here.
        Assert.Empty(server.Requests);
        Bg.error.CreateUserLog("It doesn't work");
        client.Stage.RunUntilReal(() => server.Requests.Count > 0);
    }

    private static string Compose(Exception? error) =>
        Bg.error.Compose(BgErrorController.LogSource.Exception, "what", error);
}
