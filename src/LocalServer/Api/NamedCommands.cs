using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// The messages of a desk as commands over HTTP, for clients that have no connection to the game server. The desk answers both
/// alike; here only their values get names.
/// </summary>
/// <param name="api">Takes the commands.</param>
/// <param name="messages">What the desk answers.</param>
/// <param name="folder">Stands before the names of the commands.</param>
public sealed class NamedCommands(ApiTable api, CommandTable messages, string folder)
{
    private const int Ok = 0;
    private const int NoPlan = 1;

    /// <param name="name">The command's.</param>
    /// <param name="code">The message that says the same.</param>
    /// <param name="request">The names of what is asked, in the order of the message.</param>
    /// <param name="answer">The names of what is answered after the status.</param>
    /// <param name="unpaid">The status that says that the player can't pay for it.</param>
    /// <param name="more">Adds for a player what a message of its own would say.</param>
    public void Add(
        string name,
        string code,
        string[]? request = null,
        (string Name, Naming Form)[]? answer = null,
        int unpaid = -1,
        Action<long, JsonObject>? more = null
    ) =>
        api.AddSigned(
            $"{folder}/{name}",
            (said, player) =>
            {
                var values = (request ?? []).Select(value => Read(said[value]));
                var reply = Ask(player, QuillmarMessages.Create(code, [.. values]), answer ?? [], unpaid);
                if ((string?)reply["sts"] == ApiTable.Succeeded)
                    more?.Invoke(player, reply);
                return reply;
            }
        );

    /// <summary>A desk's answer with names.</summary>
    public static JsonObject Answer(MMessage reply, (string Name, Naming Form)[] names, int unpaid = -1)
    {
        var status = reply.GetInt(0);
        if (status != Ok)
            return ApiTable.Error(
                status == NoPlan ? CommandError.NoPlan
                : status == unpaid ? CommandError.Unpaid
                : CommandError.WrongMoment
            );
        var answer = Named.Name(reply.Skip(1), names);
        answer["sts"] = ApiTable.Succeeded;
        return answer;
    }

    private JsonObject Ask(long player, MMessage message, (string Name, Naming Form)[] names, int unpaid)
    {
        var heard = new List<MMessage>();
        messages.Execute(new Session(heard.Add) { PlayerId = player }, message);
        // Some messages are only heard.
        if (heard.Count == 0)
            return ApiTable.Success();
        if (heard.Exists(reply => reply.Code == ServerError.Internal))
            throw new IOException($"{message.Code} can't be carried out.");
        return heard.Find(reply => reply.Code == message.Code) is { } reply
            ? Answer(reply, names, unpaid)
            : ApiTable.Error(CommandError.Internal);
    }

    private static object Read(JsonNode? value) =>
        value is JsonArray list
            ? QuillmarMessages.Group([.. list.Select(Read)])
            : (long)(value ?? throw new FormatException("A value is missing."));
}
