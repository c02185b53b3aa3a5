namespace Kestrune.Client.Features.Framework;

/// <summary>A booster: for a while, games bring several times as much of a feature.</summary>
/// <param name="featureType">The feature's number in <see cref="ServiceTypeHelper"/>.</param>
/// <param name="boosterExpirationDate">When the booster ends, in Unix seconds.</param>
/// <param name="boostFactor">How many times as much games bring.</param>
public sealed record InGameBoosterModel(int featureType, long boosterExpirationDate, float boostFactor);

/// <summary>The boosters that count in one game to its end: a factor for each feature.</summary>
public sealed record InGameBoostersGameModel(long gameId, IReadOnlyDictionary<int, float> boostersMap);

/// <summary>Reads the server's messages on boosters. Two boosters for one feature are an error.</summary>
public static class BoostersParser
{
    public static Dictionary<int, InGameBoosterModel> ParseActiveInGameBoosterCommand(MMessage msg) =>
        Entries(msg, 1)
            .Select(entry => new InGameBoosterModel(entry.GetInt(0), entry.GetLong(1), entry.GetFloat(2)))
            .ToDictionary(booster => booster.featureType);

    public static InGameBoostersGameModel ParseActiveInGameBoosterStartGameCommand(MMessage msg) =>
        new(msg.GetLong(1), Entries(msg, 2).ToDictionary(entry => entry.GetInt(0), entry => entry.GetFloat(1)));

    private static IEnumerable<CompositeParam> Entries(MMessage msg, int index) =>
        msg.ContainsComp(index) ? msg.GetComp(index).OfType<CompositeParam>().Where(entry => entry.Count > 0) : [];
}
