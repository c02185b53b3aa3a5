using Kestrune.Client.Core;
using Kestrune.Wire;

namespace Kestrune.Gallery;

/// <summary>Lets a client without a server hear what one would say.</summary>
public static class Answers
{
    /// <param name="text">As on the wire: <c>P5{3}</c>.</param>
    public static void Receive(string text) => Bg.C.commander.ExecuteCommand(new StringDecoder().Decode(text));
}
