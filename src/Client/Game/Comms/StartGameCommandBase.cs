namespace Kestrune.Client.Game;

/// <summary>
/// Base of the messages that bring a whole game. The constructor of each message sets the positions of its values; -1 means that
/// the message doesn't have the value.
/// </summary>
public abstract partial class StartGameCommandBase : CommandBase
{
    public const int SIDE_WHITE = 1;
    public const int SIDE_BLACK = -1;
    public const int STATUS_OK = 0;
    public const int STATUS_GAME_NOT_FOUND = 1;

    private const string UnknownCountry = "XX";
    private const string CountryOfNobody = "OSRL";

    // Positions in the message.
    protected int GAME_ID_IDX = 0;
    protected int WHITE_PLAYER_IDX = 1;
    protected int BLACK_PLAYER_IDX = 2;
    protected int C4P_RATE_IDX = -1;
    protected int INITIAL_DOUBLE_IDX = -1;
    protected int GAME_VARIANT_IDX = -1;
    protected int TUTORIAL_DATA_IDX = -1;

    // Positions in a player's group of the message.
    protected int INTERNAL_ID_IDX = 0;
    protected int PLAYER_NAME_IDX = 1;
    protected int TURN_TIME_LEFT_IDX = 2;
    protected int GLOBAL_TIME_LEFT_IDX = 3;
    protected int CURRENT_BALANCE_IDX = 4;
    protected int COUNTRY_IDX = 5;
    protected int FACEBOOK_ID_IDX = 6;
    protected int LEVEL_IDX = 7;
    protected int XP_IDX = 8;
    protected int MIN_XP_IDX = 9;
    protected int MAX_XP_IDX = 10;
    protected int AVATAR_IDX = 11;
    protected int GLICKO_RATING_IDX = -1;
    protected int IS_BOT_IDX = -1;
    protected int NUM_TROPHYS_IDX = 12;
    protected int WIN_STREAK_IDX = 13;
    protected int HIGHEST_WIN_IDX = 14;
    protected int BEST_RING_IDX = 15;
    protected int WIN_COUNT_IDX = 16;
    protected int PLAYER_CONTEST_ID_IDX = 17;
    protected int PLAYER_MISSION_ID_IDX = 18;
    protected int PLAYER_CHALLENGE_ID_IDX = 19;
    protected int PLAY_WITH_FRIENDS_USER_SCORE_IDX = 22;
    protected int PLAY_WITH_FRIENDS_FRIEND_SCORE_IDX = 23;
    protected int PLAYER_CHALLENGE_VALUE_IDX = 26;
    protected int PLAYER_CUP_ID_IDX = 27;
    protected int PLAYER_DICE_QUEST_ID_IDX = 30;
    protected int PLAYER_VOUCHER_ID_IDX = 31;
    protected int PLAYER_CURRENT_QUEST_POINTS_IDX = 33;

    protected static GameModel game => Bg.M.game;

    protected static PlayerModel player => Bg.M.player;

    protected static BgCommander commander => Bg.C.commander;

    /// <summary>Chooses the controller for the rules of the game.</summary>
    protected void HandleGameControllerSwapping(MMessage message)
    {
        ParseVariant(message);
        ParseTutorialModel(message);
        ProcessVariant();
    }

    private void ParseVariant(MMessage message)
    {
        if (message.ContainsIndex(GAME_VARIANT_IDX))
            game.variant = message.GetString(GAME_VARIANT_IDX);
    }

    private void ParseTutorialModel(MMessage message) =>
        game.tutorialModel =
            message.ContainsIndex(TUTORIAL_DATA_IDX)
            && message[TUTORIAL_DATA_IDX] is CompositeParam { Count: > 1 } lesson
            && !lesson.IsEmptyComp()
                ? new GameTutorialModel { tierOrderId = lesson.GetInt(0), tutorialType = lesson.GetString(1) }
                : null;

    private void ProcessVariant()
    {
        var controller = GameController.GetController(game.variant, game.tutorialModel);
        Bg.Report($"{GetType().Name} assign controller to:{controller.GetType().Name}");
        Bg.C.SwapGameController(controller);
        GameController.TellControllerChange();
    }

    /// <summary>Loads the game's screen; most other messages wait until it is there.</summary>
    protected static void LoadGame(bool showPreloaderPopup, Action show) =>
        Bg
            .V.LoadGameAssets(showPreloaderPopup)
            .Done(
                GameController.InThisGame(show),
                error =>
                {
                    Bg.HandleError("The game's screen can't be loaded", error);
                    commander.Unlock();
                }
            );

