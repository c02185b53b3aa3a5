namespace Kestrune.Client.Tournaments;

/// <summary>Keeps the round's players: those who wait for its start, and the pyramid in which they meet.</summary>
public partial class TournamentRoundModel
{
    /// <summary>Reads the players who wait for the round; an empty list changes nothing.</summary>
    public void SetWaitingPlayers(CompositeParam composite)
    {
        if (composite.Count == 0 || composite[0] is not CompositeParam first || first.IsEmpty(0))
            return;
        waitingPlayers = [.. composite.Params.OfType<CompositeParam>().Select(ReadPlayer)];
        onWaitingPlayersUpdate.SafeInvoke();
    }

    public void SetPyramidPos(CompositeParam composite)
    {
        pyramidPos ??= [];
        pyramidPos.Clear();
        foreach (var child in composite.IsEmptyComp() ? [] : composite.Params)
        {
            var place = child is CompositeParam { Count: > 0 } data ? ReadPlace(data) : null;
            pyramidPos.Add(place);
            if (playerInitialPos == 0 && IsUser(place, Bg.M.player.user_id))
                playerInitialPos = pyramidPos.Count;
        }
        onPositionsUpdate.SafeInvoke();
    }

    /// <summary>The set that a player has reached, counted from the end of the round: 0 is the last one.</summary>
    /// <param name="userId">The id of the player; 0 for the one of this client.</param>
    public int CurrentSet(long userId)
    {
        var id = userId == 0 ? Bg.M.player.user_id : userId;
        return pyramidPos?.FindIndex(place => IsUser(place, id)) switch
        {
            1 or 2 => 0,
            >= 3 and <= 6 => 1,
            >= 7 => 2,
            // Before the pairs are known, everybody is in the first set.
            _ => numGameSets - 1,
        };
    }

    /// <summary>The name of a player in the round; empty for one who has taken the place of a player who left.</summary>
    public string NameOf(long userId) => waitingPlayers?.Find(player => player.userId == userId)?.nickname ?? "";

    /// <summary>The id of the running game in which the player plays for the next place; 0 when there is none.</summary>
    public long FindOwnGame()
    {
        // The places are numbered from 1 on. The players at places 2n and 2n + 1 play for place n.
        var place = 1 + (pyramidPos?.FindIndex(place => IsUser(place, Bg.M.player.user_id)) ?? -1);
        return place > 1 ? pyramidPos![place / 2 - 1]?.gameId ?? 0 : 0;
    }

    /// <summary>
    /// The key of the text that names a game in a tournament's last round: final, semi-final or quarter-final.
    /// </summary>
    /// <param name="set">The set of the game, counted from the end of the round: 0 is the last one.</param>
    public static string KeyOfStage(int set) =>
        set switch
        {
            <= 0 => "tournaments final title",
            1 => "tournaments semifinal title",
            _ => "tournaments quarterfinal title",
        };

    private static bool IsUser(TourneyPyramidPosModel? place, long id) =>
        place?.type == TourneyPyramidPosModel.PosType.P && place.id == id;

    private static TourneyPlayerModel ReadPlayer(CompositeParam data) =>
        new()
        {
            fbId = data.GetString(0),
            nickname = data.GetString(1),
            country = data.GetString(2),
            level = data.GetInt(3),
            trophies = data.GetInt(4),
            avatarId = data.GetString(5),
            userId = data.GetLong(6),
            isUser = data.GetLong(6) == Bg.M.player.user_id,
        };

    private static TourneyPyramidPosModel ReadPlace(CompositeParam data)
    {
        var place = new TourneyPyramidPosModel { type = data.GetString(0) };
        if (place.type == TourneyPyramidPosModel.PosType.P)
            (place.id, place.fbId, place.avatarId) = (data.GetLong(1), data.GetString(2), data.GetString(3));
        else if (place.type == TourneyPyramidPosModel.PosType.G)
            (place.gameId, place.pips) = (data.GetLong(1), data.GetInt(2));
        return place;
    }
}
