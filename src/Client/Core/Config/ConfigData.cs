using System.Xml;
using System.Xml.Serialization;

namespace Kestrune.Client.Core;

/// <summary>The configuration document as it is written. Every value is a text; missing ones are null.</summary>
public static class ConfigData
{
    /// <summary>The root of the document, with an element for each setting.</summary>
    [XmlRoot("config")]
    public sealed class Config
    {
        [XmlElement("client")]
        public Client? Client { get; set; }

        /// <summary>The configuration's elements that have no property of their own.</summary>
        [XmlAnyElement]
        public XmlElement[]? Others { get; set; }

        [XmlElement("contestMinLevel")]
        public FeatureLevel? ContestMinLevel { get; set; }

        [XmlElement("contest")]
        public Switch? Contest { get; set; }

        [XmlElement("pvf")]
        public Switch? Pvf { get; set; }

        [XmlElement("multiChallenges")]
        public Switch? MultiChallenges { get; set; }

        [XmlElement("useExternalStoreCode")]
        public Switch? UseExternalStoreCode { get; set; }

        [XmlElement("isCraftingActive")]
        public Switch? IsCraftingActive { get; set; }

        [XmlElement("isD2CActive")]
        public Switch? IsD2CActive { get; set; }

        [XmlElement("isAchievementsActive")]
        public Switch? IsAchievementsActive { get; set; }

        [XmlElement("isSnlActive")]
        public Switch? IsSnlActive { get; set; }

        [XmlElement("newPurse")]
        public Setting? NewPurse { get; set; }

        [XmlElement("ftueGroupOveride")]
        public Setting? FtueGroupOveride { get; set; }

        [XmlElement("autoFtueOpenGameDigit")]
        public Setting? AutoFtueOpenGameDigit { get; set; }

        [XmlElement("doubleTapUsersDigits")]
        public Setting? DoubleTapUserDigits { get; set; }

        [XmlElement("showTimeToSpinPopup")]
        public Switch? ShowTimeToSpinPopup { get; set; }

        [XmlElement("rookieRoomAllCash")]
        public RookieRoomAllCash? RookieRoomAllCash { get; set; }

        [XmlElement("newUserBoardIdTest")]
        public NewUserBoardIdTest? NewUserBoardIdTest { get; set; }

        [XmlElement("inviteURL")]
        public Setting? InviteURL { get; set; }

        [XmlElement("webHooks")]
        public Address? WebHooks { get; set; }

        [XmlElement("serverList")]
        public ServerList? ServerList { get; set; }

        [XmlElement("signIn")]
        public Switch? SignIn { get; set; }

        [XmlElement("buyPage")]
        public BuyPage? BuyPage { get; set; }

        [XmlElement("maintenance")]
        public Switch? Maintenance { get; set; }

        [XmlElement("ageVerification")]
        public Switch? AgeVerification { get; set; }

        [XmlElement("challengesMinLevel")]
        public FeatureLevel? ChallengesMinLevel { get; set; }

        [XmlElement("racesMinLevel")]
        public FeatureLevel? RacesMinLevel { get; set; }

        [XmlElement("diceMinLevel")]
        public FeatureLevel? DiceMinLevel { get; set; }

        [XmlElement("variantMinLevel")]
        public FeatureLevel? VariantMinLevel { get; set; }

        [XmlElement("piggyMinLevel")]
        public FeatureLevel? PiggyMinLevel { get; set; }

        [XmlElement("albumMinLevel")]
        public FeatureLevel? AlbumMinLevel { get; set; }

        [XmlElement("minigameMinLevel")]
        public FeatureLevel? MinigameMinLevel { get; set; }

        [XmlElement("topicalMinLevel")]
        public FeatureLevel? TopicalMinLevel { get; set; }

        [XmlElement("pickerMinLevel")]
        public FeatureLevel? PickerMinLevel { get; set; }

        [XmlElement("monopolyMinLevel")]
        public FeatureLevel? MonopolyMinLevel { get; set; }

        [XmlElement("maxHintsLevel")]
        public FeatureLevel? MaxHintsLevel { get; set; }

        [XmlElement("achievementsMinLevel")]
        public FeatureLevel? AchievementsMinLevel { get; set; }

        [XmlElement("battlepassMinLevel")]
        public FeatureLevel? BattlepassMinLevel { get; set; }

