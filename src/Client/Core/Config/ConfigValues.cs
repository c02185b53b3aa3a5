/*
 * Turns the texts of a parsed configuration document into numbers, switches and lists, and hands
 * them to the models and controllers that use them. Apply runs the groups of settings in a fixed
 * order; most settings go through a small helper that gets the element and a setter, and decides
 * whether the setter is called. The helpers differ in what they let through: Level drops zero and
 * less, and Digits reports a malformed list and goes on, while Number and Flag let the exception
 * of a malformed number escape. Such an exception ends Apply, and values set before it stay in the
 * models.
 */
using static Kestrune.Client.Core.ConfigData;

namespace Kestrune.Client.Core;

/// <summary>Copies the values of the configuration into the models. Missing elements change nothing.</summary>
internal sealed class ConfigValues(Config config)
{
    /// <summary>The suffix of the elements that tell at which level a feature opens.</summary>
    private const string MinLevel = "MinLevel";

    private readonly LobbyModel _lobby = Bg.M.lobby;
    private readonly PlayerModel _player = Bg.M.player;

    /// <summary>
    /// The order matters when a number is malformed: the groups before it are applied, the rest of
    /// its own group and the later groups aren't. A new setting placed early therefore survives
    /// more errors than one placed late.
    /// </summary>
    public void Apply()
    {
        // Developers may have given themselves another IP address.
        if (BgConsts.IsProdcution || _player.ip == "")
            Text(config.Client?.Ip, ip => _player.ip = ip);
        Text(config.Client?.Country, country => _player.country = country);
        ApplyFeatures();
        ApplyTests();
        ApplyLevels();
        ApplyServices();
        ApplyGiftsCalendar();
        Text(config.splashUrl?.Url, url => Bg.M.splash.SplashRemotePath = url, evenEmpty: false);
        ApplyTimes();
    }

    private void ApplyFeatures()
    {
        // Being the first switch that is read, maintenance is already set if a later value turns
        // out to be malformed.
        Flag(config.Maintenance, on => _lobby.inMaintenance = on);
        Number(config.NewPurse, coins => _lobby.newPurse = coins);
        Level(config.ContestMinLevel, level => _lobby.contestMinLevel = level);
        Flag(config.MultiChallenges, on => _lobby.isMultiChallengesOpen = on);
        Flag(config.UseExternalStoreCode, on => _lobby.useExternalStoreCode = on);
        Flag(config.IsCraftingActive, on => _lobby.isCraftingActive = on);
        Flag(config.IsAchievementsActive, on => _lobby.isAchievementsActive = on);
        Flag(config.IsSnlActive, on => _lobby.isSnlActive = on);
        Flag(config.SignIn, on => Bg.C.facebook.isAvailable = on);
        Flag(config.Pvf, on => Bg.C.playWithFriends.isFeatureOpen = on);
    }

    /// <summary>
    /// Applies settings, many of which hold only for some players, such as those whose ids end with certain digits.
    /// </summary>
    private void ApplyTests()
    {
        Number(config.FtueGroupOveride, value => _player.ftueGroupOveride = value);
        Number(config.AutoFtueOpenGameDigit, value => _player.autoFtueOpenGameDigit = value);
        Digits(config.DoubleTapUserDigits, "DoubleTapUserDigits", list => Bg.M.tapMethod.doubleTapLastDigits = list);
        Flag(config.ShowTimeToSpinPopup, on => _player.showTimeToSpinPopup = on);
        Text(config.InviteURL?.Value, url => _lobby.inviteURL = url, evenEmpty: false);
        // The pattern needs both attributes, so an element with only one of them changes neither
        // value.
        if (config.RookieRoomAllCash is { Sts: { } state, StartDate: { } start })
        {
            _lobby.isRookieRoomAllCashState = state.ToInt();
            _lobby.rookieRoomAllCashStartDate = start.ToInt();
        }
        // The three values belong together: if one attribute is missing, none is applied.
        if (
            config.NewUserBoardIdTest is
            { Sts: { } test, DefaultBoardId: { } board, OpenForLastDigitAndAbove: { } digit }
        )
        {
            _player.newUserBoardIdTestState = test.ToInt();
            _player.newUserBoardId = board.ToInt();
            _player.openForLastDigitAndAbove = digit.ToInt();
        }
        // The digits stay texts here, unlike in the lists read by Digits: "1,5" becomes the
        // entries "1" and "5", and nothing is checked or trimmed.
        Text(config.UseLocalPrices?.DigitsList, list => _lobby.localPricesDigitsList = list.Split(','));
        Flag(config.AgeVerification, on => _lobby.showAgeverficationScreen = on);
    }

