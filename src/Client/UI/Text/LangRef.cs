using Kestrune.Content;

namespace Kestrune.Client.UI;

/// <summary>The shipped texts of a language. They lie in a file for each room, and become one map here.</summary>
/// <param name="iso">The language's code.</param>
public sealed class LangRef(string iso) : TextFileRef($"texts/{iso}")
{
    public override string? Get() => TextMap.Load(iso)?.ToString();
}
