/*
 * Maps the short keys of a JSON object onto a new BonusAwarded and wraps the coins in a goods
 * list; SubType isn't read and stays 0.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common.Models;

/// <summary>Reads a paid bonus from JSON.</summary>
public static class BonusModelParser
{
    public static BonusAwarded ParseBonusAwarded(JsonObject json) =>
        new()
        {
            Type = json.Int("bTe"),
            Interval = json.Int("nSIl"),
            NextStep = json.Int("nSp"),
            GoodsIndex = json.Int("gIx"),
            FriendsFactor = json.Int("fFr"),
            GoodsList = new(new GoodCoins(json.Long("cGs", 0))),
        };
}
