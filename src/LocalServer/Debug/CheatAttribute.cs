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
/// Marks a method that changes a player's state for a developer, and names the HTTP command that calls it. The parameters after
/// the player's id are named like the values in the request. A method that returns an object answers with it.
/// </summary>
/// <param name="folder">The path before the command's name.</param>
/// <param name="command">The command's name, under which the reply stands.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HttpCheatAttribute(string folder, string command) : Attribute
{
    public string Path => $"{folder}/{command}";
}
