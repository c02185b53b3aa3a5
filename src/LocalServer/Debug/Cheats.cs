/*
 * Finds methods marked with cheat attributes on the given objects and registers them, so that a
 * message or an HTTP request can call them by reflection. Register adds one message handler for
 * each cheat code and one HTTP command for each HTTP mark. Both ways meet in Call, which puts the
 * player's id first and gets the other arguments from a reader: MessageValues takes them by
 * position, Answer by name. A missing value ends in a FormatException before the cheat runs.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// Lets developers change their own player's state: offers methods that are marked as cheats, as messages or as commands over
/// HTTP. Only available with the debug option.
/// </summary>
public static class Cheats
{
    private const int Done = 0;
    private const int Unknown = 1;

    public static void Register(object[] desks, CommandTable commands, ApiTable api)
    {
        foreach (var code in Find<CheatAttribute>(desks).GroupBy(cheat => cheat.Mark.Code))
        {
            // Two cheats with the same code and number make this throw at registration.
            var cheats = code.ToDictionary(cheat => cheat.Mark.Number, cheat => (cheat.Desk, cheat.Method));
            commands.Add(
                code.Key,
                (session, request) =>
                {
                    var isKnown = cheats.TryGetValue(request.GetInt(0), out var cheat);
                    // The id comes from the session, not from the message, so the cheat applies to
                    // the sender's own player.
                    if (isKnown)
                        Call(cheat.Desk, cheat.Method, session.PlayerId, new MessageValues(request).Read);
                    session.Send(code.Key, isKnown ? Done : Unknown);
                }
            );
        }
        foreach (var (desk, method, mark) in Find<HttpCheatAttribute>(desks))
            api.AddForPlayer(mark.Path, (request, player) => Answer(desk, method, mark, request, player));
    }

    private static IEnumerable<(object Desk, MethodInfo Method, T Mark)> Find<T>(object[] desks)
        where T : Attribute =>
        from desk in desks
        from cheat in Marked<T>.Methods.GetOrAdd(desk.GetType(), Marked<T>.Find)
        select (desk, cheat.Method, cheat.Mark);

    private static JsonObject Answer(
        object desk,
        MethodInfo method,
        HttpCheatAttribute mark,
        JsonObject request,
        long player
    )
    {
        // A JSON null counts as missing, just like an absent name. Arrays are deserialized to the
        // parameter's type; other values go through their text.
        var said = Call(
            desk,
            method,
            player,
            parameter =>
                request[mark.NameOf(parameter)] switch
                {
                    null => throw new FormatException($"{mark.NameOf(parameter)} is missing."),
                    JsonArray list => list.Deserialize(parameter.ParameterType)!,
                    var value => Convert(value.ToString(), parameter.ParameterType),
                }
        );
        // Methods that return nothing, or something other than a JsonObject, are answered with the
        // general success reply.
        return said as JsonObject ?? ApiTable.Success();
    }

    /// <summary>
    /// Arguments are read from left to right before the call, which the reader for messages relies
    /// on. Without DoNotWrapExceptions, callers would get a TargetInvocationException instead of
    /// the cheat's own exception.
    /// </summary>
    private static object? Call(object desk, MethodInfo method, long player, Func<ParameterInfo, object> read) =>
        method.Invoke(
            desk,
            BindingFlags.DoNotWrapExceptions,
            null,
            [player, .. method.GetParameters().Skip(1).Select(read)],
            CultureInfo.InvariantCulture
        );

    /// <summary>Converts a value to a parameter's type. In messages, true is a 1.</summary>
    private static object Convert(string text, Type type) =>
        type == typeof(bool) && int.TryParse(text, out var flag)
            ? flag != 0
            : System.Convert.ChangeType(text, type, CultureInfo.InvariantCulture);

    /// <summary>
    /// Keeps the marked methods of each type, so that a second server doesn't have to search all methods again.
    /// </summary>
    private static class Marked<T>
        where T : Attribute
    {
        /// <summary>
        /// Being static in a generic class, this exists once for each kind of mark.
        /// </summary>
        public static ConcurrentDictionary<Type, (MethodInfo Method, T Mark)[]> Methods { get; } = [];

        /// <summary>
        /// A method with several marks appears once for each; static methods aren't found.
        /// </summary>
        public static (MethodInfo Method, T Mark)[] Find(Type desk) =>
            [
                .. from method in desk.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                from mark in method.GetCustomAttributes<T>()
                select (method, mark),
            ];
    }

    /// <summary>Reads the values that follow the cheat's number, one after the other.</summary>
    private sealed class MessageValues(MMessage request)
    {
        /// <summary>
        /// Reversed, so that the first value after the number lies on top.
        /// </summary>
        private readonly Stack<Param> _rest = new(request.Params.Skip(1).Reverse());

        public object Read(ParameterInfo parameter)
        {
            var type = parameter.ParameterType;
            while (_rest.TryPop(out var next))
            {
                if (next is not CompositeParam group)
                    return Convert(next.Value ?? "", type);
                if (type == typeof(int[]))
                    return group.ToIntList().ToArray();
                if (type == typeof(CompositeParam))
                    return group;
                // Pushed in reverse to keep their order: from (5, 6), 7 three int parameters get
                // 5, 6 and 7. Nested groups are opened in the same way, and an empty one is
                // skipped.
                foreach (var inner in group.Reverse())
                    _rest.Push(inner);
            }
            throw new FormatException($"{parameter.Name} is missing.");
        }
    }
}
