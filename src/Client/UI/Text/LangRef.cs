using Kestrune.Content;

namespace Kestrune.Client.UI;

/// <summary>The shipped texts of a language. Each room of the code has a file; here they become one map.</summary>
/// <param name="iso">The code of the language.</param>
public sealed class LangRef(string iso) : TextFileRef($"texts/{iso}")
{
    public override string? Get() => TextMap.Load(iso)?.ToString();
}