        [XmlElement("SpecialStickersMinLevel")]
        public FeatureLevel? SpecialStickersMinLevel { get; set; }

        [XmlElement("craftingMinLevel")]
        public FeatureLevel? CraftingMinLevel { get; set; }

        [XmlElement("bingoMinLevel")]
        public FeatureLevel? BingoMinLevel { get; set; }

        [XmlElement("raceEvolutionMinLevel")]
        public FeatureLevel? RaceEvolutionMinLevel { get; set; }

        [XmlElement("SnLMinLevel")]
        public FeatureLevel? SnLMinLevel { get; set; }

        [XmlElement("LavaQuestMinLevel")]
        public FeatureLevel? LavaQuestMinLevel { get; set; }

        [XmlElement("PuzzleMinLevel")]
        public FeatureLevel? PuzzleMinLevel { get; set; }

        [XmlElement("TileMatchingMinLevel")]
        public FeatureLevel? TileMatchingLevel { get; set; }

        [XmlElement("FormulaMinLevel")]
        public FeatureLevel? FormulaMinLevel { get; set; }

        [XmlElement("MilestoneMinLevel")]
        public FeatureLevel? MilestoneMinLevel { get; set; }

        [XmlElement("LeaguesMinLevel")]
        public FeatureLevel? LeaguesMinLevel { get; set; }

        [XmlElement("deleteAccountMaxUvs")]
        public FeatureLevel? DeleteAccountMaxUvs { get; set; }

        [XmlElement("specialCampaignId")]
        public SpecialCampaignId? SpecialCampaignId { get; set; }

        [XmlElement("supportUrlVersion")]
        public VersionName? SupportUrlVersion { get; set; }

        [XmlElement("cacheVersions")]
        public DynamicAssetVersions? DynamicAssetsVersions { get; set; }

        [XmlElement("mixPanelBlockedEvents")]
        public Setting? MixPanelBlockedEvents { get; set; }

        [XmlElement("hamburgerMenuItems")]
        public Setting? HamburgerMenuItems { get; set; }

        [XmlElement("impressionUrl")]
        public Address? ImpressionUrl { get; set; }

        [XmlElement("clickUrl")]
        public Address? ClickUrl { get; set; }

        [XmlElement("piggyVersion")]
        public VersionName? PiggyVersion { get; set; }

        [XmlElement("cacheFbUser")]
        public Setting? CacheFbUser { get; set; }

        [XmlElement("giftsCalendar")]
        public GiftsCalendar? GiftsCalendar { get; set; }

        [XmlElement("QA_GiftsCalendarDayLengthInSeconds")]
        public Setting? QA_GiftsCalendarDayLengthInSeconds { get; set; }

        [XmlElement("useLocalPrices")]
        public UseLocalPrices? UseLocalPrices { get; set; }

        [XmlElement("cdnUrl")]
        public Address? cdnUrl { get; set; }

        [XmlElement("splashUrl")]
        public Address? splashUrl { get; set; }

        [XmlElement("gameHubUrl")]
        public Address? gameHubUrl { get; set; }

        [XmlElement("splashAutoLogTime")]
        public Setting? splashAutoLogTime { get; set; }

        [XmlElement("blockTestersAppsFlyerEvent")]
        public Switch? blockTestersAppsFlyerEvent { get; set; }

        [XmlElement("appleQuickLoginTimeout")]
        public Setting? appleQuickLoginTimeout { get; set; }
    }

    /// <summary>A setting that is on when its value is 1.</summary>
    public sealed class Switch
    {
        [XmlAttribute("sts")]
        public string? Sts { get; set; }
    }

    /// <summary>A setting with a level, mostly the one from which a feature is open to the player.</summary>
    public sealed class FeatureLevel
    {
        [XmlAttribute("level")]
        public string? Level { get; set; }
    }

    /// <summary>A setting with any value.</summary>
    public sealed class Setting
    {
        [XmlAttribute("value")]
        public string? Value { get; set; }
    }

    /// <summary>A setting with a web address.</summary>
    public sealed class Address
    {
        [XmlAttribute("url")]
        public string? Url { get; set; }
    }

    /// <summary>A setting with a version.</summary>
    public sealed class VersionName
    {
        [XmlAttribute("ver")]
        public string? Version { get; set; }
    }

