namespace Kestrune.Client.Core;

/// <summary>The player who is logged in.</summary>
public partial class PlayerModel : UserModelBase, IPlayerModel
{
    private long _balance;
    private long _gemBalance;
    private double _xp;
    private int _level = 1;
    private string? _nickname;
    private int _diceSkinId;
    private int _selectedBoardId;

    /// <summary>The kinds of streaks that are counted for each stake.</summary>
    public enum MapType
    {
        Wins = 0,
        Loses = 1,
    }

    /// <summary>What the server says at the login about the state of the account.</summary>
    public enum LoginAccountStatus
    {
        BANNED = 0,
        OK = 1,
        PURCHASES_BANNED = 2,
        COUNTRY_BANNED = 3,

        /// <summary>The previous account couldn't be read any more, so the player has a new one.</summary>
        REPLACED = 4,
    }

    /// <summary>Raised when the login token changes, with the new and the old one.</summary>
    public event Action<(string, string)>? onLoginTokenChange;

    /// <summary>
    /// Raised when the player's id changes, with the new and the old one. What belongs to the old player has to be dropped
    /// then.
    /// </summary>
    public event Action<(long, long)>? onUserIdChange;

    public Action<string?>? onNicknameUpdate { get; set; }

    public Action<int>? onLevelUpdate { get; set; }

    public Action<double>? onXpUpdate { get; set; }

    public Action<long>? onBalanceUpdate { get; set; }

    /// <summary>Called when the balance is set without an animation, for instance by a login.</summary>
    public Action<long>? onBalanceImmediateUpdate { get; set; }

    public Action<long>? onGemBalanceUpdate { get; set; }

    public Action? onFavoriteDiceUpdate { get; set; }

    public Action? onSelectedBoardUpdate { get; set; }

    public string? nickname
    {
        get => _nickname;
        set
        {
            _nickname = value;
            onNicknameUpdate.SafeInvoke(value);
        }
    }

    public long balance
    {
        get => _balance;
        set
        {
            _balance = value;
            onBalanceUpdate.SafeInvoke(value);
        }
    }

    public long gemBalance
    {
        get => _gemBalance;
        set
        {
            if (_gemBalance == value)
                return;
            _gemBalance = value;
            onGemBalanceUpdate.SafeInvoke(value);
            QuillmarLogger.Log("gem balance updated {0}", LoggingLevel.Info, value);
        }
    }

    public double xp
    {
        get => _xp;
        set
        {
            _xp = value;
            onXpUpdate.SafeInvoke(value);
        }
    }

    public int level
    {
        get => _level;
        set
        {
            _level = value;
            onLevelUpdate.SafeInvoke(value);
        }
    }

    public int diceSkinId
    {
        get => _diceSkinId;
        set
        {
            _diceSkinId = value;
            onFavoriteDiceUpdate.SafeInvoke();
        }
    }

    public int selectedBoardId
    {
        get => _selectedBoardId;
        set
        {
            _selectedBoardId = value;
            onSelectedBoardUpdate.SafeInvoke();
        }
    }

    /// <summary>Whether the player wants pictures of wins to be saved as files. Stored on this device.</summary>
    public bool shareAvailable
    {
        get => Bg.M.localData.LoadBool(Property.ShareAvailable);
        set => Bg.M.localData.SaveBool(Property.ShareAvailable, value);
    }

    /// <summary>The player's progress within the level: 0 at its start, 1 at its end.</summary>
    public double xpProgressRatio => (xp - minlevelXp) / (maxlevelXp - minlevelXp);

    public string appleConnectUserId => appleConnectUser?.UserId ?? "";

    public void SetUserId(long id)
    {
        var old = user_id;
        user_id = id;
        if (old != id)
            onUserIdChange.SafeInvoke((id, old));
        useLocalPrices = Bg.M.lobby.localPricesDigitsList.Contains($"{id % 10}");
    }

    public void SetLoginToken(string newToken)
    {
        var old = token;
        token = newToken;
        Secrets.Current.Add(newToken);
        if (old != newToken)
            onLoginTokenChange.SafeInvoke((newToken, old));
    }

    public void SetBalanceImmediately(long value)
    {
        _balance = value;
        onBalanceImmediateUpdate.SafeInvoke(value);
    }

    /// <summary>Sets the coins from the server's balance, less those of <see cref="goodsOnShow"/>.</summary>
    public void SetTotalBalance(long total) => balance = total - coinsOnShow;

    /// <summary>Sets the gems from the server's balance, less those of <see cref="goodsOnShow"/>.</summary>
    public void SetTotalGems(long total) => gemBalance = total - gemsOnShow;

    public Dictionary<string, int> GetMap(MapType type) => type == MapType.Wins ? winsInRowMap : losesInRowMap;

    public void ResetKey(MapType type, string key) => GetMap(type)[key] = 0;

    public void incrementKey(MapType type, string key) => GetMap(type)[key] = GetMap(type).GetValueOrDefault(key) + 1;

    public void Win()
    {
        numLooseRow = 0;
        numWins++;
        numWinRow++;
        CountStake(won: MapType.Wins, lost: MapType.Loses);
    }

    public void Loose()
    {
        numWinRow = 0;
        numLoose++;
        numLooseRow++;
        CountStake(won: MapType.Loses, lost: MapType.Wins);
    }

    public bool IsConnectedToFacebook() => HasValidFbId();

    public bool IsConnectedToApple() => appleConnectUserId != "";

    /// <summary>
    /// Whether the player is new and hasn't returned to a running game yet. False for new players who came through the special
    /// campaign or began above level 1.
    /// </summary>
    public bool IsFtueUser() => isNewUser && !Bg.M.lobby.showedNewUserFtue && !isSpecialNewUser;

    public bool IsActiveFtueSession() => isNewUser && numGames <= 1 && numWins == 0 && numLoose == 0;

    public bool ShowLobbyOnFtue() => autoFtueOpenGameDigit is < 0 or > 9 || autoFtueOpenGameDigit < user_id % 10;

    /// <summary>Whether the player is logged in, for requests that need it. If not, the command's name is logged.</summary>
    public bool CheckUserIsLoggedIn(string command)
    {
        if (!userLogedIn)
            Bg.ReportError($" USER NOT LOGGED IN ERROR while:{command}");
        return userLogedIn;
    }

    public override string? GetFbId() => fbUserData?.user_id;

    public override string? GetAvatarId() => avatarId;

    public override bool HasValidFbId() => !string.IsNullOrEmpty(fbUserData?.user_id);

    private void CountStake(MapType won, MapType lost)
    {
        var stake = $"{Bg.M.game.gameBet}";
        ResetKey(lost, stake);
        incrementKey(won, stake);
    }
}
