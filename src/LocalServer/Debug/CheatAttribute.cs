using System.Reflection;

namespace Kestrune.LocalServer;

/// <summary>
/// Marks a method that changes a player's state for a developer, and names the message that calls it. The first parameter is
/// the player's id; the others take the message's values in their order, with or without the groups around them.
/// </summary>
/// <param name="code">The feature's cheat code, two characters.</param>
/// <param name="number">The number that stands first in the message.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CheatAttribute(string code, int number) : Attribute
{
    public string Code => code;

    public int Number => number;
}

/// <summary>
/// Marks a method that changes a player's state for a developer, and names the HTTP command that calls it. A method that returns
/// an object answers with it.
/// </summary>
/// <param name="folder">The path before the command's name.</param>
/// <param name="command">The command's name, under which the reply stands.</param>
/// <param name="names">
/// The names that the request has for the parameters after the player's id; none if they are those of the parameters.
/// </param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HttpCheatAttribute(string folder, string command, params string[] names) : Attribute
{
    public string Path => $"{folder}/{command}";

    /// <summary>The name of a parameter's value in the request.</summary>
    public string NameOf(ParameterInfo parameter) => names.Length > 0 ? names[parameter.Position - 1] : parameter.Name!;
}
