using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Leads each message of a player to whoever answers it.</summary>
/// <param name="mischief">Plays its tricks on the way, if there is any.</param>
internal sealed class Reception(CommandTable commands, Workload work, Mischief? mischief)
{
    /// <summary>A login is more work than anything else. Who has to wait for it takes no thread from those who play.</summary>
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
