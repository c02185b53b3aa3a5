using System.Collections.Concurrent;
using System.Text;
using Kestrune.Wire;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Misbehaves on purpose, so that a client can be watched while its server fails. Only there with the debug option.</summary>
public sealed class Mischief(Sessions sessions, Store store, TimeProvider time)
{
    /// <summary>What was asked is done, but the connection breaks before the answer has left.</summary>
    private const string Unheard = "unheard";

    private static readonly Dictionary<string, Action<Session>> Tricks = new()
    {
        ["silent"] = _ => { },
        ["drop"] = session => session.Drop(),
        [Unheard] = session => session.Drop(),
        ["other-device"] = session => session.Send("L7", 0),
        ["maintenance"] = session => session.Send("L7", 1),
        ["reconnect"] = session => session.Send("L7", 2),
        ["broken"] = session => session.Send(ServerError.Internal),
        ["banned"] = session => session.Send("E8"),
        ["country"] = session => session.Send("EA"),
        ["update"] = session => session.Send("LF", 1, 0),
        ["unknown-code"] = session => session.Send("ZZ", 1),
        ["bad-values"] = session => session.Send("L1", "x"),
        ["rubbish"] = session => session.SendBytes([0, 5, .. "?,}{?"u8]),
        ["nonsense"] = session => session.SendBytes([.. Enumerable.Repeat((byte)0, 64)]),
        ["half"] = session => session.SendBytes([0, 200, .. "L1{1,"u8]),
        ["huge"] = session =>
            session.SendBytes([255, 255, .. Encoding.ASCII.GetBytes("LX{".PadRight(Frame.MaxPayload - 1, 'x') + "}")]),
    };

    public static IEnumerable<string> Names => Tricks.Keys;

    private readonly CancellationTokenSource _end = new();

    /// <summary>What happens instead of the answer to a code, until it is taken out again.</summary>
    public ConcurrentDictionary<string, string> Instead { get; } = [];

    /// <summary>How long every answer is held back.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Whether there is still room on the disk.</summary>
    public void FillDisk(bool isFull) => store.Fill(isFull);

    /// <summary>Plays a trick on everybody who is online.</summary>
    public void Play(string trick)
    {
        foreach (var session in sessions.All)
            Tricks[trick](session);
    }

    public void Stop()
    {
        Instead.Clear();
        Delay = TimeSpan.Zero;
    }

    /// <summary>What is still held back is lost with the server, which needn't wait for it.</summary>
    internal void End() => _end.Cancel();

    /// <summary>Breaks the connection of a command that comes over HTTP; there it is known by its name.</summary>
    internal async Task Answer(HttpContext context, RequestDelegate answer)
    {
        var command = $"{context.Request.RouteValues["command"]}".Trim('/');
        var isSpared = !Instead.TryGetValue(command, out var trick);
        if (trick == Unheard)
            context.Response.Body = Stream.Null;
        if (isSpared || trick == Unheard)
            await answer(context);
        if (!isSpared)
            context.Abort();
    }

    internal async ValueTask Answer(Session session, MMessage message, Action<Session, MMessage> answer)
    {
        if (Delay > TimeSpan.Zero)
            await Task.Delay(Delay, time, _end.Token);
        if (Instead.TryGetValue(message.Code, out var trick))
        {
            if (trick == Unheard)
                session.DoUnheard(() => answer(session, message));
            Tricks[trick](session);
        }
        else
            answer(session, message);
    }
}
