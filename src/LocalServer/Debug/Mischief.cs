using System.Collections.Concurrent;
using System.Text;
using Kestrune.Wire;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Makes the server fail on purpose, to test clients with it. Only available with the debug option.</summary>
public sealed class Mischief(Sessions sessions, Store store, TimeProvider time)
{
    /// <summary>The trick by which a request is carried out, but the connection breaks before the reply has left.</summary>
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

    /// <summary>
    /// The trick to play instead of replying to a request, by the code of a message or the name of a command over HTTP.
    /// </summary>
    public ConcurrentDictionary<string, string> Instead { get; } = [];

    /// <summary>How long each message of a player waits before it is handled. Commands over HTTP don't wait.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Makes the disk seem full (true) or usable again (false).</summary>
    public void FillDisk(bool isFull) => store.Fill(isFull);

    /// <summary>Plays a trick on every player who is online.</summary>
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

    /// <summary>Drops all messages that still wait because of <see cref="Delay"/>, so that the server can stop at once.</summary>
    internal void End() => _end.Cancel();

    /// <summary>Answers a command over HTTP, or breaks its connection if a trick is set for the command's name.</summary>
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