    private void ApplyLevels()
    {
        Level(config.PiggyMinLevel, level => _lobby.piggyMinLevel = level);
        Level(config.ChallengesMinLevel, level => _lobby.challengesMinLevel = level);
        Level(config.RacesMinLevel, level => _lobby.racesMinLevel = level);
        Level(config.DiceMinLevel, level => _lobby.diceMinLevel = level);
        Level(config.VariantMinLevel, level => _lobby.variantMinLevel = level);
        Level(config.AlbumMinLevel, level => _lobby.albumMinLevel = level);
        Level(config.MinigameMinLevel, level => _lobby.minigameMinLevel = level);
        Level(config.LeaguesMinLevel, level => _lobby.leaguesMinLevel = level);
        Level(config.TopicalMinLevel, level => _lobby.TopicalMinLevel = level);
        Level(config.PickerMinLevel, level => _lobby.PickerMinLevel = level);
        Level(config.MonopolyMinLevel, level => _lobby.MonopolyMinLevel = level);
        Level(config.MaxHintsLevel, level => _lobby.MaxHintsLevel = level);
        Level(config.AchievementsMinLevel, level => _lobby.achievementsMinLevel = level);
        Level(config.BattlepassMinLevel, level => _lobby.battlepassMinLevel = level);
        Level(config.SpecialStickersMinLevel, level => _lobby.specialStickersMinLevel = level);
        Level(config.CraftingMinLevel, level => _lobby.craftingMinLevel = level);
        Level(config.BingoMinLevel, level => _lobby.BingoMinLevel = level);
        Level(config.RaceEvolutionMinLevel, level => _lobby.RaceEvolutionMinLevel = level);
        Level(config.SnLMinLevel, level => _lobby.SnLMinLevel = level);
        Level(config.LavaQuestMinLevel, level => _lobby.LavaQuestMinLevel = level);
        Level(config.PuzzleMinLevel, level => _lobby.PuzzleMinLevel = level);
        Level(config.TileMatchingLevel, level => _lobby.TileMatchingMinLevel = level);
        Level(config.FormulaMinLevel, level => _lobby.FormulaMinLevel = level);
        Level(config.MilestoneMinLevel, level => _lobby.MilestoneMinLevel = level);
        // Others holds only elements without a property in Config. An element questMinLevel with
        // level 12 is stored as 12 under the key "quest"; the suffix must match in case. Giving
        // such an element its own property in Config takes it out of this loop, so its key no
        // longer gets a value and it needs its own Level call above.
        foreach (var other in config.Others ?? [])
            if (other.Name.EndsWith(MinLevel, StringComparison.Ordinal))
                Level(
                    new FeatureLevel { Level = other.GetAttribute("level") },
                    level => _lobby.featureLevels[other.Name[..^MinLevel.Length]] = level
                );
        // This isn't an opening level but is read like one, so a 0 leaves the model's value as it
        // was.
        Level(config.DeleteAccountMaxUvs, level => _lobby.deleteAccountMaxUvs = level);
    }

    private void ApplyServices()
    {
        // The presence of the element alone decides here, so it is expected to carry both
        // attributes.
        if (config.SpecialCampaignId is { } campaign)
        {
            _player.specialUserCampaignId = campaign.Value!;
            _player.specialUserTableId = campaign.TableId!.ToInt();
        }
        // Assigned without Text, so an element that lacks its version sets the model's value to
        // null instead of leaving it.
        if (config.SupportUrlVersion is { } support)
            _lobby.supportUrlVersion = support.Version;
        // This switch is kept in the value attribute, not in sts, so Flag can't read it.
        if (config.CacheFbUser?.Value is { } cache)
        {
            _player.sendCachedFbUserToServer = IsOn(cache);
            Bg.Report($"CachedFbId ConfigController set CacheFbUser:{_player.sendCachedFbUserToServer}");
        }
        // An empty address is passed on too, unlike those of the splash screen and the invitation.
        Text(config.cdnUrl?.Url, Bg.M.view.OverrideAssetPath);
        Text(config.gameHubUrl?.Url, url => _lobby.gameHubPath = url);
        Flag(config.IsD2CActive, on => _lobby.IsD2CActive = on);
        Digits(config.MixPanelBlockedEvents, "MixPanelBlockedEvents", Bg.C.logger.eventInfo.SetMixPanelBlockedEvents);
        Digits(config.HamburgerMenuItems, "HamburgerMenuItems", list => _lobby.hamburgerMenuItemIds = list);
        // One address is enough to start the tracking; the other is then passed as null.
        if (config.ImpressionUrl?.Url != null || config.ClickUrl?.Url != null)
            TrackingImpressionsController.instance.Init(config.ImpressionUrl?.Url, config.ClickUrl?.Url);
    }

