/*
 * Turns the server's positional messages into the race's models. RaceSocketComms registers the
 * three public methods for its message codes, and the controller receives what they return. Values
 * are found by index alone, so each index must match the order in which the server writes them.
 * Nothing is kept between calls.
 */
namespace Kestrune.Client.Features.Race;

/// <summary>Reads the race's messages.</summary>
public static class RaceParser
{
    private const int Normal = 0;
    private const int Winners = 1;

    public static RacePlanModel ParsePlanCommand(MMessage msg)
    {
        // Any number but 0 means a race between winners. It is read first because it also picks
        // the paths below.
        var isWinnersRace = msg.GetInt(5) != 0;
        return new()
        {
            id = msg.GetInt(1),
            nextRaceStartDate = msg.TryGetLong(2),
            raceEndDate = msg.TryGetLong(3),
            raceStatus = msg.GetString(4),
            isWinnersRace = isWinnersRace,
            assetPaths = ParsePaths(msg.GetComp(6), isWinnersRace ? Winners : Normal),
            lastEntryDate = msg.TryGetLong(7),
        };
    }

    public static RaceProgressModel ParseProgressCommand(MMessage msg)
    {
        var progress = new RaceProgressModel
        {
            raceStatus = msg.GetString(1),
            raceEventId = msg.GetInt(2),
            raceEndDate = msg.TryGetLong(3),
            racersData = msg.IsFullComp(4) ? ParseRacersData(msg.GetComp(4)) : [],
            thresholdItems = msg.GetInt(5),
        };
        // The scores come as a nested pair, the loser's first. Without the pair, both stay 0.
        if (msg.IsFullComp(6))
            (progress.loseScore, progress.winScore) = (msg.GetInt(6, 0), msg.GetInt(6, 1));
        return progress;
    }

    public static RaceCollectionModel ParseCollectCommand(MMessage msg) => new(msg.TryGetLong(1), msg.TryGetGoods(2));

    /// <summary>
    /// Reads the paths of the race's looks. The server names two of each kind: for normal races, and for races between winners.
    /// </summary>
    private static AssetsPaths ParsePaths(CompositeParam paths, int race)
    {
        // Each pair has the normal path first, so race is added to the pair's start: for winners
        // (1), the bundles come from 1, 3 and 5, the images from 1 and 3. A list that is too short
        // gives null.
        var (bundles, images) = (Texts(0), Texts(1));
        return new()
        {
            loungePath = bundles.ElementAtOrDefault(race),
            ingamePath = bundles.ElementAtOrDefault(2 + race),
            buttonBundlePath = bundles.ElementAtOrDefault(4 + race),
            iconImagePath = images.ElementAtOrDefault(race),
            buttonImagePath = images.ElementAtOrDefault(2 + race),
        };

        List<string> Texts(int index) => paths.IsFullComp(index) ? paths.GetComp(index).ToStringList() : [];
    }

    /// <summary>Reads the racers, without empty lanes.</summary>
    private static List<RacerData> ParseRacersData(CompositeParam racers)
    {
        // An empty lane is logged and skipped, so later racers move down: if lane 1 of 0 to 2 is
        // empty, lane 2 lands at index 1.
        List<RacerData> found = [];
        for (var i = 0; i < racers.Params.Count; i++)
            if (racers.IsFullComp(i))
                found.Add(ParseRacer(racers.GetComp(i)));
            else
                QuillmarLogger.Error($"ParseRacersData empty comp at index{i}");
        return found;
    }

    /// <summary>
    /// An avatar may come as a nested part, which is kept in its text form, or as plain text.
    /// </summary>
    private static RacerData ParseRacer(CompositeParam racer) =>
        new()
        {
            name = racer.GetString(0),
            facebookId = racer.TryGetString(1, ""),
            avatarId = racer[2] is CompositeParam avatar ? $"{avatar}" : racer.TryGetString(2, ""),
            balance = racer.GetInt(3),
            previousBalance = racer.GetInt(4),
            position = racer.GetInt(5),
            goods = racer.TryGetGoods(6),
        };
}
