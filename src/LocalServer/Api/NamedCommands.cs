using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Offers a desk's messages as commands over HTTP, too, where each value has a name.</summary>
/// <param name="api">The table to which the commands are added.</param>
/// <param name="messages">The desk's own handlers.</param>
/// <param name="folder">The path before the names of the commands.</param>
public sealed class NamedCommands(ApiTable api, CommandTable messages, string folder)
{
    private const int Ok = 0;
    private const int NoPlan = 1;

    /// <summary>Adds a command to which the desk replies as it does to one of its messages.</summary>
    /// <param name="code">The code of the desk's message.</param>
    /// <param name="request">The names of the request's values, in the order of the message.</param>
    /// <param name="answer">The names of the reply's values after the status.</param>
    /// <param name="unpaid">The desk's status for a player who can't pay; -1 if it has none.</param>
    /// <param name="more">Adds to a successful reply what the game server tells players in another message.</param>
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

    /// <summary>Turns a desk's reply into the reply over HTTP, in which each value has a name.</summary>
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
        // Some messages have no reply.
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
