namespace Kestrune.Client.Lobby;

/// <summary>Leads to the leaderboards.</summary>
public class FooterButton_Leaderboards : FooterButton
{
    protected override string labelKey => "lobby footer leaderboard button";

    public override int minLevel => 0;

    protected override bool isRunning => true;

    protected override void OnClick() => Bg.C.leaderboard.OpenLeaderboardsPopup(LeaderboardsPopup.Tab.Global);
}

/// <summary>Leads to the tournaments.</summary>
public class FooterButton_Tournaments : FooterButton
{
    protected override string labelKey => "lobby footer tournaments button";

    public override int minLevel => 0;

    protected override bool isRunning => true;

    protected override void OnClick() =>
        Bg.C.popups.DisplayPopup(TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
}

/// <summary>Leads to the sticker albums.</summary>
public class FooterButton_Collectibles : FooterButton
{
    protected override string labelKey => "ALBUMS";

    public override int minLevel => Bg.M.lobby.albumMinLevel;

    protected override FeatureControllerBase? controller => Bg.C.album;

    protected override int indicatorCount => Bg.C.album.totalPacksWithJokers;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.album.onPacksInventoryChanged, UpdateView);
    }

    protected override void OnClick() => Bg.C.album.OpenCurrentAlbumPopup();
}

/// <summary>Leads to the leagues.</summary>
public class FooterButton_Leagues : FooterButton
{
    protected override string labelKey => "leagues footer button txt";

    public override int minLevel => Bg.M.lobby.leaguesMinLevel;
}

/// <summary>Leads to the challenges.</summary>
public class FooterButton_Challenges : FooterButton
{
    protected override string labelKey => "leaderboard challenges button txt";

    public override int minLevel => Bg.M.lobby.challengesMinLevel;
}

/// <summary>Leads to the achievements, which take the place of the challenges.</summary>
public class FooterButton_Achievements : FooterButton
{
    protected override string labelKey => "achievements lobby button txt";

    public override int minLevel => Bg.M.lobby.achievementsMinLevel;
}

/// <summary>Leads to the mini-game of the lobby.</summary>
public class FooterButton_MiniGame : FooterButton
{
    private const int CLICKS_INTERVAL_TIME = 3000;

    protected override string labelKey => "minigame animal name";

    public override int minLevel => Bg.M.lobby.minigameMinLevel;

    protected override int clicksInterval => CLICKS_INTERVAL_TIME;
}

/// <summary>Leads to the tables with other rules.</summary>
public class FooterButton_Variant : FooterButton
{
    private const int CLICKS_INTERVAL_TIME = 3000;

    protected override string labelKey => "VARIANTS";

    public override int minLevel => Bg.M.lobby.variantMinLevel;

    protected override int clicksInterval => CLICKS_INTERVAL_TIME;
}
