/*
 * Checks what the client tells outside services and how it takes their answers. Many tests plug a
 * small recording object into a controller of Bg.C, call the controller, let stage time pass so
 * that promises and timers finish, and then compare the record. The client is made in a field, so
 * it exists before a test body touches Bg, and Dispose ends it after each case. Notices of the
 * desktop are caught by replacing the Poster of the scene's Notices system.
 */
using AppleDevice = Kestrune.Gallery.AppleDevice;
using SampleLobby = Kestrune.Gallery.SampleLobby;

namespace Kestrune.Client.Tests.Social;

/// <summary>
/// Tests how the client uses statistics, adverts, sign-in and notifications. Services that a desktop doesn't have are replaced by
/// stand-ins.
/// </summary>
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
        // The first step after consent gives the FB_ event and the plain one, the second only the
        // plain one. The step made without consent has not used up the FB_ event.
        Assert.Equal(["FB_NEW_USER_EVENTS", "NEW_USER_EVENTS", "NEW_USER_EVENTS", "LEVEL"], counter.Events);

        // The counter now throws on each event. Such a failure must stay inside the tracker and
        // not appear among the client's problems.
        counter.IsBroken = true;
        Bg.C.tracker.TrackAppsFlyerEvent("LEVEL");
        Assert.Empty(_client.Problems);

        static void Step() => Bg.C.tracker.TrackFbEvent("NEW_USER_EVENTS", "FUNNEL_SHOW_LOBBY");
    }

    [Fact]
    public void Milestones_of_what_a_player_buys_are_told_and_testers_count_nowhere()
    {
        var counter = new Counter();
        (Bg.C.firebase.service, Bg.C.sourcePoint.analyticsConsent) = (counter, true);
        for (var i = 0; i < 3; i++)
            Bg.C.tracker.AppsFlyerTrackPurchase("small", "9.99", isTestUser: false, invoiceId: i);
        // The sums are 9.99, 19.98 and 29.97. TotalDeposit20 comes with the second purchase, so
        // 19.98 is enough for it, and DepositTimes3 comes with the third.
        string[] expected = ["af_purchase", "af_purchase", "TotalDeposit20", "af_purchase", "DepositTimes3"];
        Assert.Equal(expected, counter.Events);
        // The invoice id is a new one, so only isTestUser can be what keeps this purchase out.
        Bg.C.tracker.AppsFlyerTrackPurchase("small", "9.99", isTestUser: true, invoiceId: 3);
        Assert.Equal(expected, counter.Events);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_asked_whether_he_may_be_counted_has_answered(bool says)
    {
        var answer = Bg.C.sourcePoint.RequestConsent();
        _client.Run(1);
        Assert.False(Bg.C.sourcePoint.isAnswered);
        var question = Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
        // Read from left to right: whether the parent is named "buttons" is compared with says.
        // True picks the first button in that row, false the first one outside it.
        question.Node.FindAll<Button>().First(button => button.Node.Parent!.Name == "buttons" == says).Click();
        _client.Run(1);
        // The last value is true in both cases, because a refusal is an answer too.
        Assert.Equal(
            (says, says, true),
            (
                answer.Value.privacyConsent!.analyticsConsent,
                Bg.C.sourcePoint.analyticsConsent,
                Bg.C.sourcePoint.isAnswered
            )
        );
    }

    [Fact]
    public void A_purpose_that_one_vendor_is_refused_is_refused_to_all()
    {
        // Vendor a is granted every purpose, vendor b all but 7. The one refusal must outweigh a's
        // grant and turn the second consent false, while the first stays true.
        var grants = Enum.GetValues<Purpose>()
            .SelectMany(purpose =>
                new PurposeGrant[] { new("a", purpose, true), new("b", purpose, purpose != (Purpose)7) }
            );
        var consents = SourcePointController.GetPurposeConsents([.. grants]);
        Assert.Equal(new PrivacyConsent(true, false), SourcePointController.GetPrivacyConsent(consents));
    }

    [Fact]
    public void A_device_that_knows_its_owner_signs_him_in_until_it_forgets_him()
    {
        var device = new AppleDevice();
        Bg.M.lobby.appleQuickLoginTimeout = 5;
        // No manager is set yet, so even a request by the player ends without data.
        Assert.Null(SignIn(isAsked: true));

        Bg.C.apple.manager = device;
        Assert.False(SignIn(isAsked: false)!.SignedIn);
        Assert.True(SignIn(isAsked: true)!.SignedIn);
        // The quiet attempt that failed before now succeeds, because the player has signed in once
        // in between.
        Assert.True(SignIn(isAsked: false)!.SignedIn);
        Assert.Equal("me", Bg.M.player.appleConnectUserId);

        device.IsKnown = false;
        Assert.False(SignIn(isAsked: false)!.SignedIn);
        // A device that no longer knows the owner must also make the client drop the id it has
        // stored.
        Assert.Equal("", StateController.Instance!.GetAppleUserValue("AppleUserId"));

        AppleData? SignIn(bool isAsked)
        {
            var answer = Bg.C.apple.SignInWithApple(isAsked);
            // Runs longer than the quick login timeout of 5 set above, so an attempt that gets no
            // reply has ended too.
            _client.Run(6);
            return answer.Value;
        }
    }

    [Fact]
    public void A_push_service_learns_whom_it_reaches_once_it_has_a_token()
    {
        var service = new PushService();
        Bg.M.player.SetUserId(12345);
        // Set before Init, when there is no service to take it, and not made up for later.
        Bg.C.notifications.SetIntTag("early", 1);
        Bg.C.notifications.Init(service);
        _client.Run(0.1);
        Assert.Equal("token", Bg.M.device.pushToken);
        Assert.Equal(("12345", "5"), (service.Tags["user"], service.Tags["lastDigit"]));
        Assert.DoesNotContain("early", service.Tags.Keys);
        Bg.M.player.SetUserId(7);
        _client.Run(0.1);
        Assert.Equal("7", service.Tags["user"]);
        Bg.C.notifications.OpenDeviceSettingsMenu();
        // PushService adds ? for a request without the fallback to the settings and ! for one with
        // it. So a plain request came first and the menu's request second.
        Assert.Equal("?!", service.Tags["asked"]);
        service.onOpened!("game://play?bc=SUMMER");
        Assert.Equal("SUMMER", Bg.M.player.bonusCode);

        Bg.C.notifications.UnRegisterPushNotification();
        // After signing off, a new user id must not write tags again.
        Bg.M.player.SetUserId(8);
        _client.Run(0.1);
        Assert.Empty(service.Tags);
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
        // Adverts is ready only until its first Show, so no second video can be offered here.
        Assert.False(Bg.C.videoAds.IsRewardVideoAvailable());
        adverts.OnEnd!(end);
        _client.Run(1);
        Assert.Equal(isExcused, Bg.C.popups.activePopup is UnavailableRewardPopup);
    }

    [Theory]
    [InlineData(0, 0, "notification bonus")]
    [InlineData(3, 0, "notification bonus")]
    [InlineData(4, 0, "notification mega bonus")]
    [InlineData(4, 12, "notification big wheel")]
    public void The_desktop_names_the_bonus_that_comes(int collected, int wedges, string text)
    {
        var notices = new List<string>();
        _client.Stage.Scene.System<Notices>().Poster = (_, told) => notices.Add(told);
        SampleLobby.SetBonus(collected, wait: 0);
        // Twelve wedges turn the text for four collected bonuses from the mega bonus to the big
        // wheel; an empty list leaves it at the mega bonus.
        Bg.M.wheel.wheelForMoneySegmentsMatrix = [.. Enumerable.Repeat(1f, wedges)];
        Bg.C.notifications.isWanted = true;
        Bg.C.notifications.SendBonusReadyNotification(1);
        _client.Run(2);
        Assert.Equal([Bg.M.text.GetText(text)], notices);
    }

    [Fact]
    public void The_desktop_tells_of_a_bonus_only_whom_it_may()
    {
        var notices = new List<string>();
        var desktop = _client.Stage.Scene.System<Notices>();
        // Without a poster the desktop can't show notices, so the player must not be asked about
        // them either.
        desktop.Poster = null;
        Bg.C.notifications.SendBonusReadyNotification(3);
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);

        desktop.Poster = (_, text) => notices.Add(text);
        // A game begins before the player can see the question, and another one before the answer.
        Bg.C.notifications.SendBonusReadyNotification(3);
        // No stage time has passed, so the question has not been seen and must be asked again. The
        // second one is seen but cleared unanswered, which doesn't count as a refusal either.
        Bg.C.popups.ClearForGame();
        Bg.C.notifications.SendBonusReadyNotification(3);
        _client.Run(1);
        Bg.C.popups.ClearForGame();
        Bg.C.notifications.SendBonusReadyNotification(3);
        _client.Run(1);
        var question = Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
        // Closing the question counts as no: the next bonus brings neither a question nor a
        // notice.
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
        // Withdrawn after the notice was ordered but before it is due, so the number stays at one.
        Bg.C.notifications.isWanted = false;
        _client.Run(4);
        Assert.Single(notices);
    }

    [Fact]
    public void Who_agrees_late_is_still_told_of_his_piggy_bank()
    {
        var notices = new List<string>();
        _client.Stage.Scene.System<Notices>().Poster = (_, text) => notices.Add(text);
        // Two days and three seconds ahead. The notice must come within the five seconds run
        // below, so it is due two days before the end.
        var end = Now.Seconds + 2 * 86_400 + 3;
        Bg.C.notifications.SendPiggyReminderNotification(end);
        Bg.C.notifications.isWanted = true;
        Bg.C.notifications.SendPiggyReminderNotification(end);
        // A repeated order for the same end must not lead to a second notice.
        Bg.C.notifications.SendPiggyReminderNotification(end);
        _client.Run(5);
        Assert.Equal([Bg.M.text.GetText("notification piggy")], notices);
    }

    private sealed class PushService : IPushNotifier
    {
        public Action<string?>? onOpened { get; set; }

        public Dictionary<string, string> Tags { get; } = [];

        /// <summary>
        /// Resolved at once, so the token is there as soon as Init has been handled.
        /// </summary>
        public IPromise<string> Init() => Promise.Resolved("token");

        public void SetStringTag(string name, string value) => Tags[name] = value;

        public void SetIntTag(string name, int value) => Tags[name] = $"{value}";

        public void SetExternalUserId(string id) => Tags["user"] = id;

        public void SetPlatform(DeviceModel.PlatformId platform) => Tags["platform"] = $"{platform}";

        public void RequestNotificationPermission(bool fallbackToSettings) =>
            Tags["asked"] = Tags.GetValueOrDefault("asked") + (fallbackToSettings ? "!" : "?");

        public void UnRegisterPushNotification() => Tags.Clear();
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

        public void Reset() { }
    }

    private sealed class Adverts : IAdverts
    {
        public Action<AdvertEnd>? OnEnd { get; private set; }

        public Signal<Advert> onLoaded { get; } = new();

        public Signal<Advert> onPaid { get; } = new();

        public bool IsReady(bool isRewarded) => OnEnd == null;

        /// <summary>
        /// Only keeps the callback; the test itself decides when and how the video ends.
        /// </summary>
        public void Show(bool isRewarded, Action<AdvertEnd> onEnd) => OnEnd = onEnd;
    }
}
