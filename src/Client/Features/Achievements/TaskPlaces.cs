namespace Kestrune.Client.Features.Achievements;

/// <summary>A place to which a task leads.</summary>
/// <param name="Open">Opens the place. Called while the achievements' lounge is closed.</param>
/// <param name="IsOpen">Whether the place can be opened now; null when it always can.</param>
internal sealed record TaskPlace(Action Open, Func<bool>? IsOpen = null);

/// <summary>Finds the place to which a task leads.</summary>
internal static class TaskPlaces
{
    /// <summary>How many rooms of the lobby are searched for tables with stars.</summary>
    private const int Rooms = 7;

    private static readonly Dictionary<TaskAction, TaskPlace> All = new()
    {
        [TaskAction.LobbyCloseAndContinue] = new(() => { }),
        [TaskAction.ShowRV] = Message(FindVideo),
        [TaskAction.Connect] = new(Connect),
        [TaskAction.GoToLoginRoom] = new(() => GoToRoom(FindSuitingRoom())),
        [TaskAction.LobbyLowestRoom1Star] = RoomWithStars(0),
        [TaskAction.LobbyLowestRoom2Star] = RoomWithStars(1),
        [TaskAction.LobbyLowestRoom3Star] = RoomWithStars(2),
        [TaskAction.ToHyperVariantRoom] = Message(() => Bg.C.ims.GetIZoneByLocation("L14")),
        [TaskAction.ToC4PVariantRoom] = Message(() => Bg.C.ims.GetIZoneByLocation("L11")),
        [TaskAction.ToLucky7VariantRoom] = Message(() => Bg.C.ims.GetIZoneByLocation("L12")),
        [TaskAction.ToWildVariantRoom] = Message(() => Bg.C.ims.GetIZoneByLocation("L13")),
        [TaskAction.Album] = new(
            () => Bg.C.album.OpenCurrentAlbumPopup(),
            () =>
                Bg.M.player.level >= Bg.M.lobby.albumMinLevel
                && Bg.C.album.GetCurrentAlbumPreviewModel(includePostView: true) != null
        ),
        [TaskAction.MiniGame] = new(
            () => Bg.C.miniGames.OpenMiniGame(MiniGameModel.PlanType.Lobby),
            () =>
                Bg.M.player.level >= Bg.M.lobby.minigameMinLevel
                && Bg.M.miniGames.GetMiniGame(MiniGameModel.PlanType.Lobby) != null
        ),
        [TaskAction.RaceJoinLounge] = Lounge(c => c.raceEvolution, lobby => lobby.RaceEvolutionMinLevel),
        [TaskAction.Picker] = Lounge(c => c.picker, lobby => lobby.PickerMinLevel),
        [TaskAction.Monopoly] = Lounge(c => c.monopoly, lobby => lobby.MonopolyMinLevel),
        [TaskAction.Bingo] = Lounge(c => c.bingo, lobby => lobby.BingoMinLevel),
        [TaskAction.Crafting] = Lounge(c => c.crafting, lobby => lobby.craftingMinLevel),
        [TaskAction.SNL] = Lounge(c => c.snl, lobby => lobby.SnLMinLevel),
        [TaskAction.PuzzleUsePieces] = Lounge(c => c.puzzle, lobby => lobby.PuzzleMinLevel),
        [TaskAction.MainBattlePassPurchasePlanOffer] = new(
            () => Bg.C.battlepass.SendOpenOfferCommand(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN),
            () =>
                Bg.M.player.level >= Bg.M.lobby.battlepassMinLevel
                && Bg.C.battlepass.model.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN) != null
        ),
        [TaskAction.SpecialStickers] = Lounge(c => c.specialStickers, lobby => lobby.specialStickersMinLevel),
        [TaskAction.TileMatch] = Lounge(c => c.tileMatching),
        [TaskAction.Formula] = Lounge(c => c.formula),
    };

    /// <summary>Finds the place to which an action leads; null when it leads nowhere.</summary>
    public static TaskPlace? Find(int actionId)
    {
        if (actionId == AchievementsTaskModel.NO_ACTION)
            return null;
        if (!All.TryGetValue((TaskAction)actionId, out var place))
            QuillmarLogger.Warn($"Unhandled actionId: {actionId}");
        return place;
    }

    /// <summary>
    /// Leads to a feature's lounge, if the feature has a plan and the player has reached the feature's level.
    /// </summary>
    private static TaskPlace Lounge(Func<BgController, object> feature, Func<LobbyModel, int>? minLevel = null)
    {
        return new(
            () => Find()?.OpenPopup(),
            () => Bg.M.player.level >= (minLevel?.Invoke(Bg.M.lobby) ?? 0) && Find()?.isPlanActive == true
        );

        FeatureControllerBase? Find() => feature(Bg.C) as FeatureControllerBase;
    }

    /// <summary>The place to which a message of the message service leads when it is tapped.</summary>
    private static TaskPlace Message(Func<IMSInteractionZone?> find) =>
        new(
            () =>
            {
                if (find() is { } zone)
                    Bg.C.ims.imsHandler.ExecuteAction(zone, 0);
            },
            () => find() != null
        );

    private static IMSInteractionZone? FindVideo() =>
        Bg.C.ims.imsHandler.InteractionZones.FirstOrDefault(zone =>
            (zone.Location == BgIMSConsts.BANNER_CAROUSLE || !zone.IsBanner)
            && zone.ActionsList.Exists(action =>
                action.Id is BgIMSConsts.ACTION_SHOW_REWARDED_VIDEO or BgIMSConsts.ACTION_CLAIM_REWARDED_VIDEO
            )
        );

    private static void Connect() => Bg.C.facebook.LoginAndEnter();

    /// <summary>
    /// The index of the room with the table that suits the player's present coins best. If the player can enter no table, it is the
    /// room with which the lobby opened.
    /// </summary>
    private static int FindSuitingRoom() =>
        Bg.M.lobby.GetRecommendedRoom() is { } room
            ? Bg.M.lobby.rooms.IndexOf(room)
            : Bg.C.tables.ResolveCurrentRoomIndexByGpsLevel();

    /// <param name="shift">0 for one star, 1 for two and 2 for three.</param>
    private static TaskPlace RoomWithStars(int shift)
    {
        return new(() => GoToRoom(FindRoom()), () => Stars() != null);

        AchievementsTableConfigModel? Stars() =>
            Bg.C.achievements.tables?.achievementsConfigs.Find(config => config.taskGpsShift == shift);

        int FindRoom() =>
            Math.Max(
                0,
                Bg.M.lobby.rooms.Take(Rooms)
                    .ToList()
                    .FindIndex(room =>
                        room.id != LobbyModel.SPECIAL_ROOM_ID
                        && room.tables.Exists(table => table.bet >= Stars()?.minBet)
                    )
            );
    }

    private static void GoToRoom(int index)
    {
        Bg.M.player.currentRoom = index;
        if (Bg.V.lobby is { } lobby)
            lobby.roomGroupView.ChangePageToCurrent(animate: true).Then(() => lobby.AskToPlay()).DoneQuietly();
    }
}
