/*
 * Holds one instance of each model, which other code reaches through Bg.M. The models are created
 * together with this object, and all but goods can be replaced as a whole, so a kept reference may
 * point to a model that is no longer in use. Of the replacements, only that of the cashier is
 * announced.
 */
namespace Kestrune.Client.Core;

/// <summary>The models that the whole client shares.</summary>
public class BgModel
{
    private Cashier _cashier = new();

    /// <summary>Raised when the store may have changed.</summary>
    public event Action? onSetCashier;

    public ViewModel view { get; set; } = new();

    public DeviceModel device { get; set; } = new();

    public LocalDataModel localData { get; set; } = new();

    public CommsModel comms { get; set; } = new();

    public TextModel text { get; set; } = new();

    public PlayerModel player { get; set; } = new();

    /// <summary>
    /// Has no setter, so a reference to it stays the current one as long as this object is used.
    /// </summary>
    public GoodsModel goods { get; } = new();

    public LobbyModel lobby { get; set; } = new();

    public GiftsModel gifts { get; set; } = new();

    public GameModel game { get; set; } = new();

    public TapMethodModel tapMethod { get; set; } = new();

    public GameCollectionModel gameCollection { get; set; } = new();

    public RaceCollectionModel races { get; set; } = new();

    public BonusModel bonus { get; set; } = new();

    public TournamentModel tournament { get; set; } = new();

    public OpponentModel opponent { get; set; } = new();

    public LeaderBoardModel leaderboard { get; set; } = new();

    public OpponentModel leftWatch { get; set; } = new();

    public ChatModel chat { get; set; } = new();

    public WheelForMoneyModel wheel { get; set; } = new();

    public PlayWithFriendsModel playWithFriends { get; set; } = new();

    public TrophyCollectionModel trophies { get; set; } = new();

    public LeagueCollectionModel leagues { get; set; } = new();

    public PiggyModel piggy { get; set; } = new();

    public LevelUpModel levelUp { get; set; } = new();

    public QuestsModel quests { get; set; } = new();

    public VoucherGroupModel voucherGroup { get; set; } = new();

    public DynamicAssetVersions dynamicAssetVersions { get; set; } = new();

    public MiniGamesModel miniGames { get; set; } = new();

    public BoosterModel booster { get; set; } = new();

    public RemoteSplashModel splash { get; set; } = new();

    public Cashier cashier
    {
        get => _cashier;
        set
        {
            // The field is set before the event is raised, so a listener that reads cashier gets
            // the new one. Assigning the same object again raises the event too, while a change
            // inside the cashier doesn't.
            _cashier = value;
            onSetCashier?.Invoke();
        }
    }

    public bool isNewPiggy { get; set; }
}
