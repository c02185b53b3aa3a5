namespace Kestrune.Client.Lobby;

/// <summary>Leads to the sticker albums.</summary>
public class FooterButton_Collectibles : FooterButton
{
    protected override string labelKey => "ALBUMS";

    protected override int minLevel => Bg.M.lobby.albumMinLevel;
}

/// <summary>Leads to the leagues.</summary>
public class FooterButton_Leagues : FooterButton
{
    protected override string labelKey => "leagues footer button txt";

    protected override int minLevel => Bg.M.lobby.leaguesMinLevel;
}

/// <summary>Leads to the challenges.</summary>
public class FooterButton_Challenges : FooterButton
{
    protected override string labelKey => "leaderboard challenges button txt";

    protected override int minLevel => Bg.M.lobby.challengesMinLevel;
}

/// <summary>Leads to the achievements, which take the place of the challenges.</summary>
public class FooterButton_Achievements : FooterButton
{
    protected override string labelKey => "achievements lobby button txt";

    protected override int minLevel => Bg.M.lobby.achievementsMinLevel;
}

/// <summary>Leads to the mini-game of the lobby.</summary>
public class FooterButton_MiniGame : FooterButton
{
    protected override string labelKey => "minigame animal name";

    protected override int minLevel => Bg.M.lobby.minigameMinLevel;
}

/// <summary>Leads to the tables with other rules.</summary>
public class FooterButton_Variant : FooterButton
{
    protected override string labelKey => "VARIANTS";

    protected override int minLevel => Bg.M.lobby.variantMinLevel;
}
