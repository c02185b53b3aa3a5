using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// Answers what needs no work: requests for things that this server doesn't offer, reports that it doesn't use, and the
/// question whether it is still there.
/// </summary>
public sealed class QuietAnswers(TimeProvider time) : Capability
{
    private static readonly Dictionary<string, object[]> Answers = new()
    {
        ["LG"] = [0], // push token
        ["LT"] = [0], // messenger
    };

    public override void Register(CommandTable commands)
    {
        foreach (var (code, answer) in Answers)
            commands.AddOtherwise(code, (session, _) => session.Send(code, answer));
        commands.Add("LX", (session, _) => session.Send("LX"), beforeLogin: true);
        // Clients follow the time that an empty echo brings, since any clock may be corrected while they are connected.
        commands.Add(
            "XX",
            (session, echo) =>
                session.Send("XX", echo.Count > 0 ? [.. echo] : [time.GetUtcNow().ToUnixTimeMilliseconds()]),
            beforeLogin: true
        );
    }
}
