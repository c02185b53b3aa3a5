using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Passes each message of a player on to its handler.</summary>
/// <param name="mischief">Can make the answer fail on purpose; null without the debug option.</param>
internal sealed class Reception(CommandTable commands, Workload work, Mischief? mischief)
{
    /// <summary>The most logins that are handled at the same time, so that they don't slow down players in games.</summary>
    private const int MostLogins = 16;

    private readonly SemaphoreSlim _door = new(MostLogins);

    public async ValueTask AnswerAsync(Session session, MMessage message)
    {
        if (message.Code != Login.Code)
        {
            await PassOnAsync(session, message);
            return;
        }
        await _door.WaitAsync();
        try
        {
            await PassOnAsync(session, message);
        }
        finally
        {
            _door.Release();
        }
    }

    private ValueTask PassOnAsync(Session session, MMessage message)
    {
        if (mischief is not null)
            return mischief.Answer(session, message, Execute);
        Execute(session, message);
        return default;
    }

    private void Execute(Session session, MMessage message) => work.Count(() => commands.Execute(session, message));
}
