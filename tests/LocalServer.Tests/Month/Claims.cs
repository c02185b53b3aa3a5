/*
 * Lists, for each feature, the messages that a Visitor sends to collect what waits there. Visitor
 * first sends the claims marked IsOnce, one time each, then sends the others in rounds until a
 * whole round brings nothing. A claim counts as paid only if the answer's first value is 0, so a
 * claim without IsOnce must be refused at some point, or the rounds would not end. The race stands
 * apart from the features because Visitor claims it at every look into the lobby, not when it
 * collects.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>
/// The messages by which a player collects everything that features give. Most of them are sent again and again until they
/// are refused.
/// </summary>
internal static class Claims
{
    /// <summary>
    /// Static fields are set in the order in which they are written, so this one and the next must
    /// stay above the dictionary that reads them.
    /// </summary>
    private static readonly AchievementsPlan Achievements = AchievementsPlan.Load();
    /// <summary>
    /// The numbers 0 to 7, tried without asking how many a feature really has; a number that it
    /// refuses only costs a message.
    /// </summary>
    private static readonly IEnumerable<int> Few = Enumerable.Range(0, 8);

    /// <summary>The messages that take a race's prize and enter the player in the next race.</summary>
    public static readonly Claim[] Race =
    [
        .. new Claim[] { new("R6", 0), new("R6", 1), new("R5") }.Select(claim => claim with { IsOnce = true }),
    ];

    /// <summary>
    /// The keys are also the names under which Visitor counts coins and by which FirstEveningTests
    /// picks a feature, so renaming one means changing it there too. The order within an array is
    /// the order of sending. The battle pass sends F5 for 100 stages of pass 14 and 30 of each of
    /// the five others, 250 in all, then F6, and none of them again in the same collection. The
    /// mini-game sends 7 actions for each of 3 types, 21 claims a round, and repeats all of them if
    /// even one was paid.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Claim[]> All = new Dictionary<string, Claim[]>
    {
        ["achievements"] =
        [
            .. Achievements.Daily.SelectMany(day => day).Select(task => new Claim("AD", task.Id) { IsOnce = true }),
            .. from day in Achievements.Calendar.Index()
            from task in day.Item
            select new Claim("AF", day.Index + 1, task.Id) { IsOnce = true },
            .. Few.Select(step => new Claim("AE", step)),
            .. new[] { 0, 2, 7, 6, 5, 4, 3, 1 }.Select(offer => new Claim("AH", offer)),
        ],
        ["album"] =
        [
            .. Enumerable.Range(1, 6).Select(rarity => new Claim("AS", rarity)),
            .. Enumerable.Range(1, 9).Select(set => new Claim("AT", set)),
            new("AU"),
            new("A5"),
            new("DG"),
        ],
        ["battle pass"] =
        [
            .. from pass in new[] { 14, 5, 7, 8, 10, 11 }
            from stage in Enumerable.Range(0, pass == 14 ? 100 : 30)
            select new Claim("F5", pass, stage, false) { IsOnce = true },
            new("F6") { IsOnce = true },
        ],
        ["bingo"] = [new("H3", 0), new("H4", 0), new("H4", 1), new("H5")],
        ["crafting"] =
        [
            new("J5", 10),
            new("J5", 1),
            new("J9"),
            new("J6"),
            .. Few.Select(building => new Claim("J8", building)),
            .. Few.Select(building => new Claim("J4", building)),
            .. Few.Select(village => new Claim("JA", village)),
            new("JB"),
        ],
        ["dice board"] = [new("Q5"), new("Q6", 0), new("Q6", 1), new("Q7")],
        ["formula"] = [.. Few.Select(orb => new Claim("TE", orb)), .. Few.Select(offer => new Claim("TH", offer))],
        ["lava"] = [new("QG"), new("QI") { IsOnce = true }, new("QF")],
        ["leagues"] = [.. Few.Select(cycle => new Claim("IE", cycle)), .. Few.Select(step => new Claim("IF", step))],
        ["milestone"] = [.. Few.Select(stage => new Claim("CD", stage)), new("CE"), new("CF")],
        ["mini-game"] =
        [
            .. from type in new[] { 0, 1, 2 }
            from action in new[] { 0, 2, 2, 2, 2, 4, 5 }
            select new Claim("N3", type, action),
        ],
        ["picker"] =
        [
            new("P4") { IsOnce = true },
            .. Enumerable.Range(0, 16).Select(box => new Claim("P6", box, 1)),
            new("P7", 0),
            new("P7", 1),
        ],
        ["puzzle"] = [.. Enumerable.Range(0, 24).Select(piece => new Claim("BE", piece))],
        ["snakes"] = [new("Z5"), new("Z9"), new("Z8", 0), new("Z8", 1), new("Z8", 2), new("Z7") { IsOnce = true }],
        ["stickers"] = [.. Enumerable.Range(0, 12).Select(door => new Claim("DD", door))],
        ["tiles"] = [new("HD"), new("HJ"), new("HK"), new("HF", 0)],
        ["topical"] = [new("PE"), .. Few.Select(place => new Claim("PG", place))],
    };
}

/// <summary>A message that brings something as long as it isn't refused.</summary>
internal sealed record Claim(string Code, params object[] Values)
{
    /// <summary>Whether the message is sent only once each time that the player collects prizes, and not until it is refused.</summary>
    public bool IsOnce { get; init; }
}
