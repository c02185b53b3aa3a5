using Kestrune.Client.Economy;
using Kestrune.Client.Messaging;
using Kestrune.Client.UI;

namespace Kestrune.Client.Tests.Social;

/// <summary>What a desktop lacks, put in its place by hand: who counts, who brings adverts, who shows notices.</summary>
public sealed class OutsideServicesTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Nobody_counts_what_a_player_does_who_has_not_allowed_it()
    {
        var counter = new Counter();
        Bg.C.firebase.service = counter;
        Bg.M.player.isNewUser = true;
        Step();
        Assert.Empty(counter.Events);

        Bg.C.sourcePoint.analyticsConsent = true;
        Step();
        Step();
        Bg.C.tracker.TrackAppsFlyerEvent("LEVEL");
        Assert.Equal(["NEW_USER_EVENTS", "LEVEL"], counter.Events);

        counter.IsBroken = true;
        Bg.C.tracker.TrackAppsFlyerEvent("LEVEL");
        Assert.Empty(_client.Problems);

        static void Step() => Bg.C.tracker.TrackFbEvent("NEW_USER_EVENTS", "FUNNEL_SHOW_LOBBY");
    }

    [Theory]
    [InlineData(AdvertEnd.LeftEarly, false)]
    [InlineData(AdvertEnd.NotShown, true)]
    public void A_video_that_was_not_shown_is_excused(AdvertEnd end, bool isExcused)
    {
        var adverts = new Adverts();
        Bg.C.videoAds.Init(adverts);
        Assert.True(Bg.M.lobby.showVideoButton);
        Bg.C.videoAds.ShowRewardedVideo(new IMSInteractionZone(), "code");
        Assert.False(Bg.C.videoAds.IsRewardVideoAvailable());
        adverts.OnEnd!(end);
        _client.Run(1);
        Assert.Equal(isExcused, Bg.C.popups.activePopup is UnavailableRewardPopup);
    }

    [Fact]
    public void The_desktop_tells_of_a_bonus_only_whom_it_may()
    {
        var notices = new List<string>();
        _client.Stage.Scene.System<Notices>().Poster = (_, text) => notices.Add(text);
        Bg.C.notifications.SendBonusReadyNotification(3);
        _client.Run(1);
        var question = Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
        question.Close();
        _client.Run(1);
        Bg.C.notifications.SendBonusReadyNotification(3);
        _client.Run(4);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Empty(notices);

        Bg.C.notifications.isWanted = true;
        Bg.C.notifications.SendBonusReadyNotification(3);
        _client.Run(4);
        Assert.Single(notices);
        Bg.C.notifications.SendBonusReadyNotification(3);
        Bg.C.notifications.isWanted = false;
        _client.Run(4);
        Assert.Single(notices);
    }

    private sealed class Counter : IAnalytics
    {
        public List<string> Events { get; } = [];

        public bool IsBroken { get; set; }

        public void LogEvent(string name, IReadOnlyDictionary<string, string> parameters)
        {
            if (IsBroken)
                throw new IOException("There is no way.");
            Events.Add(name);
        }

        public void LogError(string text) { }

        public void Log(string text) { }

        public void Identify(string user, IReadOnlyDictionary<string, string> properties) { }
    }

    private sealed class Adverts : IAdverts
    {
        public Action<AdvertEnd>? OnEnd { get; private set; }

        public bool IsReady(bool isRewarded) => OnEnd == null;

        public void Show(bool isRewarded, Action<AdvertEnd> onEnd) => OnEnd = onEnd;
    }
}
