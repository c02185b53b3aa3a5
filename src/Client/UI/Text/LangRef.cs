using Kestrune.Content;

namespace Kestrune.Client.UI;

/// <summary>The shipped texts of a language, joined from the text files of all parts of the client.</summary>
/// <param name="iso">The code of the language.</param>
public sealed class LangRef(string iso) : TextFileRef($"texts/{iso}")
{
    public override string? Get() => TextMap.Load(iso)?.ToString();
}
