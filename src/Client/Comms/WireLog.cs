namespace Kestrune.Client.Comms;

/// <summary>
/// Writes messages for the log, and hides values that give access to an account, such as tokens and device ids.
/// </summary>
public static class WireLog
{
    private const string Mask = "***";

    /// <summary>
    /// The parameters to hide in sent messages, by code and index: device ids, tokens, social profiles, addresses, bonus codes.
    /// </summary>
    private static readonly Dictionary<string, int[]> Leaving = new()
    {
        ["L1"] = [0, 3, 4, 5, 6, 8, 12, 13, 16, 20, 21],
        ["B3"] = [2],
        ["LG"] = [0, 1, 2],
        ["LT"] = [0],
    };

    private static readonly Dictionary<string, int[]> Arrived = new() { ["L1"] = [2, 25, 37], ["B1"] = [8] };

    public static string Sending(MMessage message) => Describe(message, Leaving);

    public static string Received(MMessage message) => Describe(message, Arrived);

    private static string Describe(MMessage message, Dictionary<string, int[]> secrets)
    {
        if (!secrets.TryGetValue(message.Code, out var hidden))
            return message.ToString();
        var shown = new MMessage(message.Code)
        {
            Params = [.. message.Params.Select((p, i) => hidden.Contains(i) ? new SimpleParam(Mask) : p)],
        };
        return shown.ToString();
    }
}