    /// <summary>The IP address under which the server sees this client, and its country.</summary>
    public sealed class Client
    {
        [XmlAttribute("ip")]
        public string? Ip { get; set; }

        [XmlAttribute("country")]
        public string? Country { get; set; }
    }

    /// <summary>A test for players who have registered after a date. The client only notes who takes part.</summary>
    public sealed class RookieRoomAllCash
    {
        [XmlAttribute("sts")]
        public string? Sts { get; set; }

        [XmlAttribute("startDate")]
        public string? StartDate { get; set; }
    }

    /// <summary>A test in which some new players get another board.</summary>
    public sealed class NewUserBoardIdTest
    {
        [XmlAttribute("sts")]
        public string? Sts { get; set; }

        [XmlAttribute("defaultBoardId")]
        public string? DefaultBoardId { get; set; }

        [XmlAttribute("openForLastDigitAndAbove")]
        public string? OpenForLastDigitAndAbove { get; set; }
    }

    /// <summary>
    /// An advertising campaign. Its new players begin in a room for their level, not in the first room. The client ignores the
    /// table.
    /// </summary>
    public sealed class SpecialCampaignId
    {
        [XmlAttribute("value")]
        public string? Value { get; set; }

        [XmlAttribute("tableId")]
        public string? TableId { get; set; }
    }

    /// <summary>The start of the gift calendar. The client ignores the days of grace.</summary>
    public sealed class GiftsCalendar
    {
        [XmlAttribute("startDate")]
        public string? StartDate { get; set; }

        [XmlAttribute("graceDays")]
        public string? GraceDays { get; set; }
    }

    /// <summary>The last digits of the ids of players who see prices in their own currency.</summary>
    public sealed class UseLocalPrices
    {
        [XmlAttribute("digitsList")]
        public string? DigitsList { get; set; }
    }

    /// <summary>The game servers, in the order in which the client tries them.</summary>
    public sealed class ServerList
    {
        [XmlElement("server")]
        public List<Server> Server { get; set; } = [];
    }

    /// <summary>A game server: its host, and a port for each protocol.</summary>
    public sealed class Server
    {
        [XmlAttribute("id")]
        public string? Id { get; set; }

        [XmlAttribute("host")]
        public string? Host { get; set; }

        [XmlAttribute("port")]
        public string? Port { get; set; }

        [XmlAttribute("wsPort")]
        public string? WsPort { get; set; }
    }

    /// <summary>The versions of remote assets.</summary>
    public sealed class DynamicAssetVersions
    {
        [XmlElement("cacheVersion")]
        public List<DynamicAssetVersion> DynamicAssetVersionList { get; set; } = [];
    }

    /// <summary>The version of a remote asset.</summary>
    public sealed class DynamicAssetVersion
    {
        [XmlAttribute("assetName")]
        public string? AssetName { get; set; }

        [XmlAttribute("ver")]
        public string? Version { get; set; }
    }

    /// <summary>The packages of the store. The client doesn't read them, since the message service sends the store.</summary>
    public sealed class BuyPage
    {
        [XmlElement("pack")]
        public List<Pack> Pack { get; set; } = [];

        [XmlElement("bpe")]
        public List<Bpe> Bpe { get; set; } = [];
    }

    /// <summary>A package of the store.</summary>
    public sealed class Pack
    {
        [XmlAttribute("id")]
        public string? Id { get; set; }

        [XmlAttribute("pQy")]
        public string? PQy { get; set; }

        [XmlAttribute("fQy")]
        public string? FQy { get; set; }

        [XmlAttribute("dit")]
        public string? Dit { get; set; }

        [XmlAttribute("gQy")]
        public string? GQy { get; set; }

        [XmlAttribute("gTe")]
        public string? GTe { get; set; }

        [XmlAttribute("cot")]
        public string? Cot { get; set; }

        [XmlAttribute("tag")]
        public string? Tag { get; set; }

        [XmlAttribute("oTe")]
        public string? OTe { get; set; }

        [XmlAttribute("eSId")]
        public string? ESId { get; set; }
    }

    /// <summary>A named value for the store.</summary>
    public sealed class Bpe
    {
        [XmlAttribute("data")]
        public string? Data { get; set; }

        [XmlAttribute("value")]
        public string? Value { get; set; }
    }
}
