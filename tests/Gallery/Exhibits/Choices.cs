namespace Kestrune.Gallery;

/// <summary>Settings, other choices, and tooltips.</summary>
public static class Choices
{
    [Exhibit]
    public static void Settings(Node screen)
    {
        Bg.M.player.nickname = "Captain Mia of the Seven Seas";
        Bg.M.player.uvsLevel = 3;
        Bg.M.lobby.useExternalStoreCode = true;
        Bg.M.trophies.dice = [.. new[] { 0, 1, 3, 4, 5 }.Select(id => new DiceModel { id = id })];
        Show(SettingsPopupNew.Create());
    }

    /// <summary>The settings of a player who has signed in, with buttons for reports and for the game's pages elsewhere.</summary>
    [Exhibit]
    public static void SettingsSignedIn(Node screen)
    {
        (Bg.C.facebook.isAvailable, Bg.C.apple.manager) = (true, new AppleDevice());
        Bg.M.player.fbUserData = new FacebookData { user_id = "1", first_name = "Mia Wagenknecht" };
        Settings(screen);
        var settings = Bg.C.popups.activePopup!.Node;
        FrameHooks.OnEnterFrame(
            5,
            () =>
            {
                settings.Find<ReportsButtonView>(includeInactive: true)!.Node.Parent!.Active = true;
                foreach (var page in settings.FindAll<SettingsPageButtonView>(includeInactive: true))
                    page.Node.Active = true;
            }
        );
    }

    /// <summary>Settings that have to wait until the game is over say so.</summary>
    [Exhibit]
    public static void SettingsDuringGame(Node screen)
    {
        Games.Open(_ => { });
        Settings(screen);
    }

    [Exhibit]
    public static void LangSelect(Node screen) => Show(LanguageSelectWindow.Create());

    [Exhibit]
    public static void TapMethodSelect(Node screen) => Show(TapMethodSelectPopup.Create());

    [Exhibit]
    public static void Help(Node screen) => Show(HelpPopup.Create());

    [Exhibit]
    public static void TooltipBase(Node screen)
    {
        var bubble = ToolTipBase.Create();
        bubble.Node.MoveTo(new Node("lock", screen).At(600, 340, 80, 80));
        bubble.Node.Position = default;
        bubble.Show("", string.Format(Bg.M.text.GetText("table unlocks at level"), 12));
    }

    /// <summary>Some tooltips beside each other; the game shows one at a time.</summary>
    [Exhibit]
    public static void Tooltips(Node screen)
    {
        foreach (
            var id in new[] { TooltipId.XP_BAR_TOOLTIP, TooltipId.CLICK_DOUBLE_TOOLTIP, TooltipId.CONTEST_TOOLTIP }
        )
            TooltipsView.Create(screen).ShowTooltip(id, 0);
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
}
