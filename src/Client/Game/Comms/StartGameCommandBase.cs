/*
 * Holds the steps shared by messages that bring a whole game: choosing the controller, reading
 * both players, missions and dice quests, and loading the screen. Values of the message itself are
 * found through the position fields, while values inside a player's group go through At, which
 * each kind of message answers with its own layout. Results are written straight into the shared
 * models, so derived commands decide the order of the steps. LoadGame is asynchronous, and a lock
 * held by the caller must last until it has finished.
 */
using static Kestrune.Wire.StartGameField;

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

    /// <summary>
    /// These three defaults fit a message that starts with the game id and the two players; a
    /// constructor must replace them where the layout differs.
    /// </summary>
    protected int GAME_ID_IDX = 0;
    protected int WHITE_PLAYER_IDX = 1;
    protected int BLACK_PLAYER_IDX = 2;
    protected int C4P_RATE_IDX = -1;
    protected int INITIAL_DOUBLE_IDX = -1;
    protected int GAME_VARIANT_IDX = -1;
    protected int TUTORIAL_DATA_IDX = -1;

    protected static GameModel game => Bg.M.game;

    protected static PlayerModel player => Bg.M.player;

    protected static BgCommander commander => Bg.C.commander;

    /// <summary>Returns the position of a player's value in this message.</summary>
    protected abstract int At(StartGameField field);

    /// <summary>Chooses the controller for the rules of the game.</summary>
    protected void HandleGameControllerSwapping(MMessage message)
    {
        // Both parsers must run before ProcessVariant, which picks the controller from the variant
        // and the lesson they store.
        ParseVariant(message);
        ParseTutorialModel(message);
        ProcessVariant();
    }

    private void ParseVariant(MMessage message)
    {
        // Without a variant in the message the one already in the game stays in force.
        if (message.ContainsIndex(GAME_VARIANT_IDX))
            game.variant = message.GetString(GAME_VARIANT_IDX);
    }

    /// <summary>
    /// Needs a non-empty group with at least two values, the order id and the type. Anything else
    /// gives null, so a lesson from an earlier game doesn't carry over.
    /// </summary>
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
        // Told only after the swap, so that listeners who look up the controller find the new one.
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
                    // Without this a failed load would leave the messages waiting, since the show
                    // action that would go on with the game doesn't run. On success the release is
                    // left to what follows from show.
                    commander.Unlock();
                }
            );

    protected void ProcessOpponent(CompositeParam group, OpponentModel opponent)
    {
        opponent.internalUserId = group.GetLong(At(INTERNAL_ID_IDX));
        opponent.nickname = group.GetString(At(PLAYER_NAME_IDX));
        opponent.balance = group.GetLong(At(CURRENT_BALANCE_IDX));
        var country = group.GetString(At(COUNTRY_IDX));
        opponent.country = country == UnknownCountry ? CountryOfNobody : country;
        opponent.fbId = group.GetString(At(FACEBOOK_ID_IDX));
        opponent.level = group.GetInt(At(LEVEL_IDX));
        opponent.xp = group.GetDouble(At(XP_IDX));
        opponent.minXp = group.GetDouble(At(MIN_XP_IDX));
        opponent.maxXp = group.GetDouble(At(MAX_XP_IDX));
        opponent.avatarId = group.GetString(At(AVATAR_IDX));
        // An empty value leaves the number as it was instead of setting it to 0.
        if (!group.IsEmpty(At(NUM_TROPHYS_IDX)))
            opponent.numTrophys = group.GetInt(At(NUM_TROPHYS_IDX));
        opponent.highestWin = group.GetLong(At(HIGHEST_WIN_IDX));
        opponent.winStreak = group.GetInt(At(WIN_STREAK_IDX));
        opponent.bestRing = group.GetInt(At(BEST_RING_IDX));
    }

    protected void ProcessPlayer(CompositeParam group)
    {
        player.SetTotalBalance(group.GetLong(At(CURRENT_BALANCE_IDX)));
        if (!group.IsEmpty(At(NUM_TROPHYS_IDX)))
            player.numTrophys = group.GetInt(At(NUM_TROPHYS_IDX));
        player.bestRing = group.GetInt(At(BEST_RING_IDX));
        player.cupId = group.TryGetInt(At(PLAYER_CUP_ID_IDX), 0);
        // A missing voucher id is read as 0 and means that no voucher was used.
        game.usedVoucher = group.TryGetInt(At(PLAYER_VOUCHER_ID_IDX), 0) > 0;
        if (game.usedVoucher)
            Bg.C.tables.UpdateVouchers();
        // Relies on isPlayWithFriendGame being set already. The score is the difference of wins: 3
        // of the player's and 5 of the friend's give -2.
        if (game.isPlayWithFriendGame)
        {
            game.playWithFriendWins = group.GetInt(At(PLAY_WITH_FRIENDS_USER_SCORE_IDX));
            game.playWithFriendScore = game.playWithFriendWins - group.GetInt(At(PLAY_WITH_FRIENDS_FRIEND_SCORE_IDX));
        }
        (game.lastLevel, game.lastXpProgressRatio) = (player.level, player.xpProgressRatio);
    }

    /// <summary>Reads the mission and the challenge for which the game counts.</summary>
    protected virtual void ProcessMission(CompositeParam group)
    {
        var (missions, lobby) = (Bg.C.missions, Bg.M.lobby);
        player.playerContestId = group.TryGetInt(At(PLAYER_CONTEST_ID_IDX), 0);
        var id = group.TryGetInt(At(PLAYER_MISSION_ID_IDX), 0);
        var mission = id < 1 ? null : lobby.GetMissionById(id);
        // After midnight the game may count for a mission that the client is yet to hear of.
        missions.gameMissionId = id;
        // The id is kept above even if the mission is unknown, and its data is asked for here.
        if (id >= 1 && mission == null)
            missions.SendGetMissionDataCommand();
        // A game that counts for the mission shows that it is active, so the local status is
        // corrected. The data is asked for again only if the challenges are open on the screen.
        if (mission is { status: not MissionModel.MissionStatus.ACTIVE })
        {
            mission.status = MissionModel.MissionStatus.ACTIVE;
            if (lobby.isMultiChallengesOpen)
                missions.SendGetMissionDataCommand();
        }
        missions.gameChallengeId = group.TryGetInt(At(PLAYER_CHALLENGE_ID_IDX), 0);
        // The count is taken over only if it is present and both ids are at least 1; an unknown
        // challenge is passed over.
        if (group.IsEmpty(At(PLAYER_CHALLENGE_VALUE_IDX)) || missions.gameMissionId < 1 || missions.gameChallengeId < 1)
            return;
        if (lobby.GetChallengeById(missions.gameMissionId, missions.gameChallengeId) is { } challenge)
            challenge.currentCount = group.GetInt(At(PLAYER_CHALLENGE_VALUE_IDX));
    }

    /// <summary>
    /// A message without a rate sets 0, so the rate of the last game isn't kept.
    /// </summary>
    protected void ProcessC4P(MMessage message) =>
        game.coinsForPointsRate = message.ContainsIndex(C4P_RATE_IDX) ? message.GetInt(C4P_RATE_IDX) : 0;

    protected void ProcessDiceQuest(CompositeParam group)
    {
        // An id below 1 leaves both quest ids alone. Otherwise the current id moves to
        // lastDiceQuestId as the new one takes its place.
        var id = group.TryGetInt(At(PLAYER_DICE_QUEST_ID_IDX), 0);
        if (id < 1)
            return;
        (game.lastDiceQuestId, game.currentDiceQuestId) = (game.currentDiceQuestId, id);
        // The ids have been updated by now, but stage and points can't be until the quest's data
        // is there.
        if (Bg.C.quest.GetDiceQuestById(id) is not { } quest)
        {
            Bg.C.quest.SendGetDiceQuestDataCommand();
            return;
        }
        if (quest.currentMomentumStage is { } momentum && momentum.endDate <= Now.Seconds)
            momentum.Expire();
        // Copies the stage before the points below can move the index, so the game keeps where the
        // player stood at its start. The goods are still shared with the quest's stage.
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
        var points = group.IsEmpty(At(PLAYER_CURRENT_QUEST_POINTS_IDX))
            ? 0
            : group.GetLong(At(PLAYER_CURRENT_QUEST_POINTS_IDX));
        // Points only go up here; an equal or lower number, or a missing one read as 0, changes
        // nothing.
        if (points <= quest.currentQuestPoints)
            return;
        quest.currentQuestPoints = points;
        // The search starts at the current stage, so it never goes back, and Math.Min keeps the
        // start within what FindIndex accepts. Both ends of a stage count: with stages 0 to 100
        // and 100 to 250, 100 points stay in the first and 101 reach the second.
        var reached = quest.questStages.FindIndex(
            Math.Min(quest.currentStageIndex, quest.questStages.Count),
            s => s.startingDicePoints <= points && points <= s.targetDicePoints
        );
        // If no stage holds the points, FindIndex gives -1 and the index stays.
        if (reached >= 0)
            quest.currentStageIndex = reached;
    }

    /// <summary>
    /// A picture that fails to load is only reported, so the game goes on without it.
    /// </summary>
    protected static void DownloadImage(IUserModel user) =>
        user.DownloadImage().Done(_ => { }, error => Bg.Report($"no picture of the opponent:{error.Message}"));
}