    protected void ProcessOpponent(CompositeParam group, OpponentModel opponent)
    {
        opponent.internalUserId = group.GetLong(INTERNAL_ID_IDX);
        opponent.nickname = group.GetString(PLAYER_NAME_IDX);
        opponent.balance = group.GetLong(CURRENT_BALANCE_IDX);
        var country = group.GetString(COUNTRY_IDX);
        opponent.country = country == UnknownCountry ? CountryOfNobody : country;
        opponent.fbId = group.GetString(FACEBOOK_ID_IDX);
        opponent.level = group.GetInt(LEVEL_IDX);
        opponent.xp = group.GetDouble(XP_IDX);
        opponent.minXp = group.GetDouble(MIN_XP_IDX);
        opponent.maxXp = group.GetDouble(MAX_XP_IDX);
        opponent.avatarId = group.GetString(AVATAR_IDX);
        if (!group.IsEmpty(NUM_TROPHYS_IDX))
            opponent.numTrophys = group.GetInt(NUM_TROPHYS_IDX);
        opponent.highestWin = group.GetLong(HIGHEST_WIN_IDX);
        opponent.winStreak = group.GetInt(WIN_STREAK_IDX);
        opponent.bestRing = group.GetInt(BEST_RING_IDX);
    }

    protected void ProcessPlayer(CompositeParam group)
    {
        player.SetTotalBalance(group.GetLong(CURRENT_BALANCE_IDX));
        if (!group.IsEmpty(NUM_TROPHYS_IDX))
            player.numTrophys = group.GetInt(NUM_TROPHYS_IDX);
        player.bestRing = group.GetInt(BEST_RING_IDX);
        player.cupId = group.TryGetInt(PLAYER_CUP_ID_IDX, 0);
        game.usedVoucher = group.TryGetInt(PLAYER_VOUCHER_ID_IDX, 0) > 0;
        if (game.usedVoucher)
            Bg.C.tables.UpdateVouchers();
        if (game.isPlayWithFriendGame)
        {
            game.playWithFriendWins = group.GetInt(PLAY_WITH_FRIENDS_USER_SCORE_IDX);
            game.playWithFriendScore = game.playWithFriendWins - group.GetInt(PLAY_WITH_FRIENDS_FRIEND_SCORE_IDX);
        }
        (game.lastLevel, game.lastXpProgressRatio) = (player.level, player.xpProgressRatio);
    }

    /// <summary>Reads the mission and the challenge for which the game counts.</summary>
    protected virtual void ProcessMission(CompositeParam group)
    {
        var (missions, lobby) = (Bg.C.missions, Bg.M.lobby);
        player.playerContestId = group.TryGetInt(PLAYER_CONTEST_ID_IDX, 0);
        var id = group.TryGetInt(PLAYER_MISSION_ID_IDX, 0);
        var mission = id < 1 ? null : lobby.GetMissionById(id);
        // After midnight the game may count for a mission that the client is yet to hear of.
        missions.gameMissionId = id;
        if (id >= 1 && mission == null)
            missions.SendGetMissionDataCommand();
        if (mission is { status: not MissionModel.MissionStatus.ACTIVE })
        {
            mission.status = MissionModel.MissionStatus.ACTIVE;
            if (lobby.isMultiChallengesOpen)
                missions.SendGetMissionDataCommand();
        }
        missions.gameChallengeId = group.TryGetInt(PLAYER_CHALLENGE_ID_IDX, 0);
        if (group.IsEmpty(PLAYER_CHALLENGE_VALUE_IDX) || missions.gameMissionId < 1 || missions.gameChallengeId < 1)
            return;
        if (lobby.GetChallengeById(missions.gameMissionId, missions.gameChallengeId) is { } challenge)
            challenge.currentCount = group.GetInt(PLAYER_CHALLENGE_VALUE_IDX);
    }

    protected void ProcessC4P(MMessage message) =>
        game.coinsForPointsRate = message.ContainsIndex(C4P_RATE_IDX) ? message.GetInt(C4P_RATE_IDX) : 0;

    protected void ProcessDiceQuest(CompositeParam group)
    {
        var id = group.TryGetInt(PLAYER_DICE_QUEST_ID_IDX, 0);
        if (id < 1)
            return;
        (game.lastDiceQuestId, game.currentDiceQuestId) = (game.currentDiceQuestId, id);
        if (Bg.C.quest.GetDiceQuestById(id) is not { } quest)
        {
            Bg.C.quest.SendGetDiceQuestDataCommand();
            return;
        }
        if (quest.currentMomentumStage is { } momentum && momentum.endDate <= Now.Seconds)
            momentum.Expire();
        if (quest.questStages.ElementAtOrDefault(quest.currentStageIndex) is { } stage)
            game.lastDiceQuestStageModel = new QuestStageModel
            {
                questId = stage.questId,
                stageId = stage.stageId,
                index = stage.index,
                startingDicePoints = stage.startingDicePoints,
                targetDicePoints = stage.targetDicePoints,
                goods = stage.goods,
                state = stage.state,
            };
        var points = group.IsEmpty(PLAYER_CURRENT_QUEST_POINTS_IDX)
            ? 0
            : group.GetLong(PLAYER_CURRENT_QUEST_POINTS_IDX);
        if (points <= quest.currentQuestPoints)
            return;
        quest.currentQuestPoints = points;
        var reached = quest.questStages.FindIndex(
            Math.Min(quest.currentStageIndex, quest.questStages.Count),
            s => s.startingDicePoints <= points && points <= s.targetDicePoints
        );
        if (reached >= 0)
            quest.currentStageIndex = reached;
    }

    protected static void DownloadImage(IUserModel user) =>
        user.DownloadImage().Done(_ => { }, error => Bg.Report($"no picture of the opponent:{error.Message}"));
}