    private void ApplyGiftsCalendar()
    {
        if (config.GiftsCalendar is { StartDate: { } start, GraceDays: { } grace })
        {
            _lobby.GiftsCalendarStartDate = start.ToInt();
            _lobby.GiftsCalendarGraceDays = grace.ToInt();
        }
        // Independent of the calendar element above: the day's length is applied even if that one
        // is missing or incomplete.
        if (config.QA_GiftsCalendarDayLengthInSeconds?.Value is { } day)
            _lobby.GiftsCalendarDayLengthInSeconds = day.ToInt();
    }

    private void ApplyTimes()
    {
        if (config.splashAutoLogTime?.Value is { } seconds)
        {
            _lobby.splashAutoLogTime = seconds.ToInt();
            Bg.Report($"ConfigController Setting Timeout Auto Log for:{seconds} intValue:{_lobby.splashAutoLogTime}");
        }
        // Follows the same rule as Flag, but is written out so that the text and the resulting
        // value can be reported together.
        if (config.blockTestersAppsFlyerEvent?.Sts is { } block)
        {
            _lobby.blockTestersAppsFlyerEvent = IsOn(block);
            Bg.Report(
                $"ConfigController Setting blockTestersAppsFlyerEvent Sts:{block} boolValue:{_lobby.blockTestersAppsFlyerEvent}"
            );
        }
        if (config.appleQuickLoginTimeout?.Value is { } timeout)
        {
            _lobby.appleQuickLoginTimeout = timeout.ToInt();
            Bg.Report(
                $"ConfigController Setting Apple Quick Login Timeout for:{timeout} intValue:{_lobby.appleQuickLoginTimeout}"
            );
        }
    }

    /// <summary>
    /// Only 1 means on: 0 and 2 are both off, while a text that isn't a number throws instead of
    /// counting as off.
    /// </summary>
    private static bool IsOn(string value) => value.ToInt() == 1;

    /// <summary>
    /// A null value means that the element or its attribute is missing. Pass false for evenEmpty
    /// where an empty text must not replace the model's value.
    /// </summary>
    private static void Text(string? value, Action<string> set, bool evenEmpty = true)
    {
        if (value != null && (evenEmpty || value != ""))
            set(value);
    }

    private static void Flag(Switch? element, Action<bool> set)
    {
        if (element?.Sts is { } value)
            set(IsOn(value));
    }

    /// <summary>
    /// Zero and negative numbers reach the setter, unlike in Level. An element that is present is
    /// expected to have a value.
    /// </summary>
    private static void Number(Setting? element, Action<int> set)
    {
        if (element != null)
            set(element.Value!.ToInt());
    }

    /// <summary>
    /// A missing element gives null, which fails the pattern just as 0 or -1 does, so the model
    /// keeps its value; 5 is passed on.
    /// </summary>
    private static void Level(FeatureLevel? element, Action<int> set)
    {
        if (element?.Level!.ToInt() is > 0 and var level)
            set(level);
    }

    /// <summary>Reads a list of numbers with commas between them. A malformed list changes nothing.</summary>
    private static void Digits(Setting? element, string name, Action<List<int>> set)
    {
        // An empty list is skipped as well, so the configuration can't clear a list this way.
        if (string.IsNullOrEmpty(element?.Value))
            return;
        // The whole list is built before the setter runs, so "3,x,7" doesn't leave a list with
        // only the 3. Catching the error here lets the settings that follow still be applied.
        try
        {
            set([.. element.Value.Split(',').Select(StringExtensions.ToInt)]);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Bg.ReportError($"Config parse error of property {name} value:{element.Value} error:{error}");
        }
    }
}
