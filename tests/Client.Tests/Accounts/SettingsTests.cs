/*
 * Checks the settings popup and the smaller popups it leads to, by clicking through them on a
 * headless client stage. The models and services in Bg decide which lines the settings offer, so
 * tests set them before they call Create. Show then opens the popup and lets a second pass, after
 * which components are found by type or node name. Dispose fails a test if the stage has noted
 * problems.
 */
using AppleDevice = Kestrune.Gallery.AppleDevice;

namespace Kestrune.Client.Tests;

/// <summary>The settings popup, and the popups for language and for the way of moving checkers.</summary>
public sealed class SettingsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Switches_set_the_sounds_and_a_press_beside_the_popup_closes_it()
    {
        Bg.M.player.nickname = "Mia";
        // At level 3 both the contact line and the deletion line are offered, as the test of the
        // player's value shows, so the saved picture has both.
        Bg.M.player.uvsLevel = 3;
        var popup = Show(SettingsPopupNew.Create());
        _client.Save("settings");

        _client.Click(popup.Node.Find<MusicButtonView>()!.Node);
        _client.Click(popup.Node.Find<SfxButtonView>()!.Node);
        Assert.Equal((true, false), (Bg.C.sound.bgMusicOn, Bg.C.sound.fxSoundOn));

        _client.Stage.Scene.System<Pointer>().Press(new(20, 700));
        // The run between press and release lets the scene see the two separately; the second
        // after the release gives the popup time to close and be destroyed.
        _client.Run();
        _client.Stage.Scene.System<Pointer>().Release(new(20, 700));
        _client.Run(1);
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void Who_has_more_to_set_than_fits_below_each_other_gets_a_wider_page()
    {
        (Bg.C.facebook.isAvailable, Bg.C.apple.manager) = (true, new AppleDevice());
        _client.Stage.Scene.System<Notices>().Poster = (_, _) => { };
        // The width is read from a popup that is created but not shown, so it must be settled by
        // Create. With two dice to choose from, the next popup grows from 1020 to 1180.
        Assert.Equal(1020, SettingsPopupNew.Create().Node.Width);

        Bg.M.trophies.dice = [new DiceModel { id = 0 }, new DiceModel { id = 1 }];
        var popup = Show(SettingsPopupNew.Create());
        Assert.Equal((1180, 9), (popup.Node.Width, popup.Node.FindAll<SettingLinesView>().Take(2).Sum(Lines)));

        // Counts active lines only, so that hidden ones don't add to the nine expected in the
        // first two groups.
        static int Lines(SettingLinesView lines) => lines.Node.Children.Count(line => line.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Store_and_tournaments_can_be_opened_except_during_a_game(bool isPlaying)
    {
        if (isPlaying)
            Gallery.Games.Open(_ => { });
        _client.Run(0.5);
        var popup = Show(SettingsPopupNew.Create());
        // Trophies stay open during a game, while the store and the tournaments are closed to a
        // player who is in one.
        Assert.Equal(
            (!isPlaying, !isPlaying, true),
            (Leads<ShopButtonView>(), Leads<TournamentsButtonView>(), Leads<TrophiesButtonView>())
        );
        // What can't be used says why.
        foreach (
            var entry in (Component[])[popup.Node.Find<ShopButtonView>()!, popup.Node.Find<TapMethodButtonView>()!]
        )
            Assert.Equal(isPlaying, entry.Node.Descendant("afterGame")!.Active);

        bool Leads<T>()
            where T : ButtonWithTitleView => popup.Node.Find<T>()!.Node.Find<Button>()!.IsUsable;
    }

    /// <summary>
    /// Level 1 may delete but not contact, level 3 may do both, and level 5 may contact but not
    /// delete. Where exactly between these levels the rights change is not pinned down here.
    /// </summary>
    [Theory]
    [InlineData(1, false, true)]
    [InlineData(3, true, true)]
    [InlineData(5, true, false)]
    public void The_players_value_decides_who_may_contact_support_and_delete_the_account(
        int uvsLevel,
        bool contact,
        bool delete
    )
    {
        Bg.M.player.uvsLevel = uvsLevel;
        var popup = Show(SettingsPopupNew.Create());

        // A line that isn't offered is missing from the popup altogether, not merely disabled,
        // hence the check for null.
        Assert.Equal(contact, popup.Node.Find<ContactUsButtonView>() != null);
        Assert.Equal(delete, popup.Node.Find<AppleDeleteAccountButtonView>() != null);
    }

    [Fact]
    public void The_way_of_moving_can_be_changed_at_any_time()
    {
        Bg.M.tapMethod.isSingleTap = true;
        var popup = Show(TapMethodSelectPopup.Create());
        _client.Save("tapMethodSelect");
        _client.Click(popup.Node.Descendant("doubleTapButton")!);
        _client.Run(0.3);

        Assert.False(Bg.M.tapMethod.isSingleTap);
        // The popup offers just the way that isn't in use, so the two buttons swap visibility
        // after the choice.
        Assert.False(popup.Node.Descendant("doubleTapButton")!.Active);
        Assert.True(popup.Node.Descendant("singleTapButton")!.Active);
    }

    [Theory]
    [InlineData(typeof(TapMethodButtonView), typeof(TapMethodSelectPopup))]
    [InlineData(typeof(SelectLanguageButtonView), typeof(LanguageSelectWindow))]
    [InlineData(typeof(AppleDeleteAccountButtonView), typeof(DeleteAccountPopup))]
    [InlineData(typeof(FAQButtonView), typeof(HelpPopup))]
    public void A_double_click_opens_a_popup_once_and_closing_it_leads_back(Type line, Type popup)
    {
        // Replaces the browser with one that reports failure, so that no case depends on a page
        // being opened.
        Browser.Opener = _ => false;
        var settings = Show(SettingsPopupNew.Create());
        // The line's type is known only at run time, so the search goes over all components and
        // tests each against it.
        var button = settings.Node.FindAll<Component>().Find(line.IsInstanceOfType)!.Node.Find<Button>()!;
        _client.Click(button.Node);
        // The second click comes before the stage is run any further by the test. If it counted
        // too, another copy would remain after the first is closed, and the settings would not be
        // the active popup with a queue of one.
        _client.Click(button.Node);
        _client.Run(1);
        Assert.IsType(popup, Bg.C.popups.activePopup);
        Bg.C.popups.activePopup.OnBackButtonClick();
        _client.Run(1);

        Assert.Equal((settings, 1), (Bg.C.popups.activePopup, Bg.C.popups.queueCount));
    }

    [Fact]
    public void The_present_language_is_marked()
    {
        var popup = Show(LanguageSelectWindow.Create());
        _client.Save("langSelect");
        var free = popup.Node.Descendant("langs")!.FindAll<Button>().Where(b => b.Interactable);

        // The nine are the languages that can still be chosen, so this number changes with the
        // languages on offer. The test picks no language itself and relies on the stage starting
        // in English.
        Assert.Equal(9, free.Count());
        Assert.True(popup.Node.Descendant("en")!.Descendant("chosen")!.Active);
    }

    /// <summary>
    /// Lets a second pass so that the popup has opened before a test uses it.
    /// </summary>
    private T Show<T>(T popup)
        where T : BgPopupBase
    {
        Bg.C.popups.ShowPopup(popup, true, false);
        _client.Run(1);
        return popup;
    }
}
