/*
 * Checks the rules by which an event is let through to a channel, which depend on the event, the
 * channel, whether the player is new and a list of blocked ids, and then the repeated log lines of
 * a step that takes too long. The tests read and change the global state behind Bg, so a client
 * stage is opened for each and disposed after it.
 */
namespace Kestrune.Client.Tests;

/// <summary>Which events are reported through which channel, and what is reported of slow steps.</summary>
public sealed class TrackedEventTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Events_go_to_their_channels_unless_somebody_objects()
    {
        var info = new BgTrackedEventInfo();
        Assert.All(info.eventInfo.Keys, id => Assert.True(Enum.IsDefined((BgTrackedEvent)id), $"{id}"));
        Assert.Equal(ReportChannel.All, info.eventInfo[(int)BgTrackedEvent.ShowGame]);
        Assert.False(info.eventInfo.ContainsKey((int)BgTrackedEvent.PressedBP));

        Assert.False(info.ShouldReport(ReportChannel.Server, BgTrackedEvent.LoginStart));
        Assert.True(info.ShouldReport(ReportChannel.Server, BgTrackedEvent.AppsFlyerPurchaseEventSent));
        Assert.False(info.ShouldReport(ReportChannel.MixPanel, BgTrackedEvent.ShowGame));
        Bg.M.player.isNewUser = true;
        Assert.True(info.ShouldReport(ReportChannel.Server, BgTrackedEvent.LoginStart));
        Assert.True(info.ShouldReport(ReportChannel.MixPanel, BgTrackedEvent.ShowGame));

        Assert.True(info.ShouldReport(ReportChannel.MixPanel, BgTrackedEvent.EnterSocial));
        info.SetMixPanelBlockedEvents([700, 99999]);
        Assert.False(info.ShouldReport(ReportChannel.MixPanel, BgTrackedEvent.EnterSocial));
    }

    [Fact]
    public void A_slow_step_is_reported_again_and_again()
    {
        Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null);
        // With a delay of 2, a run of 5 passes the marks 2 and 4, hence two DELAY lines after the
        // first report. The monitor is disposed before the second run, which must add no line for
        // 6 or later.
        using (var monitor = new EventMonitor(2, 10))
        {
            monitor.ReportEvent(BgTrackedEvent.LoadGameAssetsStart, "board");
            _client.Run(5);
        }
        _client.Run(5);
        var log = Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null);
        Assert.Equal(
            ["board", "DELAY:2 board", "DELAY:4 board"],
            log.Split('\n').Where(line => line.Contains("LoadGameAssetsStart")).Select(line => line.Split("msg:")[1])
        );
    }
}
